#pragma once
// A ladder of players and captains, on which a winner changes places with the beaten one above.

#include <span>
#include <vector>

#include "engine/JsonNode.h"

class Account;
class PracticeServer;
struct Rival;
struct Turn;

class Ladder {
 public:
  // The order is saved in `record`. Until somebody moves, it is that of the captains listed in `first`.
  Ladder(JsonNode record, const JsonNode& first, const JsonNode& rules);

  const std::vector<int>& Order() const { return order; }  // uids, the first rank first
  int RankOf(int uid) const;                               // from 1; 0 for somebody who isn't on it
  int At(int rank) const { return order[static_cast<size_t>(rank - 1)]; }

  void Join(int uid);                       // at the bottom, unless they are on it
  void Seat(int uid, int rank);             // at that rank, unless they are on it; all from there on move down
  void Win(int winner, int loser);          // changes nothing when the winner stands higher already
  std::vector<int> Around(int rank) const;  // This rank and those that it may challenge, the best first.
  // Keeps in `standing` whom the player has been shown, and at which rank. Whoever stands elsewhere by now is out of
  // reach: a win would bring another rank than the one that the player was told.
  void NoteShown(JsonNode standing, int rank) const;
  bool IsInReach(const JsonNode& standing, int uid, int opponent) const;

  struct Fall {
    Account* player;
    int captain;  // who has taken the player's place
  };
  // The captains' fights of one day, each against the one just above.
  std::vector<Fall> LetClimb(PracticeServer& server, std::span<const Rival> captains, const Turn& day);

 private:
  void Keep();

  JsonNode record, rules;
  std::vector<int> order;
};

// The arena of this server. A player is on it from the first visit on.
Ladder ArenaLadder(PracticeServer& server);
// Runs when a world is opened. In old worlds each player's record holds the rank, which moves to the ladder here.
void SettleArena(PracticeServer& server);
