#pragma once
// Straight into the game as a player of the practice server, past all screens: for work on what comes after.

#include <functional>
#include <string>

// `name` is both the account and the team; they are made when there are none.
void EnterAs(const std::string& name, std::function<void()> entered);
