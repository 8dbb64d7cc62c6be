#include "features/social/mail/MailReader.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/social/mail/MailService.h"
#include "ui/popups/Sheet.h"
#include "ui/scroll/ScrollingText.h"

void MailReader::OnSet(const ScreenData& data) {
  if (const MailModel* given = data.As<MailModel>()) mail = *given;
  titleMail->markup = !mail.QuotesPlayers();
  titleMail->SetText(mail.title);
  dateMail->SetText(mail.DateText());
  iconMail->SetSprite(mail.Envelope());
  SetData();
  // The paper gets as high as what stands on it.
  constexpr float kMargins = 40, kLowest = 190, kHighest = 460;  // units; the lowest has room for the watermark
  const float room = std::min(contentMail->size.y, kHighest - kMargins - giftRoom);
  contentMail->GetObject().position.y += (contentMail->size.y - room) / 2;
  contentMail->size.y = room;
  contentMail->SetText(mail.message, mail.QuotesPlayers());
  FitSheet(*paper, std::max(std::min(contentMail->ContentLength(), room) + kMargins + giftRoom, kLowest));
}

void MailReader::OnCloseBtnTapped() {
  // A mail with gifts stays unread until they are taken, so that the badge goes on telling of them.
  if (mail.IsUnread() && mail.typeMail != MailKind::Gift) return Answer(MailAction::Read);
  ScreenController::OnCloseBtnTapped();
}

void MailReader::Answer(MailAction action, NoParamCallback agreed) {
  MailService::Instance().ReceiveMail(mail, action, IfAlive(this, [this, agreed](bool isDone) {
                                        if (isDone && agreed) agreed();
                                        ScreenController::OnCloseBtnTapped();
                                      }));
}
