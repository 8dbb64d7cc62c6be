#pragma once
// The player's chests and keys of three kinds, and the bronze chest that is free now and then.

#include <array>

#include "engine/JsonNode.h"
#include "features/activities/hub/state/Cooldown.h"

enum class Coffer_type { bronze = 1, silver, gold };

struct CofferItem {
  int items_id = 0;
  int quantity = 0;
};

struct OpenCofferData {
  struct Stock {
    CofferItem coffer, key;

    int Openable() const { return std::max(0, std::min(coffer.quantity, key.quantity)); }
  };

  void ParseData(const JsonNode& node);
  void ReadRemains(const JsonNode& reply);  // Reads what is left after chests were opened.
  void FollowBag();  // Takes the numbers from the bag, which gets chests and keys from elsewhere too.
  const Stock& Of(Coffer_type type) const { return stocks[static_cast<size_t>(type) - 1]; }
  int NotifyNumber() const;  // How many chests can be opened now.

  std::array<Stock, 3> stocks;
  Cooldown nextFreeBronze;
};
