#pragma once
// The rules of a feature, as a text to scroll.

#include "core/ScreenController.h"

class Label;
class ScrollView;

class QuyTacScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<Label> quyTacLabel;
  Ref<ScrollView> scroll;
};
