#pragma once
// The player's daily missions. The server counts for itself and is never told of progress: what features count here,
// after their own success, is a mirror that the next load overwrites.
//
//   MissionService::Instance().AddScore(MissionType::KHAMNGOC);

#include <functional>

#include "core/PerPlayer.h"
#include "model/missions/MissionModel.h"

class MissionService : public PerPlayer<MissionService> {
 public:
  MissionService();
  void UpdateData();
  void AddScore(MissionType type, int qty = 1);  // says "UpdateScoreMission" when that completes a mission
  // Says "UpdateGrid" when the chest is open; a refusal is told, and `opened` isn't called.
  void ReceiveGift(int id, std::function<void(const GiftModel&)> opened);

  MissionModel Mission;

 private:
  void NotificationMission() const;
};
