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
  contentMail->SetText(mail.message, mail.QuotesPlayers());
  constexpr float kLowest = 190;  // units, with room for the watermark
  const float unused = std::max(contentMail->size.y - contentMail->ContentLength(), 0.0f);
  FitSheet(*paper, std::max(paper->size.y - unused, kLowest));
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
