#pragma once
// The player's way through the story, and what can be asked for at any gate.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "features/story/GateFeed.h"
#include "model/story/StoryMapItem.h"

struct ResultItem;

// A hero that another player lends for one battle.
struct SupportHeroObject {
  void ParseData(const JsonNode& js);

  int uId = 0;  // of the lender
  int charId = 0;
  std::string supportHeroName;  // the lender's
  std::string level;
  int star = 0;
  int nature = 0;
  int force = 0;
};

enum class PointGift { Win = 1, Perfect = 2 };

class StoryService : public PerPlayer<StoryService> {
 public:
  StoryService();

  // Each tells the player of a refusal, and then doesn't call back.
  void ReceiveGiftsPoint(StoryPointItem& point, PointGift box, Action received);
  void ScanMap(const std::shared_ptr<GateItem>& gate, int times, std::function<void(const ResultItem&)> swept);
  void PurchaseTurns(const std::shared_ptr<GateItem>& gate, int number);  // also of an activity

  void GetSupportCombat(std::function<void(std::vector<SupportHeroObject>)> done);  // nobody, when it fails

  MapCollectionModel map;   // without maps until it is loaded
  int currentMapIndex = 0;  // that the player looks at
  GateFeed feed;

 private:
  bool ReadMap(const JsonNode& reply);
};

// What the result screen shows of a sweep's reply.
ResultItem ResultOfSweep(const JsonNode& reply, int stars);
