#pragma once
// A lock over a part of a screen, with the reason for it.   <BlockNotify id="lock"/>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class BlockNotify : public Component {
 public:
  void SetBlock(int block, std::string_view msg);  // 1 shows it, any other number hides it

 private:
  Bound<Label> lBlockMsg{"lBlockMsg"};
};
