// The harbour fair: eight things to do every day, all of whose states travel in one reply.

#include "model/tables/BaseConfig.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Luck.h"
#include "practice/PracticeServer.h"

namespace {

using enum GiftItemType;

const JsonNode& Sheet(const Account& a, std::string_view booth) { return a.tables.OfServer("hub")[booth]; }
JsonNode Listed(const JsonNode& gift, bool isTaken = false) { return gift.Clone().Set("receive", isTaken); }
bool HasLevelFor(const Account& a, const char* booth) { return a.Level() >= a.tables.Rules().LevelFeatureByKey(booth); }
// Never negative: a time that has passed gives 0, which callers read as ready.
int64_t SecondsTo(const JsonNode& time) { return std::max<int64_t>(0, time.Long() - UtcSeconds()); }

// --- Roll-call ---

JsonNode RollCall(Account& a) {
  JsonNode days = JsonNode::NewList();
  for (const JsonNode& gift : Sheet(a, "roll_call").Items()) {
    const int day = static_cast<int>(days.Size()) + 1;
    // Gifts are taken strictly in order, so one number is enough: after 4 roll-calls days 1 to 4
    // are taken and day 5 is next.
    const bool isTaken = day <= a.Part("hub")["roll_calls"].Int();
    days.Add({{"id_gift", day}, {"gifts", ListWith(Listed(gift))}, {"has_receive", isTaken}});
  }
  return {{"rollup_in_day", a.Today("hub")["roll_call"].Int()}, {"collection_gifts", days}};
}

JsonNode RollUpReceiveGifts(Account& a, const JsonNode& body) {
  constexpr int kAnswered = 1, kAnsweredBefore = 2, kNoSuchDay = 3, kNotItsTurn = 4;
  const int day = body["id_gift"].Int();
  const JsonNode& gift = Sheet(a, "roll_call")[day - 1];
  if (a.Today("hub").Has("roll_call")) return {{"receive_gifts", kAnsweredBefore}};
  if (!gift) return {{"receive_gifts", kNoSuchDay}};
  if (day != a.Part("hub")["roll_calls"].Int() + 1) return {{"receive_gifts", kNotItsTurn}};
  // Two records are needed. The one in Today allows one answer a day, and the one in Part keeps
  // the progress, so a missed day delays the gifts but loses none.
  a.Today("hub").Set("roll_call", 1);
  a.Part("hub").Set("roll_calls", day);
  a.Give(ListWith(gift));
  return {{"receive_gifts", kAnswered}};
}

JsonNode ResetCollectionRollup(Account& a, const JsonNode&) {
  // Starting over is allowed once more than half of the gifts are taken: of 7 gifts 4 are needed,
  // as 7 / 2 is 3. Today's answer stays recorded, so a reset gives no second gift on the same day.
  const bool isPastHalf = a.Part("hub")["roll_calls"].Int() > std::ssize(Sheet(a, "roll_call").Items()) / 2;
  if (isPastHalf) a.Part("hub").Set("roll_calls", 0);
  return {{"reset", isPastHalf}};
}

// --- Rewards for levels ---

JsonNode NextLevels(Account& a) {
  constexpr size_t kListed = 3;
  JsonNode tiers = JsonNode::NewList();
  for (const JsonNode& tier : Sheet(a, "levels").Items()) {
    // Lists the first three tiers not yet taken, also those above the player's level. A tier that
    // is taken makes room for the next one.
    if (tiers.Size() == kListed || a.Part("hub")["levels"].Has(tier["level"].Text())) continue;
    const JsonNode gifts = JsonNode::ListOf(tier["gifts"].Items(), [](const JsonNode& gift) { return Listed(gift); });
    tiers.Add({{"level", tier["level"]}, {"gifts", gifts}});
  }
  return tiers;
}

JsonNode EnrollUsergame(Account& a, const JsonNode& body) {
  // Looking only among the listed tiers also refuses those that were taken before, so no separate
  // check is needed.
  const JsonNode tier = RowWith(NextLevels(a), "level", body["level_receive"].Int());
  if (!tier || a.Level() < tier["level"].Int()) return {{"enroll", 0}};
  // Marked before the reply is built, so that its new list no longer has this tier.
  ObjectIn(a.Part("hub"), "levels").Set(tier["level"].Text(), true);
  a.Give(tier["gifts"]);
  return {{"enroll", 1}, {"collection_level_gifts", NextLevels(a)}, {"collection_gifts", tier["gifts"]}};
}

// --- Ships ---

JsonNode Ships(Account& a) {
  const JsonNode today = a.Today("hub");
  const int64_t wait = SecondsTo(today["next_fight"]);
  // turn_fight is 1 while the player has to wait and 0 when the next fight can start.
  return {{"turn_fight", wait > 0 ? 1 : 0}, {"time", wait}, {"total_fight_in_day", today["fights"].Int()}};
}

JsonNode KnifeAndSwordFight(Account& a, const JsonNode& body) {
  const int guess = body["type_fight"].Int();
  if (guess != 1 && guess != 2) return BadRequest();
  JsonNode today = a.Today("hub");
  if (SecondsTo(today["next_fight"]) > 0 || today["fights"].Int() >= a.tables.Rules().knifeAndSwordMaxTurn)
    return {{"coin", 0}};
  // The upper end of Range is left out, so this is 1 or 2 with even odds. A wrong guess earns gold
  // too, from its own entry in the sheet.
  const bool isRight = a.Dice().Range(1, 3) == guess;
  const int gold = Sheet(a, "ships")[isRight ? "right" : "wrong"].Int();
  Increase(today, "fights");
  today.Set("next_fight", UtcSeconds() + Sheet(a, "ships")["wait"].Int());
  a.Give(Gold, gold);
  CountMission(a, MissionType::DAOKIEM);
  // Ships is asked again after the fight, so the reply has the new wait and count.
  return Merge(Ships(a), {{"coin", gold}, {"win", isRight}});
}

// --- Feast ---

// The name of the window that is open now, unless the player has drunk in it.
std::optional<std::string> FullCup(Account& a) {
  const int64_t hour = (UtcSeconds() + kZone) / kHour % 24;
  for (const auto& [name, window] : a.tables.Rules().configHobnobTime) {
    // The first hour belongs to the window and the last doesn't: one from 12 to 14 is open until
    // 13:59. The hour is that of the game's zone, not UTC.
    if (window.start_time <= hour && hour < window.end_time && !a.Today("feast").Has(name)) return name;
  }
  return {};
}

JsonNode HobNobReceive(Account& a, const JsonNode&) {
  const auto window = FullCup(a);
  if (!window) return {{"drink", false}};
  // Recorded under the window's name, so a player can drink once in each window of a day.
  a.Today("feast").Set(*window, true);
  a.Give(Heart, Sheet(a, "feast")["hearts"].Int());
  return {{"drink", true}};
}

// --- Chests ---

JsonNode Owned(Account& a, int item) {
  const JsonNode& source = a.tables.Find(Item, item);
  return {{"items_id", item}, {"name", source["name"]}, {"desc", source["desc"]}, {"quantity", a.Count(Item, item)}};
}

JsonNode Chests(Account& a) {
  const int64_t wait = SecondsTo(a.Part("hub")["next_chest"]);
  // As with the ships, 1 means that the free chest isn't ready yet.
  JsonNode chests = {{"turn_open_coffer_bronze", wait > 0 ? 1 : 0}, {"time", wait}};
  for (const JsonNode& kind : Sheet(a, "chests")["kinds"].Items()) {
    // Member names are built from the metal: "gold" would give gold_key and gold_coffer.
    chests.Set(kind["metal"].Text() + "_key", Owned(a, kind["key"].Int()));
    chests.Set(kind["metal"].Text() + "_coffer", Owned(a, kind["chest"].Int()));
  }
  return chests;
}

JsonNode GetCollectionCoffer(Account& a, const JsonNode&) { return {{"collectioncoffer", Chests(a)}}; }

JsonNode Loot(Account& a, int type, int chests) {
  JsonNode gifts = JsonNode::NewList();
  for (int i = 0; i < chests; ++i) {
    const JsonNode found = OpenBox(a, a.tables.OfServer("luck")["chests"][std::to_string(type)]);
    for (const JsonNode& gift : found.Items()) AddGift(gifts, gift);
  }
  // Counts once per request, however many chests were opened in it.
  CountMission(a, MissionType::MORUONG);
  return {{"open", 1}, {"collection_gifts", gifts}};
}

JsonNode OpenFreeCoffer(Account& a, const JsonNode&) {
  constexpr int kBronze = 1;
  if (SecondsTo(a.Part("hub")["next_chest"]) > 0) return {{"open", 0}};
  const int wait = Sheet(a, "chests")["free_every"].Int();
  // The free chest uses up no key and no chest of the player; only this time limits it.
  a.Part("hub").Set("next_chest", UtcSeconds() + wait);
  return Loot(a, kBronze, 1).Set("time", wait);
}

JsonNode OpenWithKeys(Account& a, int type, int most) {
  const JsonNode& kind = Sheet(a, "chests")["kinds"][type - 1];
  if (!kind) return BadRequest();
  const int key = kind["key"].Int(), chest = kind["chest"].Int();
  // Each chest needs its own key, so the scarcer of the two decides: 5 keys and 3 chests open 3.
  // As both counts are known to suffice, the results of the two payments below aren't checked.
  const int count = std::min({most, a.Count(Item, key), a.Count(Item, chest)});
  if (count < 1) return {{"open", 0}};
  a.Take(Item, count, key);
  a.Take(Item, count, chest);
  const JsonNode loot = Loot(a, type, count);
  return Merge(loot, {{"type", type}, {"key_remain", a.Count(Item, key)}, {"coffer_remain", a.Count(Item, chest)}});
}

JsonNode OpenCoffer(Account& a, const JsonNode& body) { return OpenWithKeys(a, body["type"].Int(), 1); }
JsonNode OpenMaxCoffer(Account& a, const JsonNode& body) {
  // With the largest int as limit, only keys and chests bound the number.
  return OpenWithKeys(a, body["type"].Int(), std::numeric_limits<int>::max());
}

// --- Black market ---

constexpr int kMilestones[] = {4, 8, 16};
// The order is that of type_exchange, counted from 1. The names are also the keys of the day's
// counts and of the goods in the GIFTS_EXCHANGE rule.
constexpr const char* kSwaps[] = {"SWAP_SILVER", "SWAP_RICE"};

int SwapsAllowed(const Account& a) {
  // With 5 swaps and 2 more per VIP level, VIP 3 may make 11. The limit holds for silver and for
  // rice separately.
  return Sheet(a, "market")["swaps"].Int() + a.Vip() * Sheet(a, "market")["swaps_of_vip"].Int();
}

JsonNode Market(Account& a) {
  const JsonNode today = a.Today("market");
  JsonNode market = {{"daily_exchange_count_silver", today[kSwaps[0]].Int()},
                     {"daily_exchange_count_rice", today[kSwaps[1]].Int()},
                     {"number_exchange", SwapsAllowed(a)}};
  for (const int swaps : kMilestones)
    market.Set(fmt::format("recieve_gifts_exchange_{}", swaps), today.Has(fmt::format("GIFTS_EXCHANGE_{}", swaps)));
  return market;
}

JsonNode ExchangeOne(Account& a, const JsonNode& body) {
  constexpr int kSwapped = 1, kNoGold = 2, kNoMoreToday = 3, kNoSuchGoods = 4;
  const int type = body["type_exchange"].Int();
  if (type < 1 || type > std::ssize(kSwaps)) return {{"exchange", kNoSuchGoods}};
  const char* goods = kSwaps[type - 1];
  const int made = a.Today("market")[goods].Int();
  if (made >= SwapsAllowed(a)) return {{"exchange", kNoMoreToday}};
  // Each swap of the same goods costs one step more: with a step of 5 the third one costs 15.
  // Silver doesn't make rice dearer.
  if (!a.Take(Gold, (made + 1) * Sheet(a, "market")["step"].Int())) return {{"exchange", kNoGold}};
  Increase(a.Today("market"), goods);
  a.Give(a.tables.Rule("GIFTS_EXCHANGE")[goods]);
  CountMission(a, MissionType::CHODEN);
  return {{"exchange", kSwapped}};
}

JsonNode ExchangeReceiveGifts(Account& a, const JsonNode& body) {
  const int type = body["type_receive"].Int();
  if (type < 1 || type > std::ssize(kMilestones)) return BadRequest();
  JsonNode today = a.Today("market");
  const std::string chest = fmt::format("GIFTS_EXCHANGE_{}", kMilestones[type - 1]);
  // Here both goods count together: 5 swaps for silver and 3 for rice reach the milestone of 8.
  if (today.Has(chest) || today[kSwaps[0]].Int() + today[kSwaps[1]].Int() < kMilestones[type - 1]) return BadRequest();
  today.Set(chest, true);
  a.Give(a.tables.Rule("GIFTS_EXCHANGE")[chest]);
  return {};
}

// --- Tavern ---

// Each player gets another choice of dishes each day, in another order.
JsonNode Tavern(Account& a) {
  const JsonNode& sheet = Sheet(a, "tavern");
  const JsonNode eaten = a.Today("tavern");
  std::vector<JsonNode> kitchen(sheet["dishes"].Items().begin(), sheet["dishes"].Items().end());
  // The dice depend on the day and the player alone, so each call rebuilds the same menu and a
  // dish keeps its place without being stored.
  Random dice = DiceFor(a.server, "tavern", TurnOf(a.server, "day").number, a.user["uid"].Long());
  JsonNode dishes = JsonNode::NewList();
  // A dish leaves the kitchen once it is served, so none comes twice. The sheet must therefore
  // list at least as many dishes as are served.
  for (int place = 0; place < sheet["served"].Int(); ++place) {
    const auto dish = kitchen.begin() + dice.Range(0, static_cast<int>(kitchen.size()));
    dishes.Add(Listed(*dish, eaten.Has(std::to_string(place))));
    kitchen.erase(dish);
  }
  return {{"daily_num_receive", eaten.Size()}, {"collection_gifts", dishes}};
}

JsonNode BestfamourbarReceiveGifts(Account& a, const JsonNode& body) {
  constexpr int kServed = 1, kNoGold = 2, kNoSuchDish = 3, kEaten = 4;
  if (!HasLevelFor(a, "STRANGE_METTING_BEST_FAMOUS_BAR")) return BadRequest();
  // Without a pos the place is -1, which has no dish, and not 0, which would be the first one.
  const int place = body["pos"].Int(-1);
  const JsonNode tavern = Tavern(a), dish = tavern["collection_gifts"][place];
  if (!dish) return {{"receive_gifts", kNoSuchDish}};
  if (dish["receive"].Bool()) return {{"receive_gifts", kEaten}};
  // The price rises with the dishes eaten today: the first is free, the second costs one step and
  // the third two.
  const int price = tavern["daily_num_receive"].Int() * Sheet(a, "tavern")["step"].Int();
  if (price > 0 && !a.Take(Gold, price)) return {{"receive_gifts", kNoGold}};
  a.Today("tavern").Set(std::to_string(place), true);
  a.Give(ListWith(dish));
  CountMission(a, MissionType::TUULAU);
  return {{"receive_gifts", kServed}};
}

// --- Dice ---

// The record of today's game, with the members that the client reads.
JsonNode Token(Account& a) {
  const JsonNode token = a.Today("dice");
  if (token.Has("free_turn")) return token;
  // Merge writes the starting values into today's record itself. Later throws and purchases change
  // that same record through the node returned here.
  return Merge(
      token,
      {{"current_index", 0}, {"x3_next_dice", false}, {"free_turn", Sheet(a, "dice")["rolls"]}, {"daily_num_buy", 0}});
}

JsonNode DiceBoard(Account& a) {
  const JsonNode& sheet = Sheet(a, "dice");
  // A copy, so that the sheet's gifts and prices don't end up in the player's record.
  return Merge(
      Token(a).Clone(),
      {{"collection_gifts", sheet["rounds"]}, {"extend_gift", sheet["bonus"]}, {"price_one_turn", sheet["prices"]}});
}

JsonNode LuckydiceSpinning(Account& a, const JsonNode&) {
  constexpr int kThrown = 1, kNoRoll = 4, kOneMoreRoll = 10'000, kTripleNext = 10'001;
  if (!HasLevelFor(a, "STRANGE_METTING_LUCKY_DICE")) return BadRequest();
  const JsonNode &sheet = Sheet(a, "dice"), &rounds = sheet["rounds"];
  // current_index counts on through all rounds: divided by the cells it gives the round, and the
  // remainder is the cell. All rounds must be as long as the first.
  const int cells = static_cast<int>(rounds[0].Size()), last = static_cast<int>(rounds.Size()) - 1;
  JsonNode token = Token(a);
  const int round = token["current_index"].Int() / cells;
  if (token["free_turn"].Int() < 1 || round > last) return {{"dice", kNoRoll}};

  const int at = Increase(token, "current_index", a.Dice().Range(1, 7));
  // Leaving a round earns its bonus. With 20 cells, a 5 thrown at index 18 leads to 23: the bonus
  // of round 0, then cell 3 of round 1.
  if (at / cells > round) a.Give(ListWith(sheet["bonus"][round]));
  // A throw may lead past the last round; its cell is then taken from the last round again, and
  // the next request gets kNoRoll.
  const JsonNode& cell = rounds[std::min(at / cells, last)][at % cells];
  // The tripling is read before it is overwritten below. It lasts for one throw, even when that
  // throw lands on a cell without a gift.
  const int type = cell["type"].Int(), times = token["x3_next_dice"].Bool() ? 3 : 1;
  if (type < kOneMoreRoll) a.Give(static_cast<GiftItemType>(type), cell["number"].Int() * times, cell["id"].Int());
  // Landing on one more roll leaves the number of rolls as it was.
  if (type != kOneMoreRoll) Increase(token, "free_turn", -1);
  token.Set("x3_next_dice", type == kTripleNext);
  CountMission(a, MissionType::DOTHAN);
  return {{"dice", kThrown}, {"luckydice", token.Clone()}};
}

JsonNode LuckydiceNewturn(Account& a, const JsonNode&) {
  if (!HasLevelFor(a, "STRANGE_METTING_LUCKY_DICE")) return BadRequest();
  const JsonNode token = Token(a);
  // Prices are listed by the number of rolls bought today. When the list ends, no more can be
  // bought.
  const JsonNode& price = Sheet(a, "dice")["prices"][token["daily_num_buy"].Int()];
  if (!price || !a.Take(Gold, price.Int())) return {{"buy", 0}};
  Increase(token, "daily_num_buy");
  Increase(token, "free_turn");
  return {{"buy", 1}, {"luckydice", token.Clone()}};
}

JsonNode GetStrangeMetting(Account& a, const JsonNode&) {
  // In hobnob, drink is 0 while a cup is waiting and 1 when there is none. The value of now_hours
  // is the time in milliseconds.
  return {{"strangemetting",
           {{"hobnob", {{"now_hours", UtcMilliseconds()}, {"drink", FullCup(a) ? 0 : 1}}},
            {"knifeandsword", Ships(a)},
            {"collectioncoffer", Chests(a)},
            {"luckydice", DiceBoard(a)},
            {"enroll", {{"collection_gifts", NextLevels(a)}}},
            {"exchange", Market(a)},
            {"rollup", RollCall(a)},
            {"bestfamourbar", Tavern(a)}}}};
}

const Routes routes = {
    {"area.pageStrangeMettingHandler.getStrangeMetting", GetStrangeMetting},
    {"area.pageStrangeMettingHandler.rollUpReceiveGifts", RollUpReceiveGifts},
    {"area.pageStrangeMettingHandler.resetCollectionRollup", ResetCollectionRollup},
    {"area.pageStrangeMettingHandler.enrollUsergame", EnrollUsergame},
    {"area.pageStrangeMettingHandler.knifeAndSwordFight", KnifeAndSwordFight},
    {"area.pageStrangeMettingHandler.hobNobReceive", HobNobReceive},
    {"area.pageStrangeMettingHandler.getCollectionCoffer", GetCollectionCoffer},
    {"area.pageStrangeMettingHandler.openFreeCoffer", OpenFreeCoffer},
    {"area.pageStrangeMettingHandler.openCoffer", OpenCoffer},
    {"area.pageStrangeMettingHandler.openMaxCoffer", OpenMaxCoffer},
    {"area.pageStrangeMettingHandler.exchangeOne", ExchangeOne},
    {"area.pageStrangeMettingHandler.exchangeReceiveGifts", ExchangeReceiveGifts},
    {"area.pageStrangeMettingHandler.bestfamourbarReceiveGifts", BestfamourbarReceiveGifts},
    {"area.pageStrangeMettingHandler.luckydiceSpinning", LuckydiceSpinning},
    {"area.pageStrangeMettingHandler.luckydiceNewturn", LuckydiceNewturn},
};

}  // namespace
