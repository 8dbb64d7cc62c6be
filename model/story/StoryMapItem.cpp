/*
 * Fills the story's maps, points and gates from JSON and tells how far the player has come.
 * Parsing runs downward from the collection to the gates; maps and points then set the links back
 * up, which IsLastPoint relies on. Progress is read from the finished flags and the gates' stars.
 */
#include "model/story/StoryMapItem.h"

#include <algorithm>

namespace {

constexpr int kClaimed = 2;

// With three stages of which two are finished the result is 2; with all three finished the search
// ends at 3 and one is taken off, again 2. An empty list gives 0 - 1 = -1, so check before
// indexing with it.
template <class T>
int Frontier(const std::vector<std::unique_ptr<T>>& stages) {
  const auto open = std::ranges::find_if(stages, [](const auto& stage) { return !stage->finished; });
  return static_cast<int>(open - stages.begin()) - (open == stages.end() ? 1 : 0);
}

// Maps and points that are there already stay the same objects, as gates do: screens may hold them.
template <class T>
void ParseStages(const JsonNode& list, std::vector<std::unique_ptr<T>>& stages) {
  // Stages are matched by position, not by id, and those past the end of a shorter list are
  // destroyed.
  stages.resize(list.Items().size());
  for (size_t i = 0; i < stages.size(); ++i) {
    if (!stages[i]) stages[i] = std::make_unique<T>();
    stages[i]->ParseData(list[i]);
  }
}

}  // namespace

void StoryPointItem::ParseData(const JsonNode& data) {
  map_id = data["map_id"].Int();
  point_id = data["point_id"].Int();
  max_start = data["max_start"].Count();
  name = data["name"].Text();
  finished = data["finished"].Bool();
  state_receive_gifts_win = data["state_receive_gifts_win"].Int() == kClaimed;
  state_receive_gifts_perfect = data["state_receive_gifts_perfect"].Int() == kClaimed;
  win_game = ParseList<GiftItem>(data["gifts"]["win_game"]);
  perfect_game = ParseList<GiftItem>(data["gifts"]["perfect_game"]);
  ParseGates<StoryGateItem>(data["collection_gate"], items);
  // A parse may have created new gates, so all of them get their links again.
  for (const auto& gate : items) {
    gate->groupId = map_id;
    gate->pointItem = this;
  }
}

bool StoryPointItem::IsLastPoint() const { return mapItem->points.back().get() == this; }

int StoryPointItem::GetCurrentStar() const {
  int stars = 0;
  for (const auto& gate : items) stars += gate->star;
  return stars;
}

bool StoryPointItem::HasGiftToClaim() const {
  return (IsUnlockWin() && !state_receive_gifts_win) || (IsUnlockPerfect() && !state_receive_gifts_perfect);
}

void StoryMapItem::ParseData(const JsonNode& data) {
  map_id = data["map_id"].Int();
  name = data["name"].Text();
  finished = data["finished"].Bool();
  ParseStages(data["collection_point"], points);
  for (const auto& point : points) point->mapItem = this;
}

int StoryMapItem::LastOpenPoint() const { return Frontier(points); }

void MapCollectionModel::ParseData(const JsonNode& data) { ParseStages(data, maps); }

int MapCollectionModel::LastOpenMapIndex() const { return Frontier(maps); }
