// Who stands where: the battle team, its captain and the supporters; and the sale of heroes on the bench.

#include "model/heroes/HeroWorth.h"
#include "model/tables/BaseConfig.h"
#include "practice/PracticeServer.h"

namespace {

constexpr std::string_view kTeam = "collection_team", kSupport = "collection_support", kBench = "collection_character";

// A position means something only together with its list: place 1 of the team and place 1 of the
// support are different, and the comparison looks at both.
struct Place {
  std::string_view list;
  int pos = 0;  // from 1; 0 on the bench
  bool operator==(const Place&) const = default;
};

JsonNode HeroOf(const Account& a, const JsonNode& body) { return a.Find(GiftItemType::Hero, body["uchar_id"].Int()); }

// A hero found in neither list counts as on the bench, and so does an empty node. Callers that
// accept the bench must test the hero themselves; SetCaptain needs no such test, as it accepts
// only the team.
Place PlaceOf(const Account& a, const JsonNode& hero) {
  for (const std::string_view list : {kTeam, kSupport}) {
    if (RowWith(a.user[list], "uchar_id", hero["uchar_id"].Int())) return {list, hero["team_pos"].Int()};
  }
  return {kBench};
}

bool IsCaptains(const Account& a, Place place) { return place == Place{kTeam, a.user["captain_pos"].Int()}; }

// A place that somebody holds is open, whatever the player's level.
bool IsOpen(const Account& a, Place place) {
  if (RowWith(a.user[place.list], "team_pos", place.pos)) return true;
  if (place.list == kSupport) return place.pos >= 1 && place.pos <= a.user["support_slot_open"].Int();
  // Positions start at 1 and the rules at 0, so place 3 is judged by rule 2. A place without a
  // rule is closed.
  const ConfigTeamSlot* rule = a.tables.Rules().TSlotConfigAtIndex(place.pos - 1);
  return rule && a.Level() >= rule->level;
}

void Transfer(JsonNode from, JsonNode to, JsonNode record) {
  // The row is dropped first and the same record added again. The parameter holds the record in
  // between.
  DropRow(from, record);
  to.Add(record);
}

// The hero's present list is looked up before the move. A move within one list only puts the row
// at its end, because team_pos and not the order says where a hero stands.
void Put(Account& a, JsonNode hero, Place place) {
  Transfer(a.user[PlaceOf(a, hero).list], a.user[place.list], hero);
  hero.Set("team_pos", place.pos);
}

// Returns a separate vector, so callers can move rows out of the bag or renumber them while they
// walk the result.
std::vector<JsonNode> EquipmentAt(const Account& a, int pos) {
  std::vector<JsonNode> worn;
  for (const JsonNode& one : a.user["user_bag_used"].Items()) {
    if (one.Has("equip_id") && one["ugroup_id"].Int() == pos) worn.push_back(one);
  }
  return worn;
}

// The hero who takes over the place also takes the treasures that its stars have room for. The others become free, and
// so do all of them when nobody takes over.
void PassTreasures(Account& a, const JsonNode& going, const JsonNode& heir) {
  const int stars = heir["star"].Int();
  for (JsonNode treasure : a.user["collection_accessories"].Items()) {
    if (treasure["uchar_id"].Int() != going["uchar_id"].Int()) continue;
    // An heir with at least as many stars takes everything. Otherwise the treasure's position
    // decides: when 3 stars follow 5, positions 1 to 3 are passed on, and 4 and 5 become free with
    // -1.
    const bool fits = heir && (stars >= going["star"].Int() || treasure["char_pos"].Int() <= stars);
    treasure.Set("uchar_id", fits ? heir["uchar_id"].Int() : -1);
  }
}

// Equipment is tied to the position, not to the hero, so an heir finds it in place and nothing
// moves. Without one it goes back to the bag. Call this before Put, which overwrites the team_pos
// that is read here.
void LeaveTeam(Account& a, const JsonNode& hero, const JsonNode& heir) {
  PassTreasures(a, hero, heir);
  if (heir) return;
  for (JsonNode equip : EquipmentAt(a, hero["team_pos"].Int())) {
    equip.Remove("ugroup_id");
    Transfer(a.user["user_bag_used"], a.user["user_bag"], equip);
  }
}

// Within the team, heroes take their equipment and the command along.
void SwapInTeam(Account& a, int one, int other) {
  // Collected before the first loop changes anything. Otherwise the pieces just moved to the other
  // place would be found there and sent straight back.
  const std::vector<JsonNode> ofOther = EquipmentAt(a, other);
  for (JsonNode equip : EquipmentAt(a, one)) equip.Set("ugroup_id", other);
  for (JsonNode equip : ofOther) equip.Set("ugroup_id", one);
  const int captain = a.user["captain_pos"].Int();
  // The sum less the captain's place gives the opposite one: for places 2 and 5 with the captain
  // at 2, it is 5. This works for a move to an empty place too.
  if (captain == one || captain == other) a.user.Set("captain_pos", one + other - captain);
}

// The hero who is leaving does not count as a twin, so one copy of a hero can replace another.
bool HasTwin(const Account& a, const JsonNode& hero, const JsonNode& going) {
  const JsonNode twin = RowWith(a.user[kTeam], "char_id", hero["char_id"].Int());
  return twin && !twin.IsSame(going);
}

// Whoever stood there goes where the hero came from.
RouteHandler MoveTo(std::string_view list) {
  // Both places are fixed and all refusals made before the first change. Then equipment and
  // treasures are settled while team_pos still holds the old values, and only then do the heroes
  // change lists.
  return [list](Account& a, const JsonNode& body) -> JsonNode {
    const JsonNode refused = {{"added", false}}, hero = HeroOf(a, body);
    const Place from = PlaceOf(a, hero), to = {list, body["team_pos"].Int()};
    if (!hero || hero["char_id"].Int() == kExpCardId || !IsOpen(a, to)) return refused;
    const JsonNode other = RowWith(a.user[list], "team_pos", to.pos);
    if (other.IsSame(hero)) return refused;
    if (from.list == kTeam && to.list == kTeam) {
      SwapInTeam(a, from.pos, to.pos);
    } else if (to.list == kTeam) {
      if (HasTwin(a, hero, other)) return refused;
      if (other) LeaveTeam(a, other, hero);
    } else if (from.list == kTeam) {
      // If somebody comes in exchange, only a twin in the team forbids it, and the newcomer
      // inherits the command with the place. If nobody does, the captain must stay, or captain_pos
      // would point to an empty place.
      if (other ? HasTwin(a, other, hero) : IsCaptains(a, from)) return refused;
      LeaveTeam(a, hero, other);
    }
    // The place was noted before any move, so the other hero gets exactly the list and position
    // left behind, 0 if that was the bench.
    if (other) Put(a, other, from);
    Put(a, hero, to);
    a.Recount();
    return {{"added", true}};
  };
}

JsonNode MoveCharToCollection(Account& a, const JsonNode& body) {
  const JsonNode hero = HeroOf(a, body);
  const Place from = PlaceOf(a, hero);
  if (!hero || from.list == kBench || IsCaptains(a, from)) return {{"success", false}};
  // An empty heir sends the equipment to the bag and frees the treasures.
  if (from.list == kTeam) LeaveTeam(a, hero, {});
  Put(a, hero, {kBench});
  a.Recount();
  return {{"success", true}};
}

JsonNode SetCaptain(Account& a, const JsonNode& body) {
  const Place place = PlaceOf(a, HeroOf(a, body));
  if (place.list != kTeam) return BadRequest();
  // The command is stored as a position, which is why SwapInTeam has to carry it along.
  a.user.Set("captain_pos", place.pos);
  a.Recount();
  return {};
}

JsonNode OpenSupportSlot(Account& a, const JsonNode& body) {
  const int opened = a.user["support_slot_open"].Int();
  const ConfigSupportSlot* rule = a.tables.Rules().SSlotConfigAtIndex(opened);
  // Slots open strictly in order: with 2 open, only slot 3 is accepted, judged by rule 2. The
  // payment stands last, so food is taken only when all else holds.
  const bool isPaid =
      rule && body["slot"].Int() == opened + 1 && a.Level() >= rule->level && a.Take(GiftItemType::Food, rule->rice);
  if (isPaid) a.user.Set("support_slot_open", opened + 1);
  return {{"open", isPaid}};
}

// The first loop only checks and adds up, so one wrong entry refuses the sale before any hero is
// gone. Only the bench is searched, which protects heroes in the team and the support.
JsonNode SellCharacters(Account& a, const JsonNode& body) {
  std::set<int> sold;
  int rice = 0;
  for (const JsonNode& uid : body["arr_uchar_id"].Items()) {
    const JsonNode hero = RowWith(a.user[kBench], "uchar_id", uid.Int());
    const int id = hero["char_id"].Int();
    // The set refuses an id that is named twice, which would otherwise be paid twice for one hero.
    if (!hero || id == kExpCardId || !sold.insert(uid.Int()).second) return {{"sell_character", false}};
    rice += RiceForHero(a.tables.Find(GiftItemType::Hero, id)["color"].Int(), hero["star"].Int());
  }
  for (const int uid : sold) a.TakeOne(GiftItemType::Hero, uid);
  a.Give(GiftItemType::Food, rice);
  // An empty request sells nothing and is answered with false.
  return {{"sell_character", !sold.empty()}, {"rice", a.user["rice"]}};
}

const Routes routes = {
    {"area.pageTeamHandler.moveCharToTeam", MoveTo(kTeam)},
    {"area.pageTeamHandler.moveCharToSupport", MoveTo(kSupport)},
    {"area.pageTeamHandler.moveCharToCollection", MoveCharToCollection},
    {"area.pageTeamHandler.setCaptain", SetCaptain},
    {"area.pageTeamHandler.openSupportSlot", OpenSupportSlot},
    {"area.pageCharacterHandler.sellCharacterInBagChar", SellCharacters},
};

}  // namespace
