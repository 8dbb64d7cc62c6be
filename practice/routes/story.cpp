// The story's maps and the challenges of the day: how far the player has come.

#include "engine/Log.h"
#include "practice/Gates.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kBoxOpen = 1, kBoxReceived = 2;

// Fills in what belongs to the player; the rest stands in the tables.
void AddProgress(Account& a, const GateKind& kind, const std::string& key, JsonNode gate) {
  gate.Set("star", a.Part(kind.stars)[key].Int());
  const int plays = gate["num_play_daily"].Int();
  if (plays > 0) gate.Set("num_play_daily", std::max(0, plays - a.Today(kind.plays)[key].Int()));
}

JsonNode PointOf(Account& a, const JsonNode& source) {
  JsonNode point = source.Clone();
  bool finished = false;
  for (const JsonNode& gate : point["collection_gate"].Items()) {
    AddProgress(a, kStory, GateKey(gate), gate);
    finished = gate["star"].Int() > 0;  // the last gate decides
  }
  const JsonNode boxes = a.Part("story_boxes");
  const std::string key = fmt::format("{}.{}", point["map_id"].Int(), point["point_id"].Int());
  point.Set("finished", finished);
  point.Set("state_receive_gifts_win", boxes[key + ".win"].Bool() ? kBoxReceived : kBoxOpen);
  point.Set("state_receive_gifts_perfect", boxes[key + ".perfect"].Bool() ? kBoxReceived : kBoxOpen);
  return point;
}

JsonNode GetAllMap(Account& a, const JsonNode&) {
  JsonNode maps = JsonNode::NewList();
  for (const JsonNode& source : a.tables.OfServer("story")["collection_map"].Items()) {
    JsonNode points = JsonNode::NewList();
    for (const JsonNode& point : source["collection_point"].Items()) points.Add(PointOf(a, point));
    const bool finished = points.Size() > 0 && points[points.Size() - 1]["finished"].Bool();
    maps.Add(
        {{"map_id", source["map_id"]}, {"name", source["name"]}, {"finished", finished}, {"collection_point", points}});
  }
  return {{"collection_map", maps}};
}

JsonNode GetAllActivity(Account& a, const JsonNode&) {
  const JsonNode activities = a.tables.OfServer("activities")["collection_activity"].Clone();
  for (const JsonNode& activity : activities.Items()) {
    for (const JsonNode& match : activity["collection_match"].Items()) {
      AddProgress(a, kActivity, MatchKey(activity["activity_id"].Int(), match["match_id"].Int()), match);
    }
  }
  return {{"collection_activity", activities ? activities : JsonNode::NewList()}};
}

const Routes routes = {
    {"area.mapHandler.getAllMap", GetAllMap},
    {"area.activitiesHandler.getAllActivity", GetAllActivity},
};

}  // namespace

std::string GateKey(const JsonNode& gate) {
  return fmt::format("{}.{}.{}", gate["map_id"].Int(), gate["point_id"].Int(), gate["gate_id"].Int());
}

std::string MatchKey(int activity, int match) { return fmt::format("{}.{}", activity, match); }

JsonNode FindGate(Account& a, const std::string& key) {
  for (const JsonNode& map : a.tables.OfServer("story")["collection_map"].Items()) {
    for (const JsonNode& point : map["collection_point"].Items()) {
      for (const JsonNode& source : point["collection_gate"].Items()) {
        const JsonNode gate = source.Clone();
        AddProgress(a, kStory, GateKey(gate), gate);
        if (GateKey(gate) == key) return gate;
        if (gate["star"].Int() == 0) return {};  // the story is one long way
      }
    }
  }
  return {};
}

JsonNode FindMatch(Account& a, int activity, int match) {
  for (const JsonNode& one : a.tables.OfServer("activities")["collection_activity"].Items()) {
    if (one["activity_id"].Int() != activity) continue;
    for (const JsonNode& source : one["collection_match"].Items()) {
      if (source["match_id"].Int() != match) continue;
      const JsonNode gate = source.Clone();
      AddProgress(a, kActivity, MatchKey(activity, match), gate);
      return gate;
    }
  }
  return {};
}
