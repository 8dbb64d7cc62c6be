#pragma once
// Selling from a list of offers, for gold or for any kind of points. An offer has an "id_gift" and its "gifts", may ask
// for a "vip" level, and may be limited by "number_in_day". A route turns the outcome into its own result numbers.

#include <functional>
#include <string_view>

#include "engine/JsonNode.h"

class Account;

enum class Sale { Done, NoOffer, VipTooLow, SoldOut, TooPoor };

struct Stall {
  JsonNode offers;
  JsonNode ledger;  // what the player has bought: `a.Today("x")`, or `a.Part("x")` for limits that never start anew
  // Takes the price of `number` pieces. It returns false and takes nothing when the player hasn't enough.
  std::function<bool(const JsonNode& offer, int number)> pay;

  JsonNode Listed(std::string_view boughtKey) const;    // a copy of the offers, each with how often it has been bought
  Sale Sell(Account& a, int id, int number = 1) const;  // gives the offer's gifts `number` times
};

// For points that a feature keeps as a member of one of its records. False when there aren't as many.
bool TakePoints(JsonNode record, std::string_view key, int points);
