// Equipment: wearing, enhancing and evolving; amulets and gems; the stars and the attribute of a legend.

#include "engine/Numbers.h"
#include "model/items/AmuletItem.h"
#include "model/tables/BaseConfig.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

// Changes one piece of equipment for each request and keeps two lists of the account in step: the
// bag for loose pieces, and the used list for worn pieces together with the amulets and gems set
// on them. Each route runs through OnPiece, which finds the piece, hands it to one of the changes
// and recounts the team before it replies. A change that costs something pays before it writes to
// the piece, so a refused payment leaves the piece as it was. The sockets for gems depend on the
// amulet, which is why a new amulet clears the piece first.
constexpr int kDone = 1, kNotFound = 2;
constexpr int kShoes = 5;
constexpr const char *kBag = "user_bag", *kUsed = "user_bag_used";

// "equip_id" names the kind, whose fixed data stand in the table; "uequip_id" names the single
// piece that a player owns.
const JsonNode& FormOf(const Account& a, const JsonNode& equip) {
  return a.tables.Find(GiftItemType::Equip, equip["equip_id"].Int());
}
bool IsLegend(const Account& a, const JsonNode& equip) {
  return FormOf(a, equip)["type_of_equipment"].Int() == kLegend;
}
// The level at which a feature opens already counts as open.
bool IsOpen(const Account& a, std::string_view feature) {
  return a.Level() >= a.tables.Rules().LevelFeatureByKey(feature);
}

// Each amulet and each gem that is set has a record and an id of its own, so the id of a gem tells its socket.
std::vector<JsonNode> SetOn(const Account& a, int uid, const char* kind) {
  std::vector<JsonNode> found;
  for (const JsonNode& one : a.user[kUsed].Items()) {
    // An amulet keeps the bare number of its piece, a gem an object with "uequip_id" and "pos", so
    // both shapes are read. Only the first place in the list counts.
    const JsonNode& place = one["collection_uequip_id"][0];
    if (one.Has(kind) && (place.IsObject() ? place["uequip_id"] : place).Int() == uid) found.push_back(one);
  }
  // The matches go into a list of their own, so callers can drop rows from the used list while
  // they walk through them.
  return found;
}

// Amulets and gems lie in the same list, hence the test for "equip_id". If the place is free the
// result is an empty node, which Wear tests for.
JsonNode WornAt(const Account& a, int teamPos, int pos) {
  for (const JsonNode& one : a.user[kUsed].Items()) {
    if (one.Has("equip_id") && one["ugroup_id"].Int() == teamPos && FormOf(a, one)["pos"].Int() == pos) return one;
  }
  return {};
}

// Callers take anything below 1 as no place in the team and refuse the request.
int TeamPosOf(const Account& a, const JsonNode& body) {
  return RowWith(a.user["collection_team"], "uchar_id", body["uchar_id"].Int())["team_pos"].Int();
}

// Gems and amulets stay in the used list. They are tied to the piece by its number, so they are
// still on it when it is worn again.
void PutInBag(Account& a, JsonNode equip) {
  equip.Remove("ugroup_id");
  DropRow(a.user[kUsed], equip);
  JsonNode(a.user[kBag]).Add(equip);
}

JsonNode Wear(Account& a, JsonNode equip, const JsonNode& body) {
  const int teamPos = TeamPosOf(a, body);
  // A piece with "ugroup_id" is already worn, so it has to be taken off before it can go to
  // another place.
  if (teamPos < 1 || equip.Has("ugroup_id")) return BadRequest();
  // The piece in the same place goes back to the bag first. Otherwise two would share one "pos",
  // and WornAt would find just the first of them.
  if (const JsonNode going = WornAt(a, teamPos, FormOf(a, equip)["pos"].Int())) PutInBag(a, going);
  DropRow(a.user[kBag], equip);
  // Equipment stands before what is set on it.
  a.user.Set(kUsed, WithFirst(equip.Set("ugroup_id", teamPos), a.user[kUsed]));
  return JsonNode::NewObject();
}

JsonNode TakeOff(Account& a, JsonNode equip, const JsonNode& body) {
  const int teamPos = TeamPosOf(a, body);
  // The piece must be worn at the very place of the character in the request, not by somebody else
  // in the team.
  if (teamPos < 1 || equip["ugroup_id"].Int() != teamPos) return BadRequest();
  PutInBag(a, equip);
  return JsonNode::NewObject();
}

// Raises the piece step by step until `levels` steps are done, the top is reached or the silver
// runs out. Steps already paid for are kept when the silver ends midway.
JsonNode Enhance(Account& a, JsonNode equip, int levels) {
  const JsonNode& prices = a.tables.OfServer("equipment")["enhance_silver"];
  const bool isFixed = FormOf(a, equip)["pos"].Int() == kShoes && !IsLegend(a, equip);
  // The last price is no step but keeps prices[level] valid at the top, where the reply still
  // reads it. With 101 prices a player of level 40 gets a top of 40 and one of level 150 a top of
  // 100. Shoes that aren't a legend can't be raised at all.
  const int from = equip["level"].Int(), top = isFixed ? 0 : std::min(a.Level(), static_cast<int>(prices.Size()) - 1);
  int level = from, paid = equip["total_silver_for_up_level"].Int();
  // Take has to stand last, because it pays: placed earlier, it would charge for a step that the
  // limits forbid. prices[3] is the price from level 3 to level 4.
  while (level < top && level - from < levels && a.Take(GiftItemType::Silver, prices[level].Int())) {
    paid += prices[level++].Int();
  }
  // "max_composed" tells a piece at its top from silver that doesn't suffice for one step.
  if (level == from) return {{"composed", false}, {"max_composed", level >= top}};
  equip.Set("level", level).Set("silver_require", prices[level]).Set("total_silver_for_up_level", paid);
  // The mission counts requests that succeeded, not levels.
  CountMission(a, MissionType::CUONGHOATRANGBI);
  return {{"composed", true},
          {"max_composed", level >= top},
          {"level_equipment", level},
          {"next_require_silver", prices[level]},
          {"remain_silver", a.user["silver"]}};
}

JsonNode EnhanceOnce(Account& a, JsonNode equip, const JsonNode&) { return Enhance(a, equip, 1); }
// The top is never above the player's level, so the number of steps doesn't end the loop before
// the top or the silver does.
JsonNode EnhanceToTop(Account& a, JsonNode equip, const JsonNode&) { return Enhance(a, equip, a.Level()); }

// The forms of a chain have ids that follow each other; the first one is made of nothing.
JsonNode Evolve(Account& a, JsonNode equip, const JsonNode&) {
  const JsonNode& next = a.tables.Find(GiftItemType::Equip, equip["equip_id"].Int() + 1);
  // With one chain at 11 to 13 and the next beginning at 14, piece 13 looks at 14, finds nothing
  // required and so is the last of its chain.
  if (next["require_obj"].Size() == 0) return {{"upgraded", false}, {"max_upgraded", true}};
  // The level is tested before Take, so a piece that is too low costs nothing. The reply doesn't
  // tell which of the two was missing.
  const bool isMade = equip["level"].Int() >= next["require_level"].Int() && a.Take(next["require_obj"]);
  // "base_value" moves along, because AddStar reckons its percentages from it.
  if (isMade) equip.Set("equip_id", next["equip_id"]).Set("value", next["value"]).Set("base_value", next["value"]);
  return {{"upgraded", isMade}, {"max_upgraded", false}};
}

JsonNode AddStar(Account& a, JsonNode equip, const JsonNode&) {
  constexpr int kNoMore = 3, kTooFew = 4;
  const int star = equip["star"].Int() + 1;
  const JsonNode step = RowWith(FormOf(a, equip)["update_star"]["lists"], "num_star", star);
  // No row for the next star means that the piece has all the stars of its kind.
  if (!step) return {{"update", kNoMore}};
  if (!a.Take(step["require"])) return {{"update", kTooFew}};
  const JsonNode rule = RowWith(a.tables.Rule("EQUATION_EQUIP_INCR_STAR"), "pos", FormOf(a, equip)["pos"].Int());
  const double base = equip["base_value"].Double();
  // The gain comes from "base_value" and not from the present value, so stars don't compound. With
  // a base of 240 and 5 percent each star adds 12: 240, 252, 264. Without "percent" the rule's
  // value is added as it is.
  const double gain = rule["value"].Double() * (rule["operator"].Text() == "percent" ? base / 100 : 1);
  equip.Set("star", star).Set("value", equip["value"].Int() + static_cast<int>(RoundHalfEven(gain)));
  return {{"update", kDone}, {"star", star}, {"value", equip["value"]}};
}

JsonNode SetAmulet(Account& a, JsonNode equip, const JsonNode& body) {
  constexpr int kTooFew = 3, kNoSilver = 4, kTooEarly = 6;
  if (!IsOpen(a, "AMULETS")) return {{"amuleting", kTooEarly}};
  const int id = a.Find(GiftItemType::Amulet, body["uamultes_id"].Int())["amulets_id"].Int();
  if (id == 0) return {{"amuleting", kNotFound}};
  AmuletItem amulet;
  amulet.ParseData(a.tables.Find(GiftItemType::Amulet, id));
  // The number of amulets is checked before any silver goes, as the result of taking them further
  // down isn't looked at.
  if (a.Count(GiftItemType::Amulet, id) < amulet.require()) return {{"amuleting", kTooFew}};
  if (!a.Take(GiftItemType::Silver, amulet.value.silver)) return {{"amuleting", kNoSilver}};
  a.Take(GiftItemType::Amulet, amulet.require(), id);
  // This must come before the new amulet is added, or it would be dropped together with the old
  // one.
  StripEquipment(a, equip["uequip_id"].Int());
  const JsonNode places = ListWith(equip["uequip_id"]);
  JsonNode(a.user[kUsed])
      .Add({{"amulets_id", id}, {"uamulets_id", a.NewUid()}, {"quantity", 1}, {"collection_uequip_id", places}});
  return {{"amuleting", kDone}};
}

// Without an amulet there are no sockets. SetAmulet strips the piece before it adds one, so
// looking at the first is enough.
int OpenSockets(const Account& a, int uid) {
  const std::vector<JsonNode> amulets = SetOn(a, uid, "amulets_id");
  return amulets.empty() ? 0 : a.tables.Find(GiftItemType::Amulet, amulets[0]["amulets_id"].Int())["max_slot"].Int();
}

JsonNode SetGem(Account& a, JsonNode equip, const JsonNode& body) {
  constexpr int kLocked = 3, kTaken = 4, kSameKind = 5, kTooEarly = 6;
  if (!IsOpen(a, "GEMS")) return {{"jeweling", kTooEarly}};
  const int uid = equip["uequip_id"].Int(), pos = body["pos"].Int();
  const int id = a.Find(GiftItemType::Gem, body["ugems_id"].Int())["gems_id"].Int();
  if (id == 0) return {{"jeweling", kNotFound}};
  // Sockets are numbered from 1 up to and including "max_slot".
  if (pos < 1 || pos > OpenSockets(a, uid)) return {{"jeweling", kLocked}};
  const auto kindOf = [&](int gem) { return a.tables.Find(GiftItemType::Gem, gem)["type"].Text(); };
  // A socket holds one gem, and a piece holds one gem of each type. Types are compared rather than
  // ids, so a different gem of the same type is refused too.
  for (const JsonNode& other : SetOn(a, uid, "gems_id")) {
    if (other["collection_uequip_id"][0]["pos"].Int() == pos) return {{"jeweling", kTaken}};
    if (kindOf(other["gems_id"].Int()) == kindOf(id)) return {{"jeweling", kSameKind}};
  }
  a.Take(GiftItemType::Gem, 1, id);
  const JsonNode places = ListWith({{"uequip_id", uid}, {"pos", pos}});
  const JsonNode gem = {{"gems_id", id}, {"ugems_id", a.NewUid()}, {"quantity", 1}, {"collection_uequip_id", places}};
  JsonNode(a.user[kUsed]).Add(gem);
  CountMission(a, MissionType::KHAMNGOC);
  return {{"jeweling", kDone}, {"gem", gem.Clone()}};
}

// The player gets back a gem of the same kind, counted by "gems_id"; the record with its own
// "ugems_id" ends here.
void FreeGem(Account& a, const JsonNode& gem) {
  a.Give(GiftItemType::Gem, 1, gem["gems_id"].Int());
  DropRow(a.user[kUsed], gem);
}

// Only the gems of this piece are searched, so the number of a gem set elsewhere gives kNotFound.
JsonNode RemoveGem(Account& a, JsonNode equip, const JsonNode& body) {
  for (const JsonNode& gem : SetOn(a, equip["uequip_id"].Int(), "gems_id")) {
    if (gem["ugems_id"].Int() != body["ugems_id"].Int()) continue;
    FreeGem(a, gem);
    return {{"unjewling", kDone}};
  }
  return {{"unjewling", kNotFound}};
}

JsonNode Reroll(Account& a, JsonNode equip, const JsonNode&) {
  constexpr int kNotWorn = 3, kNoLegend = 4, kTooFew = 6, kTooEarly = 8;
  const JsonNode& form = FormOf(a, equip);
  if (!equip.Has("ugroup_id")) return {{"reset", kNotWorn}};
  if (!IsLegend(a, equip)) return {{"reset", kNoLegend}};
  if (equip["level"].Int() < form["require_level"].Int()) return {{"reset", kTooEarly}};
  if (!a.Take(form["require_obj"])) return {{"reset", kTooFew}};
  JsonNode hidden = equip["attribute"][0];
  // The range is read from the piece and not from the table, so one that RaiseRange has changed
  // counts here. The new value may be lower than the old one.
  hidden.Set("value", a.Dice().Range(hidden["value_min"].Int(), hidden["value_max"].Int() + 1));
  return {{"reset", kDone}, {"attribute_reset", equip["attribute"].Clone()}};
}

// The value stays, unless the new range begins above it.
JsonNode RaiseRange(Account& a, JsonNode equip, const JsonNode&) {
  constexpr int kNoMore = 3, kTooFew = 5, kNoLegend = 6, kNoRange = 8;
  if (!IsLegend(a, equip)) return {{"update", kNoLegend}};
  // The number is saved only after payment, so a refused try meets the same step again.
  const int number = equip["num_update_attribute"].Int() + 1;
  const JsonNode step = RowWith(FormOf(a, equip)["update_config"]["lists"], "num_update", number);
  if (!step) return {{"update", kNoMore}};
  JsonNode hidden = equip["attribute"][0];
  for (const JsonNode& range : step["attribute"].Items()) {
    // A step lists ranges by type of attribute. Payment waits until the fitting one is found, so
    // kNoRange costs nothing.
    if (range["type"] != hidden["type"]) continue;
    if (!a.Take(step["require"])) return {{"update", kTooFew}};
    const int least = range["value_min"].Int();
    hidden.Set("value_min", least).Set("value_max", range["value_max"].Int());
    // If the range becomes 35 to 60, a value of 30 rises to 35, while 38 stays.
    hidden.Set("value", std::max(least, hidden["value"].Int()));
    equip.Set("num_update_attribute", number);
    return {{"update", kDone}, {"attribute_reset", equip["attribute"].Clone()}};
  }
  return {{"update", kNoRange}};
}

// Finds the piece that the request names, and counts the team anew afterwards. `result` tells that there is none.
RouteHandler OnPiece(JsonNode (*change)(Account&, JsonNode equip, const JsonNode& body), const char* result = nullptr) {
  // Both are captured by value, because the handler stays in `routes` long after this call has
  // returned.
  return [change, result](Account& a, const JsonNode& body) -> JsonNode {
    const JsonNode equip = a.Find(GiftItemType::Equip, body["uequip_id"].Int());
    if (!equip) return result ? JsonNode{{result, kNotFound}} : BadRequest();
    const JsonNode reply = change(a, equip, body);
    // Runs after refusals as well. The reply is made before it, so a change can't report the
    // recounted numbers of the team.
    a.Recount();
    return reply;
  };
}

const Routes routes = {
    {"area.pageEquipmentHandler.addEquipmentToChar", OnPiece(Wear)},
    {"area.pageEquipmentHandler.removeEquipmentToChar", OnPiece(TakeOff)},
    {"area.pageEquipmentHandler.composingEquipmentOneLevel", OnPiece(EnhanceOnce)},
    {"area.pageEquipmentHandler.composeEquipmentMaxLevel", OnPiece(EnhanceToTop)},
    {"area.pageEquipmentHandler.upgradeEquipmentUser", OnPiece(Evolve)},
    {"area.pageEquipmentHandler.upStarEquipment", OnPiece(AddStar, "update")},
    {"area.pageEquipmentHandler.addAmuletsToEquipment", OnPiece(SetAmulet, "amuleting")},
    {"area.pageEquipmentHandler.addGemsToEquipment", OnPiece(SetGem, "jeweling")},
    {"area.pageEquipmentHandler.removeGemsToEquipment", OnPiece(RemoveGem, "unjewling")},
    {"area.pageEquipmentHandler.resetAttributeEquipment", OnPiece(Reroll, "reset")},
    {"area.pageEquipmentHandler.updateAttributeEquipment", OnPiece(RaiseRange, "update")},
};

}  // namespace

// Gems go back to the player, but the amulet is lost. The team isn't recounted here; for
// SetAmulet, OnPiece does that afterwards.
void StripEquipment(Account& a, int uid) {
  for (const JsonNode& gem : SetOn(a, uid, "gems_id")) FreeGem(a, gem);
  for (const JsonNode& amulet : SetOn(a, uid, "amulets_id")) DropRow(a.user[kUsed], amulet);
}
