/*
 * Taps the button of one action while one mishap happens, and checks what the server carried out,
 * what the player was told and whether the player's data still agree. Play sets the mishap up
 * through console tricks, gathers the texts on screen while time passes, and judges at the end.
 * TapsOn goes its own way through TapOn, which judges after each further tap. Both read
 * carriedOut, the list of routes that have been carried out.
 */
#include "tests/PayingTest.h"

#include <regex>
#include <set>

#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "net/GameClient.h"
#include "net/Harmless.h"
#include "tests/Possessions.h"

namespace {

// Play lets 20 of these seconds pass in jumps, so that the answer falls due within the 5 seconds
// it then watches closely.
constexpr int kLateBy = 21;  // seconds

void CollectTexts(const Object& object, std::set<std::string>& texts) {
  if (!object.IsShown()) return;
  if (const auto* label = object.Get<Label>()) texts.insert(label->ShownText());
  for (const auto& child : object.Children()) CollectTexts(*child, texts);
}

// The gap in "hông [^ ]+ được" holds exactly one word: "không mua được" is found, "không mua đồ
// được" is not.
bool SpeaksOfFailure(const std::string& text) {
  // Without first letters, which are large or small.
  static const std::regex words("hất bại|hông thành công|hông thể|hông [^ ]+ được|hưa nhận được|hử lại|Lỗi|ó lỗi");
  return std::regex_search(text, words);
}

}  // namespace

std::string PayingTest::NameOf(const testing::TestParamInfo<ParamType>& info) {
  // Indexed by the number of the Mishap, so the order must stay that of the enum.
  constexpr const char* kMishaps[] = {"LostAnswer", "LateAnswer", "DoubleTap", "Refusal", "TapsOn"};
  return fmt::format("{}_{}", std::get<0>(info.param).name, kMishaps[static_cast<int>(std::get<1>(info.param))]);
}

// Much of what protects a hasty player is where buttons lie.
void PayingTest::TapOn() {
  constexpr double kPace = 0.9;
  // What is worn or taken off costs nothing, and one button takes the place of the other.
  static const std::regex undone("(add|remove)EquipmentToGodPet|accessoriesRemoveCharacter|addAccessoriesToCharacter");
  const PayingAction& action = std::get<0>(GetParam());
  Vec2 point = PointOf(action.button);
  std::string popup = Top();
  Touch::TakeAim();
  TapAt(point, kPace);
  for (int taps = 0; taps < 20; ++taps) {
    for (const char* name : {"btnOk", "CloseBtn"}) {
      // The point moves once for each new window on top, to btnOk if it can be located, otherwise
      // to CloseBtn. Until then the taps keep falling on the old place, whatever lies there now.
      if (Top() == popup || !Hand::Find(name) || !Hand::Locate(name, point).empty()) continue;
      popup = Top();
      Touch::TakeAim();
    }
    // Looked up before the tap, which may change what lies at the point.
    const Widget* hit = Touch::At(point);
    const Object* button = Hand::Find(action.button);
    const bool isOther = hit && !(button && IsBelow(hit->GetObject(), *button));
    const std::string name = hit ? hit->GetObject().name : "";
    const size_t done = carriedOut.size();
    TapAt(point, kPace);
    // Only routes added by this tap are judged, and only if it hit something other than the
    // action's own button.
    for (size_t i = done; isOther && i < carriedOut.size(); ++i) {
      const std::string& route = carriedOut[i];
      const bool isFirst = route == action.route && TimesCarriedOut(route) == 1;  // after a show
      EXPECT_TRUE(isFirst || Harmless::KindOf(route) || std::regex_search(route, undone)) << route << " by " << name;
    }
  }
}

void PayingTest::Play() {
  const auto& [action, mishap] = GetParam();
  action.prepare(*this);
  ASSERT_FALSE(HasFailure());
  if (mishap == Mishap::TapsOn) return TapOn();
  std::set<std::string> before, seen;
  // Words of failure that stood on the screen before the tap must not count against the action.
  CollectTexts(World::Root(), before);
  carriedOut.clear();

  if (mishap == Mishap::LostAnswer) Console(fmt::format("trick drop {}", action.route));
  if (mishap == Mishap::LateAnswer) Console(fmt::format("trick late {} 1 {}", action.route, kLateBy));
  if (mishap == Mishap::Refusal) Console(fmt::format("trick refuse {}", action.route));
  // Taken before the first tap, so that the second one of DoubleTap hits the same place even if
  // the button has moved or gone.
  const Vec2 point = PointOf(action.button);
  ASSERT_EQ(Hand::Tap(action.button), "");
  Run(0.2);
  if (mishap == Mishap::DoubleTap) TapAt(point, 0);
  // Some buttons play a show before they ask.
  for (int i = 0; i < 100 && TimesCarriedOut(action.route) == 0; ++i) {
    // Waits up to 10 seconds. A refused action is expected never to be carried out, so it takes
    // them all.
    Run(0.1);
    CollectTexts(World::Root(), seen);
  }
  if (mishap == Mishap::LateAnswer) GameClient::Instance().cameBack();  // All stores read anew.
  for (int i = 0; mishap == Mishap::LateAnswer && i < kLateBy - 1; ++i) {
    Clock::Step(0.98);
    Run(0.02);
  }
  for (int i = 0; i < 20; ++i) {
    Run(0.25);
    CollectTexts(World::Root(), seen);
  }

  EXPECT_TRUE(GameClient::Instance().Pending().empty());
  const int times = TimesCarriedOut(action.route), expected = mishap == Mishap::Refusal ? 0 : 1;
  EXPECT_TRUE(times == expected || (times == 2 && action.mayRepeat && mishap == Mishap::DoubleTap)) << times;
  for (const std::string& route : carriedOut)
    EXPECT_TRUE(route == action.route || Harmless::KindOf(route)) << route << " was sent too, and is not harmless";
  for (const auto& [what, sentence] : DifferencesFrom(*player)) ADD_FAILURE() << sentence;
  // Both say that nobody knows whether it was done. That is no failure.
  const bool wasTold = seen.erase(Text("net_unknown")) + seen.erase(Text("battle_answer_lost")) > 0;
  // The sum erases both sentences; with || the second could stay in seen and be searched for
  // failure below.
  EXPECT_EQ(wasTold, mishap == Mishap::LostAnswer) << "whether the broken line was told";
  std::string failure;
  for (const std::string& text : seen) {
    if (SpeaksOfFailure(text) && !before.contains(text)) failure = text;
  }
  // A refusal must bring a new text that speaks of failure, and no other mishap may.
  EXPECT_EQ(failure.empty(), mishap != Mishap::Refusal) << failure;
  if (action.check && mishap != Mishap::Refusal) action.check(*this);
}
