#pragma once
// Everything that repeats: days, weeks, seasons, the hours of the boss, events. Each is a row of
// content/sheets/calendar.mjs, and what is going on follows from the time alone:
//
//   const Turn season = TurnOf(a.server, "arena_season");
//   if (!season.IsRunning()) return {{"register", kClosed}};
//
// What has to happen when a turn is over, a feature lists at the end of its file:
//
//   const Endings endings = {{"week", PayRobberyWeek}};  // void PayRobberyWeek(Account&, const Turn&)

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

#include "engine/Random.h"

class Account;
class PracticeServer;

inline constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
inline constexpr int64_t kZone = 7 * kHour;  // what the server's clocks are ahead of UTC

// One occurrence of a row, such as one week or one season. Times are UTC seconds.
struct Turn {
  int number = 0;  // one more than that of the turn before
  int64_t start = 0;
  int64_t end = 0;  // the first second that is no longer part of it

  bool IsRunning() const;
  int SecondsLeft() const;         // 0 when it is over
  double Share(int64_t at) const;  // how much of it has passed at that time, from 0 to 1
};

Turn TurnOf(const PracticeServer& server, std::string_view row);  // the last one that has begun; it may be over
Turn TurnAt(const PracticeServer& server, std::string_view row, int64_t at);  // the same at another time
Turn TurnNumber(const PracticeServer& server, std::string_view row, int number);
Turn NextTurn(const PracticeServer& server, std::string_view row);  // the first one that has not begun

// Dice that roll the same for the same world, purpose and numbers. They decide what captains do while nobody looks.
Random DiceFor(const PracticeServer& server, std::string_view purpose, int64_t number, int64_t second = 0);

// An ending runs exactly once for each turn that ends after the world was made, in the order of time, and before the
// next request is answered. Those for the world run first; one for a player runs for every player, online or not.
// After a long absence thousands run in a row. So an ending looks first whether there is anything to do, and goes by
// the turn that it is given, never by the present time.
class Endings {
 public:
  using ForWorld = void (*)(PracticeServer&, const Turn&);
  using ForPlayer = void (*)(Account&, const Turn&);
  struct Row {
    const char* row;
    std::variant<ForWorld, ForPlayer> run;
  };
  Endings(std::initializer_list<Row> rows);
};

// What runs about once a second while the server does, so that players can watch the captains at work:
//   const Ticks ticks = {StrikeBoss};
// Seconds that were skipped are not made up for.
class Ticks {
 public:
  Ticks(std::initializer_list<void (*)(PracticeServer&)> ticks);
};

// For the server itself.
bool CatchUp(PracticeServer& server);  // runs the endings that are due; false when there were none
void Tick(PracticeServer& server);

// Moves the clock of this process to the next start or end of a row, plus `seconds`, which may be negative.
// Returns an error message, or an empty text after a success.
std::string JumpTo(PracticeServer& server, std::string_view row, bool toEnd, int seconds);
