/*
 * Registers a screen without behaviour of its own, for layouts to name as their class.
 */
#include "core/ScreenController.h"
#include "engine/scene/Layout.h"

namespace {
class EmptyScene : public ScreenController {};
REGISTER_LAYOUT(EmptyScene);
}  // namespace
