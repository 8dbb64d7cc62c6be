/*
 * Lets one gift come out of a chest and tells the opener when the popup closes. OnSet copies the
 * data, because the opening in OnShow and the tap that closes the popup read it later.
 */
#include "combat/screens/after/LuckyBoxPopup.h"

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"

REGISTER_LAYOUT(LuckyBoxPopup);

void LuckyBoxPopup::Bind(Binder& b) { b.Click("OnAcceptBtnClicked", &LuckyBoxPopup::OnAcceptBtnClicked); }

void LuckyBoxPopup::OnSet(const ScreenData& data) {
  const auto* given = data.As<LuckyBoxPopupData>();
  if (!given) return;
  item = *given;
  // An empty title or description leaves the text of the layout.
  if (!item.title.empty()) titleLb->SetText(item.title);
  if (!item.desc.empty()) descLb->SetText(item.desc);
  icon->SetData(item.gift);
  countLb->SetText(fmt::format("x{}", Grouped(item.gift.number)));
}

void LuckyBoxPopup::OnShow() {
  chest->Open([this] {
    box->SetActive(true);
    LandReward(*box, item.gift);
  });
}

void LuckyBoxPopup::OnAcceptBtnClicked() {
  // The callback is taken out of item, so a second tap passes on an empty one and can't start the
  // next step twice.
  ScreenManager::Instance()->CloseScene(SceneName(), false, std::exchange(item.callback, {}));
}
