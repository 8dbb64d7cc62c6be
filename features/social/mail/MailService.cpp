/*
 * Keeps the player's mails in step with the server and tells the screens about changes. UpdateData
 * replaces the whole list, while actions on mails adjust it locally after the reply. Both ways end
 * in Changed, which sorts, posts the badge and raises the signal, so code that alters listMail
 * must call it. Where a reply shows that the local list may be out of date, ReadSoon schedules a
 * new fetch.
 */
#include "features/social/mail/MailService.h"

#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/MainQueue.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"
#include "net/ServerPush.h"
#include "resources/HomeEntry.h"

namespace {

// A push carries no data that is used here; it just prompts a new fetch.
const ServerPush onPushMail("onpushmail", [](const JsonNode&) { MailService::Instance().ReadSoon(); });

const bool isRefreshed = HomeEntry::AtArrival([] { MailService::Instance().UpdateData(); });

}  // namespace

MailService::MailService() {
  ReadAnew(this, [this] { UpdateData(); });
}

int MailService::CountUnread() const { return static_cast<int>(std::ranges::count_if(listMail, &MailModel::IsUnread)); }

void MailService::Changed() {
  // Sorts in descending order by unread first, then by date: an unread mail of time 100 stands
  // above a read one of time 200. Equal mails keep their order.
  std::ranges::stable_sort(listMail, std::greater(),
                           [](const MailModel& mail) { return std::pair(mail.IsUnread(), mail.dateReceive); });
  PostBadge(BadgeType::Mail, CountUnread());
  changed();
}

void MailService::UpdateData() {
  Ask(this, "area.pageUserMailHandler.getUserMail", {},
      {.inBackground = true,
       .persists = true,
       .refused = [](const JsonNode&) { ShowNoticePopup(Text("mail_error_update")); }},
      [this](const JsonNode& reply) {
        listMail = ParseList<MailModel>(reply["usermail"]);
        Changed();
      });
}

// Joins several calls into one fetch: three pushes before the next frame lead to a single
// UpdateData.
void MailService::ReadSoon() {
  if (std::exchange(isToBeRead, true)) return;
  MainQueue::PostNextFrame(this, [this] {
    // Cleared before the fetch, so that a push arriving while it is under way can schedule
    // another.
    isToBeRead = false;
    UpdateData();
  });
}

// The list may have been fetched anew since the mail was opened.
void MailService::SetState(int userMailID, MailState state) {
  const auto kept = std::ranges::find(listMail, userMailID, &MailModel::userMailID);
  // A mail that is no longer in the list is skipped, but Changed still runs.
  if (kept != listMail.end()) kept->state = state;
  Changed();
}

void MailService::ReceiveMail(const MailModel& mail, MailAction type_read, std::function<void(bool)> done) {
  constexpr int kTaken = 3, kAnswered = 5;
  Ask(this, "area.pageUserMailHandler.receiveMail",
      {{"uid", mail.userID}, {"umail_id", mail.userMailID}, {"type_read", static_cast<int>(type_read)}},
      {.result = "receive_mail",
       .refusals = {{2, "mail_not_found"},
                    {kTaken, "mail_received"},
                    {4, "mail_not_gift"},
                    {kAnswered, "mail_accepted"},
                    {6, "mail_wrong_fomat"},
                    {7, "mail_in_guild"}},
       .otherwise = "mail_error_received",
       .refused =
           [this, id = mail.userMailID, done](const JsonNode& reply) {
             const int result = reply["receive_mail"].Int();
             // Results 3 and 5 mean the mail is already dealt with, so it is marked done locally.
             // For another result, such as 2, the list is fetched again.
             if (result == kTaken || result == kAnswered) SetState(id, MailState::Done);
             else ReadSoon();  // The server's mailbox may hold something else by now.
             done(false);
           }},
      [this, id = mail.userMailID, type_read, done](const JsonNode& reply) {
        // Must come before done(true), whose callback in MailGuildPopupScene reads the guild's
        // name.
        if (reply["userguild"]) GuildUtil::Instance().Enter(reply["userguild"]);
        // Read is the one action that leaves a mail open to more; taking gifts, accepting and
        // refusing all finish it.
        SetState(id, type_read == MailAction::Read ? MailState::Read : MailState::Done);
        done(true);
      });
}

void MailService::ReceiveAllMail(Taken taken) {
  Ask(this, "area.pageUserMailHandler.receiveAllGiftsMail", {}, {.otherwise = "mail_error_received"},
      [this, taken](const JsonNode& reply) {
        const std::vector<GiftItem> gifts = ParseList<GiftItem>(reply["gifts"]);
        for (MailModel& mail : listMail) {
          // Any gifts in the reply mark every waiting gift mail as done. An empty reply changes no
          // state and leads to a new fetch below.
          if (mail.HoldsGifts() && !gifts.empty()) mail.state = MailState::Done;
        }
        Changed();
        if (gifts.empty()) ReadSoon();  // What the list still promises was taken elsewhere.
        taken(gifts);
      });
}

void MailService::DeleteMail(const std::set<int>& id_mails) {
  // The reply handler copies the ids. MailScene passes its own listDelete, which a reload may
  // clear before the reply arrives.
  Ask(this, "area.pageUserMailHandler.deleteMail",
      {{"uid", BaseUser::Instance().uid}, {"arr_umail_id", JsonNode::ListOf(id_mails)}},
      {.otherwise = "mail_error_delete"}, [this, id_mails](const JsonNode& reply) {
        // A refusal in `del_mail` leaves the local list untouched.
        if (!reply["del_mail"].Bool()) return ShowNoticePopup(Text("mail_not_mail_to_delete"));
        std::erase_if(listMail, [&](const MailModel& mail) { return id_mails.contains(mail.userMailID); });
        Changed();
      });
}
