/*
 * Builds the short lessons that introduce a feature when a level opens it, each as a list of steps
 * in the order in which they are added. They begin with LeadHome, which takes the player from the
 * battle's result to the home screen, and then share further stretches where their ways agree.
 * Only the list is made here; the functions given to First look up their screen when they are run.
 */
#include "core/ScreenManager.h"
#include "features/tutorial/scripts/Scripts.h"

namespace {

using Step = TutoStep;

// ScrollToBtn receives these values as they stand, 0, 1 and 2, so their order has to agree with
// the cards it scrolls to.
enum HomeCard { kActivityCard, kStoryCard, kArenaCard };

// The level is padded to two digits but the number isn't: Voice(5, 1) gives
// "Sounds/Feature/LV05/1".
std::string Voice(int level, int number) { return fmt::format("Sounds/Feature/LV{:02}/{}", level, number); }

// Scrolls to the card first, so that the button to be tapped is in view. If the home screen isn't
// active, the scrolling is left out.
Step Card(const char* button, HomeCard card) {
  return Step::Tap("Home", button).First([card] {
    if (auto* home = ScreenManager::Instance()->GetActive<HomeController>("Home")) home->ScrollToBtn(card);
  });
}

Step InMenu(const char* button) {
  return Step::TapAfter("MenuScene", "Home", button).First([] {
    if (MenuController* menu = ScreenManager::Instance()->GetMenu()) menu->ScrollToMenuBtn(0);
  });
}

// The text and the voice are the same for the arena and for robbing, so a change here is heard in
// both lessons.
Step PickRival(const char* scene, const char* button) {
  return Step::TapAfter(scene, scene, button).Says("msg_chon_doi_thu_thu_suc", Voice(10, 3)).After(1);
}

}  // namespace

void FeatureTuto::LeadHome(std::string_view congratulation, std::string voice) {
  Add({
      Step::TapUnheard("FinishCombatScene", "ComBgBtn").Says(congratulation, std::move(voice)).WithoutHand(),
      Step::GoHome(),
      Step::StartAtHome(),
  });
}

// Only the last tap differs between the callers. The spoken line comes from the folder of level 22
// for the lessons of levels 23 and 25 too.
void FeatureTuto::LeadToHero(const char* upgrade) {
  Add({
      InMenu("HMenuBtn").Says("msg_nhan_mo_gd_thuyen_vien", Voice(22, 2)).Ends(),
      Step::Await("CharacterDetail"),
      Step::Tap("CharacterDetail", "UpgradeBtn").FromBelow(),
      Step::Tap("CharacterDetail", upgrade).FromBelow(),
  });
}

void FeatureTuto::LeadToEquipment() { Add({InMenu("EquipBtn").Says("msg_nhan_mo_trang_bi", Voice(6, 2)).Ends()}); }

void FeatureTuto::CloseWith(const char* scene, std::string_view textKey, std::string voice, float shade) {
  Add({Step::Lock(scene, shade).Says(textKey, std::move(voice))});
}

// FinishCombatScene occurs twice on this way: in LeadHome it is the result of the battle before
// the lesson, and later that of the battle begun at GateBtn0.
void ActivityTuto::CreateTuto() {
  LeadHome("ui_huong_dan_chuc_mung_thang_cap", Voice(5, 1));
  Add({
      Card("ActivityBtn", kActivityCard).Says("ui_huong_dan_mo_rong_giao_dien", Voice(5, 2)).Ends(),
      Step::TapAfter("ActivityScene", "ActivityScene", "Item1")
          .Says("ui_chon_hd_kho_bau_than_bi", Voice(5, 3))
          .After(1),
      Step::Tap("GateScene", "GateBtn0").Says("msg_danh_ai_nhan_thuong_quy_gia", Voice(5, 4)).FromBelow(),
      Step::TapUnheard("FinishCombatScene", "ComBgBtn").WithoutHand(),
      Step::GoHome(),
      Card("StoryBtn", kStoryCard).Says("msg_ra_khoi_kham_pha", Voice(5, 5)),
  });
}

void PKTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_khoa_dau_truong", Voice(10, 1));
  Add({
      Card("PKBtn", kArenaCard).Says("msg_nhan_de_mo_gd_dau_truong", Voice(10, 2)).Ends(),
      PickRival("PKScene", "PKRankBtn"),
      Step::Tap("CombatPKInfoScene", "ButtonStart"),
  });
  CloseWith("CombatPKResultScene", "msg_tham_gia_dua_top_nhan_thuong", Voice(10, 4));
}

void RobTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_cuop_vat_pham", Voice(15, 1));
  Add({
      Step::Tap("Home", "CuopBtn").Says("msg_nhan_mo_gd_cuop_vat_pham", Voice(15, 2)).Ends(),
      PickRival("PirateScene", "Pirate"),
  });
  // Closes with the arena's text and its voice from level 10.
  CloseWith("FinishCombatPirateScene", "msg_tham_gia_dua_top_nhan_thuong", Voice(10, 4));
}

void BoiDuongTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_boi_duong", Voice(22, 1));
  LeadToHero("BoiDuongBtn");
  CloseWith("UpdateCharacter", "msg_boi_duong_tv_tang_suc_manh");
}

void DotPhaTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_dot_pha", Voice(23, 1));
  LeadToHero("DotPhaBtn");
  CloseWith("UpgradeLevelCharacter", "msg_dot_pha_tang_suc_manh_tv");
}

// Ends with the tap on KyNangBtn, without a closing message.
void KyNangTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_ky_nang", Voice(25, 1));
  LeadToHero("KyNangBtn");
}

void AmuletTuto::CreateTuto() {
  LeadHome("msg_chuc_mung_thang_cap_mo_phu_linh", Voice(30, 1));
  LeadToEquipment();
  Add({Step::Tap("Equipment", "TabBtnPL").Says("msg_nhan_thao_tac_phu_linh_trang_bi", Voice(30, 4)).FromBelow()});
}

void GemTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_kham_ngoc", Voice(40, 1));
  LeadToEquipment();
  Add({Step::Tap("Equipment", "TabBtnNgoc").Says("msg_nhan_de_thao_tac_kham_ngoc").FromBelow()});
}

void EquipTuto::CreateTuto() {
  LeadHome("msg_thang_cap_mo_nang_cap_tb", Voice(6, 1));
  LeadToEquipment();
  Add({Step::Tap("Equipment", "BtnUpgrade")});
  // BtnUpgrade is tapped on this same screen, so the closing step names Equipment again. It passes
  // a shade of 0 instead of the default.
  CloseWith("Equipment", "msg_thuc_hien_7ngay_tich_luy_kinh_nghiem", Voice(6, 4), 0);
}
