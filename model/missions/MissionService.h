#pragma once
// The player's daily missions. The server counts the progress itself. A feature also counts it here after its request
// has succeeded, so that the badge is right at once; the next load overwrites that count.
//
//   MissionService::Instance().AddScore(MissionType::KHAMNGOC);

#include <functional>

#include "core/PerPlayer.h"
#include "model/missions/MissionModel.h"

class MissionService : public PerPlayer<MissionService> {
 public:
  MissionService();
  void UpdateData();
  // Posts "UpdateScoreMission" when this completes a mission.
  void AddScore(MissionType type, int qty = 1);
  // Opens a chest and posts "UpdateGrid". After a refusal the player is told, and `opened` isn't called.
  void ReceiveGift(int id, std::function<void(const GiftModel&)> opened);

  MissionModel Mission;

 private:
  void NotificationMission() const;
};
