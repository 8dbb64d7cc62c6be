// How the sailor makes the crew stronger.

#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/BaseConfig.h"
#include "tests/sailor/Sailor.h"

namespace {

using enum GiftItemType;

// Three unrelated numbers that happen to be equal: the places in a team, the position of shoes
// among equipment, and the id of a beast.
constexpr int kPlaces = 5, kShoes = 5, kFirstBeast = 5;

// A copy to go through while requests change the list itself.
std::vector<JsonNode> Rows(const JsonNode& list) { return {list.Items().begin(), list.Items().end()}; }
std::vector<JsonNode> Team(Sailor& s) { return Rows(s.a.user["collection_team"]); }
std::vector<JsonNode> Bench(Sailor& s) { return Rows(s.a.user["collection_character"]); }
std::vector<JsonNode> Treasures(Sailor& s) { return Rows(s.a.user["collection_accessories"]); }

// The bag mixes several kinds of things in one list. A row's kind is told by which id it carries,
// such as equip_id, items_id, gems_id or amulets_id.
std::vector<JsonNode> RowsWith(const JsonNode& list, std::string_view key) {
  std::vector<JsonNode> rows = Rows(list);
  std::erase_if(rows, [&](const JsonNode& row) { return !row.Has(key); });
  return rows;
}
std::vector<JsonNode> InBag(Sailor& s, std::string_view key) { return RowsWith(s.a.user["user_bag"], key); }
std::vector<JsonNode> Worn(Sailor& s) { return RowsWith(s.a.user["user_bag_used"], "equip_id"); }

int LevelOf(const JsonNode& thing) { return thing["level"].Int(); }
// Reads nothing of the hero but char_id, so a row made up of that key alone will do, as
// VisitFurnace passes it.
int ColourOf(Sailor& s, const JsonNode& hero) { return s.a.tables.Find(Hero, hero["char_id"].Int())["color"].Int(); }
const JsonNode& FormOf(Sailor& s, const JsonNode& equip) { return s.a.tables.Find(Equip, equip["equip_id"].Int()); }
bool IsLegend(Sailor& s, const JsonNode& equip) { return FormOf(s, equip)["type_of_equipment"].Int() == kLegend; }
JsonNode About(const JsonNode& thing, const char* id) { return {{id, thing[id]}}; }

// A part whose id is 0 asks for pieces of the thing itself, and own fills in that id. For hero 12,
// a part with id 0 and number 20 is met by 20 of the given type with id 12. An empty price can be
// paid.
bool CanPay(Sailor& s, const JsonNode& price, int own = 0) {
  return std::ranges::all_of(price.Items(), [&](const JsonNode& part) {
    const int id = part["id"].Int();
    return s.a.Count(static_cast<GiftItemType>(part["type"].Int()), id ? id : own) >= part["number"].Int();
  });
}

// --- What the badges advise ---

void OpenBoxes(Sailor& s) {
  for (const JsonNode& item : InBag(s, "items_id")) {
    if (!s.a.tables.OfServer("luck")["boxes"].Has(item["items_id"].Text())) continue;
    // Opens the whole stack with one request. The rows come from a copy, as opening changes the
    // bag.
    s.Try("area.pageBagHandler.usingItems", "using", About(item, "uitems_id").Set("number", item["quantity"]));
  }
}

// Each card goes to the weakest of these heroes.
void Feed(Sailor& s, const std::vector<JsonNode>& heroes) {
  while (const JsonNode card = RowWith(s.a.user["collection_character"], "char_id", kExpCardId)) {
    const auto hero = std::ranges::min_element(heroes, {}, LevelOf);
    // The weakest decides for all: once that hero has reached the player's level, none of the
    // others is below it. An empty list of heroes also ends here.
    if (hero == heroes.end() || LevelOf(*hero) >= s.a.Level()) return;
    const JsonNode meal = About(*hero, "uchar_id").Set("arr_uchar_id", ListWith(card["uchar_id"]));
    s.Try("area.pageUpLevelCharacterHandler.pageUpLevelChar", "up_level", meal);
    // A card that is still there was refused. Without this return, the loop would find the same
    // card again and never end.
    if (s.a.Find(Hero, card["uchar_id"].Int())) return;
  }
}

void Raise(Sailor& s, const JsonNode& hero) {
  // The price stands in the row of the star to be reached, so a hero with 3 stars needs row 4. At
  // the highest star there is no such row, and nothing is asked.
  const JsonNode star = RowWith(s.a.tables.Rule("STAR_REQUIRE_NEXT"), "star", hero["star"].Int() + 1);
  if (star && CanPay(s, star["conditions"], hero["char_id"].Int()))
    s.Try("area.pageCharacterHandler.upStarCharacter", "up_star", About(hero, "uchar_id"));
  if (s.IsOpen("UPGRADE_LEVEL_CHARACTER"))
    s.Try("area.pageCharacterHandler.upUpgradeLevelCharacter", "up_upgrade_level", About(hero, "uchar_id"));
}

// Puts on each spare piece whose place is empty, and each legend where an ordinary piece is worn.
void Dress(Sailor& s, const JsonNode& hero) {
  for (const JsonNode& spare : InBag(s, "equip_id")) {
    if (IsLegend(s, spare) && s.habit != Sailor::Habit::DoesEverything) continue;
    // Compares two truth values as 0 and 1. An ordinary spare loses to whatever is worn in its
    // place, and a legend loses to a legend alone. A worn piece belongs to the hero when its
    // ugroup_id equals the hero's team_pos.
    const auto isAsGood = [&](const JsonNode& worn) {
      return worn["ugroup_id"] == hero["team_pos"] && FormOf(s, worn)["pos"] == FormOf(s, spare)["pos"] &&
             IsLegend(s, worn) >= IsLegend(s, spare);
    };
    // Looks at the live list and not at a copy, so the second of two spare pieces for one place
    // sees the first already worn and stays in the bag.
    if (std::ranges::any_of(s.a.user["user_bag_used"].Items(), isAsGood)) continue;
    s.Ask("area.pageEquipmentHandler.addEquipmentToChar", About(spare, "uequip_id").Set("uchar_id", hero["uchar_id"]));
  }
}

bool IsFeed(const JsonNode& treasure) { return AccessoryUtil::IsExpAccessory(treasure["acces_id"].Int()); }
bool IsSpare(const JsonNode& treasure) { return treasure["uchar_id"].Int() < 0; }

// Offers all spare treasures to one hero and leaves it to the server which of them fit. The list
// is read anew at each call, so what one hero has taken isn't offered to the next.
void HangTreasures(Sailor& s, const JsonNode& hero) {
  for (const JsonNode& treasure : Treasures(s)) {
    if (!IsSpare(treasure) || IsFeed(treasure)) continue;
    s.Try("area.pageAccessoriesHandler.addAccessoriesToCharacter", "add_accessories",
          About(treasure, "uacces_id").Set("uchar_id", hero["uchar_id"]));
  }
}

void Forge(Sailor& s, const JsonNode& equip) {
  // The table is indexed by the present level, which gives the price of the next one.
  const int price = s.a.tables.OfServer("equipment")["enhance_silver"][LevelOf(equip)].Int();
  const bool isFixed = FormOf(s, equip)["pos"].Int() == kShoes && !IsLegend(s, equip);
  if (!isFixed && LevelOf(equip) < s.a.Level() && s.a.Count(Silver) >= price)
    s.Try("area.pageEquipmentHandler.composingEquipmentOneLevel", "composed", About(equip, "uequip_id"));
  // The next form of a piece has the following id, so 101 would turn into 102. The level is read
  // again here because the step above may just have raised it, and both steps can succeed in one
  // visit.
  const JsonNode& next = s.a.tables.Find(Equip, equip["equip_id"].Int() + 1);
  if (next && LevelOf(equip) >= next["require_level"].Int() && CanPay(s, next["require_obj"]))
    s.Try("area.pageEquipmentHandler.upgradeEquipmentUser", "upgraded", About(equip, "uequip_id"));
}

// --- All other ways ---

void Recruit(Sailor& s) {
  // Free draws come first, then tickets until one is refused, then gold for the advanced kind. The
  // savings are compared before a draw, so exactly 1000 gold stays untouched, while the last draw
  // may take the purse below that.
  constexpr int kForFree = 1, kByTicket = 2, kByGold = 3, kSavings = 1000;
  const auto draw = [&](const char* kind, int payment) {
    MakeRoom(s);
    return s.Try(fmt::format("area.recruitCharacterHandler.recruit{}", kind), "success", {{"type", payment}});
  };
  if (std::ssize(Team(s)) < kPlaces) return;  // the tickets are for the friends
  for (const char* kind : {"Normal", "Advance"}) {
    draw(kind, kForFree);
    while (draw(kind, kByTicket)) continue;
  }
  while (s.a.Count(Gold) > kSavings && draw("Advance", kByGold)) continue;
}

void SeatSupporters(Sailor& s) {
  s.Try("area.pageTeamHandler.openSupportSlot", "open", {{"slot", s.a.user["support_slot_open"].Int() + 1}});
  // The next place is one more than the number of those seated, which holds as long as the seats
  // are filled without gaps. With two supporters, the third place is tried.
  const int place = static_cast<int>(s.a.user["collection_support"].Size()) + 1;
  const std::vector<JsonNode> bench = Bench(s);
  const auto best = std::ranges::max_element(bench, {}, [&](const JsonNode& hero) { return ColourOf(s, hero); });
  if (best != bench.end())
    s.Try("area.pageTeamHandler.moveCharToSupport", "added", About(*best, "uchar_id").Set("team_pos", place));
}

void Train(Sailor& s, const JsonNode& hero) {
  if (s.IsOpen("UP_LEVEL_SKILL_CHARACTER"))
    s.Try("area.pageCharacterHandler.upLevelSkillCharacter", "up_level_skill", About(hero, "uchar_id"));
  // The same body is sent twice: the upgrade is first made and then has to be saved. When the
  // first request is refused, there is nothing to save.
  const JsonNode wish = About(hero, "uchar_id").Set("number", 10);
  if (s.IsOpen("UPGRADE_CHARACTER") && s.Try("area.pageCharacterHandler.UpgradeCharacter", "upgrade", wish))
    s.Ask("area.pageCharacterHandler.saveUpgradeCharacter", wish);
}

void Adorn(Sailor& s, const JsonNode& equip) {
  const JsonNode piece = About(equip, "uequip_id");
  if (IsLegend(s, equip)) s.Try("area.pageEquipmentHandler.upStarEquipment", "update", piece);
  // An amulet lies in the used bag too and names the piece it sits on. Gems are tried once a piece
  // has its amulet, so a bare piece gets at most an amulet in this visit and a gem in a later one.
  const auto isOnIt = [&](const JsonNode& amulet) { return amulet["collection_uequip_id"][0] == equip["uequip_id"]; };
  if (std::ranges::none_of(RowsWith(s.a.user["user_bag_used"], "amulets_id"), isOnIt)) {
    for (const JsonNode& amulet : InBag(s, "amulets_id")) {
      // Set would change the shared body, which is needed for the next attempt, so each wish
      // starts from a clone.
      const JsonNode wish = piece.Clone().Set("uamultes_id", amulet["uamulets_id"]);
      if (s.Try("area.pageEquipmentHandler.addAmuletsToEquipment", "amuleting", wish)) return;
    }
  } else if (const std::vector<JsonNode> gems = InBag(s, "gems_id"); !gems.empty()) {
    // The count of battles picks the gem, so that the choice varies between visits. After 17
    // battles and with 5 gems in the bag, it is the gem at index 2. The first position that
    // accepts it ends the visit to this piece.
    const JsonNode& gem = gems[static_cast<size_t>(s.battles) % gems.size()];
    for (int pos = 1; pos <= 4; ++pos) {
      const JsonNode wish = piece.Clone().Set("ugems_id", gem["ugems_id"]).Set("pos", pos);
      if (s.Try("area.pageEquipmentHandler.addGemsToEquipment", "jeweling", wish)) return;
    }
  }
}

// Treasures that nobody can wear are melted. Those that don't melt are fed to the lowest in level that is worn.
void TendTreasures(Sailor& s) {
  for (const JsonNode& pieces : Rows(s.a.user["collection_accessories_pieces"])) {
    while (s.Try("area.pageAccessoriesHandler.composeAccessoriesPieces", "compose", pieces.Clone())) continue;
  }
  for (const JsonNode& hero : Team(s)) HangTreasures(s, hero);
  // Collected after the hanging, so that treasures put on a moment ago count as worn.
  std::vector<JsonNode> worn = Treasures(s);
  std::erase_if(worn, IsSpare);
  for (const JsonNode& spare : Treasures(s)) {
    // With nothing worn, spare treasures are kept. This check also protects the search for the
    // lowest further down, which must not run on an empty list.
    if (!IsSpare(spare) || worn.empty()) continue;
    const JsonNode meal = {{"arr_uacces_id", ListWith(spare["uacces_id"])}};
    if (s.IsOpen("FURNACE") && s.Try("area.pageFurnaceHandler.furnaceAccessoriesToElitePoint", "furnace", meal))
      continue;
    s.Try("area.pageAccessoriesHandler.upLevelAccessories", "up_level",
          Merge(About(std::ranges::min(worn, {}, LevelOf), "uacces_id"), meal));
  }
}

void TendBeast(Sailor& s) {
  if (!s.a.ActiveBeast()) return;
  for (const JsonNode& equip : Rows(s.a.Beasts(GodPetEquip))) {
    const JsonNode piece = About(equip, "godpet_equip_uid");
    // A piece in use is improved. One that isn't is put on, and if the server refuses that, it is
    // sold.
    if (equip["used"].Bool()) s.Try("area.pageGodPetHandler.upstarGodPetEquipment", "up_star_res", piece);
    else if (!s.Try("area.pageGodPetHandler.addEquipmentToGodPet", "add_res", piece))
      s.Try("area.pageGodPetHandler.soldGodPetEquipment", "sold", piece);
  }
  const JsonNode beast = About(s.a.ActiveBeast(), "godpet_uid");
  for (const JsonNode& item : InBag(s, "items_id")) {
    if (!s.a.tables.Find(Item, item["items_id"].Int()).Has("exp_alliance_pet")) continue;
    const JsonNode meal = ListWith(About(item, "uitems_id").Set("number", item["quantity"]));
    s.Try("area.pageGodPetHandler.upLevelGodPet", "up", beast.Clone().Set("arr_uitem_id", meal));
  }
  s.Try("area.pageGodPetHandler.upStarGodPet", "up_star", beast);
}

// Spare pieces become points, and points become pieces of the team, of the finest heroes and of treasures.
void VisitFurnace(Sailor& s) {
  // The id lies under char_id in the player's pieces but under id in the furnace's offers, so the
  // caller names the key. What is wanted is never melted, and is bought when it's on offer.
  const auto isWanted = [&](const JsonNode& hero, const char* id) {
    return RowWith(s.a.user["collection_team"], "char_id", hero[id].Int()) || ColourOf(s, {{"char_id", hero[id]}}) == 5;
  };
  for (const JsonNode& pieces : Rows(s.a.user["collection_character_pieces"])) {
    if (isWanted(pieces, "char_id")) continue;
    const JsonNode heap = ListWith(About(pieces, "char_id").Set("number", pieces["num_pieces"]));
    s.Try("area.pageFurnaceHandler.furnaceCharacterToMartialPoint", "furnace", {{"arr_obj_char_id", heap}});
  }
  // The stalls are read again after each refresh, since their offers have changed. The loop relies
  // on the server refusing a refresh at some point.
  do {
    const JsonNode stalls = s.Ask("area.pageFurnaceHandler.getExchangeFurnace")["exchangefurnace"];
    for (const JsonNode& offer : stalls["collection_character_furnace"].Items()) {
      if (isWanted(offer, "id")) s.Try("area.pageFurnaceHandler.exchangeMartialPoint", "exchange", offer);
    }
    for (const JsonNode& offer : stalls["collection_accessories_furnace"].Items())
      s.Try("area.pageFurnaceHandler.exchangeElitePoint", "exchange", offer);
  } while (s.Try("area.pageFurnaceHandler.refreshCollectionCharacter", "refresh", {{"type", 1}}));
}

// The weakest of the crew, or anybody on the bench once the crew is at its highest level.
JsonNode EaterOf(Sailor& s, const JsonNode& food, const std::vector<JsonNode>& crew) {
  // The crew must not be empty.
  const JsonNode weakest = std::ranges::min(crew, {}, LevelOf);
  if (LevelOf(weakest) < s.a.tables.Rules().MaxLevelCharacter()) return weakest;
  for (const JsonNode& hero : Bench(s)) {
    // The food can't eat itself, and experience cards don't eat. If nobody else sits on the bench,
    // the weakest of the crew is named after all.
    if (hero["uchar_id"] != food["uchar_id"] && hero["char_id"].Int() != kExpCardId) return hero;
  }
  return weakest;
}

// The game has no way to sell a hero: the plain ones are eaten, and all others melt.
void ClearBench(Sailor& s) {
  // Supporters stand before the team, so when levels are equal a supporter eats first.
  std::vector<JsonNode> eaters = Rows(s.a.user["collection_support"]);
  std::ranges::copy(Team(s), std::back_inserter(eaters));
  for (const JsonNode& hero : Bench(s)) {
    // Cards are left to the two calls of Feed at the end, which share them out between the
    // weakest.
    if (hero["char_id"].Int() == kExpCardId) continue;
    const JsonNode one = {{"arr_uchar_id", ListWith(hero["uchar_id"])}};
    if (ColourOf(s, hero) == kPlainColor) {
      s.Try("area.pageUpLevelCharacterHandler.pageUpLevelChar", "up_level",
            Merge(About(EaterOf(s, hero, eaters), "uchar_id"), one));
    } else if (s.IsOpen("FURNACE")) {
      s.Try("area.pageFurnaceHandler.furnaceCharacterToMartialPoint", "furnace", one);
    }
  }
  Feed(s, Team(s));
  Feed(s, Rows(s.a.user["collection_support"]));
}

}  // namespace

// The order lets one visit use its own gains: boxes are opened before their contents are needed,
// and the worn pieces are listed after dressing, so that new ones are forged at once. A hero who
// already wears a treasure gets no further ones here.
void FollowAdvice(Sailor& s) {
  OpenBoxes(s);
  Feed(s, Team(s));
  for (const JsonNode& hero : Team(s)) {
    Raise(s, hero);
    if (!s.IsOpen("EQUIPMENT")) continue;
    Dress(s, hero);
    if (!RowWith(s.a.user["collection_accessories"], "uchar_id", hero["uchar_id"].Int())) HangTreasures(s, hero);
  }
  for (const JsonNode& equip : Worn(s)) Forge(s, equip);
  if (!s.a.ActiveBeast()) s.Try("area.pageGodPetHandler.composeGodPet", "compose", {{"godpet_id", kFirstBeast}});
}

// Recruiting comes first, so that cards and heroes drawn now can serve in the steps after it. Gems
// are joined before Adorn sets them.
void GrowEveryWay(Sailor& s) {
  Recruit(s);
  FollowAdvice(s);
  SeatSupporters(s);
  if (s.IsOpen("FURNACE")) VisitFurnace(s);
  for (const JsonNode& gem : InBag(s, "gems_id"))
    s.Try("area.pageBagHandler.quickComposeGems", "compose", About(gem, "ugems_id"));
  for (const JsonNode& hero : Team(s)) Train(s, hero);
  TendBeast(s);
  for (const JsonNode& equip : Worn(s)) Adorn(s, equip);
  TendTreasures(s);
}

// Goes from cheap to dear: spare equipment is sold and the bench cleared, and an enlargement is
// asked for if there is still no room. Worn pieces are in another list and stay. A refused
// enlargement leaves things full, so callers get no promise of room.
void MakeRoom(Sailor& s) {
  if (s.FreeSlots() <= 0) {
    for (const JsonNode& equip : InBag(s, "equip_id"))
      s.Ask("area.pageBagHandler.sellElementInBag", {{"uelement_id", equip["uequip_id"]}, {"number", 1}});
  }
  if (s.FreeBerths() <= 0) ClearBench(s);
  if (s.FreeSlots() <= 0) s.Ask("area.pageBagHandler.extensionUserBagObj");
  if (s.FreeBerths() <= 0) s.Ask("area.pageCharacterHandler.extensionUserBagChar");
}
