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
  JsonNode Today(std::string_view feature);  // the same, but a new day begins with an empty one

  // Every change of these shows by itself in the lists "add" and "subtract" of the reply, as the new total.
  // Experience comes as one card that is worth `number`. The first beast is the active one at once.
  int Count(GiftItemType type, int id = 0) const;
  void Give(GiftItemType type, int number, int id = 0);
  bool Take(GiftItemType type, int number, int id = 0);  // false, and nothing is taken, when there isn't as much
  void Give(const JsonNode& gifts);                      // a list of {"type", "id", "number" or "value"}
  // All of it or nothing. Pieces without an id are those of `own`, the hero or beast that is raised.
  bool Take(const JsonNode& price, int own = 0);

  // One of the things that don't stack: a hero, a treasure, a piece of equipment. None when the player has no such one.
  JsonNode Find(GiftItemType type, int uid) const;
  bool TakeOne(GiftItemType type, int uid);
  std::vector<int> HeroIds() const;          // the templates of all aboard: team, supporters and bench
  JsonNode Make(GiftItemType type, int id);  // a new one that still has to be put somewhere
  int NewUid();

  void GainExp(int exp);  // with the levels that it brings

  JsonNode Beasts(GiftItemType type);  // the list of beasts, of their pieces or of their equipment
  JsonNode ActiveBeast();              // none without one

  // Stats, skills and force of every hero and beast, with all that they wear, and the force of the team: after anything
  // that changes them.
  void Recount();
  JsonNode Fighters();  // the team and its beast, counted anew, as they go into a battle

  JsonNode TakeChanges();  // {"add", "subtract"}, none when nothing changed

  Random Dice();  // for one request: the same world with the same seed rolls the same

  void Push(std::string_view route, JsonNode body);  // nothing happens while the player is away
  // Set while a client is connected: takes the pushes, and hears when the player has entered elsewhere.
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

  void BeginRequest();  // time has passed: hearts grew, a day began
  void Note(GiftItemType type, int id, int uid, bool added);
  void GiveCard(int exp);
  void GiveForBeasts(GiftItemType type, int number, int id);

  std::vector<Change> changes;
};

inline constexpr int kLegend = 2;  // the "type_of_equipment" with stars and a hidden attribute

// What a player's state has at least: for new players, and for those of an older version.
void CompleteState(JsonNode state);
void FillPurse(Account& newcomer);

// The stat block and the force of a hero's record, from its template, star and levels alone.
void CountHero(const Tables& tables, JsonNode hero);
