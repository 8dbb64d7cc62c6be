// Every beast there is: to compose from its pieces, or to take along.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/beasts/BeastMoments.h"
#include "features/beasts/BeastRules.h"
#include "features/beasts/BeastService.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/BaseConfig.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

// The player's own, then those of which there are pieces, then the rest.
std::vector<GodPet> AllBeasts() {
  const ThanThuManager& manager = ThanThuManager::Instance();
  std::vector<GodPet> list = manager.collection_user_godpet;
  // Adds a kind once, compared by godpet_id, and skips ids that the configuration doesn't know.
  // With beast 3 owned, pieces of 3 and 5, and kinds 1 to 6 configured in that order, the list
  // becomes 3, 5, 1, 2, 4, 6.
  const auto addKind = [&list](int id) {
    const GodPet* kind = ThanThuManager::GetGodPetById(id);
    if (kind && std::ranges::find(list, id, &GodPet::godpet_id) == list.end()) list.push_back(*kind);
  };
  for (const GodPetPiece& pieces : manager.collection_user_godpet_pieces) addKind(pieces.godpet_id);
  // The configured kinds are appended only behind something of the player's: with neither beasts
  // nor pieces the list stays empty.
  if (list.empty()) return list;
  for (const GodPet& kind : BaseConfig::Instance().configThanThu.collection_godpet) addKind(kind.godpet_id);
  return list;
}

// To compose it, or for its next star; 0 when there is nothing more to gather for.
int PiecesNeeded(const GodPet& beast) {
  if (!beast.IsOwned()) return beast.number_require;
  // At the last star value_or supplies a BeastStar without costs. The temporary lives until the
  // end of the full expression, so its costs can be read here.
  return NumberIn(NextStar(beast).value_or(BeastStar()).costs, GiftItemType::GodPetPiece);
}

}  // namespace

class attributePopupThanThu : public Component {
 public:
  void SetData(const SkillsItemThanThu& data) {
    TextureManager::Instance().ShowGodPetSkill(*icon, data.itemId);
    nameLb->SetText(data.name);
    descriptLb->SetText(data.desc);
  }

 private:
  Bound<ItemFrame> icon{"icon"};
  Bound<Label> nameLb{"nameLb"}, descriptLb{"descriptLb"};
};
REGISTER_LAYOUT(attributePopupThanThu);

class ThanThuItemPopup : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const GodPet& data);

  // Must be set before a button is pressed, since the callbacks below call it unchecked and an
  // empty std::function throws.
  std::function<void()> reload;

 private:
  void ghepThanThu();
  void ChangeThanThu();

  GodPet beast;
  Bound<Picture> thanThuAvatar{"thanThuAvatar"};
  Bound<Image> light{"light"};
  Bound<Label> nameLb{"nameLb"}, lbManhThanThu{"lbManhThanThu"};
  Bound<UIStarGrid> stars{"stars"};
  Bound<ProgressBar> pieceBar{"pieceBar"};
  Bound<Button> ghepBtn{"ghepBtn"};
  Bound<Object> changeBtn{"changeBtn"}, activeMark{"activeMark"}, infoGrid{"infoGrid"};
};
REGISTER_LAYOUT(ThanThuItemPopup);

void ThanThuItemPopup::Bind(Binder& b) {
  b.Click("ghepThanThu", &ThanThuItemPopup::ghepThanThu);
  b.Click("ChangeThanThu", &ThanThuItemPopup::ChangeThanThu);
}

void ThanThuItemPopup::SetData(const GodPet& data) {
  beast = data;
  const bool isOwned = beast.IsOwned();
  const int held = ThanThuManager::Instance().GetGodPetPiecesCount(beast.godpet_id), needed = PiecesNeeded(beast);
  TextureManager::Instance().Show250GodPetAvatar(*thanThuAvatar, beast.godpet_id);
  light->color = CharColor(beast.color, false);
  nameLb->SetText(beast.name);
  // A kind that isn't owned shows no stars, whatever its record says.
  stars->SetStar(isOwned ? beast.star : 0);
  pieceBar->SetShare(held, needed);
  // With 12 pieces held, 30 needed gives "12/30"; with nothing more to gather for, it is just
  // "12".
  lbManhThanThu->SetText(needed > 0 ? Grouped(held) + "/" + Grouped(needed) : Grouped(held));

  ghepBtn->GetObject().SetActive(!isOwned);
  // This matters only for a beast not yet owned, as the button is hidden otherwise; needed is then
  // its number_require.
  ghepBtn->SetInteractable(held >= needed);
  SetShining(ghepBtn->GetObject(), held >= needed);
  // For an owned beast either this button or the mark is visible, since both hang on used.
  changeBtn->SetActive(isOwned && !beast.used);
  activeMark->SetActive(beast.used);

  // SetData can run again on the same row, and without this the skills of the earlier beast would
  // stay above the new ones.
  infoGrid->DestroyChildren();
  for (const SkillsItemThanThu& skill : beast.skills)
    Layout::Create("attributePopupThanThu", *infoGrid).Get<attributePopupThanThu>()->SetData(skill);
}

void ThanThuItemPopup::ghepThanThu() {
  // Both captures are copies: by the time the callback runs, the row may have been filled with
  // another beast or be gone. The reload copied here is itself wrapped in IfAlive by the popup.
  BeastService::Instance().Compose(beast.godpet_id, [kind = beast, reload = reload] {
    CelebrateNewBeast(kind);
    reload();
  });
}

void ThanThuItemPopup::ChangeThanThu() {
  BeastService::Instance().Select(beast.godpet_uid, [reload = reload] {
    ShowAlertPopup("", Text("msg_doi_than_thu_thanh_cong"));
    reload();
  });
}

class ThanThuPopup : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    // Watching begins before the request below, so no change it brings is missed. Meanwhile
    // ShowData fills the list from what is already known.
    Watch(*this, BeastService::Instance().changed, [this] { ShowData(); });
    ShowData();
    // Only opening the popup returns the list to its top; a later ShowData leaves this call out.
    infoGrid->Reset();
    UpdateData();
  }

 private:
  void UpdateData() {
    BeastService::Instance().Load(IfAlive(this, [this] { OnCloseBtnTapped(); }));
  }
  void ShowData() {
    infoGrid->Fill(AllBeasts(), [this](ThanThuItemPopup& row, const GodPet& beast) {
      row.SetData(beast);
      // Composing or selecting in a row ends here, with the beasts loaded anew rather than the row
      // patched by hand.
      row.reload = IfAlive(this, [this] { UpdateData(); });
    });
  }

  Bound<RecycleList> infoGrid{"infoGrid"};
};
REGISTER_LAYOUT(ThanThuPopup);
