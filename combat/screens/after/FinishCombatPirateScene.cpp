// The end of a robbery: the crew, and what it has carried off.

#include "combat/screens/BattleNews.h"
#include "combat/screens/after/ResultScreen.h"
#include "engine/scene/Layout.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/RewardRow.h"

class FinishCombatPirateScene : public ResultScreen {
 public:
  FinishCombatPirateScene() : ResultScreen("RobCombatScene") {}
  void Bind(Binder& b) override;

 private:
  void Apply() override;
  Routine Present() override;

  Ref<Object> winIcon, loseIcon, giftWidget, loseWidget;
  Ref<RewardRow> giftGrid;
};

REGISTER_LAYOUT(FinishCombatPirateScene);

void FinishCombatPirateScene::Bind(Binder& b) {
  b("winIcon", winIcon)("loseIcon", loseIcon)("giftWidget", giftWidget)("loseWidget", loseWidget)("giftGrid", giftGrid);
}

void FinishCombatPirateScene::Apply() {
  winIcon->SetActive(result.isWin);
  giftWidget->SetActive(result.isWin);
  loseIcon->SetActive(!result.isWin);
  loseWidget->SetActive(!result.isWin);
  if (!result.isWin) return;
  BattleNews::Instance().robbed();
}

Routine FinishCombatPirateScene::Present() {
  PopIn(result.isWin ? *winIcon : *loseIcon);
  co_await ShowCrew();
  if (!result.isWin) co_return;
  IsSkipped() ? giftGrid->Show(result.gifts) : giftGrid->Land(result.gifts);
  co_await Pause(0.6f);
}
