#pragma once
// The player's mailbox: fetched at the home screen, kept fresh by pushes. It tells the player of every refusal itself.

#include <functional>
#include <set>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/social/mail/MailModel.h"

enum class MailAction { Read, TakeGifts, AcceptGuild, RefuseGuild };

class MailService : public PerPlayer<MailService> {
 public:
  // A screen wraps its own callbacks in IfAlive.
  using Taken = std::function<void(const std::vector<GiftItem>& gifts)>;

  MailService();

  void UpdateData();
  void ReadSoon();  // Reads the mailbox once, however many letters have come in this frame.
  void ReceiveMail(const MailModel& mail, MailAction type_read, std::function<void(bool isDone)> done);
  void ReceiveAllMail(Taken taken);  // `taken` isn't called after a refusal.
  void DeleteMail(const std::set<int>& id_mails);

  int CountUnread() const;

  std::vector<MailModel> listMail;  // Unread mails come first; within each group, the newest.
  Signal<> changed;

 private:
  void Changed();
  void SetState(int userMailID, MailState state);

  bool isToBeRead = false;
};
