#pragma once
// The celebrations for a new beast, and for one that has gained a level or a star.

#include <string>

struct GodPet;

void CelebrateNewBeast(const GodPet& kind);
// Lists the stats that have grown. In the text, {0} is the beast's name and {1} its stars.
void CelebrateGrowth(std::string title, const char* textKey, const GodPet& before, const GodPet& after);
