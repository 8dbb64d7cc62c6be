// Registers the player for the season, and shows what that costs.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/pvp/across/SeasonService.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "model/tables/DataManager.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"

namespace {

class BaoDanhPopup : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("BaoDanh", &BaoDanhPopup::BaoDanh); }
  void OnSet(const ScreenData&) override;

 private:
  void BaoDanh();
  void EnterDauTruong();

  GiftItem item;
  Bound<Label> messageLabel{"messageLabel"}, nameLabel{"nameLabel"};
  Bound<CostCell> itemCount{"itemCount"};
  Bound<Button> registerBtn{"registerBtn"};
};
REGISTER_LAYOUT(BaoDanhPopup);

void BaoDanhPopup::OnSet(const ScreenData&) {
  // BaoDanh checks the player's stock against this copy, so the price that is shown is also the
  // one that is checked.
  item = DauTruongLienServerManager::Instance().requiredItem;
  registerBtn->SetInteractable(true);
  messageLabel->SetText(Text("msg_des_bao_danh", item.number));
  // With a price of 0 the cell is hidden, and the return below leaves the name and the count
  // unfilled.
  itemCount->GetObject().SetActive(item.number > 0);
  if (item.number <= 0) return;
  nameLabel->SetText(DataManager::Instance().GetNameOfItem(item));
  itemCount->Show(item);
}

void BaoDanhPopup::BaoDanh() {
  if (Missing(item) > 0) return ShowAlertPopup("", Text("msg_ko_du_stl_bao_danh"));
  SeasonService::Instance().Register(IfAlive(this, [this] {
    // The button is locked after success, not at the press, so a player who was refused can try
    // again. The lock then covers the half second until EnterDauTruong, in which another press
    // would send a second registration.
    registerBtn->SetInteractable(false);
    Burst(itemCount->GetObject());
    Audio::Play("claim");
    After(0.5f, [this] { EnterDauTruong(); });
  }));
}

// The popups are closed before the arena opens, and the notice comes last, so it appears over the
// arena.
void BaoDanhPopup::EnterDauTruong() {
  ScreenManager::Instance()->CloseAllPopUp();
  OpenFeature("DauTruongLienServer");
  ShowNoticePopup(Text("msg_bao_danh_thanh_cong"));
}

}  // namespace
