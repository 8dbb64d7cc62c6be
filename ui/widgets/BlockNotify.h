#pragma once
// A lock over a part of a screen, with the reason for it.   <BlockNotify id="lock"/>

#include "engine/scene/Component.h"

class Label;

class BlockNotify : public Component {
 public:
  void Bind(Binder& b) override;
  void SetBlock(int block, std::string_view msg);  // 1 shows it, any other number hides it

 private:
  Ref<Label> lBlockMsg;
};
