#pragma once
#include "engine/scene/Component.h"

// Marks a widget whose press costs the player something; in a layout, spends="true". A finger that has tapped one spot
// more than once, to close or to skip what shows there, presses no such widget that then comes under it. The widget is
// dimmed instead, and brightens until the finger has paused long enough. Whoever goes on pressing the same button, or
// moves on to another, is never held up.
class Spends : public Component {};
