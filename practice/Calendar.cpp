/*
 * Turns the calendar's rows into numbered turns and runs what is due when they end. Endings and
 * ticks register themselves in two lists; CatchUp compares the time it last saw, kept in the
 * server's state, with the clock and runs each ending missed in between, in order of time. JumpTo
 * moves the clock and then catches up the same way.
 */
#include "practice/Calendar.h"

#include "engine/Clock.h"
#include "engine/Log.h"
#include "practice/PracticeServer.h"

namespace {

// Static inside a function, so the list exists as soon as the first Endings object registers, in
// whatever order global objects are built.
std::vector<Endings::Row>& AllEndings() {
  static std::vector<Endings::Row> endings;
  return endings;
}
std::vector<void (*)(PracticeServer&)>& AllTicks() {
  static std::vector<void (*)(PracticeServer&)> ticks;
  return ticks;
}

struct Rhythm {
  int64_t first, every, lasts;

  Turn Numbered(int64_t number) const {
    const int64_t start = first + number * every;
    return {static_cast<int>(number), start, start + lasts};
  }
  // Division cuts toward zero, so times before `first` are shifted to round down. With first 100
  // and every 10, time 95 gives -14 / 10 = -1, the turn that starts at 90.
  Turn At(int64_t time) const { return Numbered((time - first - (time < first ? every - 1 : 0)) / every); }
  // An end exactly at `time` counts as past. With first 0, every 10 and lasts 4, time 3 gives turn
  // 0, but time 4 gives turn 1, which ends at 14.
  Turn FirstToEndAfter(int64_t time) const { return Numbered(At(time - lasts).number + 1); }
};

Rhythm RhythmOf(const PracticeServer& server, std::string_view name) {
  const JsonNode& row = server.tables.OfServer("calendar")[name];
  if (!row) LogError("practice: the calendar has no row '{}'", name);
  // Without a row, `every` falls back to a day, so that At doesn't divide by zero.
  return {row["first"].Long(), row["every"].Long(kDay), row["lasts"].Long()};
}

struct Due {
  const Endings::Row* ending;
  Rhythm rhythm;
  Turn turn;

  // Endings at the same second run by kind and then by name, so the order of registration has no
  // influence.
  auto Order() const { return std::tuple(turn.end, ending->run.index(), std::string_view(ending->row)); }
};

}  // namespace

bool Turn::IsRunning() const { return start <= UtcSeconds() && UtcSeconds() < end; }
int Turn::SecondsLeft() const { return static_cast<int>(std::max<int64_t>(0, end - UtcSeconds())); }
double Turn::Share(int64_t at) const {
  // The division is reached only for start < at < end, so it can't be by zero.
  return at >= end ? 1 : at <= start ? 0 : static_cast<double>(at - start) / static_cast<double>(end - start);
}

Turn TurnOf(const PracticeServer& server, std::string_view row) { return TurnAt(server, row, UtcSeconds()); }
Turn TurnAt(const PracticeServer& server, std::string_view row, int64_t at) { return RhythmOf(server, row).At(at); }
Turn TurnNumber(const PracticeServer& server, std::string_view row, int number) {
  return RhythmOf(server, row).Numbered(number);
}
Turn NextTurn(const PracticeServer& server, std::string_view row) {
  return TurnNumber(server, row, TurnOf(server, row).number + 1);
}

Random DiceFor(const PracticeServer& server, std::string_view purpose, int64_t number, int64_t second) {
  // Seed, purpose and both numbers are mixed in one after the other, so the same four give the
  // same dice, whatever was rolled before.
  uint64_t mixed = server.seed;
  const auto mix = [&](uint64_t value) {
    mixed = (mixed ^ value) * 0x9e3779b97f4a7c15ULL;
    mixed ^= mixed >> 29;
  };
  for (const unsigned char letter : purpose) mix(letter);
  mix(static_cast<uint64_t>(number));
  mix(static_cast<uint64_t>(second));
  return Random(mixed);
}

Endings::Endings(std::initializer_list<Row> rows) { AllEndings().insert(AllEndings().end(), rows); }
Ticks::Ticks(std::initializer_list<void (*)(PracticeServer&)> ticks) { AllTicks().insert(AllTicks().end(), ticks); }

bool CatchUp(PracticeServer& server) {
  JsonNode calendar = server.Part("calendar");
  // A calendar without "seen" starts now and has nothing to catch up with. If the clock was set
  // back, "seen" stays at the later time, so no ending runs twice.
  const int64_t now = UtcSeconds(), seen = calendar["seen"].Long(now);
  // This goes first, because an ending may make a request of its own.
  calendar.Set("seen", std::max(now, seen)).Set("ahead", TimeAhead());
  if (now <= seen) return false;

  std::vector<Due> due;
  for (const Endings::Row& ending : AllEndings()) {
    const Rhythm rhythm = RhythmOf(server, ending.row);
    if (const Turn turn = rhythm.FirstToEndAfter(seen); turn.end <= now) due.push_back({&ending, rhythm, turn});
  }
  if (due.empty()) return false;

  const std::vector<Account*> players = server.Accounts();
  while (!due.empty()) {
    const auto next = std::ranges::min_element(due, {}, &Due::Order);
    // Tells the code that an ending calls which moment is being settled, as the clock is already
    // past it. It returns to 0 after the loop.
    server.endingAt = next->turn.end;
    if (const auto* forWorld = std::get_if<Endings::ForWorld>(&next->ending->run)) {
      (*forWorld)(server, next->turn);
    } else {
      for (Account* player : players) std::get<Endings::ForPlayer>(next->ending->run)(*player, next->turn);
    }
    // The row stays in the list until its next end lies ahead: a daily one that was missed three
    // times runs three times, in between the others.
    next->turn = next->rhythm.Numbered(next->turn.number + 1);
    if (next->turn.end > now) due.erase(next);
  }
  server.endingAt = 0;
  return true;
}

void Tick(PracticeServer& server) {
  for (const auto tick : AllTicks()) tick(server);
}

std::string JumpTo(PracticeServer& server, std::string_view row, bool toEnd, int seconds) {
  const JsonNode& rows = server.tables.OfServer("calendar");
  if (!rows.Has(row)) {
    std::string names = "the calendar has";
    for (const auto& [name, rhythm] : rows.Members()) names += " " + name.Text();
    return names + "\n";
  }
  const Rhythm rhythm = RhythmOf(server, row);
  // The clock lands `seconds` after the chosen moment, or before it if negative. The target always
  // lies after `from`, so the step goes forward.
  const int64_t from = UtcSeconds() - seconds;
  const int64_t to = toEnd ? rhythm.FirstToEndAfter(from).end : rhythm.At(from).start + rhythm.every;
  Clock::Step(static_cast<double>(to - from));
  CatchUp(server);
  return {};
}
