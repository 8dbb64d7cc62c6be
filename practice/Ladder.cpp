/*
 * Keeps a ranking as a list of uids, the best first, where a rank is the position plus one and 0
 * means absent. The constructor reads the order from the record, and what changes it writes it
 * back through Keep. For a challenge, Around picks the ranks to offer, NoteShown stores them in
 * the player's standing, and IsInReach later tests the chosen opponent against that note.
 */
#include "practice/Ladder.h"

#include <set>

#include "practice/Calendar.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

Ladder::Ladder(JsonNode _record, const JsonNode& first, const JsonNode& _rules)
    : record(std::move(_record)), rules(_rules) {
  for (const JsonNode& uid : record["order"].Items()) order.push_back(uid.Int());
  // An empty order means a new ladder, which starts with the captains in table order.
  if (!order.empty()) return;
  for (const JsonNode& captain : first.Items()) order.push_back(captain["uid"].Int());
}

void Ladder::Keep() { record.Set("order", JsonNode::ListOf(order)); }

int Ladder::RankOf(int uid) const {
  const auto found = std::ranges::find(order, uid);
  return found == order.end() ? 0 : static_cast<int>(found - order.begin()) + 1;
}

void Ladder::Join(int uid) { Seat(uid, INT_MAX); }

void Ladder::Seat(int uid, int rank) {
  if (RankOf(uid) > 0) return;
  // The clamp turns rank 0 into the top and Join's INT_MAX into the end. Everybody from that place
  // on moves down by one.
  order.insert(order.begin() + std::clamp<ptrdiff_t>(rank - 1, 0, std::ssize(order)), uid);
  Keep();
}

void Ladder::Win(int winner, int loser) {
  const auto lower = std::ranges::find(order, winner), upper = std::ranges::find(order, loser);
  // Also covers a missing loser, whose position is the end and thus behind the winner's.
  if (lower == order.end() || lower < upper) return;
  std::iter_swap(lower, upper);
  Keep();
}

std::vector<int> Ladder::Around(int rank) const {
  const int last = static_cast<int>(order.size());
  // Capped by the ladder's size, or the filling loop below would never end. With steps 1 and 3
  // above and 1 below, rank 2 of 10 gets 1 and 3, then 4 as filler.
  const size_t wanted = std::min(order.size(), rules["above"].Size() + 1 + rules["below"].Size());
  std::set<int> ranks = {rank};
  const auto offer = [&](int other) {
    if (ranks.size() < wanted && other >= 1 && other <= last) ranks.insert(other);
  };
  for (const JsonNode& step : rules["above"].Items()) offer(rank - step.Int());
  for (const JsonNode& step : rules["below"].Items()) offer(rank + step.Int());
  // At either end of the ladder, the nearest fill the places that are left.
  for (int step = 1; ranks.size() < wanted; ++step) {
    offer(rank - step);
    offer(rank + step);
  }
  return {ranks.begin(), ranks.end()};
}

void Ladder::NoteShown(JsonNode standing, int rank) const {
  JsonNode shown = JsonNode::NewObject();
  for (const int other : Around(rank)) shown.Set(std::to_string(At(other)), other);
  standing.Set("shown", shown);
}

bool Ladder::IsInReach(const JsonNode& standing, int uid, int opponent) const {
  const int own = RankOf(uid), theirs = RankOf(opponent);
  // An opponent who was shown must still hold that rank. One who wasn't passes by default, unless
  // above the highest rank offered; an absent one has 0 and fails.
  return own > 0 && theirs >= Around(own).front() && theirs == standing["shown"][std::to_string(opponent)].Int(theirs);
}

std::vector<Ladder::Fall> Ladder::LetClimb(PracticeServer& server, std::span<const Rival> captains, const Turn& day) {
  Random dice = DiceFor(server, "ladder", day.number, captains.front().uid);
  const int chance = rules["chance"].Int(), chanceALevel = rules["chance_a_level"].Int();
  std::vector<Fall> falls;
  for (size_t i = 1; i < order.size(); ++i) {
    const auto challenger = std::ranges::find(captains, order[i], &Rival::uid);
    if (challenger == captains.end()) continue;
    const auto holder = std::ranges::find(captains, order[i - 1], &Rival::uid);
    Account* player = holder == captains.end() ? server.Find(std::to_string(order[i - 1])) : nullptr;
    const int level = player ? player->Level() : holder == captains.end() ? 0 : holder->level;
    // With a chance of 20 and 2 a level, level 35 against 30 succeeds at 30 percent.
    if (dice.Range(0, 100) >= chance + chanceALevel * (challenger->level - level)) continue;
    if (player) falls.push_back({player, challenger->uid});
    std::swap(order[i - 1], order[i]);
    ++i;  // nobody falls twice in a day
  }
  Keep();
  return falls;
}

Ladder ArenaLadder(PracticeServer& server) {
  return {server.Part("arena"), server.tables.OfServer("others")["captains"], server.tables.OfServer("arena")};
}

void SettleArena(PracticeServer& server) {
  const auto keptRank = [](const Account* player) { return player->state["arena"]["rank"].Int(); };
  std::vector<Account*> players = server.Accounts();
  // Better ranks are seated first: seating 5 before 3 would push the former to 6.
  std::ranges::stable_sort(players, {}, keptRank);
  for (const Account* player : players) {
    if (keptRank(player) > 0) ArenaLadder(server).Seat(UidOf(*player), keptRank(player));
  }
}
