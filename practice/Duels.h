#pragma once
// What all fights against other players share. They are decided here and replayed by the client.

#include <span>
#include <string_view>

#include "engine/JsonNode.h"

class Account;
class Ladder;
class PracticeServer;

// The team (PersonOf) of the request's "uid_enemy". None for an unknown uid, an empty team or the player's own uid.
JsonNode OpponentOf(Account& a, const JsonNode& body);
// Fights, and returns the "usercombat". The fight's facts (Fights.h) are "won", "at", and the opponent's "uid" and
// "level", with those that the caller adds.
JsonNode OpenDuel(Account& a, std::string_view kind, const JsonNode& opponent, JsonNode facts = JsonNode::NewObject());
// Whether somebody fights, or is being fought by another than `a`, for the ranks of a ladder. A fight that was never
// handed in keeps nobody busy for longer than `seconds`.
bool IsBusy(const Account& a, std::string_view kind, int uid, int seconds);
// Those who hold these ranks, with their teams, as an arena lists them.
JsonNode LadderRows(PracticeServer& server, const Ladder& ladder, std::span<const int> ranks, std::string_view rankKey);

enum class Wrong { BeatenInArena = 1, Robbed = 2 };
// Tells the player of a defeat or a robbery, as a request on the friends screen. Accepting it makes `uid` an enemy.
void AddGrudge(Account& a, int uid, Wrong wrong, int64_t seconds);
bool IsFoe(Account& a, int uid);  // on the list of enemies, or with a grudge that is still open

// For trials and tests. Each lets the player in, whatever the level, and returns the uid of somebody to fight.
int ReadyArena(Account& a);
int ReadySeason(Account& a);
int ReadyRobbery(Account& a);
int ReadyRevenge(Account& a);
