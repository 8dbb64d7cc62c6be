#pragma once
// A short notice over a part of a screen. It is hidden until its screen shows it.   <MNNoticeWidget id="notice"/>

#include "engine/scene/Component.h"

class Label;

class MNNoticeWidget : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowText(std::string_view text);

 protected:
  void OnCreate() override;

 private:
  Ref<Label> textLb;
};
