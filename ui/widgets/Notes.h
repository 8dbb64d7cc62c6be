#pragma once
// Short notes that lie over a part of a screen.

#include "engine/scene/Component.h"

class Label;

// Why something is locked: <BlockNotify id="lock"/>
class BlockNotify : public Component {
 public:
  void Bind(Binder& b) override;
  void SetBlock(int block, std::string_view msg);  // 1 shows it, any other number hides it

 private:
  Ref<Label> lBlockMsg;
};

// Hidden until its screen shows it: <MNNoticeWidget id="notice"/>
class MNNoticeWidget : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowText(std::string_view text);

 protected:
  void OnCreate() override;

 private:
  Ref<Label> textLb;
};
