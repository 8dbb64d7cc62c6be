#pragma once
// One player on one game server. The whole state is a JSON tree that is kept between runs: "user", the record that the
// client loads when it enters, and beside it whatever a feature keeps for itself.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Random.h"
#include "model/items/GiftItemType.h"
#include "practice/Records.h"

class PracticeServer;
class Tables;

class Account {
 public:
  Account(PracticeServer& server, JsonNode state);

  PracticeServer& server;
  const Tables& tables;
  JsonNode state;
  JsonNode user;

  std::string Uid() const { return user["uid"].Text(); }
  int Level() const { return user["level"].Int(); }
  int Vip() const { return user["vip"]["level"].Int(); }

  // What a feature keeps: an object, empty at first. Handles are shared, so changes to it stay.
  JsonNode Part(std::string_view feature);
  JsonNode Today(std::string_view feature);  // The same, but it is empty again on each new day.

  // What is given or taken here appears in the reply's lists "add" and "subtract", as the new total.
  // Experience is given as one card that is worth `number`. A player's first beast becomes the active one.
  int Count(GiftItemType type, int id = 0) const;
  void Give(GiftItemType type, int number, int id = 0);
  bool Take(GiftItemType type, int number, int id = 0);  // false, and nothing is taken, when there isn't as much
  void TellTotal(GiftItemType currency);                 // where the game expects a change that there isn't
  void Give(const JsonNode& gifts);                      // a list of {"type", "id", "number" or "value"}
  // Takes the whole list or nothing. Pieces without an id are those of `own`, the hero or beast that is being raised.
  bool Take(const JsonNode& price, int own = 0);

  // Finds a thing that doesn't stack: a hero, a treasure or a piece of equipment. None when the player doesn't own it.
  JsonNode Find(GiftItemType type, int uid) const;
  bool TakeOne(GiftItemType type, int uid);  // The gems on a piece of equipment stay with the player.
  std::vector<int> HeroIds() const;          // The template ids of all heroes: team, supporters and bench.
  JsonNode Make(GiftItemType type, int id);  // Makes a record, but doesn't add it to any list.
  int NewUid();

  void GainExp(int exp);              // Also raises the player's level.
  bool IsLongGone(int64_t at) const;  // At that time, the last visit lies a week back. The world pays no ranks then.

  JsonNode Beasts(GiftItemType type);  // the list of beasts, of their pieces or of their equipment
  JsonNode ActiveBeast();              // None when the player has no beast.

  // Computes the stats, skills and force of every hero and beast with all that they wear, and the team's force.
  // A route calls it after anything that changes them.
  void Recount();
  JsonNode Fighters();  // the team and its beast, counted anew, as they go into a battle

  JsonNode TakeChanges();  // Returns and forgets the lists "add" and "subtract"; none when nothing changed.

  Random Dice();  // Dice for one request. The same world with the same seed rolls the same numbers.

  void Push(std::string_view route, JsonNode body);  // nothing happens while the player is away
  // Both are set while a client is connected. `online` takes the pushes; `replaced` runs when the player logs in from
  // somewhere else.
  std::function<void(const JsonNode& message)> online;
  std::function<void()> replaced;

 private:
  friend class PracticeServer;
  struct Change {
    GiftItemType type;
    int id;
    int uid;
    bool added;
  };

  void BeginRequest();  // Catches up with the time that has passed: new hearts, a new day.
  void Note(GiftItemType type, int id, int uid, bool added);
  void GiveCard(int exp);
  int CountForBeasts(GiftItemType type, int id) const;
  void GiveForBeasts(GiftItemType type, int number, int id);

  std::vector<Change> changes;
};

// The player's number. Account::Uid gives it as text, for use as a key in records.
inline int UidOf(const Account& a) { return a.user["uid"].Int(); }

inline constexpr int kMostCards = 20;  // of experience, aboard one ship
inline constexpr int kLegend = 2;      // the "type_of_equipment" with stars and a hidden attribute

// Adds the members that every player's state must have, for a new player or one saved by an older version.
void CompleteState(JsonNode state);
void FillPurse(Account& newcomer);  // Gives a new player the first currencies, gifts and mail.

// Writes the stats and the force into a hero's record, from its template, star and levels alone.
void CountHero(const Tables& tables, JsonNode hero);
