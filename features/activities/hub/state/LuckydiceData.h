#pragma once
// The dice board: rounds of cells, and where the player's token stands. A position counts cells from the start of the
// first round, through all rounds.

#include <optional>
#include <vector>

#include "model/items/GiftItem.h"

class LuckydiceData {
 public:
  static constexpr int kMostCells = 22;
  enum class Cell { Start, Prize, OneMoreRoll, TripleNext };

  void ParseData(const JsonNode& node);
  // False when there are no rounds, when they differ in length, and when they don't fit on the board. The methods below
  // must not be called then.
  bool IsPlayable() const { return nCellData > 0; }

  int RoundAt(int position) const;  // Positions beyond the last round count as that one.
  const GiftItem& GiftAt(int round, int cell) const;
  Cell KindAt(int round, int cell) const;
  std::optional<GiftItem> GetBonusData(int round) const;  // What completing the round gives.

  bool CanPlayMoreTurn() const { return current_index / nCellData < std::ssize(collection_gifts); }
  bool CanBuyMoreTurn() const { return daily_num_buy >= 0 && daily_num_buy < std::ssize(goldNextBuyTurn); }
  int GoldBuyNextTurn() const { return CanBuyMoreTurn() ? goldNextBuyTurn[static_cast<size_t>(daily_num_buy)] : 0; }

  std::vector<std::vector<GiftItem>> collection_gifts;  // by round and cell
  std::vector<GiftItem> collection_bonus_gift;          // by round
  std::vector<int> goldNextBuyTurn;                     // The prices of the day's rolls, one after the other.
  int nCellData = 0;                                    // How many cells a round has.
  int current_index = 0;
  int free_turn = 0, daily_num_buy = 0;
  bool x3_next_dice = false;
};
