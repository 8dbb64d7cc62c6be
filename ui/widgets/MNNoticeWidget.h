#pragma once
// A short notice over a part of a screen. It is hidden until its screen shows it.   <MNNoticeWidget id="notice"/>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class MNNoticeWidget : public Component {
 public:
  void ShowText(std::string_view text);

 protected:
  void OnCreate() override;

 private:
  Bound<Label> textLb{"textLb"};
};
