// Treasures: made of pieces, worn by the heroes of the team, and fed with each other.

#include <set>

#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/BaseConfig.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

// kNobody is what "uchar_id" holds while no hero wears the treasure. TakeOff writes it, and
// UpLevel eats only treasures that have it.
constexpr int kDone = 1, kRefused = 2, kNobody = -1;

JsonNode FindTreasure(const Account& a, const JsonNode& uid) { return a.Find(GiftItemType::Accessory, uid.Int()); }

JsonNode Compose(Account& a, const JsonNode& body) {
  const int id = body["acces_id"].Int();
  const JsonNode& source = a.tables.Find(GiftItemType::Accessory, id);
  // An unknown id is refused before Take reads its price. Pieces are kept under the id of the
  // treasure they make.
  if (!source || !a.Take(GiftItemType::AccessoryPiece, source["require_pieces"].Int(), id)) return {{"compose", false}};
  a.Give(GiftItemType::Accessory, 1, id);
  // The answer shows the last treasure of the collection, so it relies on Give adding the new one
  // at the end.
  return {{"compose", true}, {"useraccessories", a.user["collection_accessories"].Items().back()}};
}

// Without "char_pos" the treasure takes the first free place.
JsonNode PutOn(Account& a, const JsonNode& body) {
  const int heroUid = body["uchar_id"].Int();
  // The hero is looked for in the team, so one outside it can wear nothing new.
  const JsonNode hero = RowWith(a.user["collection_team"], "uchar_id", heroUid);
  JsonNode treasure = FindTreasure(a, body["uacces_id"]);
  if (!hero || !treasure || AccessoryUtil::IsExpAccessory(treasure["acces_id"].Int())) {
    return {{"add_accessories", kRefused}};
  }
  std::set<int> free;
  // Places are numbered from 1, one for each star requirement the hero meets. Requirements of 0, 3
  // and 5 give a hero of 4 stars the places 1 and 2.
  for (const int star : a.tables.Hero(hero["char_id"].Int())->accessoryStarReqs) {
    if (star <= hero["star"].Int()) free.insert(static_cast<int>(free.size()) + 1);
  }
  for (const JsonNode& worn : a.user["collection_accessories"].Items()) {
    if (worn["uchar_id"].Int() != heroUid) continue;
    // A hero wears one treasure of a kind. This also meets the treasure itself when the hero
    // already wears it, so it must be taken off before it can change places.
    if (worn["acces_id"] == treasure["acces_id"]) return {{"add_accessories", kRefused}};
    free.erase(worn["char_pos"].Int());
  }
  if (free.empty()) return {{"add_accessories", kRefused}, {"max_slot_acces", true}};
  const int place = body["char_pos"].Int(*free.begin());
  // A place that is occupied, still locked or not there at all is missing from the set, so one
  // test covers the three.
  if (!free.contains(place)) return {{"add_accessories", kRefused}};
  // Writing the new wearer also takes the treasure from the hero who had it before, as the wearer
  // is kept only on the treasure.
  treasure.Set("uchar_id", heroUid).Set("char_pos", place);
  a.Recount();
  return {{"add_accessories", kDone}};
}

JsonNode TakeOff(Account& a, const JsonNode& body) {
  JsonNode treasure = FindTreasure(a, body["uacces_id"]);
  if (!treasure) return BadRequest();
  treasure.Set("uchar_id", kNobody).Set("char_pos", 0);
  a.Recount();
  return JsonNode::NewObject();
}

JsonNode UpLevel(Account& a, const JsonNode& body) {
  const BaseConfig& rules = a.tables.Rules();
  JsonNode treasure = FindTreasure(a, body["uacces_id"]);
  if (!treasure) return {{"up_level", kRefused}};
  int level = treasure["level"].Int(), exp = treasure["current_exp"].Int();
  if (level >= rules.MaxLevelAccessory()) return {{"max_level", true}};

  std::set<int> eaten;
  for (const JsonNode& uid : body["arr_uacces_id"].Items()) {
    const JsonNode food = FindTreasure(a, uid);
    // The treasure cannot eat itself, nor one that a hero is wearing.
    const bool isFree = food && !food.IsSame(treasure) && food["uchar_id"].Int() == kNobody;
    // A uid given twice fails at insert. Nothing has been removed yet, so a refusal costs nothing.
    if (!isFree || !eaten.insert(uid.Int()).second) return {{"up_level", kRefused}};
    exp += food["current_exp"].Int() + food["add_exp"].Int() + food["additional_exp"].Int();
  }
  if (eaten.empty()) return {{"up_level", kRefused}};
  for (const int uid : eaten) a.TakeOne(GiftItemType::Accessory, uid);

  const int color = a.tables.Find(GiftItemType::Accessory, treasure["acces_id"].Int())["color"].Int();
  // This keeps the sum before levels are paid. Whatever does not stay as current_exp moves to
  // additional_exp, so the two together grow by just what the food brought: of 250 fed, levels
  // worth 230 leave 20 and add 230.
  const int fed = exp;
  // It stops when the table has no further level or the exp is too short. The price of a level
  // depends on the treasure's color.
  while (const ConfigUpLevelAccessory* next = rules.ExpOfAccessoryLevel(level + 1)) {
    if (exp < next->ExpOfColor(color)) break;
    exp -= next->ExpOfColor(color);
    ++level;
  }
  // At the top no leftover is shown as progress. It is still counted in additional_exp below.
  if (level >= rules.MaxLevelAccessory()) exp = 0;
  treasure.Set("level", level).Set("current_exp", exp);
  treasure.Set("additional_exp", treasure["additional_exp"].Int() + fed - exp);  // what its levels hold, as food
  a.Recount();
  CountMission(a, MissionType::NANGCAPBAOVAT);
  return {{"max_level", false}, {"up_level", kDone}, {"level", level}, {"current_exp", exp}};
}

// UpLevel and routes are names used in the training routes too. The unnamed namespace keeps them
// apart.
const Routes routes = {
    {"area.pageAccessoriesHandler.composeAccessoriesPieces", Compose},
    {"area.pageAccessoriesHandler.addAccessoriesToCharacter", PutOn},
    {"area.pageAccessoriesHandler.accessoriesRemoveCharacter", TakeOff},
    {"area.pageAccessoriesHandler.upLevelAccessories", UpLevel},
};

}  // namespace
