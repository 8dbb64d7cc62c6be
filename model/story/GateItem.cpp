/*
 * Reads the gates of the story and of other modes, and books the player's victories on them. The
 * derived gates let GateItem::ParseData go first and then replace or add fields. A victory climbs
 * from the gate to its point and on to the map, and 0 stars mark a gate as not yet beaten.
 */
#include "model/story/GateItem.h"

#include <algorithm>

#include "model/heroes/BaseCharacter.h"
#include "model/story/StoryMapItem.h"

void GateItem::ParseData(const JsonNode& data) {
  groupId = data["activity_id"].Int();
  gateId = data["match_id"].Int();
  name = data["name"].Text();
  boss_id = data["boss_id"].Int();
  num_heart = data["num_heart"].Int();
  num_play_daily = data["num_play_daily"].Count();
  daily_mission_count = data["daily_activity_mission_count"].Count();
  star = data["star"].Count();
  type_team = data["type_team"].Int();
  level_user = data["level_user"].Count();
  min_damage = data["min_damage"].Int();
  drop_items = ParseList<GiftItem>(data["drop_items"]);
}

// A point's list begins with its last gate. A gate without a point is never the last.
bool GateItem::IsLastGate() const { return pointItem && pointItem->items.front().get() == this; }

bool GateItem::RecordVictory(int stars) {
  // Must be read before `star` is raised. The result is true only for the first victory at a
  // point's last gate.
  const bool isFirst = star == 0;
  star = std::max(star, stars);
  UsePlays(1);
  if (!IsLastGate()) return false;
  pointItem->finished = true;
  if (pointItem->IsLastPoint()) pointItem->mapItem->finished = true;
  return isFirst;
}

void GateItem::UsePlays(int count) {
  if (num_play_daily > 0) num_play_daily = std::max(0, num_play_daily - count);
}

// Searches from the back, which is the point's beginning: stars 0, 0, 3 give index 1. It also
// returns 0 for an empty list, so check that before using it as an index.
int GetLastOpenGate(const GateList& items) {
  for (size_t i = items.size(); i-- > 0;) {
    if (items[i]->star == 0) return static_cast<int>(i);
  }
  return 0;
}

void StoryGateItem::ParseData(const JsonNode& data) {
  GateItem::ParseData(data);
  // These two replace the ids the base has read from other keys, so the base must go first.
  groupId = data["map_id"].Int();
  gateId = data["gate_id"].Int();
  point_id = data["point_id"].Int();
  tutorial_text = data["tutorial_text"].Text();
  daily_mission_count = data["daily_elite_mission_count"].Count();
}

void DHCGateItem::ParseData(const JsonNode& data) {
  GateItem::ParseData(data);
  const JsonNode& enemy = data["user_enemy"];
  server = enemy["server"].Int();
  team_name = enemy["team_name"].Text();
  level = enemy["level"].Count();
  recieve_gift = data["recieve_gift"].Bool();
  gifts = ParseList<GiftItem>(data["gifts"]);
  characters.clear();
  for (const JsonNode& hero : enemy["colletion_character"].Items()) {
    characters.emplace_back(std::make_shared<BaseCharacter>())->ParseData(hero);
  }
}
