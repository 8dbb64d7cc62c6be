/*
 * Puts scores in order, fills rankings with the captains of the tables, and turns ranks into rows
 * and prizes. Ranked has to come first: RankOf and RankingRows take the order of the list as it
 * is. A rank of 0 means unranked, and passes through TierOf to MailRankPrize without a prize.
 */
#include "practice/Rankings.h"

#include "engine/text/TextValue.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

Standings Ranked(Standings standings) {
  std::erase_if(standings, [](const Standing& one) { return one.score <= 0; });
  // Equal scores go to the earlier one, then to the lower uid, so the order is always the same.
  std::ranges::sort(standings, {}, [](const Standing& one) { return std::tuple(-one.score, one.since, one.uid); });
  return standings;
}

int RankOf(const Standings& ranked, int uid) {
  const auto found = std::ranges::find(ranked, uid, &Standing::uid);
  return found == ranked.end() ? 0 : static_cast<int>(found - ranked.begin()) + 1;
}

Standings CaptainScores(const PracticeServer& server, std::string_view purpose, const Turn& turn, int64_t at,
                        int64_t best) {
  constexpr double kLessEachRank = 0.93, kHeadStart = 0.05;  // so that no ranking begins empty
  // Halfway, passed is 0.05 + 0.95 * 0.5 = 0.525. With a best of 1000, zeal 0.8 and lateness 1,
  // the first captain has 420. At the end passed is 1, and lateness no longer matters.
  const double passed = kHeadStart + (1 - kHeadStart) * turn.Share(at);
  Random dice = DiceFor(server, purpose, turn.number);
  Standings scores;
  double strength = 1;
  for (const JsonNode& captain : server.tables.OfServer("others")["captains"].Items()) {
    const double zeal = dice.Range(0.6f, 1.0f), lateness = dice.Range(0.6f, 1.4f);
    const double score = static_cast<double>(best) * strength * zeal * std::pow(passed, lateness);
    scores.push_back({captain["uid"].Int(), std::llround(score), Standing::kAfterPlayers});
    strength *= kLessEachRank;
  }
  return scores;
}

JsonNode RankingRows(PracticeServer& server, const Standings& ranked, size_t most) {
  JsonNode rows = JsonNode::NewList();
  // Cut to the size of the list, since a span can't give more than it has.
  for (const Standing& one : std::span(ranked).first(std::min(most, ranked.size()))) {
    rows.Add(CardOf(server, one.uid).Set("rank", rows.Size() + 1).Set("score", one.score));
  }
  return rows;
}

JsonNode TierOf(const JsonNode& tiers, int rank) {
  for (const JsonNode& tier : tiers.Items()) {
    // Both ends belong to the tier, and the first that fits wins.
    const int from = tier["value_1"].Int(tier["top_start"].Int()), to = tier["value_2"].Int(tier["top_end"].Int());
    if (rank > 0 && from <= rank && rank <= to) return tier;
  }
  return {};
}

void MailRankPrize(Account& a, const JsonNode& tiers, int rank, std::string_view title, std::string_view text) {
  if (const JsonNode tier = TierOf(tiers, rank)) SendMail(a, title, FillText(text, {TextValue(rank)}), tier["gifts"]);
}
