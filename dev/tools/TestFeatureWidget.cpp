// Opens a battle's result with a made-up win at a typed level, to try what a new level announces.

#include <charconv>

#include "combat/rules/records/ResultItem.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/TextInput.h"
#include "features/tutorial/TutoManager.h"
#include "model/player/BaseUser.h"

class TestFeatureWidget : public Component {
 public:
  void Bind(Binder& b) override { b.Click("OnTestClicked", &TestFeatureWidget::OnTestClicked); }

 private:
  void OnTestClicked() {
    const std::string typed = levelLb->GetText();
    int level = 0;
    const auto [end, error] = std::from_chars(typed.data(), typed.data() + typed.size(), level);
    if (error != std::errc() || end != typed.data() + typed.size()) return;

    const BaseUser& user = BaseUser::Instance();
    const ResultItem result = {.isWin = true,
                               .star = 3,
                               .add_exp = 100,
                               .level = level,
                               .correct = 1,
                               .silverBonus = 100,
                               .foodBonus = 100,
                               .rice = user.rice,
                               .silver = user.silver};
    TutoManager::Instance().Run();  // it announces what a level opens, and is otherwise started by home
    ScreenManager& screens = *ScreenManager::Instance();
    screens.AddScreen("FinishCombatScene", result);
    GetObject().SetActive(false);
  }

  Bound<TextInput> levelLb{"levelLb"};
};
REGISTER_LAYOUT(TestFeatureWidget);
