#pragma once
// Who stands where, and what a rank is worth. A feature says what the scores are, and what a row shows of a person.

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"

class Account;
class PracticeServer;
struct Turn;

struct Standing {
  int uid = 0;
  int64_t score = 0;
  int64_t since = 0;                                   // of equal scores, the one that was reached first stands higher
  static constexpr int64_t kAfterPlayers = INT64_MAX;  // the `since` of captains: players come first among equals
};
using Standings = std::vector<Standing>;

Standings Ranked(Standings standings);         // the highest score first, without those who have none
int RankOf(const Standings& ranked, int uid);  // from 1; 0 for somebody who isn't there

// What the captains have scored in a turn of the calendar up to a time. Their scores only grow, each at a pace of its
// own; the strongest captains end near `best`. The same world gives the same figures.
Standings CaptainScores(const PracticeServer& server, std::string_view purpose, const Turn& turn, int64_t at,
                        int64_t best);

// The first `most` of them as a reply's rows: a person's card (`CardOf` in People.h), with "rank" and "score".
JsonNode RankingRows(PracticeServer& server, const Standings& ranked, size_t most);

// Of tiers that reach from the rank "value_1" to "value_2" (or "top_start" to "top_end"); none when no tier has it.
JsonNode TierOf(const JsonNode& tiers, int rank);
// A letter with the "gifts" of that tier, if there is one. "{0}" in the text is the rank.
void MailRankPrize(Account& a, const JsonNode& tiers, int rank, std::string_view title, std::string_view text);
