// Events: rewards for what a player does, exchanges, the days of top-ups, races, and the two gifts of each day.

#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

// Lists events for a player, counts progress towards their gifts and hands the gifts out. A
// newcomer's events are dated from the player's first day, while shared rounds follow the
// calendar. For both, an Event is put together anew on each request from the rules, the turn and
// the player's saved state, and what is written to that state stays in the account. CountForEvents
// feeds the counters, the handlers read them and note what was taken, and the endings pay the
// races and tell clients which events have changed.
constexpr int kLines = 1, kExchange = 2, kRace = 3, kTopUpDays = 5;         // "scene_type"
// One field with two uses: for lines of gifts it tells how the count is compared, for a race what
// the runners are ranked by.
constexpr int kOnItsDay = 1, kArenaRank = 5, kLevel = 14, kTeamForce = 32;  // "type_condition"
constexpr int kDone = 1, kOver = 2, kNoGift = 3, kTaken = 4, kNotMet = 5, kNoEvent = 6, kUsedUp = 7;
constexpr size_t kRanksShown = 50;
constexpr const char* kDetailsRoute = "area.pageEventHandler.getEventByKeyEvent";

const JsonNode& Sheet(const PracticeServer& server) { return server.tables.OfServer("events"); }
// The calendar and the table of endings know a round by this name, such as "event_41" for key 41.
std::string RowOf(const JsonNode& event) { return "event_" + event["key_event"].Text(); }

// An event as one player meets it now.
struct Event {
  Account& a;
  JsonNode rules;
  Turn turn;       // without an end for a newcomer's event that waits until all is claimed
  JsonNode state;  // "count", what is "taken", gold by "days"; it begins anew with each turn

  int Kind() const { return rules["scene_type"].Int(); }
  // A round that hasn't begun counts as over too, since it isn't running. An end of 0 means that
  // there is none.
  bool IsOver() const { return turn.end != 0 && !turn.IsRunning(); }
  int Today() const {  // from 0
    // The game counts the days of top-ups from midnight, although the event begins later in the morning.
    const int64_t sinceMidnight = Kind() == kTopUpDays ? (turn.start + kZone) % kDay : 0;
    // If a round of top-ups starts at 8:00, then at 7:00 the next morning 23 hours have passed;
    // the 8 hours since midnight make it 31, which is day 1. Without them it would still be day 0.
    return static_cast<int>((UtcSeconds() - turn.start + sinceMidnight) / kDay);
  }
  // A number rather than a mark, because an exchange may be made several times, up to its quota.
  int Taken(const JsonNode& line) const { return state["taken"][line["id_gift"].Text()].Int(); }
  void NoteTaken(const JsonNode& line) const { Increase(ObjectIn(state, "taken"), line["id_gift"].Text()); }

  // Level, force, day and payment are read from the account at the moment of asking and need no
  // counter. Anything else relies on what CountForEvents has added up in this turn. "has_paid"
  // gives 0 or 1, and "day" starts at 1.
  int Count() const {
    const std::string_view counts = rules["counts"].View();
    if (counts == "level") return a.Level();
    if (counts == "force") return a.user["team_force"].Int();
    if (counts == "day") return Today() + 1;
    if (counts == "has_paid") return a.Vip() > 0 || a.user["vip"]["current_xp"].Int() > 0;
    return state["count"].Int();
  }

  bool HasToppedUp(int day) const { return state["days"][std::to_string(day)].Int() >= rules["each_day"].Int(); }
  // The days needn't follow each other: enough gold on days 0 and 2, but not on day 1, makes two
  // days.
  int DaysToppedUp() const {
    int days = 0;
    for (int day = 0; day <= Today(); ++day) days += HasToppedUp(day);
    return days;
  }
  bool IsGrandMet() const { return Kind() == kTopUpDays && DaysToppedUp() >= rules["needs"].Int(); }

  bool IsMet(const JsonNode& line) const {
    // Here the id of a gift is also the number of days it needs, so gift 3 asks for three days of
    // top-ups.
    if (Kind() == kTopUpDays) return DaysToppedUp() >= line["id_gift"].Int();
    // Exchanges and races have nothing to reach by counting, so they never add to Waiting.
    if (Kind() != kLines) return false;
    const int needed = line["value_1"].Int();
    // With kOnItsDay the count has to match exactly: what needs 3 can't be taken at 2 or at 4.
    // Otherwise 3 is just the least.
    return rules["type_condition"].Int() == kOnItsDay ? Count() == needed : Count() >= needed;
  }

  int Waiting() const {
    const auto waits = [&](const JsonNode& line) { return IsMet(line) && Taken(line) == 0; };
    return static_cast<int>(std::ranges::count_if(rules["lists"].Items(), waits)) +
           (IsGrandMet() && !state["grand"].Bool());
  }
  // "taken" has one member for each gift claimed, however often, so an event without an end
  // disappears once it has as many members as there are lines.
  bool IsListed() const { return !IsOver() && (turn.end != 0 || state["taken"].Size() < rules["lists"].Size()); }
};

// A newcomer's events begin with the day on which the player is first seen.
Event OwnEvent(Account& a, const JsonNode& rules) {
  JsonNode events = a.Part("events");
  // The start of the day is kept rather than the moment, so a newcomer's events run over whole
  // days. It is set once, by whichever event is looked at first.
  if (!events.Has("since")) events.Set("since", TurnOf(a.server, "day").start);
  const int64_t since = events["since"].Long(), days = rules["days"].Int();
  // The turn is numbered 0, as a newcomer's event comes only once. Seven "days" end it seven times
  // kDay after "since"; without "days" the end is 0, which means none.
  return {a, rules, {0, since, days > 0 ? since + days * kDay : 0}, ObjectIn(events, rules["key_event"].Text())};
}

Event SharedEvent(Account& a, const JsonNode& rules) {
  const Turn turn = TurnOf(a.server, RowOf(rules));
  const std::string key = rules["key_event"].Text();
  JsonNode events = a.Part("events");
  // A new turn replaces the state of the last one, with -1 standing for no turn so far. This
  // happens only while the round runs, so after its end the state still names the turn in which
  // the player took part, and PayRace looks for that.
  if (turn.IsRunning() && events[key]["turn"].Int(-1) != turn.number) events.Set(key, {{"turn", turn.number}});
  return {a, rules, turn, events[key]};
}

// Listing has an effect of its own: SharedEvent notes the present turn in each running round, and
// that makes the player a participant of a race.
std::vector<Event> AllEvents(Account& a) {
  std::vector<Event> events;
  for (const JsonNode& rules : Sheet(a.server)["newcomers"].Items()) events.push_back(OwnEvent(a, rules));
  for (const JsonNode& rules : Sheet(a.server)["rounds"].Items()) events.push_back(SharedEvent(a, rules));
  return events;
}

// Newcomers' events are searched first, so a key must not occur in both lists. Only "key_event" is
// read, which lets CountForEvents pass a row of rules instead of a request.
std::optional<Event> EventOf(Account& a, const JsonNode& body) {
  const int key = body["key_event"].Int();
  if (const JsonNode rules = RowWith(Sheet(a.server)["newcomers"], "key_event", key)) return OwnEvent(a, rules);
  if (const JsonNode rules = RowWith(Sheet(a.server)["rounds"], "key_event", key)) return SharedEvent(a, rules);
  return std::nullopt;
}

// Everybody in a race at some time, the first in front, as the rows of its ranking.
std::vector<JsonNode> Runners(PracticeServer& server, const JsonNode& race, int64_t at) {
  const int kind = race["type_condition"].Int();
  std::vector<JsonNode> rows;
  for (const Named& named : Everybody(server)) {
    // The page is that of the given time, so a race that has ended can be ranked by how things
    // stood then.
    const JsonNode page = PersonAt(server, named.uid, at);
    const JsonNode leader = RowWith(page["collection_team"], "team_pos", page["captain_pos"].Int(1));
    // Any other condition ranks by the force of the captain alone.
    const JsonNode score = kind == kArenaRank   ? page["rank_pk"]
                           : kind == kLevel     ? page["level"]
                           : kind == kTeamForce ? page["team_force"]
                                                : leader["force"];
    // Without a score, such as a player with no rank in the arena, nobody is ranked.
    if (score.Int() <= 0) continue;
    rows.push_back(Picked(page, {"uid", "team_name", "team_force", "armorial", "vip"})
                       .Set("score", score)
                       .Set("captain_character", Picked(leader, {"char_id", "force"})));
  }
  // In the arena a lower number is better, elsewhere a higher one. Scores of 50 and 80 are sorted
  // as -50 and -80, which puts 80 in front. Equal scores keep the order of Everybody.
  const int way = kind == kArenaRank ? 1 : -1;
  std::ranges::stable_sort(rows, {}, [&](const JsonNode& row) { return way * row["score"].Int(); });
  return rows;
}

JsonNode TopOf(const Event& race) {
  const std::vector<JsonNode> rows = Runners(race.a.server, race.rules, UtcSeconds());
  // A span can't give more rows than it has, hence the smaller of the two numbers.
  const JsonNode top = JsonNode::ListOf(std::span(rows).first(std::min(kRanksShown, rows.size())));
  // Runners leaves the number in because PayRace finds the player by it; clients don't get it.
  for (JsonNode row : top.Items()) row.Remove("uid");
  return top;
}

// Only those who came by while it ran have taken part.
template <int Key>
void PayRace(Account& a, const Turn& turn) {
  // The state is compared with the turn that has ended, not with whichever turn is running by now.
  if (a.state["events"][std::to_string(Key)]["turn"].Int(-1) != turn.number) return;
  const JsonNode race = RowWith(Sheet(a.server)["rounds"], "key_event", Key);
  if (a.Level() < race["level"].Int()) return;
  // The end itself lies outside the race, so its last second is what counts.
  const std::vector<JsonNode> rows = Runners(a.server, race, turn.end - 1);
  const auto own = std::ranges::find(rows, a.Uid(), [](const JsonNode& row) { return row["uid"].Text(); });
  if (own == rows.end()) return;
  // Positions in the list start at 0, ranks at 1.
  MailRankPrize(a, race["lists"], static_cast<int>(own - rows.begin()) + 1, race["title"].View(),
                Sheet(a.server)["race_letter"].View());
}

JsonNode GetSimpleEvent(Account& a, const JsonNode&) {
  // Only the first request of a day counts as a visit. It is counted before the events are
  // gathered, so a gift earned by it shows in "notify" at once.
  if (Increase(a.Today("events"), "asked") == 1) CountForEvents(a, "visits", 1);
  JsonNode reply = JsonNode::NewObject();
  // All four lists are made beforehand, so the reply has them even when no event falls into one.
  for (const char* list : {"event", "event_new_gamer", "event_top", "event_seven_day"}) ListIn(reply, list);
  for (const Event& event : AllEvents(a)) {
    if (!event.IsListed()) continue;
    ListIn(reply, event.rules["list"].View())
        .Add(
            Picked(event.rules, {"key_event", "title", "type_condition", "scene_type"}).Set("notify", event.Waiting()));
  }
  return reply;
}

void AddTopUpDays(const Event& event, JsonNode details) {
  const int days = static_cast<int>(event.rules["lists"].Size());
  // The game places its chest by these, so they go by the gifts and not by the calendar, in which days may be missed.
  const JsonNode records = JsonNode::ListOf(event.rules["lists"].Items(), [&](const JsonNode& line) {
    return JsonNode{{"achieve", event.IsMet(line)}};
  });
  // The number of the turn goes out as "uid" and is expected back as "id_gift" in ReceiveExtEvent.
  Merge(details, {{"uid", event.turn.number},
                  {"num_day", days},
                  {"user_condition", records},
                  {"cumulate_achieve", event.IsGrandMet()},
                  {"cumulate_received", event.state["grand"].Bool()},
                  {"event_drop", false}});
}

JsonNode GetEventByKeyEvent(Account& a, const JsonNode& body) {
  const std::optional<Event> event = EventOf(a, body);
  if (!event || event->IsOver()) return BadRequest();
  JsonNode details = Picked(event->rules, {"key_event", "desc", "line_desc", "lists", "cumulate"});
  // An event that waits until all is claimed has no dates to show.
  if (event->turn.end != 0) details.Set("start_date", event->turn.start).Set("end_date", event->turn.end);
  if (event->Kind() == kRace) return {{"event", details.Set("top", TopOf(*event))}};

  for (JsonNode line : details["lists"].Items()) {
    // The client gets what is left: of a quota of 5 with 2 taken, it sees 3.
    if (event->Kind() == kExchange) line.Set("quota", line["quota"].Int() - event->Taken(line));
    else line.Set("exchangeable", event->IsMet(line)).Set("has_receive", event->Taken(line) > 0);
  }
  if (event->Kind() == kLines) details.Set("user_condition", {{"number", event->Count()}});
  if (event->Kind() == kTopUpDays) AddTopUpDays(*event, details);
  return {{"event", details}};
}

JsonNode GetTopEventByKeyEvent(Account& a, const JsonNode& body) {
  const std::optional<Event> race = EventOf(a, body);
  if (!race || race->Kind() != kRace || race->IsOver()) return BadRequest();
  return {{"top", TopOf(*race)}};
}

// Takes what an offer asks for. A legend has to be the chosen one, and must lie in the bag.
bool PayOffer(Account& a, const JsonNode& offer, const JsonNode& chosen) {
  // A legend is set apart from the price, because the player chooses which piece to give away; the
  // rest is taken by kind and number. There is room for one legend, so an offer may ask for no
  // more than that.
  JsonNode rest = JsonNode::NewList();
  int legend = 0;
  for (const JsonNode& thing : offer["conditions"].Items()) {
    const bool isEquip = thing["type"].Int() == static_cast<int>(GiftItemType::Equip);
    if (isEquip && a.tables.Find(GiftItemType::Equip, thing["id"].Int())["type_of_equipment"].Int() == kLegend) {
      legend = thing["id"].Int();
    } else {
      rest.Add(thing);
    }
  }
  // If no legend is asked for and none is chosen, -1 finds no row and both sides are 0. A worn
  // piece isn't in the bag and so doesn't match. Take comes second, so a wrong choice costs
  // nothing.
  if (RowWith(a.user["user_bag"], "uequip_id", chosen.Int(-1))["equip_id"].Int() != legend || !a.Take(rest)) {
    return false;
  }
  if (legend != 0) a.TakeOne(GiftItemType::Equip, chosen.Int());
  return true;
}

JsonNode ReceiveGiftsEvent(Account& a, const JsonNode& body) {
  const std::optional<Event> event = EventOf(a, body);
  if (!event) return {{"exchange", kNoEvent}};
  if (event->IsOver()) return {{"exchange", kOver}};
  const JsonNode line = RowWith(event->rules["lists"], "id_gift", body["id_gift"].Int());
  if (!line || event->Kind() == kRace) return {{"exchange", kNoGift}};
  const bool isExchange = event->Kind() == kExchange;
  // A line without a quota can be taken once.
  if (event->Taken(line) >= line["quota"].Int(1)) return {{"exchange", isExchange ? kUsedUp : kTaken}};
  // PayOffer pays while it tests, so it has to be the last check before the gift.
  if (isExchange ? !PayOffer(a, line, body["uequip_id"]) : !event->IsMet(line)) return {{"exchange", kNotMet}};
  event->NoteTaken(line);
  a.Give(line["gifts"]);
  return {{"exchange", kDone}, {"gifts", line["gifts"]}};
}

// Does the same as ReceiveGiftsEvent, but its reply leaves the gifts out.
JsonNode ExchangeSpecialEvent(Account& a, const JsonNode& body) {
  JsonNode reply = ReceiveGiftsEvent(a, body);
  reply.Remove("gifts");
  return reply;
}

JsonNode ReceiveExtEvent(Account& a, const JsonNode& body) {
  std::optional<Event> event = EventOf(a, body);
  if (!event) return {{"receive", kNoEvent}};
  // "id_gift" carries the number of the turn here, so a page kept from an earlier turn can't claim
  // the gift of this one.
  if (event->IsOver() || body["id_gift"].Int() != event->turn.number) return {{"receive", kOver}};
  if (!event->IsGrandMet()) return {{"receive", kNotMet}};
  if (event->state["grand"].Bool()) return {{"receive", kTaken}};
  event->state.Set("grand", true);
  a.Give(event->rules["cumulate"]);
  return {{"receive", kDone}};
}

// The windows of the daily gifts are rows of the calendar. A player has none on the first day.
constexpr const char* kWindows[] = {"duration_first", "duration_second"};

bool HasDailyGift(Account& a, const char* window, const Turn& turn) {
  const JsonNode events = a.Part("events");
  // Somebody first seen today has "since" at the start of today, and a day later is after today's
  // window, so there is no gift; tomorrow there is. A player without "since" is treated as new.
  return events["since"].Long(turn.start) + kDay <= turn.start && events[window].Int(-1) != turn.number;
}

JsonNode GetGiftsEveryDay(Account& a, const JsonNode&) {
  JsonNode reply;
  for (const char* window : kWindows) {
    // Asking for the last second of today also shows a window that opens later in the day.
    const Turn turn = TurnAt(a.server, window, TurnOf(a.server, "day").end - 1);
    // "received" is 1 on the first day too, when there is nothing to fetch.
    reply.Set(window, {{"received", HasDailyGift(a, window, turn) ? 0 : 1},
                       {"start_time", turn.start * 1000},
                       {"stop_time", turn.end * 1000}});
  }
  return reply;
}

JsonNode ReceiveGiftsEveryDay(Account& a, const JsonNode&) {
  for (const char* window : kWindows) {
    const Turn turn = TurnOf(a.server, window);
    // Each window keeps its own mark, so both gifts of a day can be had, but one request brings at
    // most one.
    if (!turn.IsRunning() || !HasDailyGift(a, window, turn)) continue;
    a.Part("events").Set(window, turn.number);
    a.Give(Sheet(a.server)["daily_gifts"]);
    return {{"result", 1}};
  }
  return {{"result", 0}};
}

// Events begin and end with a day. A client that is online is told to forget what it has kept of them.
void TellChangedEvents(Account& a, const Turn& day) {
  if (!a.online) return;
  JsonNode keys;
  for (const JsonNode& rules : Sheet(a.server)["rounds"].Items()) {
    // The calendar is asked about the very moment at which the day ends, so a round that begins or
    // ends exactly then is noticed.
    const Turn turn = TurnAt(a.server, RowOf(rules), day.end);
    if (turn.start == day.end || turn.end == day.end) keys.Add(rules["key_event"].Text());
  }
  for (const JsonNode& rules : Sheet(a.server)["newcomers"].Items()) {
    const int64_t end = a.state["events"]["since"].Long() + rules["days"].Int() * kDay;
    if (end == day.end) keys.Add(rules["key_event"].Text());
  }
  // Without a changed event nothing is sent, and the client keeps what it has.
  if (!keys) return;
  a.Push("onchangecache", {{"route", kDetailsRoute}, {"input_params", {{"key_event", keys}}}});
}

const Routes routes = {
    {"area.pageEventHandler.getSimpleEvent", GetSimpleEvent},
    {kDetailsRoute, GetEventByKeyEvent},
    {"area.pageEventHandler.getTopEventByKeyEvent", GetTopEventByKeyEvent},
    {"area.pageEventHandler.receiveGiftsEvent", ReceiveGiftsEvent},
    {"area.pageEventHandler.exchangeSpecialEvent", ExchangeSpecialEvent},
    {"area.pageEventHandler.receiveExtEvent", ReceiveExtEvent},
    {"area.pageMiniGameHandler.getGiftsEveryDay", GetGiftsEveryDay},
    {"area.pageMiniGameHandler.receiveGiftsEveryDay", ReceiveGiftsEveryDay},
};

// An ending is handed only the account and the turn, so a race gets its key as a template
// argument. That number has to match the one in the row's name.
const Endings endings = {{"event_41", PayRace<41>},
                         {"event_42", PayRace<42>},
                         {"event_43", PayRace<43>},
                         {"event_44", PayRace<44>},
                         {"day", TellChangedEvents}};

}  // namespace

void CountForEvents(Account& a, std::string_view counter, int amount) {
  for (const char* list : {"newcomers", "rounds"}) {
    for (const JsonNode& rules : Sheet(a.server)[list].Items()) {
      if (rules["counts"].View() != counter) continue;
      // The rules come from the same sheet that EventOf searches, so there is an event here each
      // time.
      const std::optional<Event> event = EventOf(a, rules);
      if (event->IsOver()) continue;
      Increase(event->state, "count", amount);
      // Top-ups are also filed under the day on which they came, because HasToppedUp asks for
      // enough gold on each single day.
      if (event->Kind() == kTopUpDays) Increase(ObjectIn(event->state, "days"), std::to_string(event->Today()), amount);
    }
  }
}
