// The bag: selling, opening boxes, and making one thing out of several.

#include "model/heroes/HeroWorth.h"
#include "practice/Features.h"
#include "practice/Luck.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kDone = 1, kTooFew = 2, kNotFound = 3;

struct BagKind {
  GiftItemType type;
  const char* id;
};
// A request to sell names no kind, so these are tried in order, each with the key of its template
// id.
constexpr BagKind kinds[] = {{GiftItemType::Item, "items_id"},
                             {GiftItemType::Amulet, "amulets_id"},
                             {GiftItemType::Gem, "gems_id"},
                             {GiftItemType::Equip, "equip_id"}};

JsonNode SellElement(Account& a, const JsonNode& body) {
  const int uid = body["uelement_id"].Int(), number = body["number"].Int();
  for (const auto& [type, idKey] : kinds) {
    const JsonNode entry = a.Find(type, uid);
    if (!entry || !HasRow(a.user["user_bag"], entry)) continue;  // what is worn isn't for sale
    // An entry without a quantity counts as one.
    const int id = entry[idKey].Int(), owned = entry["quantity"].Int(1);
    const int price = a.tables.Find(type, id)["price"].Int();
    if (price < 1 || number < 1 || number > owned) break;
    // Equipment is taken by the id of the single piece, the others as an amount of their template
    // id.
    type == GiftItemType::Equip ? a.TakeOne(type, uid) : a.Take(type, number, id);
    // Half of `total_silver_for_up_level` comes on top of the price: at 100 with 60 on record, one
    // piece brings 130.
    a.Give(GiftItemType::Silver, number * (price + entry["total_silver_for_up_level"].Int() / 2));
    return {{"silver", a.user["silver"]}, {"quantity", owned - number}};
  }
  return BadRequest();
}

JsonNode UseItems(Account& a, const JsonNode& body) {
  constexpr int kNotUsable = 4;
  const JsonNode entry = a.Find(GiftItemType::Item, body["uitems_id"].Int());
  if (!entry) return {{"using", kNotFound}};
  const int id = entry["items_id"].Int(), number = body["number"].Int();
  const JsonNode& box = a.tables.OfServer("luck")["boxes"][std::to_string(id)];
  if (!box) return {{"using", kNotUsable}};
  // Numbers below 1 are stopped before Take sees them, and the boxes are gone before the first is
  // opened.
  if (number < 1 || !a.Take(GiftItemType::Item, number, id)) return {{"using", kTooFew}};

  JsonNode gifts = JsonNode::NewList();
  for (int i = 0; i < number; ++i) {
    const JsonNode held = OpenBox(a, box);
    // Sums equal gifts, so two boxes with 5 of a thing show as one row of 10.
    for (const JsonNode& gift : held.Items()) AddGift(gifts, gift);
  }
  return {{"using", kDone}, {"collection_gifts", gifts}};
}

JsonNode NextGem(const Tables& tables, int id) {
  const JsonNode& gem = tables.Find(GiftItemType::Gem, id);
  for (const JsonNode& other : tables.Rows(GiftItemType::Gem).Items()) {
    // The next tier has the same "type" and a "pos" one higher; for the highest none is found.
    if (other["type"] == gem["type"] && other["pos"].Int() == gem["pos"].Int() + 1) return other;
  }
  return {};
}

// Three gems make one of the next tier. The quick way does so as often as the stack allows. A gem in a socket is one
// of the three, and the new one takes its place.
RouteHandler ComposeGems(bool isQuick) {
  return [isQuick](Account& a, const JsonNode& body) -> JsonNode {
    constexpr int kHighestTier = 4;
    const JsonNode held = a.Find(GiftItemType::Gem, body["ugems_id"].Int());
    // `held` stays empty for a gem in a socket, and the lines below tell the two cases apart by
    // it.
    JsonNode entry = held ? held : RowWith(a.user["user_bag_used"], "ugems_id", body["ugems_id"].Int());
    if (!entry.Has("gems_id")) return {{"compose", kNotFound}};
    const int id = entry["gems_id"].Int();
    const JsonNode next = NextGem(a.tables, id);
    if (!next) return {{"compose", kHighestTier}};
    const int each = a.tables.OfServer("equipment")["gems_for_next"].Int();
    // With 3 for each, a stack of 10 makes 3 and leaves 1. The plain way makes one and lets Take
    // find out whether there are enough.
    const int made = isQuick ? entry["quantity"].Int() / each : 1;
    // For a gem in a socket only `each` - 1 are taken, so 2 of 3.
    if (made < 1 || !a.Take(GiftItemType::Gem, held ? made * each : each - 1, id)) return {{"compose", kTooFew}};
    CountMission(a, MissionType::GHEPNGOC);
    if (held) {
      a.Give(GiftItemType::Gem, made, next["gems_id"].Int());
      return {{"compose", kDone}};
    }
    // The worn entry is changed in place and keeps its "ugems_id".
    entry.Set("gems_id", next["gems_id"]);
    a.Recount();
    return {{"compose", kDone}, {"gem", entry.Clone()}};
  };
}

// The plainest heroes can be had many times over, all others once.
JsonNode ComposeCharacter(Account& a, const JsonNode& body) {
  constexpr int kOneAtATime = 4, kAboardAlready = 5, kNoRoom = 6;
  const int id = body["char_id"].Int(), number = body["number"].Int(1);
  const JsonNode& source = a.tables.Find(GiftItemType::Hero, id);
  const int owned = a.Count(GiftItemType::HeroPiece, id), each = source["require_pieces"].Int();
  if (owned == 0) return {{"composed", kNotFound}};
  const bool isPlain = source["color"].Int() == kPlainColor;
  if (!isPlain && number > 1) return {{"composed", kOneAtATime}};
  if (!isPlain && std::ranges::count(a.HeroIds(), id) > 0) return {{"composed", kAboardAlready}, {"char_exist", true}};
  // Widened first, because a huge number from the request could overflow an int. Once past this
  // check the product is at most `owned`, so the plain one below fits.
  if (number < 1 || int64_t{number} * each > owned) return {{"composed", kTooFew}};
  const JsonNode bench = a.user["collection_character"];
  // New heroes come at the end of the list, so the reply takes what lies past this size. `bench`
  // is a handle and sees them arrive.
  const size_t before = bench.Size();
  // With room for 50 and 48 aboard, 2 more fit and 3 don't.
  if (std::ssize(a.HeroIds()) + number > a.user["max_bag_characters"].Int()) return {{"composed", kNoRoom}};

  a.Take(GiftItemType::HeroPiece, number * each, id);
  a.Give(GiftItemType::Hero, number, id);
  return {{"composed", kDone}, {"collection_usercharacter", JsonNode::ListOf(bench.Items().subspan(before))}};
}

const Routes routes = {
    {"area.pageBagHandler.sellElementInBag", SellElement},
    {"area.pageBagHandler.usingItems", UseItems},
    {"area.pageBagHandler.composeGems", ComposeGems(false)},
    {"area.pageBagHandler.quickComposeGems", ComposeGems(true)},
    {"area.pageCharacterHandler.ComposeCharacter", ComposeCharacter},
};

}  // namespace
