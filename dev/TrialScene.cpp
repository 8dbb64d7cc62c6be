// A way into every kind of battle, against the practice server: gullwake --as Ann --first TrialScene

#include "combat/rules/RecModel.h"
#include "combat/screens/MakeCombatSceneData.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Widget.h"
#include "model/story/GateItem.h"

namespace {

void Fight(const char* maker, ScreenData data, const char* host) {
  RecModel::Instance().Reset();
  ScreenManager::Instance()->PopUp(maker, std::move(data), {}, [host](ScreenController&) {
    const RecModel& record = RecModel::Instance();
    if (record.Match() || record.PKMatch()) ScreenManager::Instance()->AddScreen(host);
  });
}

void Story() {
  const auto gate = std::make_shared<StoryGateItem>();
  gate->groupId = gate->point_id = gate->gateId = 1;
  Fight("MakeCombatScene", MakeCombatSceneData{.gateItem = gate}, "CombatScene");
}

void Challenge(int match) {
  const auto gate = std::make_shared<GateItem>();
  gate->groupId = 1;
  gate->gateId = match;
  Fight("MakeCombatScene", MakeCombatSceneData{.gateItem = gate}, "CombatScene");
}

struct Trial {
  const char* name;
  void (*begin)();
};

constexpr Trial kTrials[] = {
    {"story", Story},
    {"challenge", [] { Challenge(2); }},
    {"hopeless", [] { Challenge(5); }},
};

class TrialScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("Begin",
             [](Widget& button) { std::ranges::find(kTrials, button.GetObject().name, &Trial::name)->begin(); });
  }
};

}  // namespace

REGISTER_LAYOUT(TrialScene);
