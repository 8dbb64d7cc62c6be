#include "entry/settings/GiftcodeScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"
#include "model/items/GiftItem.h"
#include "net/GameClient.h"
#include "resources/GlobalShared.h"

REGISTER_LAYOUT(GiftcodeScene);

void GiftcodeScene::Bind(Binder& b) {
  b("inputGiftCode", inputGiftCode).Click("OnBtnAcceptClicked", &GiftcodeScene::OnBtnAcceptClicked);
}

void GiftcodeScene::OnBtnAcceptClicked() {
  const std::string& code = inputGiftCode->GetText();
  if (code.empty()) return ShowNotice(Text("setting_msg_not_entered_giftcode"));
  ShowLoading();
  GameClient::Instance().request("area.settingsHandler.receiveGiftCode", {{"code", code}},
                                 OnMain(this, [this](const JsonNode& reply) { OnReceived(reply); }));
}

void GiftcodeScene::OnReceived(const JsonNode& reply) {
  HideLoading();
  if (reply["code"].Int() != 200) return;
  static const std::map<int, const char*> refusals = {{2, "giftcode_not_found"},
                                                      {3, "giftcode_received"},
                                                      {4, "giftcode_not_for_you"},
                                                      {5, "giftcode_expire"},
                                                      {6, "giftcode_event_received"}};
  const int result = reply["giftcode"].Int();
  if (const auto refusal = refusals.find(result); refusal != refusals.end()) return ShowNotice(Text(refusal->second));
  if (result != 1) return;
  inputGiftCode->SetText("");
  ScreenManager::Instance()->PopUp("GiftPopup", GlobalShared::ParseGiftItem(reply["gifts"]));
}
