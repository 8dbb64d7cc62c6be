#pragma once
// Uses a wait, such as that for a reply, to load the screens that will open next. Their pictures and letters are
// prepared a little in each frame, so that opening them later takes no long frame. No screen starts before it is
// opened.

#include <string>
#include <vector>

#include "engine/scene/Routine.h"

Routine ReadAhead(std::vector<std::string> sceneNames);
