// The gallery's page for the strip of heroes, the popup of one hero, the list that sells, and the odds of recruiting.

#include "core/NumberText.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "features/heroes/lists/CharacterListScript.h"
#include "features/heroes/lists/PopupData.h"
#include "features/progression/recruit/RecruitGift.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/ShortCut.h"
#include "ui/cells/GiftCells.h"
#include "ui/growth/Pedestal.h"

namespace {

// The three chances add up to 100. `type` is the number of a GiftItemType, which ShowOdds casts
// back.
constexpr const char* kOdds = R"([{"type": 10, "id": 24, "percent_drop": 2.5, "number": 1},
    {"type": 1, "id": 35, "percent_drop": 30, "number": 5}, {"type": 6, "id": 0, "percent_drop": 67.5, "number": 200}])";

class GalleryCrew : public ScreenController {
 public:
  void Bind(Binder& b) override {
    // This button and the next open the same popup; the type alone decides whether it shows a hero
    // or pieces.
    b.Handle("OpenBench", [](Widget&) { OpenPopup(PopupType::character); });
    b.Handle("OpenPieces", [](Widget&) { OpenPopup(PopupType::piece); });
    b.Handle("OpenSelling", [](Widget&) { OpenFeature("CharacterWrap"); });
  }

  void OnSet(const ScreenData&) override {
    // A choice in the strip and the first hero chosen below both go through Choose, so the strip
    // and the pedestal agree.
    strip->HeroSelectedCallback = [this](const auto& hero) { Choose(hero); };
    strip->GetCharList();
    strip->UpdateListCharacter();
    // The cast is unchecked and relies on the strip listing nothing but heroes. With an empty list
    // no hero is chosen and the pedestal is left as it is.
    if (!strip->listCharacters.empty()) Choose(std::static_pointer_cast<BaseCharacter>(strip->listCharacters.front()));
    ShowOdds();
  }

 private:
  static void OpenPopup(PopupType type) { ScreenManager::Instance()->PopUp("CharacterPopup", PopupData{0, type}); }

  // Sets the strip's current hero as well as the model. Changing one without the other would let
  // them show different heroes.
  void Choose(const std::shared_ptr<BaseCharacter>& hero) {
    strip->characterItem = hero;
    model->ShowHero(*hero);
  }

  void ShowOdds() {
    // OnSet may run again, and the cells of the last time would stay beside the new ones.
    odds->GetObject().DestroyChildren();
    for (const RecruitGift& gift : ParseList<RecruitGift>(JsonNode::Parse(kOdds))) {
      Object& cell = Layout::Create("GalleryOdds", odds->GetObject());
      cell.GetBelow<SuKienGiftItem>()->SetItem({static_cast<GiftItemType>(gift.type), gift.g_id, gift.number});
      cell.Child("chance")->Get<Label>()->SetText(NumberText(gift.percent_drop) + "%");
    }
    // Comes after the loop, so that the grid places all the new cells together.
    odds->Reposition();
  }

  Bound<Pedestal> model{"model"};
  Bound<CharacterListScript> strip{"strip"};
  Bound<Grid> odds{"odds"};
};
REGISTER_LAYOUT(GalleryCrew);

}  // namespace
