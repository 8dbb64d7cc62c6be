/*
 * Registers Sheet so that layouts can use it as an element.
 */
#include "features/story/Sheet.h"

#include "engine/scene/LayoutBuilder.h"

REGISTER_WIDGET(Sheet);
