/*
 * Shows the mailbox and carries out what is done to many mails at once. MailService owns the
 * mails; this screen keeps just the chosen ids in listDelete. Each changed signal runs ReLoadData,
 * which fills the rows again and clears the choice. Taps on a row come back through the callbacks
 * that FillRow sets, and the popups they open report to MailService, whose signal closes the
 * circle.
 */
#include "features/social/mail/MailScene.h"

#include "core/Confirm.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/social/mail/MailItem.h"
#include "features/social/mail/MailService.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"

REGISTER_LAYOUT(MailScene);

namespace {

// Lists in words the unread gifts, invitations and robbery reports among those mails. Empty when there are none.
std::string UnseenAmong(const std::set<int>& ids) {
  // The order here is the order of the words in the warning.
  static constexpr std::pair<MailKind, const char*> precious[] = {{MailKind::Gift, "ui_qua,"},
                                                                  {MailKind::GuildInvitation, "ui_thu_moi_bang"},
                                                                  {MailKind::Robbery, "ui_thu_thong_bao_cuop"}};
  std::string words;
  for (const auto& kind : precious) {
    // A kind is named once however many mails match. Two unread gift mails and one unread robbery
    // report give the words for gifts, then those for robbery.
    const auto isOne = [&](const MailModel& mail) {
      return mail.typeMail == kind.first && mail.IsUnread() && ids.contains(mail.userMailID);
    };
    if (std::ranges::any_of(MailService::Instance().listMail, isOne)) words += Text(kind.second);
  }
  return words;
}

}  // namespace

void MailScene::Bind(Binder& b) {
  b.Click("OnReceiveAll", &MailScene::OnReceiveAll)
      .Click("CheckAll", &MailScene::CheckAll)
      .Click("Delete", &MailScene::Delete);
}

void MailScene::OnSet(const ScreenData&) {
  MailService::Instance().changed.Add(this, [this] { ReLoadData(); });
  ReLoadData();
}

void MailScene::ReLoadData() {
  const MailService& service = MailService::Instance();
  for (Button* button : {ReceiveAll, ChoseAll, btnDelete}) button->GetObject().SetActive(!service.listMail.empty());
  SetShining(ReceiveAll->GetObject(), std::ranges::any_of(service.listMail, &MailModel::HoldsGifts));
  const int unread = service.CountUnread();
  news->SetText(unread > 0 ? Text("mail_unread", unread) : Text("mail_no_news"));
  wrapper->Fill(static_cast<int>(service.listMail.size()), [this](Object& row, int index) { FillRow(row, index); });
  wrapper->Reset();
  // Dropping the choice on each reload keeps ids of mails that have left the list out of
  // listDelete. It also resets the label of ChoseAll.
  ChooseAll(false);
}

void MailScene::FillRow(Object& row, int index) {
  const MailModel& mail = MailService::Instance().listMail.at(static_cast<size_t>(index));
  row.name = fmt::format("item_{}", index);
  auto& item = *row.Get<MailItem>();
  item.SetData(mail, listDelete.contains(mail.userMailID));
  // Captures a copy of the mail, because a reference into listMail would dangle once the list is
  // replaced or sorted anew.
  item.onOpenMail = [mail] {
    const bool isInvitation = mail.typeMail == MailKind::GuildInvitation;
    ScreenManager::Instance()->PopUp(isInvitation ? "MailGuildPopupScene" : "MailPopupScene", mail);
  };
  item.onChoose = [this, id = mail.userMailID](bool isChosen) {
    if (isChosen) listDelete.insert(id);
    else listDelete.erase(id);
  };
}

// Rebuilds the set from nothing, so ids chosen one by one before do not linger.
void MailScene::ChooseAll(bool isChosen) {
  listDelete.clear();
  if (isChosen) {
    for (const MailModel& mail : MailService::Instance().listMail) listDelete.insert(mail.userMailID);
  }
  // The next press does the opposite: after ChooseAll(true) this is false, the label offers to
  // clear the choice, and CheckAll calls ChooseAll(false).
  isCheckAll = !isChosen;
  ChoseAll->SetText(Text(isChosen ? "ui_bo_chon_het" : "ui_chon_het"));
  // FillRow takes the ticks from listDelete, so the rows are refreshed after the set has changed.
  wrapper->Refresh();
}

void MailScene::OnReceiveAll() {
  ChooseAll(false);
  MailService& service = MailService::Instance();
  if (service.CountUnread() == 0) return ShowNoticePopup(Text("mail_received_all"));
  // The reply may come after the screen has closed; IfAlive guards the use of `this`.
  service.ReceiveAllMail(IfAlive(this, [this](const std::vector<GiftItem>& gifts) {
    ShowNoticePopup(Text(gifts.empty() ? "mail_received_all" : "mail_receive_all"));
    if (gifts.empty()) return;
    Burst(ReceiveAll->GetObject());
    FlyToChips(gifts, ReceiveAll->GetObject());
  }));
}

void MailScene::Delete() {
  if (listDelete.empty()) return ShowNoticePopup(Text("mail_chose_mail_before_delete"));
  // Mails that are already read or done are deleted without a question; unread gifts, invitations
  // and robbery reports need a confirmation that names them.
  const std::string unseen = UnseenAmong(listDelete);
  if (unseen.empty()) return MailService::Instance().DeleteMail(listDelete);
  // Holds its own copy of the ids, since a reload while the question is open clears listDelete.
  // What gets deleted is what the player was asked about.
  Confirm(Text("mail_notify_before_delete", unseen), [ids = listDelete] { MailService::Instance().DeleteMail(ids); });
}
