// The active beast with its stats and skills; for a player without any, the starter and its pieces.

#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/beasts/BeastMoments.h"
#include "features/beasts/BeastRules.h"
#include "features/beasts/BeastService.h"
#include "features/beasts/BeastStand.h"
#include "features/beasts/BeastTab.h"
#include "features/beasts/ThanThuSkills.h"
#include "model/player/ThanThuManager.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"

namespace {
// Decides which of its two faces the tab shows. It is asked again on each use, so the first beast
// gained turns the tab over at the next ShowData.
bool OwnsAny() { return !ThanThuManager::Instance().collection_user_godpet.empty(); }
}  // namespace

class ThanThuInfor : public BeastTab {
 public:
  void Bind(Binder& b) override;

 private:
  const GodPet* Subject() const override;
  void ShowData() override;
  void ShowPieces();
  void ChooseSkill(int skillId);
  void GhepBtnClick();
  void ChangeBtnClick() { ScreenManager::Instance()->PopUp("ThanThuPopup"); }
  void OnBtnDoiTenClicked() { ScreenManager::Instance()->AddScreen("DoiTenThanThuScene", beast.godpet_uid); }

  Bound<BeastStand> thanThuSlot{"thanThuSlot"};
  Bound<StatList> InfoThanThu{"InfoThanThu"};
  Bound<RecycleList> skillGrid{"skillGrid"};
  Bound<Button> ghepBtn{"ghepBtn"}, changeNameBtn{"changeNameBtn"};
  Bound<Object> changeBtn{"changeBtn"}, starter{"starter"};
  Bound<RecruitGiftItem> piece{"piece"};
  Bound<ProgressBar> pieceBar{"pieceBar"};
  Bound<Label> lbManhThanThu{"lbManhThanThu"};
};
REGISTER_LAYOUT(ThanThuInfor);

void ThanThuInfor::Bind(Binder& b) {
  b.Click("GhepBtnClick", &ThanThuInfor::GhepBtnClick);
  b.Click("ChangeBtnClick", &ThanThuInfor::ChangeBtnClick);
  b.Click("OnBtnDoiTenClicked", &ThanThuInfor::OnBtnDoiTenClicked);
}

// With an empty collection the subject is the configured kind of the starter, which gives
// ShowPieces its number_require; otherwise the choice is left to the base class.
const GodPet* ThanThuInfor::Subject() const {
  return OwnsAny() ? BeastTab::Subject() : ThanThuManager::GetGodPetById(kStarterBeast);
}

void ThanThuInfor::ShowData() {
  const bool isOwned = OwnsAny();
  thanThuSlot->Show(beast);
  InfoThanThu->GetObject().SetActive(isOwned);
  InfoThanThu->Show(BeastStats(beast.attribute));
  changeBtn->SetActive(isOwned);
  changeNameBtn->SetInteractable(isOwned);
  starter->SetActive(!isOwned);
  // The starter's part is hidden once a beast is owned, so its pieces needn't be refreshed then.
  if (!isOwned) ShowPieces();
  skillGrid->Fill(beast.skills, [this, isOwned](ThanThuSkills& card, const SkillsItemThanThu& skill) {
    // For the starter isOwned is false, which keeps its skills readable but hides the card's
    // choose button and highlight.
    card.SetData(skill, beast.star, isOwned);
    card.choose = [this](int skillId) { ChooseSkill(skillId); };
  });
}

// Having more pieces than needed is fine: with 50 needed, 49 held leaves the button dead, while 50
// or 60 make it live and shining.
void ThanThuInfor::ShowPieces() {
  const int held = ThanThuManager::Instance().GetGodPetPiecesCount(kStarterBeast);
  const int needed = beast.number_require;
  piece->SetData({GiftItemType::GodPetPiece, kStarterBeast, held});
  pieceBar->SetShare(held, needed);
  lbManhThanThu->SetText(fmt::format("{}/{}", held, needed));
  ghepBtn->SetInteractable(held >= needed);
  SetShining(ghepBtn->GetObject(), held >= needed);
}

// The animation waits for the service's callback. The tab may be gone by then, hence IfAlive
// around a lambda that uses this.
void ThanThuInfor::ChooseSkill(int skillId) {
  BeastService::Instance().ChooseSkill(skillId, IfAlive(this, [this] { thanThuSlot->Model().Play("Skill"); }));
}

// The celebration gets its own copy of the beast, because the member may show another one when the
// callback runs. As the lambda doesn't touch this, it needs no IfAlive.
void ThanThuInfor::GhepBtnClick() {
  BeastService::Instance().Compose(kStarterBeast, [starter = beast] { CelebrateNewBeast(starter); });
}
