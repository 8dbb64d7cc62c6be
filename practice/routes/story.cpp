// The story's maps and the challenges of the day: how far the player has come, gift boxes, sweeps, more plays, the
// tower's ranking. The battles themselves are in battles.cpp.

#include <algorithm>

#include "model/story/GateItem.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

// Shared by several routes; those with finer reasons for refusing define their own numbers above
// 1.
constexpr int kDone = 1, kRefused = 2;

// The two gift boxes of a point.
struct Box {
  const char* kept;  // with the point's key, in what the player keeps
  const char* state;
  const char* gifts;
};
constexpr Box kWinBox = {"win", "state_receive_gifts_win", "win_game"};
constexpr Box kPerfectBox = {"perfect", "state_receive_gifts_perfect", "perfect_game"};
constexpr int kBoxWaits = 1, kBoxReceived = 2;

// For map 3 and point 2, the box for winning has the key "3.2.win". The point must carry its
// map_id as well as its point_id.
std::string BoxKey(const JsonNode& point, const Box& box) {
  return fmt::format("{}.{}.{}", point["map_id"].Int(), point["point_id"].Int(), box.kept);
}

// Returns a copy of the table's point with this player's progress in its gates. The table itself
// stays untouched, as it serves every account.
JsonNode PointOf(Account& a, const JsonNode& source) {
  JsonNode point = source.Clone(), gates = JsonNode::NewList();
  for (const JsonNode& gate : source["collection_gate"].Items())
    gates.Add(WithProgress(a, kStory, GateKey(gate), gate));
  // The last gate alone decides: a point is finished once that gate has a star, whatever the stars
  // of the earlier ones.
  point.Set("collection_gate", gates).Set("finished", gates[gates.Size() - 1]["star"].Int() > 0);
  for (const Box& box : {kWinBox, kPerfectBox}) {
    // "Waits" means only that the box has not been taken. Whether it has been earned is decided in
    // ReceiveGiftsPoint.
    point.Set(box.state, a.Part("story_boxes")[BoxKey(point, box)].Bool() ? kBoxReceived : kBoxWaits);
  }
  return point;
}

JsonNode GetAllMap(Account& a, const JsonNode&) {
  JsonNode maps = JsonNode::NewList();
  for (const JsonNode& source : a.tables.OfServer("story")["collection_map"].Items()) {
    JsonNode points = JsonNode::NewList();
    for (const JsonNode& point : source["collection_point"].Items()) points.Add(PointOf(a, point));
    // As with the gates of a point, the last point decides for the whole map.
    const bool finished = points[points.Size() - 1]["finished"].Bool();
    maps.Add(
        {{"map_id", source["map_id"]}, {"name", source["name"]}, {"finished", finished}, {"collection_point", points}});
  }
  return {{"collection_map", maps}};
}

// Type 1 asks for the box for winning, every other value for the perfect one. The stars are taken
// from the player's progress through PointOf, never from the request.
JsonNode ReceiveGiftsPoint(Account& a, const JsonNode& body) {
  const bool isForWin = body["type_recieve_gifts"].Int() == 1;
  const Box& box = isForWin ? kWinBox : kPerfectBox;
  const JsonNode map = RowWith(a.tables.OfServer("story")["collection_map"], "map_id", body["map_id"].Int());
  const JsonNode source = RowWith(map["collection_point"], "point_id", body["point_id"].Int());
  // An unknown map ends here too, since no point is found in it.
  if (!source) return {{"recieve_gifts", kRefused}};
  const JsonNode point = PointOf(a, source);
  const auto hasAllStars = [](const JsonNode& gate) { return gate["star"].Int() == GateItem::kMostStars; };
  // The box for winning needs only the last gate; the perfect one needs full stars at every gate.
  const bool isEarned =
      isForWin ? point["finished"].Bool() : std::ranges::all_of(point["collection_gate"].Items(), hasAllStars);
  if (!isEarned || point[box.state].Int() == kBoxReceived) return {{"recieve_gifts", kRefused}};
  a.Part("story_boxes").Set(BoxKey(point, box), true);
  a.Give(point["gifts"][box.gifts]);
  return {{"recieve_gifts", kDone}};
}

// Victories without a battle. Returns the experience that they bring.
int Sweep(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int times, JsonNode gifts) {
  // The gate was read by the caller before the win was recorded, so its stars are those the player
  // already had, and RecordWin receives them unchanged.
  const JsonNode won = RollWinnings(a, kind, key, gate, times);
  // Experience grows with the number of plays: 10 sweeps of a gate worth 12 bring 120.
  const int exp = times * a.tables.OfServer("battles")[kind.battles][key]["exp"].Int();
  RecordWin(a, kind, key, gate["star"].Int(), times);
  a.Give(won);
  a.GainExp(exp);
  // The parameter is a handle on the caller's list, so the gifts of several sweeps add up there.
  // ScanActivity relies on this when it sweeps floor after floor.
  for (const JsonNode& gift : won.Items()) AddGift(gifts, gift);
  return exp;
}

// Everything that can refuse is tested before the sweep. Gold is the last thing that can fail, and
// hearts are taken only after it, so a refusal costs the player nothing.
JsonNode ScanMap(Account& a, const JsonNode& body) {
  constexpr int kWrongGate = 2, kNoPlays = 3, kNoHearts = 4, kNoGold = 5, kNoFreeSweep = 7, kMost = 100;
  const auto answer = [](int result) { return JsonNode{{"scan_map", result}}; };
  const std::string key = GateKey(body);
  const JsonNode gate = FindGate(a, key);
  const int times = body["number"].Int(), plays = gate["num_play_daily"].Int();
  // A gate that is not found has no stars and is refused here as well. The bounds on the number
  // also keep the products below small.
  if (gate["star"].Int() < GateItem::kMostStars || times < 1 || times > kMost) return answer(kWrongGate);
  // A negative number of plays means no daily limit. With 3 left, asking for 5 is refused; with -1
  // it passes.
  if (plays >= 0 && plays < times) return answer(kNoPlays);
  const int hearts = times * gate["num_heart"].Int();
  // Hearts are only counted at this point. Taking them now would lose them if the gold turned out
  // to be missing.
  if (a.Count(GiftItemType::Heart) < hearts) return answer(kNoHearts);

  // The last free sweep covers all that are asked for with it, as the player is shown.
  JsonNode rights = a.user["vip"];
  const int free = rights["mission_count"].Int();
  // Without a free sweep, the client must agree to pay through use_coin; gold is never taken
  // unasked.
  if (free < 1 && !body["use_coin"].Bool()) return answer(kNoFreeSweep);
  if (free < 1 && !a.Take(GiftItemType::Gold, times * GateItem::turnPrice)) return answer(kNoGold);
  // With 2 free sweeps and 5 asked for, no gold is taken and the rest is 0, not -3.
  rights.Set("mission_count", std::max(0, free - times));
  a.Take(GiftItemType::Heart, hearts);

  const JsonNode gifts = JsonNode::NewList();
  const int exp = Sweep(a, kStory, key, gate, times, gifts);
  CountGateMission(a, kStory, key, times);
  // Only gates with full stars get this far, so the result can state the highest number of stars.
  return ResultOf(a, GateItem::kMostStars, exp).Set("scan_map", kDone).Set("gifts", gifts);
}

// `right` is the member of the VIP rights that says how many may be bought for a gate each day.
int BuyPlays(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int number,
             const char* right) {
  // An empty gate is how callers say that nothing can be bought; it is answered with kNoSuchGate
  // before any gold is touched.
  constexpr int kLimit = 2, kNoGold = 3, kNoSuchGate = 4;
  if (!gate || number < 1) return kNoSuchGate;
  const int bought = gate[kind.boughtKey].Int();
  // With a right to 3 and 1 bought, 2 more are allowed and 3 are not. Subtracting on this side
  // avoids a sum that a huge number could overflow, and it bounds the price worked out next.
  if (number > a.user["vip"][right].Int() - bought) return kLimit;
  if (!a.Take(GiftItemType::Gold, number * GateItem::turnPrice)) return kNoGold;
  // The day's total is stored, not just the new plays, because the next purchase compares that
  // total with the right.
  a.Today(kind.bought).Set(key, bought + number);
  return kDone;
}

JsonNode BuyEliteMissionCount(Account& a, const JsonNode& body) {
  const std::string key = GateKey(body);
  return {{"buy_elite_mission_count",
           BuyPlays(a, kStory, key, FindGate(a, key), body["number"].Int(), "elite_mission_count")}};
}

JsonNode BuyActivityMissionCount(Account& a, const JsonNode& body) {
  const int activity = body["activity_id"].Int(), match = body["match_id"].Int();
  // For the tower and the sea battle the gate stays empty, which BuyPlays refuses.
  const bool isForSale = activity != kTowerActivity && activity != kSeaBattleActivity;
  const JsonNode gate = isForSale ? FindMatch(a, activity, match) : JsonNode();
  return {{"buy_activity_mission_count",
           BuyPlays(a, kActivity, MatchKey(activity, match), gate, body["number"].Int(), "activity_mission_count")}};
}

JsonNode GetAllActivity(Account& a, const JsonNode&) {
  JsonNode activities = JsonNode::NewList();
  for (const JsonNode& source : a.tables.OfServer("activities")["collection_activity"].Items()) {
    JsonNode matches = JsonNode::NewList();
    for (const JsonNode& match : source["collection_match"].Items()) {
      const std::string key = MatchKey(source["activity_id"].Int(), match["match_id"].Int());
      JsonNode gate = WithProgress(a, kActivity, key, match);
      // Only matches whose table row has this member get it filled in, from the same record of the
      // day that RecieveGiftsDisplayActivity writes.
      if (gate.Has("recieve_gift")) gate.Set("recieve_gift", a.Today("sea_chests")[key].Bool());
      matches.Add(gate);
    }
    activities.Add(source.Clone().Set("collection_match", matches));
  }
  return {{"collection_activity", activities}};
}

// The right to sweep one floor comes before the right to sweep several.
bool MaySweepTower(Account& a, size_t floors) {
  // Level or VIP is enough by itself, here and in the rule for a single floor.
  if (a.Level() >= kSweepAllLevel || a.Vip() >= kSweepAllVip) return true;
  const JsonNode& rule = a.tables.Rule("ACTIVITIES");
  return floors <= 1 &&
         (a.Level() >= rule["LEVEL_REQUIRE_SCAN_DANH_TUONG_LAU"].Int() || a.Vip() >= rule["LEVEL_REQUIRE_VIP"].Int());
}

// Goes through all the floors first, then takes the hearts for all of them, then sweeps. One floor
// that is not won or has no plays left refuses the whole request before anything is spent.
JsonNode ScanActivity(Account& a, const JsonNode& body) {
  constexpr int kNoSuchActivity = 2, kNotWon = 3, kNoPlays = 4, kNoHearts = 5, kNotAllowed = 7;
  const auto answer = [](int result) { return JsonNode{{"scan_activity", result}}; };
  if (body["activity_id"].Int() != kTowerActivity) return answer(kNoSuchActivity);
  if (!MaySweepTower(a, body["collection_match_id"].Size())) return answer(kNotAllowed);
  std::map<std::string, JsonNode> floors;
  int hearts = 0;
  for (const JsonNode& id : body["collection_match_id"].Items()) {
    const JsonNode gate = FindMatch(a, kTowerActivity, id.Int());
    if (gate["star"].Int() == 0) return answer(kNotWon);
    // Only 0 refuses, so a negative count passes as unlimited, as in ScanMap.
    if (gate["num_play_daily"].Int() == 0) return answer(kNoPlays);
    // A floor named twice enters the map once, and its hearts are added only when it is new.
    // Floors 4, 4 and 5 at 6 hearts each cost 12 and are swept once each.
    if (floors.emplace(MatchKey(kTowerActivity, id.Int()), gate).second) hearts += gate["num_heart"].Int();
  }
  // The first floor is read after the sweep, so the map must not be empty.
  if (floors.empty()) return answer(kNotWon);
  if (hearts > 0 && !a.Take(GiftItemType::Heart, hearts)) return answer(kNoHearts);

  const JsonNode gifts = JsonNode::NewList();
  int exp = 0;
  for (const auto& [key, gate] : floors) exp += Sweep(a, kActivity, key, gate, 1, gifts);
  // The map's first key stands for the whole request: its stars go into the result, and the
  // mission is counted once however many floors were swept.
  const auto& [key, gate] = *floors.begin();
  CountGateMission(a, kActivity, key);
  return ResultOf(a, gate["star"].Int(), exp).Set("scan_activity", kDone).Set("gifts", gifts);
}

JsonNode RecieveGiftsDisplayActivity(Account& a, const JsonNode& body) {
  const int activity = body["activity_id"].Int(), match = body["match_id"].Int();
  const JsonNode gate = FindMatch(a, activity, match);
  const std::string key = MatchKey(activity, match);
  // A handle on the day's record: setting the key below is what closes the chest for the next
  // request.
  JsonNode opened = a.Today("sea_chests");
  if (gate["star"].Int() == 0 || !gate.Has("gifts") || opened[key].Bool()) return {{"recieve", kRefused}};
  opened.Set(key, true);
  a.Give(gate["gifts"]);
  return {{"recieve", kDone}, {"gifts", gate["gifts"]}};
}

// The other captains have climbed as high as their level takes them.
int FloorsAtLevel(std::span<const int> floorLevels, int level) {
  // The levels must be in ascending order for the binary search. For floors at 5, 10, 10 and 20, a
  // captain of level 10 has climbed 3, and one of level 4 none.
  return static_cast<int>(std::ranges::upper_bound(floorLevels, level) - floorLevels.begin());
}

Standings TowerRanking(Account& a, int64_t at) {
  const JsonNode& battles = a.tables.OfServer("battles")[kActivity.battles];
  std::vector<int> floorLevels;
  // The size so far plus 1 is the next floor's number, and the first number without a battle ends
  // the loop. Floors must therefore be numbered from 1 without gaps.
  while (const JsonNode& floor = battles[MatchKey(kTowerActivity, static_cast<int>(floorLevels.size()) + 1)]) {
    floorLevels.push_back(floor["level"].Int());
  }
  Standings standings;
  for (const Rival& captain : CaptainLevels(a.server, at)) {
    // Captains have no moment of arrival; this constant stands where a player's reached_at does.
    standings.push_back({captain.uid, FloorsAtLevel(floorLevels, captain.level), Standing::kAfterPlayers});
  }
  for (Account* player : a.server.Accounts()) {
    // The time given to this function moves only the captains. Players count with the floors they
    // have when it is called.
    const JsonNode& tower = player->state["tower"];
    standings.push_back({UidOf(*player), tower["floors"].Int(), tower["reached_at"].Long()});
  }
  return Ranked(standings);
}

JsonNode GetTopLevelTower(Account& a, const JsonNode& body) {
  // A negative number becomes 0 before the conversion; as size_t, -1 would be an enormous number
  // of rows.
  const auto most = static_cast<size_t>(std::max(0, body["number"].Int()));
  return {{"collection_users", RankingRows(a.server, TowerRanking(a, UtcSeconds()), most)},
          {"collection_gifts", a.tables.OfServer("tower")}};
}

// Players without a floor get no mail. The captains are placed as of the start of the day that
// ended, not the moment of payment.
void PayTowerRank(Account& a, const Turn& day) {
  if (a.state["tower"]["floors"].Int() == 0 || a.IsLongGone(day.start)) return;
  MailRankPrize(a, a.tables.OfServer("tower")["lists"], RankOf(TowerRanking(a, day.start), UidOf(a)),
                "Thưởng hạng Tháp Hải Đăng", "Bạn đứng hạng {0} trên tháp. Leo tiếp nhé!");
}

JsonNode GetSupportCombat(Account& a, const JsonNode&) {
  const JsonNode offers = SupportOffers(a);
  for (const JsonNode& offer : offers.Items()) {
    JsonNode hero = offer["captain_character"];  // in this list, "class_type" is the element
    // Changes the offer inside the list being returned, since the node is a handle and not a copy.
    hero.Set("class_type", a.tables.Find(GiftItemType::Hero, hero["char_id"].Int())["nature"]);
  }
  return {{"usersupportcombat", {{"collection_support", offers}}}};
}

const Routes routes = {
    {"area.mapHandler.getAllMap", GetAllMap},
    {"area.mapHandler.receiveGiftsPoint", ReceiveGiftsPoint},
    {"area.mapHandler.scanMap", ScanMap},
    {"area.pageUserVipHandler.buyEliteMissionCount", BuyEliteMissionCount},
    {"area.pageUserVipHandler.buyActivityMissionCount", BuyActivityMissionCount},
    {"area.activitiesHandler.getAllActivity", GetAllActivity},
    {"area.activitiesHandler.scanActivity", ScanActivity},
    {"area.activitiesHandler.recieveGiftsDisplayActivity", RecieveGiftsDisplayActivity},
    {"area.activitiesHandler.getTopLevelTower", GetTopLevelTower},
    {"area.pageSupportCombatHandler.getSupportCombat", GetSupportCombat},
};

// Ties PayTowerRank to the end of each "day"; no route calls it.
const Endings endings = {{"day", PayTowerRank}};

}  // namespace
