/*
 * Turns the commands of a battle record into JSON and back. Reading takes one from each fighter's
 * place and writing adds the caller's firstPlace, so in memory places run from 0 to 5. Each
 * derived command first lets BaseCmd handle the turn, and on writing the name too, then adds its
 * own members. A false result from ParseData asks the caller to drop the whole command, while a
 * bad place inside a list costs just that entry.
 */
#include "combat/rules/records/BaseCmd.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "engine/Log.h"

static_assert(ICombatItem<SkillRanItem> && ICombatItem<SlotInfoItem>);

namespace {

// A place of 0 becomes -1, which IsPlace then refuses.
int ReadPlace(const JsonNode& place) { return place.Int() - 1; }

// HitItem::GetData takes no first place, so blows go through WriteHits instead.
template <class T>
JsonNode WriteList(const std::vector<T>& items, int firstPlace) {
  return JsonNode::ListOf(items, [firstPlace](const T& item) { return item.GetData(firstPlace); });
}

JsonNode WriteHits(const std::vector<HitItem>& hits) { return JsonNode::ListOf(hits, &HitItem::GetData); }

// Entries that name a place no team has are left out.
template <class T>
std::vector<T> ReadPlaced(const JsonNode& list, int T::*place) {
  // The member pointer names the field that holds the place, so one filter serves skill targets
  // and fighter states. Entries that stay keep their order.
  std::vector<T> items = ParseList<T>(list);
  const size_t left = std::erase_if(items, [&](const T& item) { return !IsPlace(item.*place); });
  if (left > 0) LogWarning("battle record: {} entries name a place outside the team", left);
  return items;
}

// One digit behind the point, halves up. Seven digits are what a float holds: 0.35 counts as a half, not as 0.3499.
std::string ManaText(float mana) {
  // Rounds to millionths first, then to tenths. 0.35f lies just under 0.35 but gives 350000; with
  // 50000 added and divided by 100000 that is 4, so "0.4". The clamp turns negative mana into 0
  // and keeps the product small enough for a long long.
  const long long tenths = (std::llround(std::clamp(static_cast<double>(mana), 0.0, 1e6) * 1e6) + 50'000) / 100'000;
  return std::to_string(tenths / 10) + '.' +
         static_cast<char>('0' + tenths % 10);  // quicker than fmt; a report has hundreds
}

}  // namespace

bool BaseCmd::ParseData(const JsonNode& data) {
  turn = data["tu"].Count();
  return true;
}

// The base holds no place, so it ignores the argument, and derived commands call it without one.
JsonNode BaseCmd::GetData(int) const {
  constexpr size_t kMostMembers = 8;  // of a skill
  return std::move(JsonNode::NewObject(kMostMembers).Set("name", GetName()).Set("tu", turn));
}

bool AttackCmd::ParseData(const JsonNode& data) {
  BaseCmd::ParseData(data);
  teamIndex = data["te"].Int();
  slotIndex = ReadPlace(data["in"]);
  targetIndex = ReadPlace(data["ta"]);
  hits = ParseList<HitItem>(data["hi"]);
  // The fields are filled even when this returns false, so a refused command must not be used.
  return IsPlace(slotIndex) && IsPlace(targetIndex);
}

JsonNode AttackCmd::GetData(int firstPlace) const {
  JsonNode data = BaseCmd::GetData();
  // A slotIndex of 2 is written as 2 with firstPlace 0 and as 3 with 1. ParseData expects the
  // second form.
  data.Set("te", teamIndex).Set("in", slotIndex + firstPlace).Set("ta", targetIndex + firstPlace);
  data.Set("hi", WriteHits(hits));
  return data;
}

void SkillRanItem::ParseData(const JsonNode& data) {
  teamIndex = data["te"].Int();
  targetIndex = ReadPlace(data["ta"]);
}

JsonNode SkillRanItem::GetData(int firstPlace) const { return {{"te", teamIndex}, {"ta", targetIndex + firstPlace}}; }

bool SkillCmd::ParseData(const JsonNode& data) {
  BaseCmd::ParseData(data);
  teamIndex = data["te"].Int();
  slotIndex = ReadPlace(data["in"]);
  targetIndex = ReadPlace(data["ta"]);
  // "si" counts from 1 and is absent for the first set: 2 gives 1, none gives 0.
  skillIndex = data.Has("si") ? ReadPlace(data["si"]) : 0;

  hitList.clear();
  for (const JsonNode& struck : data["hi"].Items()) {
    const int place = ReadPlace(struck["ta"]);
    // A second entry for the same target replaces the blows of the first but keeps its position in
    // the list.
    if (IsPlace(place)) PutByPlace(hitList, place, ParseList<HitItem>(struck["hi"]));
    else LogWarning("battle record: a skill strikes place {}", place);
  }

  // Without "ef" entries effectRan stays empty, and GetData then writes no "ef" at all. The
  // effect's own "in" counts from 0 already, so it doesn't go through ReadPlace.
  effectRan.reset();
  for (const JsonNode& effect : data["ef"].Items()) {
    if (!effectRan) effectRan.emplace();
    PutByPlace(*effectRan, effect["in"].Int(), ReadPlaced(effect["ta"], &SkillRanItem::targetIndex));
  }
  return IsPlace(slotIndex);  // its blows name their own targets
}

JsonNode SkillCmd::GetData(int firstPlace) const {
  JsonNode data = BaseCmd::GetData();
  data.Set("te", teamIndex).Set("in", slotIndex + firstPlace).Set("ta", targetIndex + firstPlace);
  // The offset is fixed at 1 here and doesn't follow firstPlace, because ParseData tells the first
  // set by the missing member.
  if (skillIndex >= 1) data.Set("si", skillIndex + 1);

  data.Set("hi", JsonNode::ListOf(hitList, [firstPlace](const auto& struck) {
             return JsonNode{{"ta", struck.first + firstPlace}, {"hi", WriteHits(struck.second)}};
           }));
  if (!effectRan) return data;
  data.Set("ef", JsonNode::ListOf(*effectRan, [firstPlace](const auto& effect) {
             return JsonNode{{"in", effect.first}, {"ta", WriteList(effect.second, firstPlace)}};
           }));
  return data;
}

void SlotInfoItem::SetData(const SlotItem& fighter) {
  slotIndex = fighter.index;
  hp = fighter.hp;
  no = fighter.mana;
  stun = fighter.isStun;
  slient = fighter.isSlient;
}

void SlotInfoItem::ParseData(const JsonNode& data) {
  slotIndex = ReadPlace(data["in"]);
  hp = data["hp"].Int();
  no = data["no"].Float();
  stun = data["st"].Bool();
  slient = data["sl"].Bool();
}

JsonNode SlotInfoItem::GetData(int firstPlace) const {
  // Mana loses precision on the way: 0.25 is written as "0.3".
  JsonNode data{{"in", slotIndex + firstPlace}, {"hp", hp}, {"no", ManaText(no)}};
  if (stun) data.Set("st", true);
  if (slient) data.Set("sl", true);
  return data;
}

std::vector<SlotInfoItem> InfoCmd::GetTeamData(const TeamItem& team) {
  std::vector<SlotInfoItem> items;
  for (const SlotItem* fighter : team.member) {
    // Empty places and the fallen are skipped, so an item's position in the list says nothing
    // about its place; slotIndex does.
    if (fighter && !fighter->IsDie()) items.emplace_back().SetData(*fighter);
  }
  return items;
}

bool InfoCmd::ParseData(const JsonNode& data) {
  BaseCmd::ParseData(data);
  // The keys number the sides from the right, so "te2" is the left side and belongs in team1.
  // GetData crosses them in the same way, and both must change together.
  team1 = ReadPlaced(data["te2"], &SlotInfoItem::slotIndex);
  team2 = ReadPlaced(data["te1"], &SlotInfoItem::slotIndex);
  return true;
}

JsonNode InfoCmd::GetData(int firstPlace) const {
  JsonNode data = BaseCmd::GetData();
  data.Set("te2", WriteList(team1, firstPlace)).Set("te1", WriteList(team2, firstPlace));
  return data;
}
