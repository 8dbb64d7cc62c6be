/*
 * Reads a mail from the server's JSON and derives its date text and envelope sprite from the
 * parsed fields.
 */
#include "features/social/mail/MailModel.h"

#include "core/ServerTime.h"
#include "engine/text/TextTable.h"

void AttachmentMail::ParseData(const JsonNode& node) {
  uid = node["uid"].Int();
  name = node["name"].Text();
  action = node["action"].Int();
}

void MailModel::ParseData(const JsonNode& node) {
  userID = node["uid"].Int();
  userMailID = node["umail_id"].Int();
  typeMail = static_cast<MailKind>(node["type_mail"].Int());
  typeReceive = node["type_receive"].Int();
  title = node["title"].Text();
  message = node["message"].Text();
  state = static_cast<MailState>(node["state"].Int());
  dateReceive = node["time_create"].Double();
  attach.ParseData(node["attachments_data"]);
  // For an invitation the gifts node is not parsed, so `gifts` stays empty on a new model.
  if (typeMail != MailKind::GuildInvitation) gifts = ParseList<GiftItem>(node["gifts"]);
}

std::string MailModel::DateText() const {
  // The cast drops any fraction of a second.
  const DateTime date = ServerTime::dateTimeFromUnixTime(static_cast<int64_t>(dateReceive));
  return fmt::format("{} {} {}", date.Format("dd/MM/yyyy"), Text("ui_luc"), date.Format("HH:mm:ss"));
}

// The order of the tests decides: an unread gift mail gives "letter_gift", not "letter_sealed",
// and falls through to "letter_open" once done. A robbery report keeps its envelope in every
// state.
const char* MailModel::Envelope() const {
  if (HoldsGifts()) return "letter_gift";
  if (typeMail == MailKind::Robbery) return "letter_robbery";
  if (typeMail == MailKind::GuildInvitation && state != MailState::Done) return "letter_guild";
  return IsUnread() ? "letter_sealed" : "letter_open";
}
