/*
 * Finds the gates and matches that a player may fight, rolls what a win brings and records it. The
 * tables stay untouched: stars, plays and purchases are kept in the account under a text key, and
 * WithProgress joins them to a copy of the gate. Recorded stars open the way onwards, so RecordWin
 * decides what FindGate and FindMatch will find next. The heroes that other captains lend are
 * worked out here too, by the same steps for the offer and for the fight.
 */
#include "practice/Gates.h"

#include <algorithm>

#include "combat/rules/records/BaseCmd.h"
#include "engine/DateTime.h"
#include "model/story/GateMission.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

constexpr size_t kOffers = 12;
constexpr int kSupportLead = 3;  // levels that a lent hero is ahead of the player, at most

bool IsOfActivity(const GateKind& kind, const std::string& key, int activity) {
  // Kinds are compared by address, so callers must pass kActivity itself and not a copy. The dot
  // keeps activity 1 from matching a key such as "12.4".
  return &kind == &kActivity && key.starts_with(fmt::format("{}.", activity));
}

// The ships of the great sea battle are back each day.
JsonNode StarsOf(Account& a, const GateKind& kind, const std::string& key) {
  return IsOfActivity(kind, key, kSeaBattleActivity) ? a.Today(kind.stars) : a.Part(kind.stars);
}

// Keeps the order of the tables, which is the order of the story. FindGate and LastOpenGate rely
// on it.
std::vector<JsonNode> StoryGates(const Account& a) {
  std::vector<JsonNode> gates;
  for (const JsonNode& map : a.tables.OfServer("story")["collection_map"].Items()) {
    for (const JsonNode& point : map["collection_point"].Items()) {
      std::ranges::copy(point["collection_gate"].Items(), std::back_inserter(gates));
    }
  }
  return gates;
}

bool IsOpenToday(const JsonNode& activity) {
  // The zone is added before the weekday is taken, so the day changes at midnight there and not at
  // midnight UTC.
  const int today = DateTime::Utc(UtcSeconds() + kZone).Weekday();
  const auto days = activity["open_day"].Items();
  // An activity that names no days is open on all of them.
  return days.empty() || std::ranges::any_of(days, [&](const JsonNode& day) { return day.Int() == today; });
}

// Counted from 1. In a full crew the guest takes the last place, and the beast stays on board.
int PlaceOfGuest(const JsonNode& fighters) {
  // Takes the first gap: with places 1, 2 and 4 filled, the guest gets 3.
  for (int place = 1; place < kPlaces; ++place) {
    if (!RowWith(fighters, "team_pos", place)) return place;
  }
  return kPlaces;
}

}  // namespace

std::string GateKey(const JsonNode& gate) {
  return fmt::format("{}.{}.{}", gate["map_id"].Int(), gate["point_id"].Int(), gate["gate_id"].Int());
}

std::string MatchKey(int activity, int match) { return fmt::format("{}.{}", activity, match); }

JsonNode WithProgress(Account& a, const GateKind& kind, const std::string& key, const JsonNode& source) {
  JsonNode gate = source.Clone();
  const int plays = gate["num_play_daily"].Int(), bought = a.Today(kind.bought)[key].Int();
  gate.Set("star", StarsOf(a, kind, key)[key].Int()).Set(kind.boughtKey, bought);
  // Turns the daily limit into the plays left: 3 allowed, 2 bought and 4 used leave 1. A gate
  // without a limit keeps its number.
  if (plays > 0) gate.Set("num_play_daily", std::max(0, plays + bought - a.Today(kind.plays)[key].Int()));
  return gate;
}

JsonNode FindGate(Account& a, const std::string& key) {
  const JsonNode stars = a.Part(kStory.stars);
  for (const JsonNode& gate : StoryGates(a)) {
    // The key is compared before the stars are looked at, so the first gate not yet won can still
    // be found, but none behind it. A locked gate and an unknown key both give an empty node.
    if (GateKey(gate) == key) return WithProgress(a, kStory, key, gate);
    if (stars[GateKey(gate)].Int() == 0) break;  // the story is one long way
  }
  return {};
}

JsonNode LastOpenGate(Account& a) {
  const JsonNode stars = a.Part(kStory.stars);
  const std::vector<JsonNode> gates = StoryGates(a);
  const auto isUnwon = [&](const JsonNode& gate) { return stars[GateKey(gate)].Int() == 0; };
  // The search stops before the last gate, so that one is returned when all others are won, and
  // the iterator can always be read. This needs a story with at least one gate.
  const JsonNode& gate = *std::find_if(gates.begin(), gates.end() - 1, isUnwon);
  return WithProgress(a, kStory, GateKey(gate), gate);
}

bool IsClosedToday(const Account& a, int activity) {
  return !IsOpenToday(RowWith(a.tables.OfServer("activities")["collection_activity"], "activity_id", activity));
}

JsonNode FindMatch(Account& a, int activity, int match) {
  const JsonNode one = RowWith(a.tables.OfServer("activities")["collection_activity"], "activity_id", activity);
  if (!IsOpenToday(one)) return {};
  for (const JsonNode& source : one["collection_match"].Items()) {
    const JsonNode gate = WithProgress(a, kActivity, MatchKey(activity, source["match_id"].Int()), source);
    if (gate["match_id"].Int() == match) return gate;
    // The first match without a star is the last one open: with only match 1 won, match 2 is found
    // and match 3 isn't.
    if (gate["star"].Int() == 0) break;
  }
  return {};
}

// Only rolls and returns the gifts; the account doesn't get them here. Each of the `times` wins
// has its own throws.
JsonNode RollWinnings(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int times) {
  const JsonNode& plan = a.tables.OfServer("battles")[kind.battles][key];
  JsonNode gifts = JsonNode::NewList();
  Random dice = a.Dice();
  for (int i = 0; i < times; ++i) {
    AddGift(gifts, GiftRecord(GiftItemType::Silver, plan["silver"].Int()));
    AddGift(gifts, GiftRecord(GiftItemType::Food, plan["food"].Int()));
    for (const JsonNode& drop : gate["drop_items"].Items()) {
      const auto type = static_cast<GiftItemType>(drop["type"].Int());
      if (type == GiftItemType::Silver || type == GiftItemType::Food) continue;        // the plan has counted them
      const bool isPrize = &kind == &kActivity && drop.IsSame(gate["drop_items"][0]);  // what a challenge is played for
      // The prize is certain and uses no throw. Any other drop falls half the time, since the
      // range gives 0 or 1.
      if (isPrize || dice.Range(0, 2)) AddGift(gifts, drop);
    }
  }
  return gifts;
}

void RecordWin(Account& a, const GateKind& kind, const std::string& key, int stars, int times) {
  JsonNode won = StarsOf(a, kind, key);
  // A floor counts only at its first win, so this has to be asked before the stars are written
  // below.
  if (won[key].Int() == 0 && IsOfActivity(kind, key, kTowerActivity)) {
    Increase(a.Part("tower").Set("reached_at", UtcMilliseconds()), "floors");
  }
  // A worse result later doesn't lower the stars: 3 and then 1 stays 3.
  won.Set(key, std::max(won[key].Int(), stars));
  Increase(a.Today(kind.plays), key, times);
}

// The win uses up no play of the new day. The great sea battle has begun anew by then, so the win isn't recorded there.
void RecordLateWin(Account& a, const GateKind& kind, const std::string& key, int stars) {
  if (!IsOfActivity(kind, key, kSeaBattleActivity)) RecordWin(a, kind, key, stars, 0);
}

void WinFirstGates(Account& a, int activity, int count, int stars) {
  const GateKind& kind = activity == 0 ? kStory : kActivity;
  for (const auto& [key, battle] : a.tables.OfServer("battles")[kind.battles].Members()) {
    // The count goes down only for battles of the wanted activity, because it is tested last. Zero
    // times means that these wins use up no plays.
    if ((activity == 0 || IsOfActivity(kind, key.Text(), activity)) && count-- > 0)
      RecordWin(a, kind, key.Text(), stars, 0);
  }
}

void CountGateMission(Account& a, const GateKind& kind, const std::string& key, int times) {
  // stoi stops at the dot, so the key "7.3" gives activity 7.
  const MissionType mission = MissionOfGate(&kind == &kStory ? 0 : std::stoi(key));  // "activity.match"
  if (mission != MissionType::None) CountMission(a, mission, times);
}

// Reads the totals as they stand, so call it after the winnings and the experience have been
// given.
JsonNode ResultOf(Account& a, int stars, int exp) {
  JsonNode result = {{"correct", 1}, {"star", stars}, {"add_exp", exp}};
  for (const char* key : {"current_exp", "level", "rice", "silver"}) result.Set(key, a.user[key]);
  return result;
}

JsonNode SupportOffers(Account& a) {
  const int place = PlaceOfGuest(a.user["collection_team"]);
  std::vector<JsonNode> captains = CaptainsNear(a.server, a.Level());
  // Shortens the list to the limit but never fills it up with empty captains.
  captains.resize(std::min(captains.size(), kOffers));
  std::vector<JsonNode> lent;
  for (const JsonNode& captain : captains) {
    JsonNode hero = captain["collection_team"][0].Clone();
    // With the player at level 20, a hero of level 30 is lent at 23, and one of level 15 stays at
    // 15. The change is made to a clone, so the captain's own hero keeps his level.
    hero.Set("level", std::min(hero["level"].Int(), a.Level() + kSupportLead)).Set("team_pos", place);
    // Comes after the cap, so that the hero is counted at the level he is lent at. The order below
    // goes by his force.
    CountHero(a.tables, hero);
    lent.push_back({{"uid", captain["uid"]}, {"team_name", captain["team_name"]}, {"captain_character", hero}});
  }
  std::ranges::stable_sort(lent, std::greater(),
                           [](const JsonNode& o) { return o["captain_character"]["force"].Int(); });
  return JsonNode::ListOf(lent);
}

JsonNode FightersWithSupport(Account& a, int lender) {
  // The offers are worked out again from the lender's number alone. A lender who isn't among them
  // brings no guest, and the crew fights as it is.
  const JsonNode own = a.Fighters(), offers = lender > 0 ? SupportOffers(a) : JsonNode();
  const JsonNode guest = RowWith(offers, "uid", lender)["captain_character"];
  if (!guest) return own;
  JsonNode fighters = JsonNode::NewList();
  for (const JsonNode& fighter : own.Items()) {
    // In a full crew the guest's place is taken, so the hero who holds it sits this fight out.
    if (fighter["team_pos"].Int() != guest["team_pos"].Int()) fighters.Add(fighter);
  }
  return fighters.Add(guest);
}
