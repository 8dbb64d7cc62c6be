#pragma once

#include "engine/scene/Component.h"

// A mark that scenes may carry; it does nothing of its own.
class AssetSceneManager : public Component {};
