/*
 * Sends the written line to the chat, one at a time. The owner's address callback fills in the
 * destination before the service gets the line, and the sent signal tells of success.
 */
#include "features/chat/ChatBox.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"
#include "features/chat/ChatService.h"
#include "model/player/BaseUser.h"

REGISTER_LAYOUT(ChatBox);

void ChatBox::Bind(Binder& b) { b.Click("SentMessege", &ChatBox::SentMessege); }

void ChatBox::SentMessege() {
  // Without an address there is nowhere to send to, so the press is ignored.
  if (isSending || !address) return;
  if (Input->GetText().empty()) return ShowAlertPopup("", Text("chat_not_enter_content"));
  const BaseUser& user = BaseUser::Instance();
  ChatModel line;
  line.message = {
      .content = Input->GetText(), .name = user.name, .uid = JsonNode(user.uid).Int(), .levelVip = ChatVip(user.vip)};
  // The return key takes the keys from the field once this has run.
  const auto typeOn = [this, wasTyping = Input->IsSelected()] {
    // The zero delay selects the field after the key has been dealt with, and only if the player
    // was typing in it.
    if (wasTyping) After(0, [this] { Input->Select(); });
  };
  if (!address(line)) return typeOn();

  isSending = true;
  // An answer that comes after the box is gone is dropped. After a failure the text stays in the
  // field for another try.
  ChatService::Instance().SendChat(line, IfAlive(this, [this, line, typeOn](bool isSent) {
                                     isSending = false;
                                     typeOn();
                                     if (!isSent) return;
                                     Input->SetText("");
                                     sent(line);
                                   }));
}
