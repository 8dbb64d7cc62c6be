#include "model/missions/MissionModel.h"

#include "engine/Numbers.h"

namespace {

// Reads the server's list. A record that is known already keeps what the server doesn't send again, and one that is no
// longer listed is dropped.
template <class Record>
void Merge(std::vector<Record>& records, const JsonNode& nodes, const char* key, int Record::*id) {
  std::vector<Record> listed;
  for (const JsonNode& node : nodes.Items()) {
    const auto known = std::ranges::find(records, node[key].Int(), id);
    listed.emplace_back(known != records.end() ? *known : Record()).ParseData(node);
  }
  records = std::move(listed);
}

}  // namespace

void MissionObject::ParseData(const JsonNode& node) {
  missionId = node["mission_id"].Int();
  type = static_cast<MissionType>(node["type"].Int());
  title = node["title"].Text();
  numbTurn = node["num_turn"].Int();
  score = node["score"].Int();
  turnArchive = node["turn_achive"].Int();

  const JsonNode scene = JsonNode::Parse(node["scene"].Text());
  if (!scene) return;
  nameScene = scene["name"].Text();
  levelRequire = scene["lv"].Count();
  typeViewInScene = scene["type"].Int();
}

void MissionGiftsObject::ParseData(const JsonNode& node) {
  value = node["value_1"].Int();
  id_gift = node["id_gift"].Int();
  gifts = ParseList<GiftItem>(node["gifts"]);
}

void MissionModel::ParseData(const JsonNode& node) {
  isRead = true;
  uid = node["uid"].Int();
  score = node["score"].Int();
  Merge(listMission, node["collection_mission"], "mission_id", &MissionObject::missionId);
  Merge(listGifts, node["gifts_mission"], "id_gift", &MissionGiftsObject::id_gift);

  // The server's word alone counts: a new day closes yesterday's chests again.
  const auto claimed = node["colletion_id_gift_receive"].Items();
  for (MissionGiftsObject& chest : listGifts) {
    chest.isReceived = std::ranges::any_of(claimed, [&](const JsonNode& id) { return id.Int() == chest.id_gift; });
  }
}

int MissionModel::Lacking(const MissionGiftsObject& chest) const {
  return std::max(0, AddClamped(chest.value, -score));
}

int MissionModel::MaxScore() const {
  int sum = 0;
  for (const MissionObject& mission : listMission) sum = AddClamped(sum, mission.score);
  return sum;
}
