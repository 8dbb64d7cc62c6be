#pragma once
// The day's missions, the points that they have paid, and the chests that points open.

#include <string>
#include <vector>

#include "model/items/GiftItem.h"
#include "model/missions/MissionType.h"

struct MissionObject {
  int missionId = 0;
  MissionType type = MissionType::None;
  std::string title;
  int numbTurn = 0;     // how often
  int score = 0;        // what it pays
  int turnArchive = 0;  // how often so far

  // Where it is done.
  std::string nameScene;
  int levelRequire = 0;
  int typeViewInScene = 0;  // the page of that screen

  void ParseData(const JsonNode& node);
  bool IsComplete() const { return turnArchive >= numbTurn; }
};

// A chest.
struct MissionGiftsObject {
  int value = 0;  // points that open it
  int id_gift = 0;
  bool isReceived = false;
  std::vector<GiftItem> gifts;

  void ParseData(const JsonNode& node);
};

struct MissionModel {
  bool isRead = false;  // else nobody knows yet whether there are any
  int uid = 0;
  int score = 0;
  std::vector<MissionObject> listMission;
  std::vector<MissionGiftsObject> listGifts;

  // Takes a reply. Missions and chests that it no longer lists are dropped.
  void ParseData(const JsonNode& node);
  int MaxScore() const;                                // what all missions pay
  int Lacking(const MissionGiftsObject& chest) const;  // points that the player still needs to open it
  bool CanOpen(const MissionGiftsObject& chest) const { return !chest.isReceived && Lacking(chest) == 0; }
};
