#pragma once
// The places of the team that the player's level has opened, and that nobody has taken yet.

#include <optional>

bool IsPlaceVacant(int place);  // from 0
std::optional<int> FirstVacantPlace();
const char* WayToFillPlace();  // the scene of the team, or of recruiting while nobody waits on the bench
