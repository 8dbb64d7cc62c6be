#pragma once
// The store of the activities: challenges that open on some days of the week, the tower, and the great sea battle.

#include <functional>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "features/story/GateFeed.h"
#include "model/story/GateItem.h"

struct ActivityItem {
  void ParseData(const JsonNode& data);
  bool IsOpenEveryDay() const { return open_day.empty() || open_day.size() == 7; }
  bool IsAboveLevel() const;  // It needs a higher level than the player has.
  bool CanOpen() const;

  int itemId = 0;
  std::string name, desc;
  int level_user = 0;
  std::vector<int> open_day;  // 0 is Sunday
  GateList items;
};

struct RankLine;

class ActivityService : public PerPlayer<ActivityService> {
 public:
  ActivityService();

  // These two tell the player when the server refuses, and don't call back then.
  void ScanActivity(const GateList& gates, std::function<void(const JsonNode& reply)> swept);
  void ReceiveSeaGift(const std::shared_ptr<DHCGateItem>& gate, std::function<void(std::vector<GiftItem>)> received);

  void GetTopLevelTower(std::function<void(std::vector<RankLine>)> done, Action failed);

  std::vector<ActivityItem> activity;
  GateFeed feed;

 private:
  bool ReadActivities(const JsonNode& reply);
};
