// The story's maps and the activities of the day, with how far the player has come in them.

#include "practice/PracticeServer.h"

namespace {

constexpr int kOpen = 1, kReceived = 2;  // a gift box

// Map 2, point 3, gate 1 gives "2.3.1". Stars, plays and bought tries are all looked up by this
// key, so its form can't change in one place alone.
std::string GateKey(const JsonNode& gate) {
  return fmt::format("{}.{}.{}", gate["map_id"].Int(), gate["point_id"].Int(), gate["gate_id"].Int());
}

// Fills in what belongs to the player; the rest stands in the tables.
JsonNode PointOf(Account& a, const JsonNode& source) {
  const JsonNode stars = a.Part("story_stars"), boxes = a.Part("story_boxes"), plays = a.Today("story_plays");
  // The tables serve all players, so the player's own values go into a clone. Each gate in the
  // loop refers to its place in that clone; what is set on it shows up in point.
  JsonNode point = source.Clone();
  bool finished = point["collection_gate"].Size() > 0;
  for (JsonNode gate : point["collection_gate"].Items()) {
    const std::string key = GateKey(gate);
    finished = stars[key].Int() > 0;  // the last gate decides
    gate.Set("star", stars[key].Int());
    // A gate with a limit of 0 keeps it. Otherwise the plays still left today are sent: a limit of
    // 3 after 2 plays gives 1, and never less than 0.
    if (gate["num_play_daily"].Int() > 0)
      gate.Set("num_play_daily", std::max(0, gate["num_play_daily"].Int() - plays[key].Int()));
    gate.Set("daily_elite_mission_count", a.Today("story_bought")[key].Int());
  }
  const std::string key = fmt::format("{}.{}", point["map_id"].Int(), point["point_id"].Int());
  point.Set("finished", finished);
  // The boxes hang on the point, not on a gate: for map 2, point 3 they are "2.3.win" and
  // "2.3.perfect".
  point.Set("state_receive_gifts_win", boxes[key + ".win"].Bool() ? kReceived : kOpen);
  point.Set("state_receive_gifts_perfect", boxes[key + ".perfect"].Bool() ? kReceived : kOpen);
  return point;
}

JsonNode GetAllMap(Account& a, const JsonNode&) {
  JsonNode maps = JsonNode::NewList();
  for (const JsonNode& source : a.tables.OfServer("story")["collection_map"].Items()) {
    JsonNode points = JsonNode::NewList();
    for (const JsonNode& point : source["collection_point"].Items()) points.Add(PointOf(a, point));
    // As with gates, the last point decides for the map; a map without points is not finished.
    const bool finished = points.Size() > 0 && points[points.Size() - 1]["finished"].Bool();
    maps.Add(
        {{"map_id", source["map_id"]}, {"name", source["name"]}, {"finished", finished}, {"collection_point", points}});
  }
  return {{"collection_map", maps}};
}

JsonNode GetAllActivity(Account& a, const JsonNode&) {
  JsonNode activities = a.tables.OfServer("activities")["collection_activity"].Clone();
  // Stars last, while plays are those of today, so the tries come back with a new day.
  const JsonNode stars = a.Part("activity_stars"), plays = a.Today("activity_plays");
  for (const JsonNode& activity : activities.Items()) {
    for (JsonNode match : activity["collection_match"].Items()) {
      const std::string key = fmt::format("{}.{}", activity["activity_id"].Int(), match["match_id"].Int());
      match.Set("star", stars[key].Int());
      match.Set("num_play_daily", std::max(0, match["num_play_daily"].Int() - plays[key].Int()));
    }
  }
  // Without such a table the reply still holds a list, an empty one.
  return {{"collection_activity", activities ? activities : JsonNode::NewList()}};
}

const Routes routes = {
    {"area.mapHandler.getAllMap", GetAllMap},
    {"area.activitiesHandler.getAllActivity", GetAllActivity},
};

}  // namespace
