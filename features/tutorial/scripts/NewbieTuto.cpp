/*
 * Builds the long guide of a new player: drawing and placing a mate, a first battle, training, two
 * more battles, equipment and a second mate. The lessons are added in the order of play, and later
 * ones count on what earlier ones brought, such as a hero in the first place. Functions attached
 * to the steps compare the guide with the player's real state, to pass over a lesson, hold back a
 * step or fight a lost battle again. What one step learns for a later one is kept in isWon and
 * starsBefore.
 */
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

// Each name is used twice, by Labelled to mark a step and by ContinueAt to jump there, so both
// must use the same constant.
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
// The step that opens the support lesson taps a switch, so the switch has to be off beforehand, or
// the tap would turn support off instead of on.
Step FirstPoint() { return WhenReady("StoryScene", "MPointBtn0").First(SwitchSupportOff); }

// Gives null for an empty place, and also for an item that isn't a BaseCharacter, so callers test
// the result before using it.
std::shared_ptr<BaseCharacter> HeroAt(int place) {
  return std::dynamic_pointer_cast<BaseCharacter>(BaseUser::Instance().myteam.GetItemAtIndex(place));
}
int StarsOfFirst() { return HeroAt(0) ? HeroAt(0)->star : 0; }
bool IsManned(int place) { return HeroAt(place) != nullptr; }
// The string_view makes this a comparison of the text, not of two pointers.
bool IsSomebodyOnTheBench() { return WayToFillPlace() == std::string_view("TeamScene"); }

// Whether the first hero wears so many pieces, enhanced so often together.
std::function<bool()> Wears(int pieces, int enhancements = 0) {
  // The numbers are captured by value, because the check runs long after Wears has returned.
  // Levels are added up over the pieces: Wears(2, 2) is met by two pieces of level 1, or by one of
  // level 2 beside one of level 0.
  return [=] {
    int worn = 0, levels = 0;
    for (const auto& item : *EquipmentHelper::Instance().GetItemsInTeamSlot(0)) {
      if (item) ++worn, levels += item->level;
    }
    return worn >= pieces && levels >= enhancements;
  };
}

// Passes over a lesson that can't succeed, mostly because it has: the player left the game, or the answer was lost,
// just before its end.
std::function<void()> PassUnless(std::function<bool()> isPossible) {
  return [isPossible] {
    if (!isPossible()) TutoManager::Instance().PassCurrentTuto();
  };
}
// Chosen for checks that take a hero, such as CanLevelUp; a plain check such as IsUndressed goes
// to the other overload. With nobody in the first place the lesson is passed over.
std::function<void()> PassUnless(bool (*canGrow)(const BaseCharacter&)) {
  return PassUnless([canGrow] { return HeroAt(0) && canGrow(*HeroAt(0)); });
}
// The free draw is spent, and somebody has come.
std::function<void()> PassIfDrawn(int BaseUser::*freeDraws) {
  // The pointer to a member chooses which counter is read, the normal or the advanced one. With
  // one draw left the lesson is held. With none left it is passed over only if somebody waits on
  // the bench; otherwise it goes on.
  return PassUnless([freeDraws] { return BaseUser::Instance().*freeDraws > 0 || !IsSomebodyOnTheBench(); });
}

// Both places must be empty, so a hero who already wears just a hat counts as dressed and the
// equipment lesson is passed over.
bool IsUndressed() {
  const EquipmentHelper& equipment = EquipmentHelper::Instance();
  return !equipment.GetHeroEquip(0, EquipPos::hat) && !equipment.GetHeroEquip(0, EquipPos::weapon);
}

// If the fourth place, number 3 from zero, isn't vacant, the whole list of tutorials is ended. If
// it is vacant but nobody is there to fill it, only the current lesson is passed. In the remaining
// case the lesson goes on.
void FinishWithoutFourthPlace() {
  if (!IsPlaceVacant(3)) TutoManager::Instance().ForceFinishTutoList();
  else if (!IsSomebodyOnTheBench()) TutoManager::Instance().PassCurrentTuto();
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
  // The result is read when the step begins, while its screen is open, and kept in isWon for the
  // function that runs after the tap. The saved number joins the lesson and the step: if kNumbers
  // were 100, lesson 2 with a block starting at step 7 would be saved as 207. Step numbers
  // therefore have to stay below kNumbers.
  step.First([this] {
    SwitchSupportOff();
    isWon = ScreenManager::Instance()->GetActive<ResultScreen>("FinishCombatScene")->IsWin();
    // Whoever closes the game at a defeat comes back to the same battle.
    if (!isWon) BaseUser::Instance().UpdateStepGuide(tutoId * kNumbers + BlockStart());
  });
  // There are three ways on. A defeat goes back to the start of the block, and this is set before
  // the home screen opens, where the block begins. A victory with a label jumps to that step, and
  // one without simply goes on to the next.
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
      InMenu("HeroBtn")
          .Says("msg_hay_chieu_mo_tv_de_ra_khoi", Voice(5))
          .First(PassIfDrawn(&BaseUser::num_free_daily_recruit_normal)),
      WhenReady("RecruitScene", "RecruitBtn1").Says("msg_chieu_mo_pt_thu_xem", Voice(6)),
      Step::Await("RecruitSuccess").Ends(),
      WhenReady("RecruitSuccess"),
      LeaveBy("RecruitSuccess", "CloseCharRecruitBtn"),
      Step::GoHome(),

      Step::StartAtHome(),
      InMenu("DoiNguBtn").Says("msg_nhan_mo_gd_doi_ngu", Voice(7)).First(PassUnless([] {
        // Places count from zero, so 2 is the third one, the same that the button HeroTeamSlotB2
        // stands for below. If it is taken, or nobody waits to fill it, there is nothing to teach.
        return !IsManned(2) && IsSomebodyOnTheBench();
      })),
      Step::Await("TeamScene"),
      Step::Tap("TeamScene", "HeroTeamSlotB2").Says("msg_chon_vi_tri_trong_de_tv_ra_tran", Voice(8)),
      Step::Await("HeroListPopup"),
      PickFirstHero(),
      Step::Await("TeamScene").Ends(),
      Back("TeamScene").Says("msg_nhan_tro_ve_de_tiep_tuc").Once([] { return IsManned(2); }),
  });
}

// Two lessons on the first hero, each passed over if he can't grow in that way. For the stars, the
// count is noted just before the tap, and the way back depends on a higher one: going from 1 to 2
// opens it, while an unchanged count doesn't.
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
      Step::Tap("UpStar", "UpStarBtn").First([this] { starsBefore = StarsOfFirst(); }),
      Step::Await("UpStar").Ends(),  // the screen comes to the top again after the celebration
      LeaveByBack("UpStar").Once([this] { return StarsOfFirst() > starsBefore; }),
      Step::GoHome(),
  });
}

// The mission leads to the map, and the result back to the gates. The steps that lead there from home are for players
// who come back to the game in between.
void NewbieTuto::AddBattles() {
  // The steps from home also serve a player who lost, as a defeat returns to the start of the
  // block. The jump to the third gate leaves out four steps, among them FirstPoint, which would
  // switch support off; AfterBattle does that itself, so the third battle is fought without
  // support either way.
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

// The conditions follow what the hero really wears, not how often the player has tapped. One piece
// must be on before the second slot is shown, and two before the first slot is chosen again for
// enhancing. The second tap on BtnCompose then needs a total level of 1, and the way back a total
// of 2.
void NewbieTuto::AddEquipment() {
  Add({
      Step::StartAtHome(),
      InMenu("EquipBtn").Says("msg_tb_giup_tv_manh_nhan_mo_tb", Voice(18)).First(PassUnless(IsUndressed)),
      Step::Tap("Equipment", "EquipSlot").Ends(),
      Step::Tap("Equipment", "BtnWear"),
      Step::Tap("Equipment", "EquipSlot (1)").Says("msg_nhan_de_mac_tb").Once(Wears(1)),
      Step::Tap("Equipment", "BtnWear"),
      Step::Tap("Equipment", "EquipSlot").Says("msg_nhan_de_mac_tb").Once(Wears(2)),
      Step::Tap("Equipment", "BtnCompose"),
      Step::Tap("Equipment", "BtnCompose").Once(Wears(2, 1)),
      Back("Equipment").Once(Wears(2, 2)),
  });
}

// Runs like AddFirstMate, but with the advanced draw and with place 3 instead of 2, so changes to
// the shared course belong in both. The check at the start of its second half can also end the
// whole guide, not just this lesson.
void NewbieTuto::AddSecondMate() {
  Add({
      Step::StartAtHome(),
      InMenu("HeroBtn")
          .Says("msg_nhan_de_tien_hanh_chieu_mo_tv", Voice(20))
          .First(PassIfDrawn(&BaseUser::num_free_daily_recruit_advance)),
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
      Back("TeamScene").Once([] { return IsManned(3); }),
  });
}
