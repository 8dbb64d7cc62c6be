// The mailbox and its popups, as a player uses them.

#include "core/NotificationCenter.h"
#include "dev/Hand.h"
#include "engine/scene/Object.h"
#include "features/social/mail/MailService.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "practice/Features.h"
#include "tests/PayingTest.h"
#include "tests/TwoPlayersTest.h"

namespace {

// Each begins with the welcome mail, which holds 100 gold.
class MailTest : public TwoPlayersTest {
 protected:
  // The letter comes from the server's own table of captains. The run afterwards gives it time to
  // reach the mailbox before the test goes on.
  void Write(const char* letter) {
    constexpr int kOfLastGuild = 9030;
    Run();
    SendLetter(*player, practice->server.tables.OfServer("captains")["letters"][letter], kOfLastGuild);
    Run(0.2);
  }
  // Reads the mailbox before the screen opens, so that the rows are there to be tapped.
  void OpenMailbox() {
    MailService::Instance().UpdateData();
    Open("MailScene");
  }
  // The badge holds text, so tests compare it with "2" and not with 2.
  static std::string Unread() { return NotificationCenter::GetBadgeData(BadgeType::Mail); }
};

// Two mails are unread at first, the letter and the older welcome mail. Closing the letter reads
// it, which moves the welcome mail up to row 0; closing that one changes nothing, as its gold
// still waits.
TEST_F(MailTest, ClosingReadsAMailButLeavesGiftsWaiting) {
  Write("advice");
  OpenMailbox();
  EXPECT_EQ(Unread(), "2");
  Tap("wrapper/0/btn");
  Tap("CloseBtn");
  EXPECT_EQ(Read("wrapper/0/titleMail"), "Chào mừng thuyền trưởng!") << "the unread come first";
  Tap("wrapper/0/btn");
  Tap("CloseBtn");
  EXPECT_EQ(Unread(), "1");

  const int gold = BaseUser::Instance().coin;
  Tap("wrapper/0/btn");
  Write("advice");  // replaces the list below the open popup
  // Row 0 now belongs to the new letter, but the popup must still take the gold of the welcome
  // mail it was opened with.
  Tap("btnOk");
  EXPECT_EQ(BaseUser::Instance().coin, gold + 100);
  // The one left is the letter that has just come.
  EXPECT_EQ(Unread(), "1");
  // The order is now the new letter, the first letter, then the welcome mail, which is the older
  // of the two read ones.
  Tap("wrapper/2/btn");
  EXPECT_EQ(Read("btnOk"), Text("ui_da_nhan"));
  EXPECT_FALSE(IsEnabled("btnOk") || IsShown("parcel"));
}

// The server refuses with receive_mail=3, as for gifts that were already taken. The mail must then
// count as received here too, or it would wait for gifts that can't be had.
TEST_F(MailTest, WhatWasTakenElsewhereNoLongerWaits) {
  OpenMailbox();
  EXPECT_EQ(Unread(), "1");
  Console("trick refuse area.pageUserMailHandler.receiveMail 1 receive_mail=3");
  Tap("wrapper/0/btn");
  Tap("btnOk");
  EXPECT_EQ(Notice(), Text("mail_received"));
  EXPECT_EQ(Unread(), "0");
  EXPECT_FALSE(IsShown("wrapper/0/iconMail"));
}

// The letter is made here and handed straight to the popup, so it needs no place in the mailbox.
// Twelve parcels have to share the room, but may not shrink to 0.7 or less.
TEST_F(MailTest, TwelveGiftsStayLargeEnoughForTheirNumbers) {
  MailModel letter;
  letter.typeMail = MailKind::Gift;
  letter.gifts.assign(12, {GiftItemType::Silver, 0, 25'000});
  Open("MailPopupScene", letter);
  Run(2);
  EXPECT_GT(Hand::Find("item_12")->Parent()->scale.x, 0.7f);
  EXPECT_EQ(Read("btnOk"), Text("ui_nhan"));
}

// Three mails are unread, and two of them hold gifts. The first tap is refused and leaves 3; the
// second takes both gifts and leaves the plain letter, 1; the third finds nothing more to take.
TEST_F(MailTest, TakingAllTellsFailureFromNothingToTake) {
  Write("friendship");
  Write("advice");
  OpenMailbox();
  Console("trick refuse area.pageUserMailHandler.receiveAllGiftsMail");
  for (const auto& [notice, unread] :
       {std::pair("mail_error_received", "3"), {"mail_receive_all", "1"}, {"mail_received_all", "1"}}) {
    Tap("ReceiveAll");
    EXPECT_EQ(Notice(), Text(notice));
    EXPECT_EQ(Top(), "MailScene");
    EXPECT_EQ(Unread(), unread);
  }
}

// Eleven mails in all: nine letters in rows 0 to 8, then the robbery, then the welcome mail.
TEST_F(MailTest, DeletingAsksOnlyAboutWhatWouldBeLost) {
  Write("robbery");
  for (int i = 0; i < 9; ++i) Write("advice");
  OpenMailbox();
  Tap("btnDelete");
  EXPECT_EQ(Notice(), Text("mail_chose_mail_before_delete"));
  Tap("wrapper/0/checkBox");
  Tap("wrapper/8/checkBox");  // the first row is used again meanwhile
  Tap("btnDelete");
  // Two plain letters go without a question, 11 - 2 = 9.
  EXPECT_EQ(Unread(), "9");

  // The choice now includes the gifts and the robbery, so the question has to name both.
  // Cancelling must leave all nine.
  Tap("ChoseAll");
  Tap("btnDelete");
  EXPECT_TRUE(IsShown("=" + Text("mail_notify_before_delete", Text("ui_qua,") + Text("ui_thu_thong_bao_cuop"))));
  Tap("cancelBtn");
  EXPECT_EQ(Unread(), "9");
  Tap("btnDelete");
  Tap("acceptBtn");
  EXPECT_EQ(player->Part("mail")["list"].Size(), 0u);
  EXPECT_FALSE(IsShown("btnDelete"));
}

// The player starts without a guild and holds two invitations. Accepting one must make the other
// useless, but it can still be turned down.
TEST_F(MailTest, AnInvitationLeadsIntoOneGuild) {
  Write("invitation");
  Write("invitation");
  OpenMailbox();
  GuildUtil::Own() = {};
  Tap("wrapper/0/btn");
  Tap("acceptBtn");
  EXPECT_EQ(Read("textLb"), Text("mail_accept_guild", "Dừa Xiêm"));
  Tap("CloseBtn");
  EXPECT_EQ(GuildUtil::Own().uguild_id, 6);

  // The accepted invitation has sunk below the unread ones, so row 0 is now the second one.
  Tap("wrapper/0/btn");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("mail_in_guild"));
  EXPECT_EQ(Top(), "MailScene");
  Tap("wrapper/0/btn");
  Tap("cancelBtn");
  // The welcome mail is the last unread one and takes row 0, so row 1 is an invitation that was
  // answered.
  Tap("wrapper/1/btn");
  EXPECT_TRUE(IsShown("ReceivedBtn") && !IsShown("acceptBtn"));
}

// The first reading after the letter fails. No popup may disturb the player, and a later reading
// has to bring the letter by itself.
TEST_F(MailTest, ALetterComesInSilenceThoughTheServerRefusesItAtFirst) {
  OpenMailbox();
  Console("trick refuse area.pageUserMailHandler.getUserMail");
  Write("advice");
  Run();
  EXPECT_EQ(Top(), "MailScene");
  Run(3);
  EXPECT_EQ(Unread(), "2");
}

TEST_F(MailTest, WhatCameWhileTheLineWasDownComesOnce) {
  OpenMailbox();
  // The server no longer has a connection to tell of the letter, so it has to come with the next
  // reading of the mailbox.
  player->online = {};
  Write("advice");
  // The gifts are given, but the reply is lost. The gold must then be counted once, both at the
  // server and on the screen.
  Console("trick drop area.pageUserMailHandler.receiveAllGiftsMail");
  const int gold = BaseUser::Instance().coin;
  Tap("ReceiveAll");
  Run(10);
  EXPECT_EQ(MailService::Instance().listMail.size(), 2u);
  EXPECT_EQ(Unread(), "1");
  EXPECT_EQ(player->Count(GiftItemType::Gold), gold + 100);
  EXPECT_EQ(BaseUser::Instance().coin, gold + 100);
}

void InTheMailbox(PayingTest& t) {
  MailService::Instance().UpdateData();
  t.Open("MailScene");
}

// The welcome mail is the only one here, so taking its gold leaves none unread.
void NothingIsUnread(PayingTest&) { EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Mail), "0"); }

// A row holds a name, the route that is asked, the button that asks it, the way to that button and
// what must hold afterwards.
const PayingAction kActions[] = {
    {"TakeGifts", "area.pageUserMailHandler.receiveMail", "btnOk",
     [](PayingTest& t) {
       // The button that takes the gifts of one mail is in its popup, so the mail has to be opened
       // first.
       InTheMailbox(t);
       t.Tap("wrapper/0/btn");
     },
     NothingIsUnread},
    {"TakeAll", "area.pageUserMailHandler.receiveAllGiftsMail", "ReceiveAll", InTheMailbox, NothingIsUnread},
};
PAYING_ACTIONS(Mail, kActions);

}  // namespace
