#pragma once
// A gem below the grid of the screen "Bag", with the button that composes three of it.

#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class GemItem;
class Label;
class WrapContentRowItem;

class InfoItemBag : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(std::shared_ptr<GemItem> shown);  // Null hides the panel.

 private:
  std::shared_ptr<GemItem> gem;
  Bound<WrapContentRowItem> view{"view"};
  Bound<Label> Name{"Name"}, Count{"Count"}, Uses{"Uses"};
};
