// The missions of the day, and the chests that their points open (content/sheets/missions.mjs).

#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

// Those that the player's level has opened, each with how far it has come today.
JsonNode MissionsOf(Account& a) {
  JsonNode list = JsonNode::NewList();
  for (const JsonNode& row : a.tables.OfServer("missions")["missions"].Items()) {
    if (a.Level() < row["from"].Int()) continue;
    // The row belongs to the server's table, so the changes go into a clone.
    JsonNode mission = row.Clone();
    mission.Remove("from");
    // Capped at the target: with num_turn 3 and 5 turns counted this gives 3, which is what lets
    // Score test for equality.
    const int done = std::min(row["num_turn"].Int(), a.Today("missions")[row["type"].Text()].Int());
    list.Add(mission.Set("mission_id", row["type"]).Set("turn_achive", done));
  }
  return list;
}

// Worked out afresh from the missions and not stored. A mission gives its whole score or none, and
// one that a new level opens brings along the turns already counted today.
int Score(Account& a) {
  const JsonNode missions = MissionsOf(a);
  int score = 0;
  for (const JsonNode& mission : missions.Items()) {
    if (mission["turn_achive"] == mission["num_turn"]) score += mission["score"].Int();
  }
  return score;
}

JsonNode GetUserMission(Account& a, const JsonNode&) {
  JsonNode received = JsonNode::NewList();
  const JsonNode opened = a.Today("mission_chests");
  const JsonNode& chests = a.tables.OfServer("missions")["chests"];
  for (const JsonNode& chest : chests.Items()) {
    if (opened.Has(chest["id_gift"].Text())) received.Add(chest["id_gift"]);
  }
  return {{"usermission",
           {{"uid", a.user["uid"]},
            {"score", Score(a)},
            {"colletion_id_gift_receive", received},
            {"collection_mission", MissionsOf(a)},
            {"gifts_mission", chests}}}};
}

constexpr int kChestOpened = 1, kChestUnknown = 2, kChestEmpty = 3, kScoreTooLow = 4;

JsonNode ReceiveGiftsMission(Account& a, const JsonNode& body) {
  const JsonNode chest = RowWith(a.tables.OfServer("missions")["chests"], "id_gift", body["id_gift"].Int());
  if (!chest) return {{"received", kChestUnknown}};
  JsonNode opened = a.Today("mission_chests");
  if (opened.Has(chest["id_gift"].Text())) return {{"received", kChestEmpty}};
  if (Score(a) < chest["value_1"].Int()) return {{"received", kScoreTooLow}};
  // The chest is marked by its id and no points are spent, so one score can open every chest whose
  // value_1 it reaches, each of them once.
  opened.Set(chest["id_gift"].Text(), true);
  a.Give(chest["gifts"]);
  return {{"received", kChestOpened}, {"gifts", chest["gifts"]}};
}

const Routes routes = {
    {"area.pageUserMissionHandler.getUserMission", GetUserMission},
    {"area.pageUserMissionHandler.receiveGiftsMission", ReceiveGiftsMission},
};

}  // namespace

// Counts without regard to level or target, as MissionsOf applies both when it reads. The key is
// the number of the enum value, which has to equal the row's type in the missions table.
void CountMission(Account& a, MissionType type, int times) {
  Increase(a.Today("missions"), std::to_string(static_cast<int>(type)), times);
  if (type == MissionType::RAKHOI) CountForEvents(a, "gates", times);
}
