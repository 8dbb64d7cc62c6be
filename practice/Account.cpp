/*
 * Reads and changes one player's record, a JSON tree in which "user" holds currencies and
 * belongings. Two tables say where a kind of thing stands: a currency is a number under a key,
 * other kinds are rows of a list, and what is in neither table is looked for in the part "beasts".
 * Give and Take follow these tables and Note what they touched outside that part. TakeChanges
 * turns the notes into the lists of a reply, with the numbers as they are by then. BeginRequest
 * brings the day and the hearts up to date.
 */
#include "practice/Account.h"

#include "engine/Log.h"
#include "model/heroes/HeroWorth.h"
#include "model/tables/BaseConfig.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Tables.h"

namespace {

// Where the player's record holds a kind of thing.
struct Place {
  GiftItemType type;
  const char* list;
  const char* id;
  // Names the single thing or stack; pieces have no such number and use their id again.
  const char* uid;
  const char* number;  // none where each thing has a record of its own
};
// Four kinds share "user_bag", and a row there belongs to the kind whose id key it has. Experience
// shares the heroes' list, since it is given as a card.
constexpr Place places[] = {
    {GiftItemType::HeroPiece, "collection_character_pieces", "char_id", "char_id", "num_pieces"},
    {GiftItemType::AccessoryPiece, "collection_accessories_pieces", "acces_id", "acces_id", "num_pieces"},
    {GiftItemType::Item, "user_bag", "items_id", "uitems_id", "quantity"},
    {GiftItemType::Amulet, "user_bag", "amulets_id", "uamulets_id", "quantity"},
    {GiftItemType::Gem, "user_bag", "gems_id", "ugems_id", "quantity"},
    {GiftItemType::Equip, "user_bag", "equip_id", "uequip_id", nullptr},
    {GiftItemType::Hero, "collection_character", "char_id", "uchar_id", nullptr},
    {GiftItemType::EXP, "collection_character", "char_id", "uchar_id", nullptr},
    {GiftItemType::Accessory, "collection_accessories", "acces_id", "uacces_id", nullptr},
};

struct Currency {
  GiftItemType type;
  const char* key;
};
constexpr Currency currencies[] = {
    {GiftItemType::Silver, "silver"},
    {GiftItemType::Food, "rice"},
    {GiftItemType::Gold, "coin"},
    {GiftItemType::Heart, "num_heart"},
    {GiftItemType::Martial, "martial_point"},
    {GiftItemType::Elite, "elite_point"},
};

const char* CurrencyKey(GiftItemType type) {
  for (const Currency& currency : currencies) {
    if (currency.type == type) return currency.key;
  }
  // No key means that the kind is no currency; callers use this as the test.
  return nullptr;
}

const Place* PlaceOf(GiftItemType type) {
  for (const Place& place : places) {
    if (place.type == type) return &place;
  }
  return nullptr;
}

// The lists of the record in which one thing can stand, the free ones first.
std::vector<const char*> ListsOf(const Place& place) {
  // Only Find, TakeOne and HeroIds look through all of these. Count and Take by number see the
  // first list alone, so a hero in the team or equipment in use is neither counted nor spent.
  if (place.type == GiftItemType::Hero) return {place.list, "collection_team", "collection_support"};
  if (place.type == GiftItemType::Equip) return {place.list, "user_bag_used"};
  return {place.list};
}

int NumberOf(const JsonNode& gift) { return gift.Has("value") ? gift["value"].Int() : gift["number"].Int(); }

// The lists of the part "beasts".
const char* BeastList(GiftItemType type) {
  return type == GiftItemType::GodPet        ? "collection_user_godpet"
         : type == GiftItemType::GodPetEquip ? "collection_user_godpet_equipment"
                                             : "collection_user_godpet_pieces";
}

// Counted from 1970, as saved worlds have it.
int64_t DayAt(const PracticeServer& server, int64_t at) { return TurnAt(server, "day", at).end / kDay; }

void BeginDay(Account& a, int64_t day) {
  // Replaces all that the features kept under "today", so each daily count starts anew.
  a.state.Set("day", day).Set("today", JsonNode::NewObject());
  LetCaptainsGrow(a.server);
  JsonNode rights = VipRights(a.Vip());
  // Taken out so that the merge leaves the player's own progress alone.
  rights.Remove("current_xp");
  Merge(a.user["vip"], rights);
}

// Adds one heart for each full interval since "heart_since" and keeps the rest of the time. With
// an interval of 600 seconds, 3 hearts of 10 and 25 minutes gone, 2 hearts grow, the start moves
// on by 20 minutes, and 300 seconds remain until the next.
void GrowHearts(Account& a, int64_t now) {
  const JsonNode& rule = a.tables.Rule("USER_NUM_HEART");
  const int most = rule["MAX_VALUE_NUM_HEART"].Int();
  const int64_t each = rule["TIME_NUM_HEART"].Long() * 1000;
  int64_t since = a.state["heart_since"].Long(now);
  int hearts = a.user["num_heart"].Int();
  if (hearts >= most || each <= 0) {
    // While the hearts are full the start moves along, so no time is saved up for later.
    since = now;
  } else if (now - since >= each) {
    // Cut to the free room before the cast, so even a long absence gives a small number.
    const int64_t grown = std::min<int64_t>((now - since) / each, most - hearts);
    hearts += static_cast<int>(grown);
    since = hearts == most ? now : since + grown * each;
    a.user.Set("num_heart", hearts);
  }
  a.state.Set("heart_since", since);
  a.user.Set("remain_time_num_heart", hearts >= most ? 0 : (each - (now - since)) / 1000);
}

}  // namespace

// The user is read from the member, because the parameter has been moved from by then. It refers
// to the same tree, so a change through it is a change of the state.
Account::Account(PracticeServer& server, JsonNode state)
    : server(server), tables(server.tables), state(std::move(state)), user(this->state["user"]) {}

JsonNode Account::Part(std::string_view feature) { return ObjectIn(state, feature); }

// Lives under "today", which BeginDay empties.
JsonNode Account::Today(std::string_view feature) { return ObjectIn(Part("today"), feature); }

// The id doesn't matter for a currency. Stacks add up their numbers, and things with a row of
// their own count one each.
int Account::Count(GiftItemType type, int id) const {
  if (const char* key = CurrencyKey(type)) return user[key].Int();
  const Place* place = PlaceOf(type);
  if (!place) return CountForBeasts(type, id);
  int count = 0;
  for (const JsonNode& one : user[place->list].Items()) {
    // Rows of other kinds in the bag lack the key and must not be compared by it.
    if (one.Has(place->id) && one[place->id].Int() == id) count += place->number ? one[place->number].Int() : 1;
  }
  return count;
}

int Account::CountForBeasts(GiftItemType type, int id) const {
  const JsonNode& list = state["beasts"][BeastList(type)];
  // Pieces are one row with a number, while pets and their equipment have a row for each.
  if (type == GiftItemType::GodPetPiece) return RowWith(list, "godpet_id", id)["number_pieces"].Int();
  const char* key = type == GiftItemType::GodPet ? "godpet_id" : "godpet_equip_id";
  return static_cast<int>(std::ranges::count(list.Items(), id, [&](const JsonNode& one) { return one[key].Int(); }));
}

void Account::Give(GiftItemType type, int number, int id) {
  if (number <= 0) return;
  if (const char* key = CurrencyKey(type)) {
    // Stays below the largest int, as Count reads the sum as one. The addition is done in 64 bits,
    // so 1'999'999'990 and 50 more end at the limit.
    constexpr int64_t kMost = 2'000'000'000;
    user.Set(key, std::min(kMost, user[key].Long() + number));
    return Note(type, 0, 0, true);
  }
  // Here the number is the experience of a single card, not a count of cards.
  if (type == GiftItemType::EXP) return GiveCard(number);
  if (!tables.Find(type, id))
    return LogWarning("practice: nothing of kind {} has the id {}", static_cast<int>(type), id);
  // Cards asked for by id are counted by the number, and each has the experience that the table
  // gives.
  if (type == GiftItemType::Hero && id == kExpCardId) {
    for (int i = 0; i < number; ++i) GiveCard(tables.Find(type, id)["add_exp"].Int());
    return;
  }
  const Place* place = PlaceOf(type);
  if (!place) return GiveForBeasts(type, number, id);
  if (!place->number) {
    for (int i = 0; i < number; ++i) {
      const JsonNode one = Make(type, id);
      // The copy of the node still refers to the list in the record, so the row is added there.
      JsonNode(user[place->list]).Add(one);
      Note(type, id, one[place->uid].Int(), true);
    }
    return;
  }
  JsonNode list = user[place->list];
  // A stack the player already has grows; a second row is made only when there is none.
  if (const JsonNode stack = RowWith(list, place->id, id)) {
    Increase(stack, place->number, number);
    return Note(type, id, stack[place->uid].Int(), true);
  }
  JsonNode one = {{place->id, id}, {place->number, number}};
  if (place->uid != place->id) one.Set(place->uid, NewUid());
  else one.Set("name", tables.Find(type, id)["name"]);
  list.Add(one);
  Note(type, id, one[place->uid].Int(), true);
}

// Experience cards can't be sold, and a crew at its highest level eats none. Once there are many, a new one swallows
// the smallest, so that they never fill the ship.
void Account::GiveCard(int exp) {
  if (Count(GiftItemType::Hero, kExpCardId) >= kMostCards) {
    // False sorts before true, so cards come first and the least experience among them wins: a
    // card of 50 goes before one of 200, and both before any hero.
    const JsonNode smallest = std::ranges::min(user["collection_character"].Items(), {}, [](const JsonNode& one) {
      return std::pair(one["char_id"].Int() != kExpCardId, one["add_exp"].Int());
    });
    // Added before the old card goes, so nothing is lost: a new card of 100 that swallows one of
    // 50 holds 150.
    exp += smallest["add_exp"].Int();
    TakeOne(GiftItemType::Hero, smallest["uchar_id"].Int());
  }
  // Replaces the experience that Make took from the table.
  const JsonNode card = Make(GiftItemType::Hero, kExpCardId).Set("add_exp", exp);
  JsonNode(user["collection_character"]).Add(card);
  Note(GiftItemType::Hero, kExpCardId, card["uchar_id"].Int(), true);
}

JsonNode Account::Beasts(GiftItemType type) { return ListIn(Part("beasts"), BeastList(type)); }

// The client asks for these lists by themselves, so no reply names the change.
void Account::GiveForBeasts(GiftItemType type, int number, int id) {
  JsonNode list = Beasts(type);
  if (type == GiftItemType::GodPetPiece) {
    if (!RowWith(list, "godpet_id", id)) list.Add({{"godpet_id", id}});
    Increase(RowWith(list, "godpet_id", id), "number_pieces", number);
    return;
  }
  for (int i = 0; i < number; ++i) {
    // A copy, because the fields set below must not get into the table.
    JsonNode one = tables.Find(type, id).Clone();
    if (type == GiftItemType::GodPetEquip) {
      one.Set("godpet_equip_uid", NewUid());
    } else {
      // The first pet of an empty list is the one in use; a second from the same gift is not.
      one.Set("godpet_uid", NewUid()).Set("used", list.Size() == 0 ? 1 : 0);
      one.Set("level", 1).Set("curr_level", 1).Set("curr_exp", 0);
    }
    list.Add(one);
  }
  Recount();
}

// Builds a new row with a fresh uid but puts it in no list; the caller does that. The kind must be
// one of the table of places, and the id must have been found before.
JsonNode Account::Make(GiftItemType type, int id) {
  const Place& place = *PlaceOf(type);
  const JsonNode& source = tables.Find(type, id);
  JsonNode one = {{place.id, id}, {place.uid, NewUid()}};
  if (type == GiftItemType::Equip) {
    one.Set("level", 0).Set("star", 0).Set("value", source["value"]).Set("base_value", source["value"]);
    one.Set("silver_require", source["silver_require"]).Set("total_silver_for_up_level", 0);
    one.Set("num_update_attribute", 0).Set("attribute", JsonNode::NewList());
    if (source["type_of_equipment"].Int() == kLegend) {
      Random dice = Dice();
      const JsonNode& ranges = tables.OfServer("equipment")["legend_ranges"];
      // Copied, so that the rolled value isn't written into the shared ranges.
      JsonNode hidden = ranges[dice.Range(0, static_cast<int>(ranges.Size()))].Clone();
      // The upper end is left out by Range, hence the 1 that lets "value_max" itself come up.
      hidden.Set("value", dice.Range(hidden["value_min"].Int(), hidden["value_max"].Int() + 1));
      JsonNode(one["attribute"]).Add(hidden);
    }
  } else if (type == GiftItemType::Accessory) {
    one.Set("level", 0).Set("current_exp", 0).Set("additional_exp", 0).Set("add_exp", source["add_exp"]);
    one.Set("uchar_id", -1).Set("char_pos", source["char_pos"]).Set("require_pieces", source["require_pieces"]);
  } else {
    one.Set("star", 1).Set("level", 1).Set("current_exp", 0).Set("level_skill", 1).Set("level_upgrade", 0);
    one.Set("add_exp", source["add_exp"]).Set("additional_exp", 0);
    CountHero(tables, one);
  }
  return one;
}

bool Account::Take(GiftItemType type, int number, int id) {
  // The whole number is checked first, so a refusal changes nothing.
  if (number < 0 || Count(type, id) < number) return false;
  if (number == 0) return true;
  if (const char* key = CurrencyKey(type)) {
    Increase(user, key, -number);
    // Gold is the one currency whose spending counts for events.
    if (type == GiftItemType::Gold) CountForEvents(*this, "spent", number);
    Note(type, 0, 0, false);
    return true;
  }
  if (type == GiftItemType::GodPetPiece) {
    Increase(RowWith(Beasts(type), "godpet_id", id), "number_pieces", -number);
    return true;
  }
  const Place& place = *PlaceOf(type);
  JsonNode list = user[place.list];
  // The index moves on only past rows that stay, since removing one brings the next to the same
  // place.
  for (size_t i = 0; i < list.Size() && number > 0;) {
    JsonNode one = list[i];
    if (!one.Has(place.id) || one[place.id].Int() != id) {
      ++i;
      continue;
    }
    const int here = place.number ? one[place.number].Int() : 1;
    // A number may spread over several stacks: to take 5 from stacks of 3 and 4, the first goes
    // and the second keeps 2.
    const int taken = std::min(here, number);
    number -= taken;
    Note(type, id, one[place.uid].Int(), false);
    if (type == GiftItemType::Equip) StripEquipment(*this, one[place.uid].Int());
    if (taken == here) {
      list.Remove(i);
    } else {
      one.Set(place.number, here - taken);
      ++i;
    }
  }
  return true;
}

void Account::Give(const JsonNode& gifts) {
  for (const JsonNode& gift : gifts.Items())
    Give(static_cast<GiftItemType>(gift["type"].Int()), NumberOf(gift), gift["id"].Int());
}

// Takes all of a price or nothing. An id of 0 in a part stands for the id that the caller passes
// as its own.
bool Account::Take(const JsonNode& price, int own) {
  std::map<std::pair<int, int>, int64_t> whole;  // a price may name one thing twice
  for (const JsonNode& part : price.Items()) {
    if (NumberOf(part) < 0) return false;
    const int id = part["id"].Int();
    // Two parts of 60 gold make 120, which 100 gold can't pay, though each part alone would pass.
    whole[{part["type"].Int(), id == 0 ? own : id}] += NumberOf(part);
  }
  for (const auto& [thing, number] : whole) {
    if (Count(static_cast<GiftItemType>(thing.first), thing.second) < number) return false;
  }
  // The sums fit an int here, as none is above what Count returned.
  for (const auto& [thing, number] : whole)
    Take(static_cast<GiftItemType>(thing.first), static_cast<int>(number), thing.second);
  return true;
}

JsonNode Account::Find(GiftItemType type, int uid) const {
  const Place* place = PlaceOf(type);
  if (!place) return {};
  // Finds a hero in the team or equipment in use as well, unlike Count.
  for (const char* list : ListsOf(*place)) {
    if (const JsonNode one = RowWith(user[list], place->uid, uid)) return one;
  }
  return {};
}

bool Account::TakeOne(GiftItemType type, int uid) {
  const JsonNode one = Find(type, uid);
  if (!one) return false;
  const Place& place = *PlaceOf(type);
  if (type == GiftItemType::Equip) StripEquipment(*this, uid);
  Note(type, one[place.id].Int(), uid, false);
  // Tried on each list, because Find doesn't tell which one held the row.
  for (const char* list : ListsOf(place)) DropRow(user[list], one);
  return true;
}

std::vector<int> Account::HeroIds() const {
  std::vector<int> ids;
  for (const char* list : ListsOf(*PlaceOf(GiftItemType::Hero))) {
    // Experience cards are rows of the same list, so their id can appear too, and a hero owned
    // twice appears twice.
    for (const JsonNode& hero : user[list].Items()) ids.push_back(hero["char_id"].Int());
  }
  return ids;
}

// The experience counts from the start of the current level. If the next two levels need 100 and
// 150, a player with 80 who gains 200 rises by two and keeps 30. A negative gain counts as 0.
void Account::GainExp(int exp) {
  int now = user["current_exp"].Int() + std::max(exp, 0), level = Level();
  // Past the last level of the table there is no entry, and experience just adds up.
  while (const ConfigLevel* next = tables.Rules().ExpOfUserLevel(level + 1)) {
    if (now < next->exp) break;
    now -= next->exp;
    ++level;
  }
  user.Set("level", level).Set("current_exp", now);
}

Random Account::Dice() {
  // The count of rolls is kept in the state, so each call gets other dice, while the same seed,
  // player and count give the same ones again.
  const int64_t rolls = state["rolls"].Long() + 1;
  state.Set("rolls", rolls);
  return Random(server.seed * 1'000'003 + static_cast<uint64_t>(user["uid"].Long()) * 7919 +
                static_cast<uint64_t>(rolls));
}

void Account::Push(std::string_view route, JsonNode body) {
  // Sent only to a player who is online. The copy keeps later changes of the record out of the
  // message.
  if (online) online({{"route", route}, {"body", body.Clone()}});
}

bool Account::IsLongGone(int64_t at) const {
  constexpr int64_t kRemembered = 7;            // days
  const int64_t lastDay = state["day"].Long();  // 0 for somebody who has never played
  // A player last seen on day 100 is gone from day 107 on; a last day of 0 lies far enough back by
  // itself.
  return DayAt(server, at) - lastDay >= kRemembered;
}

// One counter serves all kinds, so no two things of a player get the same uid from it.
int Account::NewUid() { return Increase(state, "last_uid"); }

void Account::BeginRequest() {
  // Any other day begins anew, also an earlier one after the clock was set back.
  if (const int64_t day = DayAt(server, UtcSeconds()); state["day"].Long() != day) BeginDay(*this, day);
  GrowHearts(*this, UtcMilliseconds());
}

// Adds no amount: the entry goes under "subtract" and gets the total when the changes are taken.
void Account::TellTotal(GiftItemType currency) { Note(currency, 0, 0, false); }

void Account::Note(GiftItemType type, int id, int uid, bool added) {
  // One thing has one entry, and the last change decides its list: gold that is given and then
  // spent appears once, under "subtract", with what is left.
  std::erase_if(changes,
                [&](const Change& change) { return change.type == type && change.uid == uid && change.id == id; });
  changes.push_back({type, id, uid, added});
}

JsonNode Account::TakeChanges() {
  if (changes.empty()) return {};
  JsonNode lists = {{"add", JsonNode::NewList()}, {"subtract", JsonNode::NewList()}};
  for (const Change& change : changes) {
    JsonNode entry = {{"type", static_cast<int>(change.type)}, {"u_id", change.uid}, {"id", change.id}};
    const Place* place = PlaceOf(change.type);
    if (!place) {
      // A kind without a place is told by its total, not by the difference.
      entry.Set("number", Count(change.type));
    } else if (const JsonNode one = Find(change.type, change.uid)) {
      entry.Set("number", place->number ? one[place->number].Int() : 1);
      // A copy, so that the reply keeps the row as it is now.
      if (!place->number) entry.Set("ext", one.Clone());
    } else {
      // The thing or the whole stack is gone, and 0 tells that.
      entry.Set("number", 0);
    }
    JsonNode(lists[change.added ? "add" : "subtract"]).Add(entry);
  }
  // Each change is told once; the next reply starts with an empty list.
  changes.clear();
  return lists;
}
