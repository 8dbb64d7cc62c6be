#include "features/events/missions/MissionChest.h"

#include "model/missions/MissionService.h"

void ShowMissionChest(Chest& view, const MissionGiftsObject& chest) {
  const MissionModel& day = MissionService::Instance().Mission;
  const int most = day.listGifts.empty() ? 0 : day.listGifts.back().value;
  view.kind = chest.value * 10 >= most * 9 ? "gold" : chest.value * 2 >= most ? "silver" : "bronze";
  view.Set(Chest::StateOf(chest.isReceived, day.CanOpen(chest)));
}
