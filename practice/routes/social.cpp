// Mail and friends.

#include "engine/Clock.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kPlainMail = 0, kGiftMail = 1;
// kDone means that the gifts were taken; reading alone leads no further than kRead.
constexpr int kUnread = 0, kRead = 1, kDone = 2;

// Newest first.
JsonNode Mailbox(Account& a) {
  // The list is created at first use and stored in the account. Callers get that stored list, so a
  // state set on one of its mails is kept.
  JsonNode part = a.Part("mail");
  if (!part["list"]) part.Set("list", JsonNode::NewList());
  return part["list"];
}

JsonNode GetUserMail(Account& a, const JsonNode&) { return {{"usermail", Mailbox(a)}}; }

constexpr int kMailDone = 1, kMailUnknown = 2, kMailTaken = 3, kMailEmpty = 4;

// One route for two actions: type_read 1 takes the gifts, any other value only marks the mail as
// read.
JsonNode ReceiveMail(Account& a, const JsonNode& body) {
  constexpr int kTakeGifts = 1;
  const JsonNode box = Mailbox(a);
  const auto found = std::ranges::find_if(
      box.Items(), [&](const JsonNode& mail) { return mail["umail_id"].Int() == body["umail_id"].Int(); });
  if (found == box.Items().end()) return {{"receive_mail", kMailUnknown}};
  JsonNode mail = *found;
  if (body["type_read"].Int() != kTakeGifts) {
    // Only an unread mail changes. Setting kRead on a finished one would make its gifts available
    // again.
    if (mail["state"].Int() == kUnread) mail.Set("state", kRead);
    return {{"receive_mail", kMailDone}, {"gifts", JsonNode::NewList()}};
  }
  // The type is tested before the state, so a plain mail answers kMailEmpty whether it was read or
  // not.
  if (mail["type_mail"].Int() != kGiftMail) return {{"receive_mail", kMailEmpty}};
  if (mail["state"].Int() == kDone) return {{"receive_mail", kMailTaken}};
  a.Give(mail["gifts"]);
  mail.Set("state", kDone);
  return {{"receive_mail", kMailDone}, {"gifts", mail["gifts"]}};
}

JsonNode ReceiveAllGiftsMail(Account& a, const JsonNode&) {
  JsonNode gifts = JsonNode::NewList();
  for (JsonNode mail : Mailbox(a).Items()) {
    // Finished mails are skipped, so a repeated call gives nothing twice and answers an empty
    // list.
    if (mail["type_mail"].Int() != kGiftMail || mail["state"].Int() == kDone) continue;
    a.Give(mail["gifts"]);
    for (const JsonNode& gift : mail["gifts"].Items()) gifts.Add(gift);
    mail.Set("state", kDone);
  }
  return {{"gifts", gifts}};
}

JsonNode DeleteMail(Account& a, const JsonNode& body) {
  // The mails to keep go into a new list, so nothing is removed from the stored one while it is
  // being walked, and the order stays. Ids that match no mail have no effect.
  JsonNode kept = JsonNode::NewList();
  for (const JsonNode& mail : Mailbox(a).Items()) {
    const bool named = std::ranges::any_of(body["arr_umail_id"].Items(),
                                           [&](const JsonNode& id) { return id.Int() == mail["umail_id"].Int(); });
    if (!named) kept.Add(mail);
  }
  // Must be worked out before the new list is stored; afterwards both sizes would be equal.
  const bool deleted = kept.Size() < Mailbox(a).Size();
  a.Part("mail").Set("list", kept);
  return {{"del_mail", deleted}};
}

JsonNode GetRequestFriendCount(Account& a, const JsonNode&) {
  return {{"count", a.Part("friends")["requests"].Size()}};
}

const Routes routes = {
    {"area.pageUserMailHandler.getUserMail", GetUserMail},
    {"area.pageUserMailHandler.receiveMail", ReceiveMail},
    {"area.pageUserMailHandler.receiveAllGiftsMail", ReceiveAllGiftsMail},
    {"area.pageUserMailHandler.deleteMail", DeleteMail},
    {"area.pageSocialHandler.getRequestFriendCount", GetRequestFriendCount},
};

}  // namespace

// The new mail starts a fresh list and the older ones follow, which keeps the order that Mailbox
// promises.
void SendMail(Account& a, std::string_view title, std::string_view text, const JsonNode& gifts) {
  JsonNode part = a.Part("mail");
  // The last id is stored apart from the mails, so deleting one does not free its number: after
  // mail 7 is deleted, the next is still 8.
  const int id = part["last_id"].Int() + 1;
  JsonNode list = JsonNode::NewList();
  list.Add({{"uid", a.user["uid"]},
            {"umail_id", id},
            {"type_mail", gifts.Size() ? kGiftMail : kPlainMail},
            {"type_receive", 0},
            {"title", title},
            {"message", text},
            {"state", kUnread},
            {"time_create", Clock::UtcMilliseconds() / 1000},
            {"gifts", gifts ? gifts : JsonNode::NewList()},
            {"attachments_data", JsonNode::NewObject()}});
  for (const JsonNode& older : part["list"].Items()) list.Add(older);
  part.Set("list", list).Set("last_id", id);
  // Sent last, so that a client that asks for its mail on this signal finds the new one.
  a.Push("onpushmail", JsonNode::NewObject());
}
