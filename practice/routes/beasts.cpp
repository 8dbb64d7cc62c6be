// Divine beasts: composing and choosing them, their names, skills, food and stars, and what they wear.

#include "engine/text/Utf8.h"
#include "model/tables/BaseConfig.h"
#include "practice/PracticeServer.h"
#include "practice/Tables.h"

namespace {

using enum GiftItemType;

// Answers the client's requests about beasts and their equipment. The account keeps beasts, pieces
// and equipment as lists of records, and a handler finds its record there, refuses with a numbered
// result while nothing has changed yet, and then writes straight into the record. A "used" flag
// marks the active beast, the chosen skill and the worn equipment. Changes that affect strength
// end in a recount of the account, mostly through Recounted. The numbers from 3 up mean different
// things in different handlers, so a result can be read only together with its reply key.
constexpr int kDone = 1, kNotFound = 2, kTooFew = 3;

// The returned node shares its data with the account's list: a Set on it is the whole save, and
// nothing is written back later. It tests as false when no row has that uid.
JsonNode BeastOf(Account& a, const JsonNode& body) {
  return RowWith(a.Beasts(GodPet), "godpet_uid", body["godpet_uid"].Int());
}
JsonNode EquipOf(Account& a, const JsonNode& body) {
  return RowWith(a.Beasts(GodPetEquip), "godpet_equip_uid", body["godpet_equip_uid"].Int());
}

// Clears the flag on the others in the same pass that sets it, so a list never ends up with two
// records in use.
void UseOnly(const JsonNode& records, const JsonNode& chosen) {
  for (JsonNode record : records.Items()) record.Set("used", record.IsSame(chosen) ? 1 : 0);
}

// The reply to a change that has succeeded: it carries the active beast's new stats and force.
JsonNode Recounted(Account& a, std::string_view result) {
  // Has to come before the beast is read, or the reply would carry the stats from before the
  // change.
  a.Recount();
  const JsonNode beast = a.ActiveBeast();
  return {{result, kDone}, {"attribute", beast["attribute"]}, {"force", beast["force"]}};
}

JsonNode GetGodPet(Account& a, const JsonNode&) {
  return {{"godpetinterface",
           {{"collection_user_godpet", a.Beasts(GodPet)},
            {"collection_user_godpet_pieces", a.Beasts(GodPetPiece)},
            {"collection_user_godpet_equipment", a.Beasts(GodPetEquip)}}}};
}

// Pieces are counted under the id of the beast they make. Taking them is the last check, so a
// refusal costs nothing. Since a kind can't be owned twice, looking up the new beast by
// "godpet_id" finds the right one.
JsonNode Compose(Account& a, const JsonNode& body) {
  constexpr int kOwnedAlready = 4;
  const int id = body["godpet_id"].Int();
  const JsonNode& kind = a.tables.Find(GodPet, id);
  if (!kind) return {{"compose", kNotFound}};
  if (RowWith(a.Beasts(GodPet), "godpet_id", id)) return {{"compose", kOwnedAlready}};
  if (!a.Take(GodPetPiece, kind["number_require"].Int(), id)) return {{"compose", kTooFew}};
  a.Give(GodPet, 1, id);
  return {{"compose", kDone},
          {"godpet", RowWith(a.Beasts(GodPet), "godpet_id", id)},
          {"collection_pieces", a.Beasts(GodPetPiece)}};
}

JsonNode Select(Account& a, const JsonNode& body) {
  const JsonNode beast = BeastOf(a, body);
  if (!beast) return {{"select", kNotFound}};
  UseOnly(a.Beasts(GodPet), beast);
  // The reply carries no stats, but the account's strength depends on which beast is active and
  // has to be counted again.
  a.Recount();
  return {{"select", kDone}};
}

JsonNode SelectSkill(Account& a, const JsonNode& body) {
  const JsonNode beast = a.ActiveBeast(), skill = RowWith(beast["skills"], "id", body["skill_id"].Int());
  if (!skill) return {{"select", kNotFound}};
  // A skill names the stars its beast must have; with 2 stars, a skill that asks for 3 is refused.
  if (beast["star"].Int() < skill["num_star"].Int()) return {{"select", kTooFew}};
  UseOnly(beast["skills"], skill);
  return {{"select", kDone}};
}

JsonNode Rename(Account& a, const JsonNode& body) {
  constexpr int kBadName = 3;
  JsonNode beast = BeastOf(a, body);
  // Trimmed before it is measured, so spaces around a name can't bring it up to the minimum: " Bo
  // " counts as 2 and is refused.
  const std::string name(Trim(body["name"].Text()));
  if (!beast) return {{"select", kNotFound}};
  // Lengths are in UTF-16 units, not bytes: an accented letter in one code point counts once,
  // while most emoji count twice. Both 3 and 20 are allowed.
  if (Utf16Length(name) < 3 || Utf16Length(name) > 20) return {{"select", kBadName}};
  beast.Set("name", name);
  return {{"select", kDone}};
}

JsonNode Feed(Account& a, const JsonNode& body) {
  constexpr int kHighestLevel = 4;
  JsonNode beast = BeastOf(a, body);
  if (!beast["used"].Bool()) return {{"up", kNotFound}};
  const std::vector<int>& levels = a.tables.Rules().configThanThu.collection_godpet_levels;
  if (beast["curr_exp"].Int() >= levels.back()) return {{"up", kHighestLevel}};

  // The whole meal is checked before anything is taken, so one bad portion refuses the request at
  // no cost.
  JsonNode meal = JsonNode::NewList();
  int64_t exp = beast["curr_exp"].Int();
  for (const JsonNode& portion : body["arr_uitem_id"].Items()) {
    // The client names its own stack by "uitems_id"; the food's worth is found in the table under
    // "items_id".
    const int id = a.Find(Item, portion["uitems_id"].Int())["items_id"].Int(), number = portion["number"].Int();
    const int64_t worth = a.tables.Find(Item, id)["exp_alliance_pet"].Int();
    // Refuses items that aren't food, numbers below 1, which would lower the experience, and a
    // second portion of the same item.
    if (worth < 1 || number < 1 || RowWith(meal, "id", id)) return {{"up", kTooFew}};
    meal.Add(GiftRecord(Item, number, id));
    exp += worth * number;
  }
  if (meal.Size() == 0 || !a.Take(meal)) return {{"up", kTooFew}};

  // Experience stops at the start of the last level; what the meal brings beyond that is lost,
  // though the food is eaten.
  exp = std::min<int64_t>(exp, levels.back());
  // The level is the number of thresholds already reached. With thresholds 0, 100 and 300, for
  // example, 250 gives level 2 and 300 gives level 3.
  const auto level = std::ranges::count_if(levels, [exp](int begin) { return begin <= exp; });
  beast.Set("level", level).Set("curr_level", level).Set("curr_exp", exp);
  return Recounted(a, "up").Set("curr_level", level).Set("curr_exp", exp);
}

JsonNode RaiseStar(Account& a, const JsonNode& body) {
  constexpr int kLevelTooLow = 4, kHighestStar = 5;
  JsonNode beast = BeastOf(a, body);
  if (!beast["used"].Bool()) return {{"up_star", kNotFound}};
  const int star = beast["star"].Int() + 1;
  // The table is keyed by the star to be reached, so a beast with 2 stars looks up "3". No entry
  // means that it has the highest star.
  const JsonNode& step = a.tables.Rule("collection_godpet_upgrade_star")[std::to_string(star)];
  if (!step) return {{"up_star", kHighestStar}};
  if (beast["level"].Int() < step["godpet_level"].Int()) return {{"up_star", kLevelTooLow}};
  if (!a.Take(step["conditions"], beast["godpet_id"].Int())) return {{"up_star", kTooFew}};
  beast.Set("star", star);
  return Recounted(a, "up_star").Set("collection_pieces", a.Beasts(GodPetPiece));
}

JsonNode Wear(Account& a, const JsonNode& body) {
  constexpr int kNoSuchItem = 3, kSlotTaken = 4;
  JsonNode equip = EquipOf(a, body);
  if (!a.ActiveBeast()) return {{"add_res", kNotFound}};
  if (!equip) return {{"add_res", kNoSuchItem}};
  const JsonNode all = a.Beasts(GodPetEquip);
  // One piece of each type can be worn, and the old one must be taken off first. A piece that is
  // already worn is in its own way, so wearing it again also gives kSlotTaken.
  const auto isInTheWay = [&](const JsonNode& other) { return other["used"].Bool() && other["type"] == equip["type"]; };
  if (std::ranges::any_of(all.Items(), isInTheWay)) return {{"add_res", kSlotTaken}};
  // The flag names no beast: equipment is worn by whichever beast is active.
  equip.Set("used", 1);
  return Recounted(a, "add_res");
}

JsonNode TakeOff(Account& a, const JsonNode& body) {
  constexpr int kNotWorn = 3;
  JsonNode equip = EquipOf(a, body);
  if (!a.ActiveBeast()) return {{"remove_res", kNotFound}};
  if (!equip["used"].Bool()) return {{"remove_res", kNotWorn}};
  equip.Set("used", 0);
  return Recounted(a, "remove_res");
}

JsonNode Sell(Account& a, const JsonNode& body) {
  constexpr int kWorn = 3;
  const JsonNode equip = EquipOf(a, body);
  if (!equip) return {{"sold", kNotFound}};
  if (equip["used"].Bool()) return {{"sold", kWorn}};
  DropRow(a.Beasts(GodPetEquip), equip);
  // `equip` is still read here although its row has left the list, so this handle must be kept
  // until then. A price of 200 with 3 stars brings 600 silver.
  a.Give(Silver, equip["price"].Int() * equip["star"].Int());
  return Recounted(a, "sold").Set("user_silver", a.Count(Silver));
}

JsonNode RaiseEquipStar(Account& a, const JsonNode& body) {
  constexpr int kHighestStar = 4;
  JsonNode equip = EquipOf(a, body);
  if (!equip) return {{"up_star_res", kNotFound}};
  const int star = equip["star"].Int() + 1;
  const JsonNode kind =
      RowWith(a.tables.Rule("collection_godpet_equipment"), "godpet_equip_id", equip["godpet_equip_id"].Int());
  const JsonNode step = RowWith(kind["star_up_config"]["lists"], "num_star", star);
  if (!step) return {{"up_star_res", kHighestStar}};
  if (!a.Take(step["require"])) return {{"up_star_res", kTooFew}};
  const int percent = RowWith(equip["star_up_value"], "star", star)["pecent"].Int();
  // Counted from the base "value", which stays as it is, so the percentages of earlier stars don't
  // pile up. Fractions are dropped: 33 at 110 percent gives 36.
  equip.Set("star", star).Set("value_up", equip["value"].Int() * percent / 100);
  return Recounted(a, "up_star_res");
}

const Routes routes = {
    {"area.pageGodPetHandler.getGodPet", GetGodPet},
    {"area.pageGodPetHandler.composeGodPet", Compose},
    {"area.pageGodPetHandler.selectGodPet", Select},
    {"area.pageGodPetHandler.selectGodPetSkill", SelectSkill},
    {"area.pageGodPetHandler.selectGodPetName", Rename},
    {"area.pageGodPetHandler.upLevelGodPet", Feed},
    {"area.pageGodPetHandler.upStarGodPet", RaiseStar},
    {"area.pageGodPetHandler.addEquipmentToGodPet", Wear},
    {"area.pageGodPetHandler.removeEquipmentToGodPet", TakeOff},
    {"area.pageGodPetHandler.soldGodPetEquipment", Sell},
    {"area.pageGodPetHandler.upstarGodPetEquipment", RaiseEquipStar},
};

}  // namespace
