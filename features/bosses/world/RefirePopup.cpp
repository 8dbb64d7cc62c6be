#include "features/bosses/world/RefirePopup.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"

REGISTER_LAYOUT(RefirePopup);

namespace {

// The choice is kept on the device, with the player who made it: it must not spend the gold of the next one.
constexpr const char *kDontAsk = "RefirePopup", *kChosenBy = "RefirePopupPlayer";

int Choice(int missing) {
  const bool isOwn = Preferences::GetText(kChosenBy) == BaseUser::Instance().uid;
  return isOwn ? Preferences::GetInt(kDontAsk, missing) : missing;
}

}  // namespace

bool RefirePopup::IsWanted() { return Choice(0) == 0; }

void RefirePopup::Bind(Binder& b) { b.Click("OnOkTapped", &RefirePopup::OnOkTapped); }

void RefirePopup::OnSet(const ScreenData&) {
  isRefire = false;
  tick->SetQuietly(Choice(1) == 1);
  lblTitle->SetText(Text("msg_chi_vang_de_danh_ngay", BossTGService::Instance().bossInfo.info.coin_continue_turn));
}

void RefirePopup::OnOkTapped() {
  Preferences::SetInt(kDontAsk, tick->IsOn() ? 1 : 0);
  Preferences::SetText(kChosenBy, BaseUser::Instance().uid);
  isRefire = true;
  OnCloseBtnTapped();
}
