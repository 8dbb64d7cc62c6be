/*
 * Sends a typed code to the server and shows the gifts that come back in a popup. An empty field
 * ends with a notice and no request. The refusals table gives a text for each of the results 2 to
 * 6.
 */
#include "entry/settings/GiftcodeScene.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"
#include "model/items/GiftItem.h"
#include "net/Ask.h"
#include "ui/popups/GiftPopup.h"

REGISTER_LAYOUT(GiftcodeScene);

void GiftcodeScene::Bind(Binder& b) { b.Click("OnBtnAcceptClicked", &GiftcodeScene::OnBtnAcceptClicked); }

void GiftcodeScene::OnBtnAcceptClicked() {
  const std::string& code = inputGiftCode->GetText();
  if (code.empty()) return ShowNoticePopup(Text("setting_msg_not_entered_giftcode"));
  const Asking how{.result = "giftcode",
                   .refusals = {{2, "giftcode_not_found"},
                                {3, "giftcode_received"},
                                {4, "giftcode_not_for_you"},
                                {5, "giftcode_expire"},
                                {6, "giftcode_event_received"}}};
  Ask(this, "area.settingsHandler.receiveGiftCode", {{"code", code}}, how,
      [this](const JsonNode& reply) { OnReceived(reply); });
}

void GiftcodeScene::OnReceived(const JsonNode& reply) {
  // Emptied only here, so a refused code stays in the field to be corrected.
  inputGiftCode->SetText("");
  ShowGiftPopup(ParseList<GiftItem>(reply["gifts"]));
}
