/*
 * Keeps the story's maps and sends the requests about their gates and gift boxes. The feed fetches
 * the maps and hands the reply to ReadMap. When the server grants a box, a sweep or a purchase,
 * the loaded objects are changed in place and the feed's signal tells the screens; when it refuses
 * one, the feed is marked outdated, so that the maps are read again.
 */
#include "features/story/StoryService.h"

#include "combat/rules/records/ResultItem.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/text/TextTable.h"
#include "features/story/activities/ActivityService.h"
#include "model/items/InventoryUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/story/GateMission.h"
#include "net/Ask.h"

void SupportHeroObject::ParseData(const JsonNode& js) {
  const JsonNode& hero = js["captain_character"];
  uId = js["uid"].Int();
  supportHeroName = js["team_name"].Text();
  charId = hero["char_id"].Int();
  level = hero["level"].Text();
  star = hero["star"].Count();
  nature = hero["class_type"].Int();
  force = hero["force"].Int();
}

// A sweep has no battle to judge, so the victory and the stars come from here and not from the
// reply.
ResultItem ResultOfSweep(const JsonNode& reply, int stars) {
  ResultItem result;
  result.ParseData(reply);
  result.isWin = true;
  result.star = stars;
  for (const JsonNode& node : reply["gifts"].Items()) {
    GiftItem gift;
    gift.ParseData(node);
    // Silver and food go into fields of their own. Other gifts are sorted by whether the key
    // is_lucky is present, whatever its value.
    if (gift.type == GiftItemType::Silver) result.silverBonus = gift.number;
    else if (gift.type == GiftItemType::Food) result.foodBonus = gift.number;
    else (node.Has("is_lucky") ? result.luckyGifts : result.gifts).push_back(gift);
  }
  return result;
}

StoryService::StoryService()
    : feed("area.mapHandler.getAllMap", [this](const JsonNode& reply) { return ReadMap(reply); }) {}

bool StoryService::ReadMap(const JsonNode& reply) {
  // False tells the feed that nothing was learned, and the maps from before stay.
  if (reply["collection_map"].Items().empty()) return false;
  const bool isFirst = map.maps.empty();
  map.ParseData(reply["collection_map"]);
  // The first load shows the last open map. A later one leaves the player where he is, unless that
  // map is no longer open: with 3 as the last open one, 1 stays 1 but 4 becomes 3.
  if (isFirst || currentMapIndex > map.LastOpenMapIndex()) currentMapIndex = map.LastOpenMapIndex();
  return true;
}

void StoryService::ReceiveGiftsPoint(StoryPointItem& point, PointGift box, Action received) {
  // The request is quiet, so the refusal is told here. Code 200 means that the server answered but
  // gives no gift; another code counts as trouble with the server.
  const auto refused = [this](const JsonNode& reply) {
    feed.Outdate();
    ShowAlertPopup("", Text(reply["code"].Int() == 200 ? "msg_ko_nhan_duoc_qua" : "msg_loi_may_chu_ko_the_nhan_qua"));
  };
  Ask(this, "area.mapHandler.receiveGiftsPoint",
      {{"map_id", point.map_id}, {"point_id", point.point_id}, {"type_recieve_gifts", static_cast<int>(box)}},
      {.result = "recieve_gifts", .isQuiet = true, .refused = refused},
      [this, point = Ref(&point), box, received](const JsonNode&) {
        // The maps may have been read again before the reply came. If the point is gone, nothing
        // is marked and `received` isn't called.
        if (!point) return;
        (box == PointGift::Win ? point->state_receive_gifts_win : point->state_receive_gifts_perfect) = true;
        // Screens learn of the opened box before the caller goes on.
        feed.changed();
        received();
      });
}

void StoryService::ScanMap(const std::shared_ptr<GateItem>& gate, int times,
                           std::function<void(const ResultItem&)> swept) {
  // A gate without a point has no place in the story, so nothing is sent and `swept` isn't called.
  if (!gate->pointItem) return;
  // Gold is offered only when no free sweep is left. With 2 free ones and 5 plays, use_coin is 0.
  const JsonNode body = {{"map_id", gate->pointItem->map_id},
                         {"point_id", gate->pointItem->point_id},
                         {"gate_id", gate->gateId},
                         {"number", times},
                         {"use_coin", BaseUser::Instance().scanFree < 1 ? 1 : 0}};
  // The keys are the values of scan_map that stand for a refusal. For 6 the text depends on
  // whether the bag has reached its greatest size.
  const Asking how = {
      .result = "scan_map",
      .refusals = {{2, "story_scan_wrong_gate"},
                   {3, "story_scan_not_turn_daily"},
                   {4, "story_scan_not_power"},
                   {5, "story_scan_not_gold"},
                   {6, InventoryUtil::Instance().isMaxBag() ? "story_scan_not_bag" : "story_scan_not_c_bag"},
                   {7, "story_scan_not_free_turn"}},
      .otherwise = "msg_loi_may_chu",
      .refused = [this](const JsonNode&) { feed.Outdate(); }};
  Ask(this, "area.mapHandler.scanMap", body, how, [this, gate, times, swept](const JsonNode& reply) {
    BaseUser& user = BaseUser::Instance();
    // 5 sweeps with 2 free ones leave 0, not -3.
    user.scanFree = std::max(0, user.scanFree - times);
    gate->UsePlays(times);
    NotificationCenter::PostNotification(this, NT::UPDATE_USERINFO);
    MissionService::Instance().AddScore(MissionOfGate(*gate), times);
    // The plays and free sweeps are already counted down here, so screens are up to date before
    // the result opens.
    feed.changed();
    swept(ResultOfSweep(reply, GateItem::kMostStars));
  });
}

void StoryService::PurchaseTurns(const std::shared_ptr<GateItem>& gate, int number) {
  // The type of the gate decides the route, the names in the body and the feed to be told. groupId
  // is the map's id for a story gate and the activity's id for any other.
  const auto* story = dynamic_cast<const StoryGateItem*>(gate.get());
  JsonNode body =
      story ? JsonNode{{"map_id", gate->groupId}, {"point_id", story->point_id}, {"gate_id", gate->gateId}}
            : JsonNode{{"uid", BaseUser::Instance().uid}, {"activity_id", gate->groupId}, {"match_id", gate->gateId}};
  GateFeed& owner = story ? feed : ActivityService::Instance().feed;
  Ask(this, story ? "area.pageUserVipHandler.buyEliteMissionCount" : "area.pageUserVipHandler.buyActivityMissionCount",
      body.Set("number", number),
      {.result = story ? "buy_elite_mission_count" : "buy_activity_mission_count",
       .refusals = {{2, "purchase_story_limit"}, {3, "purchase_story_not_coin"}},
       .otherwise = "purchase_story_error",
       .refused = [&owner](const JsonNode&) { owner.Outdate(); }},
      [&owner, gate, number](const JsonNode&) {
        // The plays left are replaced by the number bought, while daily_mission_count adds up: two
        // purchases of 3 raise it by 6.
        gate->num_play_daily = number;
        gate->daily_mission_count += number;
        owner.changed();
      });
}

void StoryService::GetSupportCombat(std::function<void(std::vector<SupportHeroObject>)> done) {
  Ask(this, "area.pageSupportCombatHandler.getSupportCombat", JsonNode::NewObject(),
      {.isQuiet = true, .refused = [done](const JsonNode&) { done({}); }}, [done](const JsonNode& reply) {
        done(ParseList<SupportHeroObject>(reply["usersupportcombat"]["collection_support"]));
      });
}
