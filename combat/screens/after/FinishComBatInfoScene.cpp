// The end of a league match that was watched again: the damage table, and nothing else.

#include "combat/screens/after/DamageTable.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"

class FinishComBatInfoScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    if (const auto* match = data.As<std::shared_ptr<PKMatchItem>>(); match && *match) table->Show(**match);
  }

 private:
  Bound<DamageTable> table{"table"};
};

REGISTER_LAYOUT(FinishComBatInfoScene);
