#include "combat/rules/records/RecModel.h"
#include "combat/screens/after/ResultScreen.h"
#include "core/ScreenManager.h"
#include "features/tutorial/TutoManager.h"
#include "features/tutorial/scripts/Scripts.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Vacancy.h"
#include "model/items/EquipmentHelper.h"
#include "model/player/BaseUser.h"
#include "ui/growth/Chances.h"

namespace {

using Step = TutoStep;

constexpr const char *kSecondVoyage = "second voyage", *kThirdGate = "third gate";

std::string Voice(int number) { return fmt::format("Sounds/NewbieIG/{}", number); }
Step InMenu(const char* button) { return Step::TapAfter("MenuScene", "Home", button); }
Step WhenReady(const char* scene, const char* button = "") { return Step::TapAfter(scene, scene, button); }
Step Back(const char* scene) { return Step::Tap(scene, "BackBtnTuto").FromBelow(); }
// After these steps the guide itself opens the home screen, so the buttons don't hear of the tap.
Step LeaveBy(const char* scene, const char* button) { return Step::TapUnheard(scene, button).WithoutHand(); }
Step LeaveByBack(const char* scene) { return Step::TapUnheard(scene, "BackBtnTuto").FromBelow(); }
Step PickFirstHero() {
  return Step::Tap("HeroListPopup", "Btn0_0").Says("msg_nhan_vao_hinh_tv_tuong_ung_de_chon", Voice(24)).After(0.5f);
}

// The switch keeps its last position, but only one battle of the guide is fought with support.
void SwitchSupportOff() { RecModel::Instance().gatesupport = false; }
Step FirstPoint() { return WhenReady("StoryScene", "MPointBtn0").First(SwitchSupportOff); }

// Passes over a lesson that the player can't pay for. That happens to whoever left the game after the payment, before
// the lesson had ended.
std::function<void()> PassUnless(bool (*canGrow)(const BaseCharacter&)) {
  return [canGrow] {
    const auto hero = std::dynamic_pointer_cast<BaseCharacter>(BaseUser::Instance().myteam.GetItemAtIndex(0));
    if (!hero || !canGrow(*hero)) TutoManager::Instance().PassCurrentTuto();
  };
}

void PassIfDressed() {
  const EquipmentHelper& equipment = EquipmentHelper::Instance();
  if (equipment.GetHeroEquip(0, EquipPos::hat) || equipment.GetHeroEquip(0, EquipPos::weapon)) {
    TutoManager::Instance().PassCurrentTuto();
  }
}

void FinishWithoutFourthPlace() {
  if (!IsPlaceVacant(3)) TutoManager::Instance().ForceFinishTutoList();
}

}  // namespace

void NewbieTuto::CreateTuto() {
  AddFirstMate();
  Add({
      Step::StartAtHome().Needed(),
      Step::Tap("Home", "StoryBtn").Says("msg_nhan_de_rong_buom_ra_khoi", Voice(9)),
      Step::Await("StoryScene"),
      FirstPoint(),
      Step::Tap("GateScene", "GateBtn0"),
      Step::Await("FinishCombatScene").Ends(),
      AfterBattle(LeaveBy("FinishCombatScene", "ComBgBtn")),
      Step::GoHome(),
  });
  AddTraining();
  AddBattles();
  AddEquipment();
  AddSecondMate();
  Add({
      Step::StartAtHome(),
      Step::Tap("Home", "StoryBtn").Says("msg_thu_suc_manh_tv_moi_ra_khoi_lan_nua", Voice(25)).Ends(),
  });
}

// A lost battle is fought again, because the next lessons need the gate and the level that a victory brings.
TutoStep NewbieTuto::AfterBattle(TutoStep step, const char* afterVictory) {
  step.First([this] {
    SwitchSupportOff();
    isWon = ScreenManager::Instance()->GetActive<ResultScreen>("FinishCombatScene")->IsWin();
  });
  return step.Then([this, afterVictory] {
    if (!isWon) {
      RepeatBlock();
      ScreenManager::Instance()->Screen("Home");
    } else if (afterVictory) {
      ContinueAt(afterVictory);
    }
  });
}

void NewbieTuto::AddFirstMate() {
  Add({
      Step::StartAtHome(),
      InMenu("HeroBtn").Says("msg_hay_chieu_mo_tv_de_ra_khoi", Voice(5)),
      WhenReady("RecruitScene", "RecruitBtn1").Says("msg_chieu_mo_pt_thu_xem", Voice(6)),
      Step::Await("RecruitSuccess").Ends(),
      WhenReady("RecruitSuccess"),
      LeaveBy("RecruitSuccess", "CloseCharRecruitBtn"),
      Step::GoHome(),

      Step::StartAtHome(),
      InMenu("DoiNguBtn").Says("msg_nhan_mo_gd_doi_ngu", Voice(7)),
      Step::Await("TeamScene"),
      Step::Tap("TeamScene", "HeroTeamSlotB2").Says("msg_chon_vi_tri_trong_de_tv_ra_tran", Voice(8)),
      Step::Await("HeroListPopup"),
      PickFirstHero(),
      Step::Await("TeamScene").Ends(),
      Back("TeamScene").Says("msg_nhan_tro_ve_de_tiep_tuc"),
  });
}

void NewbieTuto::AddTraining() {
  Add({
      Step::StartAtHome(),
      InMenu("HMenuBtn").Says("msg_thang_cap_tv_de_tang_suc_manh_doi", Voice(11)).First(PassUnless(CanLevelUp)),
      Step::Await("CharacterDetail"),
      Step::Tap("CharacterDetail", "UpgradeBtn").FromBelow(),
      Step::Tap("CharacterDetail", "ThangCapBtn").Says("msg_mo_thang_cap_vo_hiep").FromBelow(),
      Step::Await("UpLevelCharacter").Ends(),
      Step::Tap("UpLevelCharacter", "Btn0").Says("msg_nhan_vao_hinh_tv").After(0.5f),
      Step::Tap("UpLevelCharacter", "Btn1"),
      Step::Tap("UpLevelCharacter", "UpLevelBtn"),
      Step::Await("LevelUpInfo").Ends(),
      Step::Tap("LevelUpInfo", "CloseBtn").FromBelow().Undimmed().After(1),
      LeaveByBack("UpLevelCharacter"),
      Step::GoHome(),

      Step::StartAtHome(),
      InMenu("HMenuBtn").Says("msg_tang_sao_tang_tt_co_ban_tv", Voice(13)).First(PassUnless(CanStarUp)),
      Step::Await("CharacterDetail"),
      Step::Tap("CharacterDetail", "UpgradeBtn").FromBelow(),
      Step::Tap("CharacterDetail", "UpStarBtn").FromBelow(),
      Step::Await("UpStar"),
      Step::Tap("UpStar", "UpStarBtn"),
      Step::Await("UpStar").Ends(),  // the screen comes to the top again after the celebration
      LeaveByBack("UpStar"),
      Step::GoHome(),
  });
}

// The mission leads to the map, and the result back to the gates. The steps that lead there from home are for players
// who come back to the game in between.
void NewbieTuto::AddBattles() {
  Add({
      Step::StartAtHome(),
      Step::Tap("Home", "MissionBtn").Says("msg_nhan_de_mo_gd_nv_hang_ngay", Voice(14)),
      Step::Tap("MissionScene", "item_0").Says("msg_nhan_de_ra_khoi_nhanh", Voice(15)).Ends().Then([this] {
        ContinueAt(kSecondVoyage);
      }),

      Step::StartAtHome().Needed(),
      Step::Tap("Home", "StoryBtn").Says("msg_nhan_de_rong_buom_ra_khoi", Voice(9)),
      Step::Await("StoryScene").Labelled(kSecondVoyage),
      FirstPoint(),
      Step::Tap("GateScene", "SupportBtn").Says("msg_nhan_de_mo_nho_ho_tro", Voice(16)).FromBelow(),
      Step::Tap("GateScene", "GateBtn1"),
      Step::Await("SelectSupportScene"),
      WhenReady("SelectSupportScene", "SupportHero0").Says("msg_chon_tro_thu_cung_vao_tran", Voice(17)).After(1),
      AfterBattle(Step::Tap("FinishCombatScene", "ComBgBtn").WithoutHand().Ends(), kThirdGate),

      Step::StartAtHome().Needed(),
      Step::Tap("Home", "StoryBtn"),
      Step::Await("StoryScene"),
      FirstPoint(),
      Step::Tap("GateScene", "GateBtn2").Labelled(kThirdGate),
      Step::Await("FinishCombatScene").Ends(),
      AfterBattle(LeaveBy("FinishCombatScene", "ComBgBtn")),
      Step::GoHome(),
  });
}

void NewbieTuto::AddEquipment() {
  Add({
      Step::StartAtHome(),
      InMenu("EquipBtn").Says("msg_tb_giup_tv_manh_nhan_mo_tb", Voice(18)).First(PassIfDressed),
      Step::Tap("Equipment", "EquipSlot").Ends(),
      Step::Tap("Equipment", "BtnWear"),
      Step::Tap("Equipment", "EquipSlot (1)").Says("msg_nhan_de_mac_tb"),
      Step::Tap("Equipment", "BtnWear"),
      Step::Tap("Equipment", "EquipSlot").Says("msg_nhan_de_mac_tb"),
      Step::Tap("Equipment", "BtnCompose"),
      Step::Tap("Equipment", "BtnCompose"),
      Back("Equipment"),
  });
}

void NewbieTuto::AddSecondMate() {
  Add({
      Step::StartAtHome(),
      InMenu("HeroBtn").Says("msg_nhan_de_tien_hanh_chieu_mo_tv", Voice(20)),
      WhenReady("RecruitScene", "RecruitBtn2").Says("msg_chieu_mo_cao_cap_thu_xem", Voice(21)),
      Step::Await("RecruitSuccess").Ends(),
      WhenReady("RecruitSuccess"),
      LeaveBy("RecruitSuccess", "CloseCharRecruitBtn"),
      Step::GoHome(),

      Step::StartAtHome(),
      InMenu("DoiNguBtn").Says("msg_nhan_mo_gd_doi_ngu", Voice(22)).First(FinishWithoutFourthPlace),
      Step::Await("TeamScene"),
      Step::Tap("TeamScene", "HeroTeamSlotB3").Says("msg_chon_vi_tri_trong_de_tv_ra_tran", Voice(23)),
      Step::Await("HeroListPopup"),
      PickFirstHero(),
      Step::Await("TeamScene").Ends(),
      Back("TeamScene"),
  });
}
