#pragma once
// The skills that the guild's martial hall teaches, each at the level that the player has reached.

#include <functional>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"

struct SkillObject {
  int extraSkillId = 0;
  std::string name, desc;
  std::string image, skill;
  int unlockLevel = 0;  // The level that the guild needs for it.
  int levelMax = 0;
  int reputationNextLevel = 0, riceNextLevel = 0;  // the price of the next level
  int currentExtraSkillGuild = 0;                  // the player's level of it

  void ParseData(const JsonNode& node);
  bool IsMastered() const { return currentExtraSkillGuild >= levelMax; }
  bool IsLocked() const;
  const char* Obstacle() const;  // the key of what keeps the player from raising it; none when nothing does
};

class DienVoTruongService : public PerPlayer<DienVoTruongService> {
 public:
  DienVoTruongService();

  void GetDienVoTruong(std::function<void(bool isRead)> done = {});         // Without `done` it asks in the background.
  void LearnSkill(const SkillObject& skill, std::function<void()> learnt);  // Raises it by one level.

  std::vector<SkillObject> listSkillObject;  // empty until it is loaded
  Signal<> changed;
};
