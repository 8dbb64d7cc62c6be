#pragma once
// The places of the team that the player's level has opened, and that nobody has taken yet.

#include <optional>

bool IsPlaceVacant(int place);  // from 0
std::optional<int> FirstVacantPlace();
// The screen on which the player can fill such a place: the team, or recruiting when the bench is empty.
const char* WayToFillPlace();
