#pragma once
// What the player owns: purse, bag, heroes and what they wear.

#include <map>
#include <string>

class Account;
class PracticeServer;

// Where the game's model and the server disagree: for each such thing, a sentence.
std::map<std::string, std::string> DifferencesFrom(const Account& account);

// Gives the player full lists, five dressed heroes, a guild and a place in the season, past every level that opens a
// feature.
void Enrich(PracticeServer& server, Account& player);
