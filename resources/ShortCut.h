#pragma once
// Ways to the features, from wherever the player is. One table (ShortCut.cpp) says for each scene which level and which
// switch of the operator open it, so a closed feature answers the same to a button, a mission and a tutorial.

#include <string>
#include <string_view>

#include "core/ScreenData.h"

// Opens a screen or a popup, as its layout says, or tells the player why not.
void OpenFeature(const std::string& sceneName, ScreenData data = {});

bool IsFeatureOffered(std::string_view sceneName);  // by the operator; buttons to what isn't are left out
int FeatureLevel(std::string_view sceneName);       // of the player, that opens it; 0: any
std::string WhyClosed(std::string_view sceneName);  // the notice; empty for what is open
inline bool IsFeatureOpen(std::string_view sceneName) { return WhyClosed(sceneName).empty(); }
