// Shows the heroes that were composed on the screen "Characters". It opens with a RecruitSuccessData.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/progression/recruit/RecruitGrid.h"
#include "features/progression/recruit/RecruitedHero.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/popups/RecruitSuccessData.h"

// Shows results in one of two ways. A lone one fills the single panel with a big picture and its
// texts; any other number goes to the grid, whose cells then flip in one after another. OnSet
// chooses between them and shows the first gift, if there is one, beside either.
class RecruitResult : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  void ShowSingle(const ItemPtr& result);
  void ShowMany(const std::vector<ItemPtr>& results);

  Bound<Object> single{"single"}, giftSlot{"giftSlot"};
  Bound<Picture> heroTexture{"heroTexture"};
  Bound<Label> recruitHeroColor{"recruitHeroColor"}, charName{"charName"}, starLabel{"starLabel"};
  Bound<WrapContentRowItem> pieceItem{"pieceItem"};
  Bound<RecruitGrid> recruitGrid{"recruitGrid"};
  Bound<RecruitGiftItem> giftItem{"giftItem"};
};
REGISTER_LAYOUT(RecruitResult);

void RecruitResult::OnSet(const ScreenData& data) {
  auto given = data.ValueOf<RecruitSuccessData>();
  // Both ways dereference each result, so nulls go first. The count is taken afterwards: a hero
  // and a null make a single result.
  std::erase(given.collection, nullptr);
  const bool isSingle = given.collection.size() == 1;
  single->SetActive(isSingle);
  recruitGrid->GetObject().SetActive(!isSingle);
  if (isSingle) ShowSingle(given.collection[0]);
  else ShowMany(given.collection);
  giftSlot->SetActive(!given.gift.empty());
  if (!given.gift.empty()) giftItem->SetData(given.gift[0]);
}

void RecruitResult::ShowSingle(const ItemPtr& result) {
  constexpr const char* kQualities[] = {"ui_recruit_green_hero", "ui_recruit_blue_hero", "ui_recruit_purple_hero",
                                        "ui_recruit_purple_hero", "ui_recruit_orange_hero"};  // from colour 1
  const BaseCharacter* hero = HeroOf(*result);
  // For a whole hero HeroOf gives back the result itself. For pieces it gives another object, the
  // hero they belong to.
  const bool isPiece = hero != result.get();
  pieceItem->ShowAlone(isPiece ? result : nullptr);
  // Cleared before the early return, so that a result without a hero doesn't keep the texts and
  // picture of the one shown before.
  for (Label* label : {recruitHeroColor.Get(), charName.Get(), starLabel.Get()}) label->SetText("");
  heroTexture->Clear();
  if (!hero) return;
  TextureManager::Instance().ShowBigHeroAvatar(*heroTexture, hero->charID);
  charName->SetText(isPiece ? Text("ui_manh", hero->name) : hero->name);
  starLabel->SetText(isPiece ? Text("ui_recruit_collect_piece", hero->requirePieces, hero->name)
                             : Text("ui_recruit_max_star", hero->maxStar));
  recruitHeroColor->color = hero->bgColor();
  // The list begins at colour 1, so colour 3 reads entry 2. Colours outside 1 to 5 leave the text
  // empty.
  if (!isPiece && hero->color >= 1 && hero->color <= 5) recruitHeroColor->SetText(Text(kQualities[hero->color - 1]));
}

void RecruitResult::ShowMany(const std::vector<ItemPtr>& results) {
  recruitGrid->SetData(results);
  for (size_t i = 0; i < results.size(); ++i) {
    Object& cell = recruitGrid->Cell(i);
    // The grid hands its cells over hidden. They are switched on here but fully transparent, so
    // nothing is seen until their turn comes.
    cell.SetActive(true);
    cell.alpha = 0;
    // The part runs from 0 to 1. Halfway, the cell is half visible, 1.5 times its size and turned
    // by -45 degrees.
    const auto flipIn = [&cell](float part) {
      cell.alpha = part;
      cell.scale = {2 - part, 2 - part};
      cell.turn = 90 * (part - 1);
    };
    // The first cell waits 1 second and the third 2; each starts as the one before it ends.
    Animate(cell, 0, 1, 0.5f, flipIn).By(Ease::InOutQuad).Wait(1 + 0.5f * static_cast<float>(i));
  }
}
