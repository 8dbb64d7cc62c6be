#pragma once
// The celebrations for a new beast, and for one that has gained a level or a star.

#include <string>

class JsonNode;

void CelebrateNewBeast(int beastId);
// Lists the stats that have grown. In the text, {0} is the beast's name and {1} its stars.
void CelebrateGrowth(std::string title, const char* textKey, const JsonNode& beast, const JsonNode& attributeBefore);
