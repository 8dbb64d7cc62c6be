#pragma once
// Loads screens that will come soon, and makes their pictures and letters a little in each frame of a wait, so that the
// frames which open them stay short. Nothing of a screen starts before it is opened.

#include <string>
#include <vector>

#include "engine/scene/Routine.h"

Routine ReadAhead(std::vector<std::string> sceneNames);
