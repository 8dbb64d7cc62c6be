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
#include "features/beasts/SkillsItemThanThu.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/BaseConfig.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

int IdOf(const JsonNode& record) { return record["godpet_id"].Int(); }
bool IsOwned(const JsonNode& beast) { return beast["godpet_uid"].Int() > 0; }

// The player's own, then those of which there are pieces, then the rest.
std::vector<JsonNode> AllBeasts() {
  const ThanThuManager& manager = ThanThuManager::Instance();
  const auto owned = manager.collection_user_godpet.Items();
  std::vector<JsonNode> list(owned.begin(), owned.end());
  const auto addKindsOf = [&list](const JsonNode& records) {
    for (const JsonNode& record : records.Items()) {
      const JsonNode kind = ThanThuManager::GetGodPetById(IdOf(record));
      if (kind && std::ranges::find(list, IdOf(kind), IdOf) == list.end()) list.push_back(kind);
    }
  };
  addKindsOf(manager.collection_user_godpet_pieces);
  if (!list.empty()) addKindsOf(BaseConfig::Instance().configThanThu["collection_godpet"]);
  return list;
}

// To compose it, or for its next star; 0 when there is nothing more to gather for.
int PiecesNeeded(const JsonNode& beast) {
  if (!IsOwned(beast)) return beast["number_require"].Int();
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
  void SetData(const JsonNode& data);

  std::function<void()> reload;

 private:
  void ghepThanThu();
  void ChangeThanThu();

  JsonNode beast;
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

void ThanThuItemPopup::SetData(const JsonNode& data) {
  beast = data;
  const bool isOwned = IsOwned(beast), isActive = beast["used"].Int() == 1;
  const int held = ThanThuManager::Instance().GetGodPetPiecesCount(IdOf(beast)), needed = PiecesNeeded(beast);
  TextureManager::Instance().Show250GodPetAvatar(*thanThuAvatar, IdOf(beast));
  light->color = CharColor(beast["color"].Int(), false);
  nameLb->SetText(beast["name"].Text());
  stars->SetStar(isOwned ? beast["star"].Count() : 0);
  pieceBar->SetShare(held, needed);
  lbManhThanThu->SetText(needed > 0 ? Grouped(held) + "/" + Grouped(needed) : Grouped(held));

  ghepBtn->GetObject().SetActive(!isOwned);
  ghepBtn->SetInteractable(held >= needed);
  SetShining(ghepBtn->GetObject(), held >= needed);
  changeBtn->SetActive(isOwned && !isActive);
  activeMark->SetActive(isActive);

  infoGrid->DestroyChildren();
  for (const SkillsItemThanThu& skill : ParseList<SkillsItemThanThu>(beast["skills"]))
    Layout::Create("attributePopupThanThu", *infoGrid).Get<attributePopupThanThu>()->SetData(skill);
}

void ThanThuItemPopup::ghepThanThu() {
  BeastService::Instance().Compose(IdOf(beast), [id = IdOf(beast), reload = reload] {
    CelebrateNewBeast(id);
    reload();
  });
}

void ThanThuItemPopup::ChangeThanThu() {
  BeastService::Instance().Select(beast["godpet_uid"].Int(), [reload = reload] {
    ShowAlertPopup("", Text("msg_doi_than_thu_thanh_cong"));
    reload();
  });
}

class ThanThuPopup : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    Watch(*this, BeastService::Instance().changed, [this] { ShowData(); });
    ShowData();
    infoGrid->Reset();
    UpdateData();
  }

 private:
  void UpdateData() {
    BeastService::Instance().Load(IfAlive(this, [this] { OnCloseBtnTapped(); }));
  }
  void ShowData() {
    infoGrid->Fill(AllBeasts(), [this](ThanThuItemPopup& row, const JsonNode& beast) {
      row.SetData(beast);
      row.reload = IfAlive(this, [this] { UpdateData(); });
    });
  }

  Bound<RecycleList> infoGrid{"infoGrid"};
};
REGISTER_LAYOUT(ThanThuPopup);
