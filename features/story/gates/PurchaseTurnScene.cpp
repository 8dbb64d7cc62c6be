/*
 * Lets the slider pick a number of turns and keeps the turn label and the price in step with it.
 * The gate from OnSet is held until the buy click, which either buys or finds that plays have come
 * back, and closes the popup in both cases.
 */
#include "features/story/gates/PurchaseTurnScene.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/story/StoryService.h"
#include "model/player/BaseUser.h"
#include "ui/growth/Costs.h"
#include "ui/widgets/CountSlider.h"

REGISTER_LAYOUT(PurchaseTurnScene);

void PurchaseTurnScene::Bind(Binder& b) {
  b.Click("ClickBtnBuy", &PurchaseTurnScene::ClickBtnBuy);
  slider->changed.Add(this, [this](int numbTurn) { OnChangeSlider(numbTurn); });
}

void PurchaseTurnScene::OnSet(const ScreenData& data) {
  const auto* given = data.As<PurchaseTurnSceneData>();
  if (!given) return;
  gate = given->gate;
  gateName->SetText(gate->name);
  lbNotify->SetText(Text("msg_là_Vip_co_the_mua_luot", BaseUser::Instance().vip, given->maxRange));
  slider->Show(given->maxRange);
}

void PurchaseTurnScene::OnChangeSlider(int numbTurn) {
  lbTurn->SetText(std::to_string(numbTurn));
  // At a turnPrice of 20, 3 turns would show 60.
  buyBtn->Show({.type = GiftItemType::Gold, .number = numbTurn * GateItem::turnPrice});
}

void PurchaseTurnScene::ClickBtnBuy() {
  // A new day may have brought plays while this popup stood.
  if (gate && gate->num_play_daily > 0) ShowNoticePopup(Text("purchase_story_free_again"));
  else if (gate) StoryService::Instance().PurchaseTurns(gate, slider->Count());
  // Dropping the gate makes a further click during closing buy nothing.
  gate = nullptr;
  OnCloseBtnTapped();
}
