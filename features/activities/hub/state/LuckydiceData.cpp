/*
 * Reads the dice board and tells what lies at a round and cell. Rounds of unequal length, or
 * longer than kMostCells, leave `nCellData` at 0, which marks the board as unplayable and keeps
 * callers that check it from dividing by zero.
 */
#include "features/activities/hub/state/LuckydiceData.h"

namespace {
constexpr int kOneMoreRoll = 10'000, kTripleNext = 10'001;  // in the place of a gift's type
}

void LuckydiceData::ParseData(const JsonNode& node) {
  *this = {};
  for (const JsonNode& round : node["collection_gifts"].Items()) collection_gifts.push_back(ParseList<GiftItem>(round));
  const size_t cells = node["collection_gifts"][0].Size();
  const bool areAlike = std::ranges::all_of(collection_gifts, [&](const auto& round) { return round.size() == cells; });
  if (areAlike && cells <= kMostCells) nCellData = static_cast<int>(cells);

  collection_bonus_gift = ParseList<GiftItem>(node["extend_gift"]);
  for (const JsonNode& price : node["price_one_turn"].Items()) goldNextBuyTurn.push_back(price.Int());
  // A negative index would give a negative round, so it is raised to 0.
  current_index = std::max(0, node["current_index"].Count());
  free_turn = node["free_turn"].Count();
  daily_num_buy = node["daily_num_buy"].Count();
  x3_next_dice = node["x3_next_dice"].Bool();
}

int LuckydiceData::RoundAt(int position) const {
  // With 20 cells a round, position 45 lies in round 2. If there are only two rounds, it is held
  // at round 1, the last.
  return std::min(position / nCellData, static_cast<int>(collection_gifts.size()) - 1);
}

const GiftItem& LuckydiceData::GiftAt(int round, int cell) const {
  return collection_gifts[static_cast<size_t>(round)][static_cast<size_t>(cell)];
}

LuckydiceData::Cell LuckydiceData::KindAt(int round, int cell) const {
  // The first cell is the start whatever gift the list holds there, so its type is not looked at.
  if (cell == 0) return Cell::Start;
  const int type = static_cast<int>(GiftAt(round, cell).type);
  return type == kOneMoreRoll ? Cell::OneMoreRoll : type == kTripleNext ? Cell::TripleNext : Cell::Prize;
}

std::optional<GiftItem> LuckydiceData::GetBonusData(int round) const {
  // The list of bonuses may be shorter than that of rounds, in which case the later rounds give
  // none.
  if (round >= std::ssize(collection_bonus_gift)) return {};
  return collection_bonus_gift[static_cast<size_t>(round)];
}
