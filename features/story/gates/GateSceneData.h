#pragma once
// What "GateScene" and "DaiHaiChienScene" open with.

#include <string>

#include "model/story/GateItem.h"

struct GateSceneData {
  std::string title;
  GateList items;
};
