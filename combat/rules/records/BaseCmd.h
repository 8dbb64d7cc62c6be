#pragma once
// What happened in a battle, command by command: attacks, skills, and the state of both sides now and then.
//
// The client sends its record with places counted from 0. The server's records count them from 1, and so do the ones
// that are read. Sides: 1 is the right one, the player's; 2 the left one.

#include <algorithm>
#include <memory>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "combat/rules/records/HitItem.h"
#include "engine/JsonNode.h"

class SlotItem;
class TeamItem;

constexpr int kPlaces = 6;  // of a team
inline bool IsPlace(int index) { return index >= 0 && index < kPlaces; }

// Entries by a number, in the order they came.
template <class T>
using ByPlace = std::vector<std::pair<int, T>>;

template <class T>
void PutByPlace(ByPlace<T>& entries, int key, T value) {
  const auto known = std::ranges::find(entries, key, &std::pair<int, T>::first);
  if (known != entries.end()) known->second = std::move(value);
  else entries.emplace_back(key, std::move(value));
}

struct BaseCmd {
  int turn = 0;

  virtual ~BaseCmd() = default;
  virtual std::string_view GetName() const { return "Base"; }
  // False when it names a place that no team has.
  virtual bool ParseData(const JsonNode& data);
  virtual JsonNode GetData(int firstPlace = 0) const;
};

struct AttackCmd : BaseCmd {
  int teamIndex = 0;
  int slotIndex = 0;
  int targetIndex = 0;
  std::vector<HitItem> hits;

  std::string_view GetName() const override { return "AT"; }
  bool ParseData(const JsonNode& data) override;
  JsonNode GetData(int firstPlace = 0) const override;
};

// A target of a skill's random effect, or a fighter it revives. Sides as the caster sees them: 1 its own, 2 the other.
struct SkillRanItem {
  int teamIndex = 0;
  int targetIndex = 0;

  void ParseData(const JsonNode& data);
  JsonNode GetData(int firstPlace = 0) const;
};

struct SkillCmd : BaseCmd {
  int teamIndex = 0;
  int slotIndex = 0;
  int targetIndex = 0;
  int skillIndex = 0;                                           // which of its skill sets a boss used
  ByPlace<std::vector<HitItem>> hitList;                        // by the target's place
  std::optional<ByPlace<std::vector<SkillRanItem>>> effectRan;  // by the effect's place in the caster's skill

  std::string_view GetName() const override { return "SK"; }
  bool ParseData(const JsonNode& data) override;
  JsonNode GetData(int firstPlace = 0) const override;
};

// The state of one standing fighter.
struct SlotInfoItem {
  int slotIndex = 0;
  int hp = 0;
  float no = 0;  // mana, 0 to 1
  bool stun = false;
  bool slient = false;

  void SetData(const SlotItem& fighter);
  void ParseData(const JsonNode& data);
  JsonNode GetData(int firstPlace = 0) const;
};

struct InfoCmd : BaseCmd {
  std::vector<SlotInfoItem> team1;  // the left side
  std::vector<SlotInfoItem> team2;  // the right side

  std::string_view GetName() const override { return "IN"; }
  static std::vector<SlotInfoItem> GetTeamData(const TeamItem& team);
  bool ParseData(const JsonNode& data) override;
  JsonNode GetData(int firstPlace = 0) const override;
};
