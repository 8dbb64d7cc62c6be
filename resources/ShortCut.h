#pragma once
// Ways to the features, from wherever the player is.

#include <string>

#include "core/ScreenData.h"

// Opens a screen above the others, without the menu. One that isn't built yet says so in the game's own words.
void OpenFeature(const std::string& sceneName, ScreenData data = {});
void PushFeature(const std::string& sceneName, ScreenData data = {});  // leaves the menu to that screen
void PopUpFeature(const std::string& sceneName, ScreenData data = {});
