#pragma once
// The story consists of maps, a map of points, and a point of gates. They are played in order: everything up to the
// first unfinished one is open.

#include <memory>
#include <string>
#include <vector>

#include "model/story/GateItem.h"

class StoryMapItem;

class StoryPointItem : public Referable {
 public:
  void ParseData(const JsonNode& data);

  bool IsLastPoint() const;
  int LevelUser() const { return items.empty() ? 0 : items.back()->level_user; }  // that its first gate asks for
  int GetTotalStar() const { return GateItem::kMostStars * static_cast<int>(items.size()); }
  int GetCurrentStar() const;

  // Its two gift boxes: for the last gate won, and for all stars.
  bool IsUnlockWin() const { return finished; }
  bool IsUnlockPerfect() const { return GetCurrentStar() == GetTotalStar(); }
  bool HasGiftToClaim() const;

  GateList items;
  int map_id = 0;
  int point_id = 0;
  int max_start = 0;
  std::string name;
  bool finished = false;
  bool state_receive_gifts_win = false;  // claimed
  bool state_receive_gifts_perfect = false;
  std::vector<GiftItem> win_game, perfect_game;
  StoryMapItem* mapItem = nullptr;
};

class StoryMapItem {
 public:
  void ParseData(const JsonNode& data);
  int LastOpenPoint() const;  // the first that isn't finished, else the last; -1 without points

  std::vector<std::unique_ptr<StoryPointItem>> points;
  int map_id = 0;
  std::string name;
  bool finished = false;
};

class MapCollectionModel {
 public:
  void ParseData(const JsonNode& data);
  int LastOpenMapIndex() const;  // the first that isn't finished, else the last; -1 without maps

  std::vector<std::unique_ptr<StoryMapItem>> maps;
};
