#pragma once
// Ways from the home screen and the menu to the features.

#include <string>

#include "core/ScreenData.h"

// Opens a screen above the others, without the menu. One that isn't built yet says so in the game's own words.
void OpenFeature(const std::string& sceneName, ScreenData data = {});
void PushFeature(const std::string& sceneName, ScreenData data = {});   // leaves the menu to that screen
void PopUpFeature(const std::string& sceneName, ScreenData data = {});
