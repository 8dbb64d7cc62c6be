#pragma once
// The rules of a feature. Its data is their text, as RulesPage.h describes it.

#include "core/ScreenController.h"

class RulesPage;

class QuyTacScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<RulesPage> quyTacLabel;
};
