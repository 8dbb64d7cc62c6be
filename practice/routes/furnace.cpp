// The furnace: heroes and treasures melt into points, points buy pieces, and a raised hero can begin anew.

#include <set>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterYields.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/BaseConfig.h"
#include "practice/Features.h"
#include "practice/Luck.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kDone = 1, kNotFound = 3;
constexpr int kNoFreeRenewal = 2;  // After so many free renewals the client offers none.

bool IsBenched(const Account& a, const JsonNode& hero) { return HasRow(a.user["collection_character"], hero); }

// What heroes and treasures differ in, in the fire and at the exchange.
struct Kind {
  GiftItemType whole, piece, points;
  const char *id, *wholeList, *pieceList, *wholeRule, *pieceRule, *total;
  int pieceRefused;
  MissionType meltMission;
  const char *stall, *offers, *price;
  MissionType buyMission;
};
constexpr Kind kHeroes = {.whole = GiftItemType::Hero,
                          .piece = GiftItemType::HeroPiece,
                          .points = GiftItemType::Martial,
                          .id = "char_id",
                          .wholeList = "arr_uchar_id",
                          .pieceList = "arr_obj_char_id",
                          .wholeRule = "character_furnace",
                          .pieceRule = "character_pieces_furnace",
                          .total = "martial_point",
                          .pieceRefused = 2,
                          .meltMission = MissionType::DUNGLUYENTHUYENVIEN,
                          .stall = "heroes",
                          .offers = "collection_character_furnace",
                          .price = "martial_require",
                          .buyMission = MissionType::MUAMANHTHUYENVIEN};
constexpr Kind kTreasures = {.whole = GiftItemType::Accessory,
                             .piece = GiftItemType::AccessoryPiece,
                             .points = GiftItemType::Elite,
                             .id = "acces_id",
                             .wholeList = "arr_uacces_id",
                             .pieceList = "arr_obj_acces_id",
                             .wholeRule = "accessories_furnace",
                             .pieceRule = "accessories_pieces_furnace",
                             .total = "elite_point",
                             .pieceRefused = 5,
                             .meltMission = MissionType::LUYENHOABAOVAT,
                             .stall = "treasures",
                             .offers = "collection_accessories_furnace",
                             .price = "elite_require",
                             .buyMission = MissionType::MUAMANHBAOVAT};

RouteHandler For(const Kind& kind, JsonNode (*handler)(const Kind&, Account&, const JsonNode&)) {
  return [&kind, handler](Account& a, const JsonNode& body) { return handler(kind, a, body); };
}

// --- Melting ---

int ColorOf(const Kind& kind, const Account& a, const JsonNode& thing) {
  return a.tables.Find(kind.whole, thing[kind.id].Int())["color"].Int();
}

bool Melts(const Kind& kind, const Account& a, const JsonNode& thing) {
  const bool isFeed = kind.whole == GiftItemType::Accessory && AccessoryUtil::IsExpAccessory(thing[kind.id].Int());
  return ColorOf(kind, a, thing) >= kLowestMeltingColor && !isFeed;
}

int ExpOfTreasure(const Account& a, const JsonNode& treasure) {
  int exp = treasure["current_exp"].Int();
  for (const auto& [level, row] : a.tables.Rules().configLevelAccessory) {
    if (level <= treasure["level"].Int()) exp += row.ExpOfColor(ColorOf(kTreasures, a, treasure));
  }
  return exp;
}

JsonNode Melt(const Kind& kind, Account& a, const JsonNode& body) {
  constexpr int kDoesNotMelt = 2, kTooFewPieces = 6;
  const BaseConfig& rules = a.tables.Rules();
  const bool isHeroes = kind.whole == GiftItemType::Hero;
  int points = 0, exp = 0;
  std::set<int> melted;
  for (const JsonNode& uid : body[kind.wholeList].Items()) {
    const JsonNode thing = a.Find(kind.whole, uid.Int());
    if (!thing || !melted.insert(uid.Int()).second) return {{"furnace", kNotFound}};
    const bool isFree = isHeroes ? IsBenched(a, thing) : thing["uchar_id"].Int() < 0;
    if (!isFree || !Melts(kind, a, thing)) return {{"furnace", kDoesNotMelt}};
    points += rules.FurnacePoint(kind.wholeRule, ColorOf(kind, a, thing));
    if (!isHeroes) exp += ExpOfTreasure(a, thing);
  }
  JsonNode pieces = JsonNode::NewList();
  for (const JsonNode& stack : body[kind.pieceList].Items()) {
    if (!Melts(kind, a, stack)) return {{"furnace", kind.pieceRefused}};
    if (stack["number"].Int() < 1) return {{"furnace", kTooFewPieces}};
    pieces.Add(GiftRecord(kind.piece, stack["number"].Int(), stack[kind.id].Int()));
  }
  if (melted.empty() && pieces.Size() == 0) return {{"furnace", kNotFound}};
  if (!a.Take(pieces)) return {{"furnace", kTooFewPieces}};

  for (const JsonNode& stack : body[kind.pieceList].Items()) {
    points += rules.FurnacePoint(kind.pieceRule, ColorOf(kind, a, stack)) * stack["number"].Int();
  }
  for (const int uid : melted) a.TakeOne(kind.whole, uid);
  a.Give(kind.points, points);
  a.Give(GiftItemType::EXP, exp);
  CountMission(a, kind.meltMission);
  return {{"furnace", kDone}, {kind.total, a.user[kind.total]}};
}

// --- The exchange ---

const JsonNode& StallRules(const Kind& kind, const Account& a) { return a.tables.OfServer("furnace")[kind.stall]; }

// No piece is offered twice, because the client names an offer by its piece.
JsonNode DrawOffers(const Kind& kind, Account& a) {
  const auto all = StallRules(kind, a)["offers"].Items();
  std::vector<JsonNode> left(all.begin(), all.end());
  JsonNode drawn = JsonNode::NewList();
  Random dice = a.Dice();
  while (!left.empty() && static_cast<int>(drawn.Size()) < StallRules(kind, a)["cells"].Int()) {
    JsonNode offer = DrawByWeight(left, dice).Clone();
    std::erase_if(left, [&](const JsonNode& other) { return other["id"] == offer["id"]; });
    offer.Remove("weight");
    drawn.Add(offer.Set("exchange", false));
  }
  return drawn;
}

// "offers", and "until" when they hold.
JsonNode Stall(const Kind& kind, Account& a) {
  JsonNode furnace = a.Part("furnace");
  if (furnace[kind.stall]["until"].Long() <= UtcSeconds()) {
    const int64_t until = UtcSeconds() + StallRules(kind, a)["hours"].Long() * 3600;
    furnace.Set(kind.stall, {{"offers", DrawOffers(kind, a)}, {"until", until}});
  }
  return furnace[kind.stall];
}

int RenewalPrice(const Kind& kind, Account& a) {
  const JsonNode& rules = StallRules(kind, a);
  return rules["refresh_gold"].Int() + a.Today("furnace")[kind.stall].Int() * rules["refresh_gold_step"].Int();
}

int FreeRenewalsUsed(Account& a) {
  return a.Today("furnace")["free"].Int() + kNoFreeRenewal - a.tables.OfServer("furnace")["free_refreshes"].Int();
}

JsonNode GetExchange(Account& a, const JsonNode&) {
  const JsonNode heroes = Stall(kHeroes, a), treasures = Stall(kTreasures, a);
  return {{"exchangefurnace",
           {{kHeroes.offers, heroes["offers"]},
            {kTreasures.offers, treasures["offers"]},
            {"time_refresh_character", heroes["until"].Long() - UtcSeconds()},
            {"time_refresh_accessories", treasures["until"].Long() - UtcSeconds()},
            {"coin_require_next_refresh_char", RenewalPrice(kHeroes, a)},
            {"coin_require_next_refresh_access", RenewalPrice(kTreasures, a)},
            {"free_exchange", FreeRenewalsUsed(a)}}}};
}

JsonNode Exchange(const Kind& kind, Account& a, const JsonNode& body) {
  constexpr int kTaken = 2, kTooFewPoints = 4;
  const JsonNode offers = Stall(kind, a)["offers"];
  for (JsonNode offer : offers.Items()) {
    if (offer["id"].Int() != body["id"].Int() || offer["exchange"].Bool()) continue;
    if (!a.Take(kind.points, offer[kind.price].Int())) return {{"exchange", kTooFewPoints}};
    offer.Set("exchange", true);
    const JsonNode gifts = ListWith({{"type", offer["type"]}, {"id", offer["id"]}, {"number", offer["number"]}});
    a.Give(gifts);
    CountMission(a, kind.buyMission);
    return {{"exchange", kDone}, {"gifts", gifts}};
  }
  return {{"exchange", kTaken}};
}

JsonNode Renew(const Kind& kind, Account& a, const JsonNode& body) {
  constexpr int kForFree = 1, kRefused = 2;
  const bool isFree = kind.whole == GiftItemType::Hero && body["type"].Int() == kForFree;
  if (isFree ? FreeRenewalsUsed(a) >= kNoFreeRenewal : !a.Take(GiftItemType::Gold, RenewalPrice(kind, a))) {
    return {{"refresh", kRefused}};
  }
  JsonNode stall = Stall(kind, a);
  Increase(a.Today("furnace"), isFree ? "free" : kind.stall);
  stall.Set("offers", DrawOffers(kind, a));
  return {{"refresh", kDone},
          {"coin", a.user["coin"]},
          {"free_exchange", FreeRenewalsUsed(a)},
          {kind.offers, stall["offers"]},
          {"coin_require_next", RenewalPrice(kind, a)}};
}

// --- Rebirth ---

// How far a hero is raised: the key in its record, its value at first, and its place in the model. The luck of its
// skill outlasts a rebirth.
struct Growth {
  const char* key;
  int first;
  int CharacterProgress::*member;
};
constexpr Growth growths[] = {{"star", 1, &CharacterProgress::star},
                              {"level", 1, &CharacterProgress::level},
                              {"current_exp", 0, &CharacterProgress::currentExp},
                              {"level_skill", 1, &CharacterProgress::levelSkill},
                              {"level_upgrade", 0, &CharacterProgress::levelUpgrade},
                              {"number_upgrade_used", 0, &CharacterProgress::upgradeTime},
                              {"hp_upgrade", 0, &CharacterProgress::hpUpgrade},
                              {"attack_upgrade", 0, &CharacterProgress::attackUpgrade},
                              {"defense_upgrade", 0, &CharacterProgress::defenseUpgrade},
                              {"hp_regeneration_upgrade", 0, &CharacterProgress::hpregUpgrade}};

JsonNode Rebirth(Account& a, const JsonNode& body) {
  constexpr int kInTeam = 2, kNotRaised = 4, kGoldIsShort = 5;
  JsonNode record = a.Find(GiftItemType::Hero, body["uchar_id"].Int());
  if (!record) return {{"extract", kNotFound}};
  if (!IsBenched(a, record)) return {{"extract", kInTeam}};
  BaseCharacter hero = *a.tables.Hero(record["char_id"].Int());
  for (const Growth& growth : growths) hero.*growth.member = record[growth.key].Int(growth.first);
  if (!hero.CharUpdated()) return {{"extract", kNotRaised}};

  JsonNode refund = JsonNode::NewList();
  int price = 0;
  for (const GiftItem& gift : RebirthYield(a.tables.Rules(), hero)) {
    if (gift.type == GiftItemType::Gold) price = gift.number;
    else if (gift.number > 0) refund.Add(GiftRecord(gift.type, gift.number, gift.itemId));
  }
  if (!a.Take(GiftItemType::Gold, price)) return {{"extract", kGoldIsShort}};
  for (const Growth& growth : growths) record.Set(growth.key, growth.first);
  CountHero(a.tables, record);
  a.Give(refund);
  return {{"extract", kDone}, {"collection_receive", refund}};
}

const Routes routes = {
    {"area.pageFurnaceHandler.furnaceCharacterToMartialPoint", For(kHeroes, Melt)},
    {"area.pageFurnaceHandler.furnaceAccessoriesToElitePoint", For(kTreasures, Melt)},
    {"area.pageFurnaceHandler.getExchangeFurnace", GetExchange},
    {"area.pageFurnaceHandler.exchangeMartialPoint", For(kHeroes, Exchange)},
    {"area.pageFurnaceHandler.exchangeElitePoint", For(kTreasures, Exchange)},
    {"area.pageFurnaceHandler.refreshCollectionCharacter", For(kHeroes, Renew)},
    {"area.pageFurnaceHandler.refreshCollectionAccessories", For(kTreasures, Renew)},
    {"area.pageFurnaceHandler.extractUserCharacter", Rebirth},
};

}  // namespace
