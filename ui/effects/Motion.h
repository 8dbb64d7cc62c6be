#pragma once
// Motions that any screen can give to what it shows. None keeps the player from going on.

#include <functional>
#include <string>

#include "engine/drawing/Geometry.h"
#include "engine/widgets/Stagger.h"

class Label;
class Object;

using CountFormat = std::function<std::string(int)>;  // none: "1.254.300"

// Counts from the number that the label was last given this way. The first one, and any while it is hidden, just shows.
void CountTo(Label& label, int number, CountFormat format = {});
void CountUp(Label& label, int from, int to, CountFormat format = {});

void PopIn(Object& object, float delay = 0);  // out of nothing, with a spring, to its present size
// A flash and sparks over the object; `size` is about how far they fly.
void Burst(Object& object, Color color = {1, 0.85f, 0.4f, 1}, float size = 120);
void SetShining(Object& object, bool isShining);  // what can be done now; in a layout, <Shine/> inside of it
