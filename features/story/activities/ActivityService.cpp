/*
 * Keeps the player's activities and sends the requests that belong to them. The feed passes its
 * replies to `ReadActivities`, which rebuilds the list but reuses known gates. A sweep or a
 * collected chest changes those shared gates first and then calls back, so screens can redraw from
 * them at once. When either request is refused, the feed is marked as outdated, because the gates
 * held here may no longer match the server's.
 */
#include "features/story/activities/ActivityService.h"

#include "core/Notice.h"
#include "core/ServerTime.h"
#include "engine/text/TextTable.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/story/GateMission.h"
#include "net/Ask.h"
#include "ui/rivals/Ranking.h"

namespace {

// Both ends of a tier belong to it: a tier from 2 to 10 covers ranks 2 and 10. The first match
// wins, and a rank outside the tiers gets no gifts.
std::vector<GiftItem> GiftsOfRank(const JsonNode& tiers, int rank) {
  for (const JsonNode& tier : tiers.Items()) {
    if (tier["value_1"].Int() <= rank && rank <= tier["value_2"].Int()) return ParseList<GiftItem>(tier["gifts"]);
  }
  return {};
}

std::vector<RankLine> ParseRanking(const JsonNode& reply) {
  std::vector<RankLine> ranking;
  for (const JsonNode& user : reply["collection_users"].Items()) {
    RankLine& line = ranking.emplace_back();
    line.ParseData(user);
    // The rank is the position in the reply, counted from 1, so the server has to send the best
    // climber first.
    line.rank = static_cast<int>(ranking.size());
    line.detail = fmt::format("{} {} {}", Text("ui_da_vuot"), user["score"].Int(), Text("floor"));
    line.gifts = GiftsOfRank(reply["collection_gifts"]["lists"], line.rank);
  }
  return ranking;
}

}  // namespace

void ActivityItem::ParseData(const JsonNode& data) {
  itemId = data["activity_id"].Int();
  name = data["name"].Text();
  desc = data["desc"].Text();
  level_user = data["level_user"].Count();
  const JsonNode& matches = data["collection_match"];
  // The sea battle needs `DHCGateItem` objects, because its screen casts the gates to that type
  // without a check. `itemId` must be set before this choice.
  itemId == kSeaBattleActivity ? ParseGates<DHCGateItem>(matches, items) : ParseGates<GateItem>(matches, items);
  // The item may be a copy of an earlier one, whose days would otherwise be listed twice.
  open_day.clear();
  for (const JsonNode& day : data["open_day"].Items()) open_day.push_back(day.Int());
}

bool ActivityItem::IsAboveLevel() const { return BaseUser::Instance().level < level_user; }

// With days 2, 4, 6 and 0 it is closed on Wednesday (3) and open on Thursday (4), provided that
// the level is reached. No days at all counts as open daily.
bool ActivityItem::CanOpen() const {
  return !IsAboveLevel() && (IsOpenEveryDay() || std::ranges::count(open_day, ServerTime::GetCurrentDay()) > 0);
}

ActivityService::ActivityService()
    : feed("area.activitiesHandler.getAllActivity", [this](const JsonNode& reply) { return ReadActivities(reply); }) {}

// Takes the old list out and builds the new one in the order of the reply. A known activity starts
// as a copy with its gate pointers, a new one starts blank, and one that the reply lacks is
// dropped.
bool ActivityService::ReadActivities(const JsonNode& reply) {
  const std::vector<ActivityItem> known = std::exchange(activity, {});
  for (const JsonNode& data : reply["collection_activity"].Items()) {
    const auto same = std::ranges::find(known, data["activity_id"].Int(), &ActivityItem::itemId);
    // The gates stay the same objects, because open screens may hold them.
    activity.push_back(same == known.end() ? ActivityItem() : *same);
    activity.back().ParseData(data);
  }
  return true;
}

// Sweeps the given gates in one request. The list must not be empty, and its gates must share one
// activity, because the id is taken from the first.
void ActivityService::ScanActivity(const GateList& gates, std::function<void(const JsonNode&)> swept) {
  JsonNode ids = JsonNode::NewList();
  for (const auto& gate : gates) ids.Add(std::to_string(gate->gateId));
  const Asking how = {.result = "scan_activity",
                      .refusals = {{2, "scan_activity_2"},
                                   {3, "scan_activity_3"},
                                   {4, "scan_activity_4"},
                                   {5, "scan_activity_5"},
                                   {6, "scan_activity_6"},
                                   {7, "scan_activity_7"}},
                      .otherwise = "scan_activity_error",
                      .refused = [this](const JsonNode&) { feed.Outdate(); }};
  Ask(this, "area.activitiesHandler.scanActivity",
      {{"activity_id", gates.front()->groupId}, {"collection_match_id", ids}}, how,
      [gates, swept](const JsonNode& reply) {
        // The gates were captured by value, so the caller may change its own list meanwhile. Plays
        // go down before `swept` runs, and the mission scores once per sweep, however many gates
        // it had.
        for (const auto& gate : gates) gate->UsePlays(1);
        MissionService::Instance().AddScore(MissionOfGate(*gates.front()));
        swept(reply);
      });
}

void ActivityService::ReceiveSeaGift(const std::shared_ptr<DHCGateItem>& gate,
                                     std::function<void(std::vector<GiftItem>)> received) {
  Ask(this, "area.activitiesHandler.recieveGiftsDisplayActivity",
      {{"activity_id", gate->groupId}, {"match_id", gate->gateId}},
      {.result = "recieve",
       .otherwise = "msg_ko_nhan_duoc_qua",
       .refused = [this](const JsonNode&) { feed.Outdate(); }},
      [gate, received](const JsonNode& reply) {
        // A reply without gifts leaves the chest unmarked and does not call back.
        if (reply["gifts"].Size() == 0) return ShowNoticePopup(Text("msg_ko_co_qua_de_nhan"));
        // Must be set before the callback, which redraws the chest from it.
        gate->recieve_gift = true;
        received(ParseList<GiftItem>(reply["gifts"]));
      });
}

// A failure is left to `failed`, so that the caller can close its ranking; it does not outdate the
// feed.
void ActivityService::GetTopLevelTower(std::function<void(std::vector<RankLine>)> done, Action failed) {
  Ask(this, "area.activitiesHandler.getTopLevelTower", {{"number", "100"}},
      {.isQuiet = true, .refused = [failed](const JsonNode&) { failed(); }},
      [done](const JsonNode& reply) { done(ParseRanking(reply)); });
}
