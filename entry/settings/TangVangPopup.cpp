#include "entry/settings/TangVangPopup.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "entry/sdk/VantorSDK.h"
#include "resources/WayOut.h"

REGISTER_LAYOUT(TangVangPopup);

namespace {
constexpr int kUnconnected = 1, kConnected = 2;
}

void TangVangPopup::Bind(Binder& b) {
  b.Click("NhanVangClick", &TangVangPopup::NhanVangClick).Click("ConnectClick", &TangVangPopup::ConnectClick);
}

void TangVangPopup::OnSet(const ScreenData& data) {
  btnNhanVang->SetInteractable(true);
  const int typeAccount = data.Int();
  if (typeAccount != kUnconnected && typeAccount != kConnected) return;
  const bool isConnected = typeAccount == kConnected;
  msgLabel->SetText(Text(isConnected ? "msg_nhan_vang_cho_tai_khoan" : "msg_yeu_cau_ket_noi_de_nhan_vang"));
  btnNhanVang->GetObject().SetActive(isConnected);
  imageGold->SetActive(!isConnected);
  btnConnect->SetActive(!isConnected);
  imageClose->SetActive(!isConnected);
}

// Nothing is asked for here: the server credits the gold by itself.
void TangVangPopup::NhanVangClick() {
  btnNhanVang->SetInteractable(false);
  OnCloseBtnTapped();
}

// Logs the player out, who can then log in with an account that can be connected.
void TangVangPopup::ConnectClick() {
  VantorSDK::Instance().OnLogoutSuccessful = WayOut::ClearData;
  VantorSDK::Instance().Logout();
  OnCloseBtnTapped();
}
