#pragma once
// A banner that says how a request went: it zooms in, stays two seconds and fades. It catches no touch.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;

class AlertEffect : public Component {
 public:
  void Show(bool isSuccess);  // begins anew when it still shows

 protected:
  void OnDisable() override;

 private:
  Bound<Image> banner{"banner"};
  Bound<Label> alertLb{"alertLb"};
};
