// Heroes, treasures and their pieces as lists, and room for more of them.

#include "practice/PracticeServer.h"

namespace {

JsonNode GetPageTeamInfo(Account& a, const JsonNode&) {
  // Brings the team's force up to date before it is copied into the reply.
  a.Recount();
  return {{"pageteam_info", {{"team_force", a.user["team_force"]}, {"collection_team", a.user["collection_team"]}}}};
}

// One page of the record, under the names that it has there.
RouteHandler Page(std::vector<const char*> lists) {
  // The list names are captured by value, because the handler is called long after Page has
  // returned.
  return [lists](Account& a, const JsonNode&) -> JsonNode {
    JsonNode page;
    for (const char* list : lists) page.Set(list, a.user[list]);
    return {{"page_info", page}};
  };
}

constexpr int kExtended = 1, kGoldIsShort = 2;

// Ten more places; each time they cost more.
RouteHandler Extend(const char* room, const char* priceKey) {
  return [room, priceKey](Account& a, const JsonNode&) -> JsonNode {
    constexpr int kSlots = 10, kDearer = 20;
    const int price = a.user[priceKey].Int();
    const bool paid = a.Take(GiftItemType::Gold, price);
    // Places and price change only once the gold is taken. At a price of 20 the player gets 10
    // places and the next ten cost 40. If gold is short, both stay, and coin_require_next repeats
    // the same price.
    if (paid) a.user.Set(room, a.user[room].Int() + kSlots).Set(priceKey, price + kDearer);
    // Built after the payment, so coin is what the player has left.
    return {
        {"coin", a.user["coin"]}, {"extend", paid ? kExtended : kGoldIsShort}, {"coin_require_next", a.user[priceKey]}};
  };
}

const Routes routes = {
    {"area.pageTeamHandler.getPageTeamInfo", GetPageTeamInfo},
    {"area.pageBagHandler.getPageBagInfo", Page({"user_bag"})},
    {"area.pageCharacterHandler.getSimpleCollectionCharacter", Page({"collection_character"})},
    {"area.pageCharacterHandler.getSimpleCollectionCharacterPieces", Page({"collection_character_pieces"})},
    {"area.pageAccessoriesHandler.getSimpleCollectionAaccessories",
     Page({"collection_accessories", "collection_accessories_pieces"})},
    {"area.pageCharacterHandler.extensionUserBagChar", Extend("max_bag_characters", "coin_require_next_bag_character")},
    {"area.pageBagHandler.extensionUserBagObj", Extend("max_bag_object", "coin_require_next_bag_object")},
};

}  // namespace
