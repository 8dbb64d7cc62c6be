#pragma once
// A place to fight: a gate of the story, a match of an activity, a ship of the great sea battle. Screens and the battle
// share the same records, and change them in place.

#include <memory>
#include <string>
#include <vector>

#include "engine/Ref.h"
#include "model/items/GiftItem.h"

class BaseCharacter;
class StoryPointItem;

// Activities with rules and screens of their own.
inline constexpr int kTowerActivity = 22, kSeaBattleActivity = 23;

class GateItem {
 public:
  static constexpr int kMostStars = 3;
  static constexpr int turnPrice = 30;  // gold for one more play, or for a sweep that isn't free

  virtual ~GateItem() = default;
  virtual void ParseData(const JsonNode& data);

  virtual bool IsStory() const { return false; }
  bool IsOfActivity(int activityId) const { return !IsStory() && groupId == activityId; }
  bool ArePlaysSold() const { return !IsOfActivity(kTowerActivity) && !IsOfActivity(kSeaBattleActivity); }
  bool IsLastGate() const;  // of its point

  // Notes the stars, uses up a play, and marks the point and the map as finished when this was their last gate. Returns
  // true for the victory that finishes a point for the first time.
  bool RecordVictory(int stars);
  void UsePlays(int count);

  int groupId = 0;  // the map or the activity
  int gateId = 0;
  std::string name;
  int boss_id = 0;              // the hero who commands there
  int num_heart = 0;            // for one play
  int num_play_daily = 0;       // left today; below 0: no limit
  int daily_mission_count = 0;  // plays bought today
  int star = 0;                 // 0: not won yet
  int type_team = 0;            // look of the commander's frame
  int level_user = 0;
  int min_damage = 0;
  std::vector<GiftItem> drop_items;
  Ref<StoryPointItem> pointItem;  // none outside of the story
};

// The gates of a point or an activity, the last one first.
using GateList = std::vector<std::shared_ptr<GateItem>>;
// The index of the gate that is to be won next; 0 when all are won.
int GetLastOpenGate(const GateList& items);

class StoryGateItem : public GateItem {
 public:
  void ParseData(const JsonNode& data) override;
  bool IsStory() const override { return true; }

  std::string tutorial_text;  // told before the first battle
  int point_id = 0;
};

// Another captain's crew, with a chest behind it.
class DHCGateItem : public GateItem {
 public:
  void ParseData(const JsonNode& data) override;
  const BaseCharacter* GetCaptainHero() const { return characters.empty() ? nullptr : characters.front().get(); }
  bool HasGiftToOpen() const { return star > 0 && !recieve_gift; }

  int server = 0;
  std::string team_name;
  int level = 0;
  bool recieve_gift = false;
  std::vector<GiftItem> gifts;
  std::vector<std::shared_ptr<BaseCharacter>> characters;
};

// Gates that are there already stay the same objects: screens may hold them.
template <class Gate>
void ParseGates(const JsonNode& list, GateList& gates) {
  gates.resize(list.Items().size());
  auto gate = gates.rbegin();
  for (const JsonNode& data : list.Items()) {
    if (!*gate) *gate = std::make_shared<Gate>();
    (*gate++)->ParseData(data);
  }
}
