#pragma once
// What the shared tooltip of rewards shows inside its frame. Each kind of data has a template of its own, whose class
// derives from this, fills itself and sets the size of its widget.

#include "core/ScreenData.h"
#include "engine/scene/Component.h"

class TooltipContent : public Component {
 public:
  virtual void SetContent(const ScreenData& data) = 0;
};
