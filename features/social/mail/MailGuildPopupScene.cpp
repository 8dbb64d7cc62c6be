#include "features/social/mail/MailGuildPopupScene.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/social/mail/MailService.h"
#include "model/player/BaseUser.h"

REGISTER_LAYOUT(MailGuildPopupScene);

void MailGuildPopupScene::Bind(Binder& b) {
  b("acceptBtn", acceptBtn)("cancelBtn", cancelBtn)("ReceivedBtn", ReceivedBtn);
  b.Click("Accept", &MailGuildPopupScene::Accept).Click("Cancel", &MailGuildPopupScene::Cancel);
}

void MailGuildPopupScene::SetData() {
  const bool isOpen = mail.IsUnread() || mail.state == MailState::Read;
  acceptBtn->SetActive(isOpen);
  cancelBtn->SetActive(isOpen);
  ReceivedBtn->SetActive(!isOpen);
}

void MailGuildPopupScene::Accept() {
  Answer(MailAction::AcceptGuild, [] {
    // The membership's own "name" is the player's.
    const JsonNode& guild = BaseUser::Instance().userGuild["guild"];
    if (guild) ShowAlert("", Text("mail_accept_guild", guild["name"].Text()));
  });
}

void MailGuildPopupScene::Cancel() { Answer(MailAction::RefuseGuild); }
