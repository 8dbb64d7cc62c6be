#pragma once
// Ways to the features, from wherever the player is. One table (ShortCut.cpp) says for each scene which level and which
// switch of the operator open it, so a closed feature answers the same to a button, a mission and a tutorial.

#include <string>
#include <string_view>

#include "core/ScreenData.h"

// Opens a screen or a popup, as its layout says, or tells the player why not.
void OpenFeature(const std::string& sceneName, ScreenData data = {});

// False when the operator has switched the feature off. Buttons that lead to it are then hidden.
bool IsFeatureOffered(std::string_view sceneName);
// The player's level that opens the feature, or 0 when it is open from the start.
int FeatureLevel(std::string_view sceneName);
// The notice that tells the player why the feature is closed, or nothing when it is open.
std::string WhyClosed(std::string_view sceneName);
inline bool IsFeatureOpen(std::string_view sceneName) { return WhyClosed(sceneName).empty(); }
