#pragma once
// One way to donate to the guild, or to exchange reputation for energy.

#include "engine/JsonNode.h"
#include "model/items/GiftItemType.h"

struct DonateCondition {
  int donateADay = 0;      // uses a day
  int reputationPlus = 0;  // for each use
  // What these two are in an exchange.
  int PrestigeSpent() const { return donateADay; }
  int EnergyGained() const { return reputationPlus; }
  // What a use costs.
  int condition_id = 0;
  GiftItemType condition_type{};
  int condition_num = 0;
  int gift_id = 0;

  void ParseData(const JsonNode& data) {
    donateADay = data["value_1"].Int();
    reputationPlus = data["value_2"].Int();
    const JsonNode& cost = data["conditions"][0];
    condition_id = cost["id"].Int();
    condition_type = static_cast<GiftItemType>(cost["type"].Int());
    condition_num = cost["number"].Int();
    gift_id = data["id_gift"].Int();
  }
};

// How often one of them was used today.
struct DonateGiftCollection {
  int gift_id = 0;
  int quatity = 0;

  void ParseData(const JsonNode& data) {
    gift_id = data["id_gift"].Int();
    quatity = data["number"].Int();
  }
};
