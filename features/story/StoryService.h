#pragma once
// The store of the story: its maps with their points and gates, and the requests that concern a gate.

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

  int uId = 0;  // The player who lends the hero.
  int charId = 0;
  std::string supportHeroName;  // That player's team name.
  std::string level;
  int star = 0;
  int nature = 0;
  int force = 0;
};

enum class PointGift { Win = 1, Perfect = 2 };

class StoryService : public PerPlayer<StoryService> {
 public:
  StoryService();

  // These three tell the player when the server refuses, and don't call back then.
  void ReceiveGiftsPoint(StoryPointItem& point, PointGift box, Action received);
  void ScanMap(const std::shared_ptr<GateItem>& gate, int times, std::function<void(const ResultItem&)> swept);
  void PurchaseTurns(const std::shared_ptr<GateItem>& gate, int number);  // Also serves the gates of activities.

  // Asks which heroes other players lend. A failed request gives an empty list.
  void GetSupportCombat(std::function<void(std::vector<SupportHeroObject>)> done);

  MapCollectionModel map;   // Empty until `feed` has loaded it.
  int currentMapIndex = 0;  // The map that the player looks at.
  GateFeed feed;

 private:
  bool ReadMap(const JsonNode& reply);
};

// What the result screen shows of a sweep's reply.
ResultItem ResultOfSweep(const JsonNode& reply, int stars);
