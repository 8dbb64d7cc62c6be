#pragma once
// Which daily mission a victory or a sweep at a gate counts for. The game and the practice server both go by this.

#include "model/missions/MissionModel.h"
#include "model/story/GateItem.h"

// Activity 0 is the story. Most activities count for no mission.
constexpr MissionType MissionOfGate(int activityId) {
  switch (activityId) {
    case 0:
      return MissionType::RAKHOI;
    case kTowerActivity:
      return MissionType::TAMBAO;
    case kSeaBattleActivity:
      return MissionType::DAIHAICHIEN;
    default:
      return MissionType::None;
  }
}

inline MissionType MissionOfGate(const GateItem& gate) { return MissionOfGate(gate.IsStory() ? 0 : gate.groupId); }
