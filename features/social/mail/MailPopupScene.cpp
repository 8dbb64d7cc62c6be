/*
 * Sets up the button and the gifts of a single mail, then acts by its kind when the button is
 * pressed. Plain mail is marked as read, a robbery report leads to the robber's details, and other
 * kinds ask for their gifts.
 */
#include "features/social/mail/MailPopupScene.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "features/pvp/PirateHeroDetailData.h"
#include "features/social/mail/MailService.h"
#include "resources/ShortCut.h"
#include "ui/rewards/RewardRow.h"

REGISTER_LAYOUT(MailPopupScene);

void MailPopupScene::Bind(Binder& b) { b.Click("DongY", &MailPopupScene::DongY); }

void MailPopupScene::SetData() {
  const bool isRobbery = mail.typeMail == MailKind::Robbery;
  // A robbery report can still be acted on after reading; other mails just while unread. A read
  // gift mail therefore gets a disabled button with "ui_da_doc".
  const bool canAct = mail.IsUnread() || (isRobbery && mail.state == MailState::Read);
  btnOk->SetStyle(isRobbery ? "red" : "green");
  btnOk->SetInteractable(canAct);
  if (canAct) btnOk->SetText(Text(isRobbery ? "ui_cuop" : mail.typeMail == MailKind::Gift ? "ui_nhan" : "ui_dong_y"));
  else btnOk->SetText(Text(mail.state == MailState::Read ? "ui_da_doc" : "ui_da_nhan"));
  ShowGifts();
}

// The gifts lie on the lower part of the paper.
void MailPopupScene::ShowGifts() {
  const bool areOffered = mail.IsUnread() || (mail.state == MailState::Read && mail.typeMail != MailKind::Plain);
  parcel->SetActive(areOffered && !mail.gifts.empty());
  if (!parcel->IsActive()) return;
  constexpr size_t kInOneLine = 5;
  constexpr float kSecondLine = 84, kGap = 12;
  // With 6 gifts, parcel and grid each grow by 84 units and parcel moves by 42.
  if (mail.gifts.size() > kInOneLine) {
    parcel->Get<Widget>()->size.y += kSecondLine;
    parcel->position.y += kSecondLine / 2;
    grid->size.y += kSecondLine;
  }
  // MailReader::OnSet calls SetData before it measures the text, so the room must be known by now.
  // It stays 0 when no parcel is shown.
  giftRoom = parcel->Get<Widget>()->size.y + kGap;
  grid->Land(mail.gifts);
}

void MailPopupScene::DongY() {
  if (mail.typeMail == MailKind::Plain) return Answer(MailAction::Read);
  if (mail.typeMail != MailKind::Robbery) return Answer(MailAction::TakeGifts, [this] { grid->Fly(); });
  // Calls the base class on purpose of closing alone: MailReader's version would send the Read
  // action for an unread report.
  ScreenController::OnCloseBtnTapped();
  OpenFeature("PirateHeroDetail", PirateHeroDetailData{.uid = mail.attach.uid, .revenge = true});
}
