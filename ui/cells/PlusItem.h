#pragma once
// The cell that makes room for more: the last one of hero lists.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;

class PlusItem : public Component {
 public:
  void OnClick(const Referable* owner, std::function<void()> callback);  // each owner is called once a press

 private:
  Bound<Button> button{"button"};
};
