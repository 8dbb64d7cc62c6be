/*
 * Keeps the daily missions and their badge current. A load replaces the local state, while
 * AddScore and ReceiveGift change it in place between loads. Each path updates the model first,
 * then the badge, then tells observers, so that they read finished state.
 */
#include "model/missions/MissionService.h"

#include "core/FullHours.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "net/Ask.h"

MissionService::MissionService() {
  AtFullHours(this, [this] { UpdateData(); });
  // The server may have counted an action whose answer was lost.
  ReadAnew(this, [this] { UpdateData(); });
  // A new level may open more missions.
  NotificationCenter::AddObserver(this, NT::ON_USER_LEVELUP, [this](const Notification&) { UpdateData(); });
}

void MissionService::UpdateData() {
  AskInBackground(this, "area.pageUserMissionHandler.getUserMission", {}, [this](const JsonNode& reply) {
    Mission.ParseData(reply["usermission"]);
    NotificationMission();
    NotificationCenter::PostNotification(nullptr, NT::UPDATE_SCORE_MISSION);
  });
}

void MissionService::AddScore(MissionType type, int qty) {
  // Finds the first mission of this type; a further one of the same type would not advance.
  const auto mission = std::ranges::find(Mission.listMission, type, &MissionObject::type);
  // A finished mission stops here, so its points are added once.
  if (mission == Mission.listMission.end() || mission->IsComplete()) return;
  // Caps the progress: 3 of 5 turns plus 4 gives 5.
  mission->turnArchive = std::min(mission->numbTurn, AddClamped(mission->turnArchive, qty));
  if (!mission->IsComplete()) return;
  Mission.score = AddClamped(Mission.score, mission->score);
  NotificationMission();
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_SCORE_MISSION);
}

void MissionService::ReceiveGift(int id, std::function<void(const GiftModel&)> opened) {
  Ask(this, "area.pageUserMissionHandler.receiveGiftsMission", {{"id_gift", id}},
      {.result = "received",
       .refusals = {{2, "mission_not_found_gift"}, {3, "mission_day_gift_received"}, {4, "mission_not_point_receive"}},
       .otherwise = "mission_error_received",
       .refused = [this](const JsonNode&) { UpdateData(); }},  // our count differs from the server's
      [this, id, opened = std::move(opened)](const JsonNode& reply) {
        // Marks the chest before the badge is counted, or it would still count as ready. The |=
        // keeps chests that were received earlier.
        for (MissionGiftsObject& chest : Mission.listGifts) chest.isReceived |= chest.id_gift == id;
        NotificationMission();
        NotificationCenter::PostNotification(nullptr, NT::UPDATE_GRID_MISSION);
        GiftModel rewards;
        rewards.ParseData(reply);
        opened(rewards);
      });
}

// Adds unfinished missions and chests that can be opened: three of the former and one of the
// latter show 4.
void MissionService::NotificationMission() const {
  const auto open = std::ranges::count(Mission.listMission, false, &MissionObject::IsComplete);
  const auto ready =
      std::ranges::count_if(Mission.listGifts, [&](const auto& chest) { return Mission.CanOpen(chest); });
  PostBadge(BadgeType::Mission, static_cast<int>(open + ready));
}
