#pragma once
// Motions that any screen can give to what it shows. The player never has to wait for their end.

#include <functional>
#include <string>

#include "engine/drawing/Geometry.h"
#include "engine/widgets/Stagger.h"

class Label;
class Object;

using CountFormat = std::function<std::string(int)>;  // without one, a number reads "1.254.300"

// Counts from the number that the label got by the last call. At the first call, and while the label is hidden, the new
// number is there at once.
void CountTo(Label& label, int number, CountFormat format = {});
void CountUp(Label& label, int from, int to, CountFormat format = {});

void PopIn(Object& object, float delay = 0);  // out of nothing, with a spring, to its present size
// A flash and sparks over the object; `size` is about how far they fly.
void Burst(Object& object, Color color = {1, 0.85f, 0.4f, 1}, float size = 120);
void SetShining(Object& object, bool isShining);  // for what can be done now; a layout puts <Shine/> into it
