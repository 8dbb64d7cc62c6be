#pragma once
// The four booths whose state is a list of gifts and a count of the day.

#include <array>
#include <vector>

#include "model/items/GiftItem.h"

struct KyNgoItem {
  GiftItem gift;
  bool isCheckUses = false;  // The player has taken it.

  void ParseData(const JsonNode& node);
};

struct KyNgoCollectionModel {
  std::vector<KyNgoItem> itemsKyNgo;

  int Size() const { return static_cast<int>(itemsKyNgo.size()); }
  int Taken() const;
};

// The roll-call: one gift a day, in the order of the list.
struct CheckGiftRollup : KyNgoCollectionModel {
  static constexpr size_t kDays = 15;

  void ParseData(const JsonNode& node);
  bool CanAnswer() const { return !isCheckGift && Taken() < Size(); }
  bool CanReset() const { return Taken() > Size() / 2; }

  bool isCheckGift = false;  // The player has answered today's call.
  std::vector<int> id_gifts;
};

// The rewards for levels: the next three that the player has not claimed.
struct CheckGiftEnroll {
  static constexpr size_t kTiers = 3;
  struct Tier : KyNgoCollectionModel {
    int level = 0;
  };

  void ParseData(const JsonNode& list);
  int Reached(int playerLevel) const;  // How many tiers can be claimed, counted from the first.

  std::vector<Tier> tiers;
};

enum class SwapKind { Silver = 1, Rice };

// The black market: gold for silver or rice, and a chest for 4, 8 and 16 swaps of a day.
struct CheckGiftExchange {
  static constexpr std::array kMilestones = {4, 8, 16};

  static GiftItem Yield(SwapKind kind);
  static std::vector<GiftItem> Chests();  // One for each milestone. The operator's table may hold fewer than three.

  void ParseData(const JsonNode& node);
  int Swaps(SwapKind kind) const { return kind == SwapKind::Silver ? countSilver : countRice; }
  int Total() const { return countSilver + countRice; }
  int Price(SwapKind kind) const;  // The price of the next swap, in gold.
  bool CanClaim(size_t milestone) const { return Total() >= kMilestones[milestone] && !isClaimed[milestone]; }

  int countSilver = 0, countRice = 0;
  int sumExchange = 0;  // How many swaps of each kind a day allows.
  std::array<bool, kMilestones.size()> isClaimed = {};
};

// The tavern: the dishes of the day, of which each further one costs more.
struct CheckGiftFamourbar : KyNgoCollectionModel {
  static constexpr size_t kDishes = 9;

  void ParseData(const JsonNode& node);
  int Price() const;  // The price of the next dish, in gold.

  int isChechGift = 0;  // How many dishes the player has taken today.
};
