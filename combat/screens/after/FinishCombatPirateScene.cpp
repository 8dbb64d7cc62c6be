// The end of a robbery: the crew, and what it has carried off.

#include "combat/screens/BattleNews.h"
#include "combat/screens/after/ResultScreen.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/RewardRow.h"

// Fills in the two steps that ResultScreen leaves open. Apply runs from OnSet, picks the widgets
// for a win or a loss and passes on the news of a win; Present runs from OnStart and plays the
// show. Both go by the inherited result.
class FinishCombatPirateScene : public ResultScreen {
 public:
  FinishCombatPirateScene() : ResultScreen("RobCombatScene") {}

 private:
  void Apply() override;
  Routine Present() override;

  Bound<Object> winIcon{"winIcon"}, loseIcon{"loseIcon"}, giftWidget{"giftWidget"}, loseWidget{"loseWidget"};
  Bound<RewardRow> giftGrid{"giftGrid"};
};

REGISTER_LAYOUT(FinishCombatPirateScene);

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
  // Awaited, so the gifts come only after the whole crew has appeared. After a loss the show ends
  // there.
  co_await ShowCrew();
  if (!result.isWin) co_return;
  // A skip only cuts the pauses short, so the gifts have to be put in place without their landing
  // here.
  IsSkipped() ? giftGrid->Show(result.gifts) : giftGrid->Land(result.gifts);
  co_await Pause(0.6f);
}
