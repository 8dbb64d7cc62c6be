#include "features/bosses/world/RefirePopup.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/rivals/BossTGService.h"

REGISTER_LAYOUT(RefirePopup);

namespace {
constexpr const char* kDontAsk = "RefirePopup";
}

bool RefirePopup::IsWanted() { return Preferences::GetInt(kDontAsk) == 0; }

void RefirePopup::Bind(Binder& b) {
  b("tick", tick)("lblTitle", lblTitle).Click("OnOkTapped", &RefirePopup::OnOkTapped);
}

void RefirePopup::OnSet(const ScreenData&) {
  isRefire = false;
  tick->SetQuietly(Preferences::GetInt(kDontAsk, 1) == 1);
  lblTitle->SetText(Text("msg_chi_vang_de_danh_ngay", BossTGService::Instance().bossInfo.info.coin_continue_turn));
}

void RefirePopup::OnOkTapped() {
  Preferences::SetInt(kDontAsk, tick->IsOn() ? 1 : 0);
  isRefire = true;
  OnCloseBtnTapped();
}
