#pragma once
// The rules of a feature. Its data is their text, as RulesPage.h describes it.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class RulesPage;

class QuyTacScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  Bound<RulesPage> quyTacLabel{"quyTacLabel"};
};
