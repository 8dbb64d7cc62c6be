/*
 * Fills a mailbox row from a mail and passes a change of its checkbox on to the owner.
 */
#include "features/social/mail/MailItem.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/social/mail/MailModel.h"

REGISTER_LAYOUT(MailItem);

void MailItem::Bind(Binder& b) { b.Click("OpenItem", &MailItem::OpenItem).Click("CheckBox", &MailItem::CheckBox); }

// `isChosen` comes from the owner's set of chosen ids, so a row that is filled again for another
// mail shows that mail's tick.
void MailItem::SetData(const MailModel& mail, bool isChosen) {
  btn->SetSprite(mail.IsUnread() ? "row" : "row_read");
  envelope->SetSprite(mail.Envelope());
  unread->SetActive(mail.IsUnread());
  titleMail->markup = !mail.QuotesPlayers();
  titleMail->SetText(mail.title);
  dateMail->SetText(mail.DateText());
  iconMail->SetActive(mail.HoldsGifts());
  checkBox->SetQuietly(isChosen);
}

void MailItem::CheckBox() { onChoose(checkBox->IsOn()); }
