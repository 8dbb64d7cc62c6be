/*
 * Grades a chest by its cost against the day's last chest and leaves its state to the model. With
 * a last chest of 100, 90 is gold, 50 silver, 49 bronze.
 */
#include "features/events/missions/MissionChest.h"

#include "model/missions/MissionService.h"

void ShowMissionChest(Chest& view, const MissionGiftsObject& chest) {
  const MissionModel& day = MissionService::Instance().Mission;
  const int64_t value = chest.value, most = day.listGifts.empty() ? 0 : day.listGifts.back().value;
  view.kind = value * 10 >= most * 9 ? "gold" : value * 2 >= most ? "silver" : "bronze";
  view.Set(Chest::StateOf(chest.isReceived, day.CanOpen(chest)));
}
