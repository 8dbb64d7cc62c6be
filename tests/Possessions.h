#pragma once
// What the player owns: purse, bag, heroes and what they wear.

#include <map>
#include <string>

class Account;

// Where the game's model and the server disagree: for each such thing, a sentence.
std::map<std::string, std::string> DifferencesFrom(const Account& account);
