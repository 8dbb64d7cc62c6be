#pragma once
// One press, one price. Each action that pays or gives is a row, in a test file of its feature:
//
//   const PayingAction kActions[] = {
//       {"Sell", "area.pageBagHandler.sellElementInBag", "okBtn",
//        [](PayingTest& t) {
//          t.Give(GiftItemType::Item, 10, 7);
//          t.Open("BagScene");
//          t.Tap("sellBtn");
//        }},
//   };
//   PAYING_ACTIONS(Bag, kActions);
//
// Every row is played five times. Its answer is lost; its answer is 21 s late, and all stores read anew meanwhile; its
// button is tapped twice; and the server refuses. Each time the game has to own what the server says. The server has to
// do it once and nothing else, and only the refusal may speak of a failure, and has to. The fifth time a finger taps
// on, there or on what closes the popup that comes, and nothing else may be done by that.

#include <functional>
#include <ostream>
#include <tuple>

#include "tests/CrewTest.h"

class PayingTest;

struct PayingAction {
  const char* name;
  const char* route;
  const char* button;                        // whose press sends the request
  std::function<void(PayingTest&)> prepare;  // from a new crew of five on an empty screen, until the button shows
  std::function<void(PayingTest&)> check;    // afterwards: what the feature keeps or shows beyond the player's things
  bool mayRepeat = false;                    // the button is made for tapping again and again: two taps may pay twice
};

enum class Mishap { LostAnswer, LateAnswer, DoubleTap, Refusal, TapsOn };

class PayingTest : public CrewTest, public testing::WithParamInterface<std::tuple<PayingAction, Mishap>> {
 public:
  using CrewTest::Back, CrewTest::Console, CrewTest::Drag, CrewTest::Give, CrewTest::IsEnabled, CrewTest::IsShown,
      CrewTest::Notice, CrewTest::Open, CrewTest::Owned, CrewTest::player, CrewTest::practice, CrewTest::Push,
      CrewTest::Read, CrewTest::Reload, CrewTest::Run, CrewTest::Screens, CrewTest::SetLevel, CrewTest::Start,
      CrewTest::Tap, CrewTest::TimesCarriedOut, CrewTest::Top, CrewTest::Type;

  static std::string NameOf(const testing::TestParamInfo<ParamType>& info);

 protected:
  void Play();

 private:
  void TapOn();
};

inline void PrintTo(const PayingAction& action, std::ostream* out) { *out << action.route; }

#define PAYING_ACTIONS(Feature, rows)                                                                                 \
  class Feature##Pays : public PayingTest {};                                                                         \
  TEST_P(Feature##Pays, Once) { Play(); }                                                                             \
  INSTANTIATE_TEST_SUITE_P(                                                                                           \
      , Feature##Pays,                                                                                                \
      testing::Combine(testing::ValuesIn(rows), testing::Values(Mishap::LostAnswer, Mishap::LateAnswer,               \
                                                                Mishap::DoubleTap, Mishap::Refusal, Mishap::TapsOn)), \
      PayingTest::NameOf)
