// After a logout nothing of a player is left for the next one. A newcomer makes the same round twice, each time in a
// new world at the same hour: in a game that has just been started, and in one that a veteran has just left.

#include "combat/rules/records/RecModel.h"
#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "resources/HomeEntry.h"
#include "resources/WayOut.h"
#include "tests/CrewTest.h"

namespace {

constexpr int64_t kNewcomerEnters = 1'798'003'200'000;  // at 12:20, while the world's boss is up

struct Visit {
  const char* scene;
  std::vector<const char*> looks;  // taps that change nothing
  std::vector<const char*> deeds;  // of the veteran alone; battles are played to their end
};

const Visit kRound[] = {
    {"ListDauTruongScene", {}, {}},
    {"PKScene", {}, {"slot0/PKRankBtn", "ButtonStart"}},
    {"PKScene", {"TopBtn"}, {}},
    {"PKScene", {"ExchangeBtn"}, {}},
    {"ListDauTruongScene", {"lienServerButton"}, {"baoDanhBtn", "registerBtn"}},
    {"PirateScene", {}, {"wrap/0/Pirate"}},
    {"ListSVScene", {"wrapper/0/detailBtn"}, {"wrapper/2/betBtn", "okBtn"}},
    {"SuKienScene", {"grid/0/button"}, {}},
    {"SuKienTanThuScene", {"grid/0/button"}, {"wrapper/0/claimBtn"}},
    {"ShopScene", {"page0/offers/1"}, {"btnBuy", "btnAccept", "acceptBtn"}},
    {"RutTheScene", {}, {"onceBtn"}},
    {"KyCuocScene", {}, {"onceBtn"}},
    {"DapRuouScene", {}, {"jar_2/buttonWine"}},
    {"DauCoScene", {}, {}},
    {"KyNgoScene", {}, {"BtnBaoDanh"}},
    {"KyNgoScene", {"TabThangCap/btn"}, {"Btn1"}},
    {"KyNgoScene", {"TabChoDen/btn"}, {"BtnRice"}},
    {"KyNgoScene", {"TabDoThan/btn"}, {"BtnPlay"}},
    {"KyNgoScene", {"TabTuuLau/btn"}, {"FirtGoj"}},
    {"BangHoiHome", {"DaiSanhBtn", "QuyenGopBtn"}, {"objectData/0/btn"}},
    {"BangHoiHome", {"DaiSanhBtn", "CuongThanBtn"}, {"objectData/0/btn"}},
    {"ShopGuildScene", {}, {"gridButtons/2/btn"}},
    {"ShopGuildScene", {"Tab1"}, {"grid/0/buyButton", "buyBtn"}},
    {"DienVoTruongScene", {}, {"hocBtn"}},
    {"CamDiaScene", {}, {"grid/0/btn"}},
    {"CamDiaScene", {"Tab2"}, {"wrap/0/bidBtn", "bidBtn"}},
    {"MissionScene", {}, {}},
    {"MailScene", {}, {}},
    {"BossTGScene", {}, {"cheerBtn", "attackBtn"}},
};

void Describe(const Object& object, std::string& texts) {
  if (!object.IsActive()) return;
  if (const auto* button = object.Get<Button>()) texts += fmt::format("{} {}\n", object.name, button->IsInteractable());
  if (const auto* label = object.Get<Label>()) texts += label->ShownText() + "\n";
  for (const auto& child : object.Children()) Describe(*child, texts);
}

std::string Badges() {
  std::string all;
  for (int type = 0; type <= static_cast<int>(BadgeType::ThanThu); ++type) {
    const std::string badge = NotificationCenter::GetBadgeData(static_cast<BadgeType>(type));
    if (!badge.empty()) all += fmt::format("badge {}: {}\n", type, badge);
  }
  return all;
}

class NextPlayerTest : public CrewTest {
 protected:
  void SetUp() override { ScreenTest::SetUp(); }

  void ComeHome() {
    EnterWithCrew();
    HomeEntry::Open();
    Run(2);
  }
  void GoHome() {
    Screens().GoHome();
    Run(0.6);
    Screens().CloseAllPopUp();  // home opens the list again from which an event was reached
  }
  void Join(int level, int guild, int rank) {
    SetLevel(level);
    Console(fmt::format("guild Tester {} {}", guild, rank));
    Run();
  }
  void Look(const Visit& visit) {
    GoHome();
    Open(visit.scene);
    for (const char* look : visit.looks) Tap(look);
  }
  bool IsFighting() { return Top().ends_with("CombatScene") && !Top().starts_with("End"); }

  void PlayAsVeteran() {
    practice->server.NewPlayer();  // so that the veteran's number is not the newcomer's
    ComeHome();
    for (const GiftItemType type : {Gold, Silver, Food}) Give(type, 2'000'000);
    Give(Item, 2, 77);
    Console("points Tester 900 900");
    Join(40, 3, 1);
    for (const Visit& visit : kRound) {
      SCOPED_TRACE(visit.scene);
      Look(visit);
      RecModel::Instance().automatch = RecModel::Instance().speedmatch = true;
      for (const char* deed : visit.deeds) Tap(deed);
      for (int i = 0; i < 300 && IsFighting(); ++i) Run();
    }
  }

  // Every text, button, red dot and request, step by step.
  std::vector<std::string> PlayAsNewcomer() {
    Clock::Step(static_cast<double>(kNewcomerEnters - Clock::UtcMilliseconds()) / 1000);
    practice = nullptr;
    practice = std::make_unique<LocalPractice>();
    practice->server.mischief.carriedOut = [this](const std::string& route, const JsonNode&) {
      carriedOut.push_back(route);
    };
    carriedOut.clear();
    Random::ForShow() = Random();

    std::vector<std::string> seen;
    const auto note = [&] {
      std::string now = Top() + "\n" + Badges();
      Describe(World::Root(), now);
      for (const std::string& route : std::exchange(carriedOut, {})) now += route + "\n";
      seen.push_back(now);
    };
    ComeHome();
    note();
    Run(70);  // for the veteran's timers
    note();
    Open("JoinGuild");
    note();
    GoHome();
    Join(21, 3, 4);
    for (const Visit& visit : kRound) {
      SCOPED_TRACE(visit.scene);
      Look(visit);
      note();
    }
    return seen;
  }
};

TEST_F(NextPlayerTest, ANewcomerFindsNothingOfTheVeteranWhoHasLoggedOut) {
  const std::vector<std::string> inAFreshGame = PlayAsNewcomer();
  TearDown();

  SetUp();
  PlayAsVeteran();
  ASSERT_NE(Badges(), "");
  WayOut::ClearData();
  Run();
  EXPECT_EQ(Badges(), "");
  const std::vector<std::string> afterTheVeteran = PlayAsNewcomer();
  for (size_t i = 0; i < inAFreshGame.size(); ++i) EXPECT_EQ(afterTheVeteran[i], inAFreshGame[i]);
}

}  // namespace
