// The harbour: eight things to do every day, all of whose states travel in one reply.

#include "practice/PracticeServer.h"

namespace {

JsonNode Gift(GiftItemType type, int id, int number) { return GiftRecord(type, number, id).Set("receive", false); }

JsonNode Owned(Account& a, int item) {
  const JsonNode& source = a.tables.Find(GiftItemType::Item, item);
  return {{"items_id", item},
          {"name", source["name"]},
          {"desc", source["desc"]},
          {"quantity", a.Count(GiftItemType::Item, item)}};
}

JsonNode Chests(Account& a) {
  constexpr int64_t kFreeEvery = 4 * 3600;
  const int64_t wait = a.Part("hub")["free_chest"].Long() + kFreeEvery - UtcSeconds();
  return {{"turn_open_coffer_bronze", wait > 0 ? 1 : 0},
          {"time", std::max<int64_t>(0, wait)},
          {"bronze_key", Owned(a, 62)},
          {"silver_key", Owned(a, 61)},
          {"gold_key", Owned(a, 60)},
          {"bronze_coffer", Owned(a, 65)},
          {"silver_coffer", Owned(a, 64)},
          {"gold_coffer", Owned(a, 63)}};
}

// Rounds of 22 fields with silver, food and materials; every seventh field gives another throw, every ninth triples.
JsonNode DiceBoard(Account& a) {
  constexpr int kRounds = 3, kFields = 22, kAnotherThrow = 10'000, kTriple = 10'001;
  JsonNode rounds = JsonNode::NewList(), bonus = JsonNode::NewList();
  for (int round = 1; round <= kRounds; ++round) {
    JsonNode fields = JsonNode::NewList();
    for (int field = 0; field < kFields; ++field) {
      if (field % 7 == 6) fields.Add({{"type", kAnotherThrow}, {"id", 0}, {"number", 1}});
      else if (field % 9 == 8) fields.Add({{"type", kTriple}, {"id", 0}, {"number", 1}});
      else if (field % 3 == 0) fields.Add(Gift(GiftItemType::Silver, 0, 1000 * round));
      else if (field % 3 == 1) fields.Add(Gift(GiftItemType::Food, 0, 200 * round));
      else fields.Add(Gift(GiftItemType::Item, 15 + field % 4, round));
    }
    rounds.Add(fields);
    bonus.Add(Gift(GiftItemType::Gold, 0, 20 * round));
  }
  const JsonNode today = a.Today("dice");
  return {{"collection_gifts", rounds},
          {"extend_gift", bonus},
          {"daily_num_buy", today["bought"].Int()},
          {"x3_next_dice", today["triple"].Bool()},
          {"current_index", today["at"].Int()},
          {"free_turn", today["turns"].Int(5)},
          {"price_one_turn", JsonNode::ListOf(std::vector{10, 20, 30, 50, 80})}};
}

JsonNode LevelRewards(Account& a) {
  JsonNode tiers = JsonNode::NewList();
  const int taken = a.Part("hub")["level_rewards"].Int();
  for (int tier = taken + 1; tier <= taken + 3; ++tier) {
    const JsonNode gifts = JsonNode::ListOf(std::vector{Gift(GiftItemType::Gold, 0, 20 + 10 * tier),
                                                        Gift(GiftItemType::Silver, 0, 5000 * tier),
                                                        Gift(GiftItemType::Item, 1, 1 + tier / 3)});
    tiers.Add({{"level", 5 * tier}, {"gifts", gifts}});
  }
  return {{"collection_gifts", tiers}};
}

JsonNode RollCall(Account& a) {
  JsonNode days = JsonNode::NewList();
  const int taken = a.Part("hub")["roll_calls"].Int();
  for (int day = 1; day <= 15; ++day) {
    const JsonNode gift = day % 5 == 0 ? Gift(GiftItemType::Item, 13, 1)
                          : day % 2    ? Gift(GiftItemType::Silver, 0, 2000 + 500 * day)
                                       : Gift(GiftItemType::Item, 14 + day, 3);
    days.Add({{"id_gift", day}, {"gifts", ListWith(gift)}, {"has_receive", day <= taken}});
  }
  return {{"rollup_in_day", a.Today("hub")["roll_call"].Int()}, {"collection_gifts", days}};
}

JsonNode Tavern(Account& a) {
  JsonNode dishes = JsonNode::NewList();
  for (int dish = 0; dish < 9; ++dish)
    dishes.Add(Gift(dish % 2 ? GiftItemType::Food : GiftItemType::Silver, 0, 500 + 250 * dish));
  return {{"daily_num_receive", a.Today("hub")["dishes"].Int()}, {"collection_gifts", dishes}};
}

JsonNode GetStrangeMetting(Account& a, const JsonNode&) {
  const JsonNode today = a.Today("hub");
  return {{"strangemetting",
           {{"hobnob", {{"now_hours", UtcMilliseconds()}, {"drink", today["drink"].Int()}}},
            {"knifeandsword", {{"turn_fight", 0}, {"time", 0}, {"total_fight_in_day", today["sword"].Int()}}},
            {"collectioncoffer", Chests(a)},
            {"luckydice", DiceBoard(a)},
            {"enroll", LevelRewards(a)},
            {"exchange",
             {{"daily_exchange_count_silver", today["silver"].Int()},
              {"daily_exchange_count_rice", today["rice"].Int()},
              {"number_exchange", 8},
              {"recieve_gifts_exchange_4", today["gift_4"].Bool()},
              {"recieve_gifts_exchange_8", today["gift_8"].Bool()},
              {"recieve_gifts_exchange_16", today["gift_16"].Bool()}}},
            {"rollup", RollCall(a)},
            {"bestfamourbar", Tavern(a)}}}};
}

const Routes routes = {{"area.pageStrangeMettingHandler.getStrangeMetting", GetStrangeMetting}};

}  // namespace
