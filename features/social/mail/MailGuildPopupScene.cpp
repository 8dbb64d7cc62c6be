/*
 * Offers accept and refuse while a guild invitation is unread or read, and shows ReceivedBtn in
 * their place once it is done. Both answers go through MailReader::Answer, which closes the popup
 * afterwards.
 */
#include "features/social/mail/MailGuildPopupScene.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "features/social/mail/MailService.h"
#include "model/guild/GuildUtil.h"

REGISTER_LAYOUT(MailGuildPopupScene);

void MailGuildPopupScene::Bind(Binder& b) {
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
    // ReceiveMail enters the guild from the reply before it reports success, so the new guild's
    // name can be read here.
    if (const GuildBaseItem* guild = GuildUtil::Guild())
      ShowGoodNews(Text("mail_accept_guild", PlayerWords(guild->guildName)));
  });
}

void MailGuildPopupScene::Cancel() { Answer(MailAction::RefuseGuild); }
