#pragma once
// One mail.

#include <string>
#include <vector>

#include "model/items/GiftItem.h"

// The server may send other kinds. They look like plain mail, and their button asks for gifts.
enum class MailKind { Plain, Gift, GuildInvitation, Robbery };
enum class MailState { Unread, Read, Done };  // done: its gifts are taken, or it is answered

// The other player whom a mail names: in the report of a robbery, the robber.
struct AttachmentMail {
  int uid = 0;
  std::string name;
  int action = 0;

  void ParseData(const JsonNode& node);
};

struct MailModel {
  int userID = 0;
  int userMailID = 0;
  MailKind typeMail = MailKind::Plain;
  int typeReceive = 0;
  std::string title, message;
  MailState state = MailState::Unread;
  std::vector<GiftItem> gifts;
  double dateReceive = 0;  // seconds since 1970
  AttachmentMail attach;

  void ParseData(const JsonNode& node);
  bool IsUnread() const { return state == MailState::Unread; }
  // Such a mail holds names that players chose, so it is shown without markup.
  bool QuotesPlayers() const { return typeMail == MailKind::GuildInvitation || typeMail == MailKind::Robbery; }
  bool HoldsGifts() const { return typeMail == MailKind::Gift && state != MailState::Done; }
  std::string DateText() const;  // "26/12/2026 lúc 18:05:00"
  const char* Envelope() const;  // the sprite that stands for it
};
