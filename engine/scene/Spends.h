#pragma once
#include "engine/scene/Component.h"

// Marks a widget whose press costs the player something; in a layout, spends="true". A finger that keeps tapping one
// spot, to close or to skip what shows there, presses no such widget: it stays dimmed until the finger has paused.
class Spends : public Component {};
