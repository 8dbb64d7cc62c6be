// Gold for money: the desktop's stand-in shop, and what VIP levels give.

#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

// A point for each gold piece bought.
constexpr int kPointsOfLevel[] = {0,      100,    500,    1000,    2000,    5000,   10'000,
                                  20'000, 40'000, 70'000, 100'000, 150'000, 200'000};
// The highest index into kPointsOfLevel, which is 12 for these 13 entries. Adding a threshold
// raises the top level with it; nothing else here needs to be told.
constexpr int kTopLevel = std::size(kPointsOfLevel) - 1;

struct Pack {
  int id;
  int gold;
  int price;  // in thousand dong
};
constexpr Pack packs[] = {{1, 100, 20}, {2, 260, 50}, {3, 550, 100}, {4, 1150, 200}, {5, 3000, 500}, {6, 6500, 1000}};

// Climbs while the next threshold has been reached, so 600 points pass 100 and 500, stop before
// 1000 and give level 2. The test against kTopLevel comes first, because at the top there is no
// level + 1 to read.
int LevelOf(int points) {
  int level = 0;
  while (level < kTopLevel && points >= kPointsOfLevel[level + 1]) ++level;
  return level;
}

JsonNode GetCollectionVip(Account& a, const JsonNode&) {
  JsonNode levels = JsonNode::NewList();
  // Indexed by level further down, so the lists must stand in level order, beginning with level 0.
  const JsonNode packs = VipPacks(a)["lists"];
  for (int level = 0; level <= kTopLevel; ++level) {
    const JsonNode rights = VipRights(level);
    const std::string text = fmt::format(
        "Quét ải miễn phí {} lượt mỗi ngày.\nMua thêm {} lượt cho mỗi ải.\nMua thêm {} lượt đấu ở đấu trường.",
        rights["mission_count"].Int(), rights["elite_mission_count"].Int(), rights["buy_arena_count"].Int());
    levels.Add({{"xp", kPointsOfLevel[level]}, {"desc", text}, {"gifts", packs[level]}});
  }
  return {{"collection_vip", levels}};
}

JsonNode GetAfterPayment(Account& a, const JsonNode& body) {
  const JsonNode part = a.Part("purchases");
  // A client that names no order is answered about the last one, which Purchase has noted under
  // "last".
  const std::string order = body["order_id"].Text(part["last"].Text());
  return {{"after_payment",
           {{"total_coin", a.user["coin"]}, {"coin_purchase", part["orders"][order].Int()}, {"vip", a.user["vip"]}}}};
}

JsonNode ShowPacks(PracticeServer&, const WebQuery&) {
  JsonNode list = JsonNode::NewList();
  // The table counts in thousands, the page in single dong: 20 becomes 20000.
  for (const Pack& pack : packs) list.Add({{"id", pack.id}, {"gold", pack.gold}, {"price", pack.price * 1000}});
  return {{"status", 1}, {"packs", list}};
}

JsonNode BuyPack(PracticeServer& server, const WebQuery& query) {
  const int id = query.values["pack"].Int();
  const auto pack = std::ranges::find(packs, id, &Pack::id);
  const std::string token = query.values["token"].Text();
  const std::vector<int> played = server.PlayedOn(token);
  const int gameServer = query.values["serverGame"].Int(played.empty() ? 0 : played.front());
  // The order needs a known pack and a server on which this token has already played. With no such
  // server the search finds nothing, whatever number was asked for, and Enter isn't reached.
  if (pack == std::end(packs) || std::ranges::find(played, gameServer) == played.end()) {
    return {{"status", 0}, {"message", "Không thực hiện được giao dịch."}};
  }
  return {{"status", 1}, {"order_id", Purchase(*server.Enter(token, gameServer), pack->gold)}};
}

const Routes routes = {
    {"area.pageUserVipHandler.getCollectionVip", GetCollectionVip},
    {"area.userHandler.getAfterPayment", GetAfterPayment},
};
const WebRoutes pages = {
    {"/api/1.0/shop/packs", ShowPacks},
    {"/api/1.0/shop/buy", BuyPack},
};

}  // namespace

JsonNode VipRights(int level) {
  // Only the points are clamped to the table; the other rights grow straight with the level. Level
  // 3 has 1000 points, 60 missions, 4 elite missions and 45 friends.
  return {{"level", level},
          {"current_xp", kPointsOfLevel[std::clamp(level, 0, kTopLevel)]},
          {"mission_count", 30 + 10 * level},
          {"elite_mission_count", 1 + level},
          {"activity_mission_count", 1 + level},
          {"arena_count", 10 + level},
          {"buy_arena_count", 2 + level},
          {"friend_num", 30 + 5 * level}};
}

std::string Purchase(Account& a, int gold) {
  a.Give(GiftItemType::Gold, gold);
  CountForEvents(a, "topped_up", gold);
  // Gold and points go one to one, so the pieces just bought are simply added to the points so
  // far.
  const int points = a.user["vip"]["current_xp"].Int() + gold;
  const int level = LevelOf(points);
  // What was used up today stays used. A higher level only adds the difference to what the old one gave.
  JsonNode vip = a.user["vip"];
  // The old rights must be worked out before the record changes. Going from level 0 to 2,
  // "mission_count" grows by 50 - 30 = 20, so somebody with 12 left then has 32. Within the same
  // level all differences are 0.
  const JsonNode before = VipRights(a.Vip()), now = VipRights(level);
  for (const auto& [key, value] : now.Members()) Increase(vip, key.View(), value.Int() - before[key.View()].Int());
  // The loop has also added differences to these two members. They are set outright here, since
  // the points seldom lie exactly on a threshold.
  vip.Set("level", level).Set("current_xp", points);

  JsonNode part = a.Part("purchases");
  // Numbered by the orders already recorded: with two of them, the next ends in "-3". Orders must
  // therefore stay in the record, or a number would come twice.
  const std::string order = fmt::format("GW{}-{}", a.Uid(), part["orders"].Size() + 1);
  ObjectIn(part, "orders").Set(order, gold);
  part.Set("last", order);
  a.Push("onpurchase", {{"result", 1}, {"purchase_coin", gold}, {"total_coin", a.user["coin"]}, {"vip", vip}});
  return order;
}
