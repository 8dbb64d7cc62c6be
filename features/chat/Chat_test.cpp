// The chat, as two players use it.

#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "features/chat/ChatData.h"
#include "features/chat/ChatList.h"
#include "features/chat/ChatService.h"
#include "features/chat/ChatWorldUI.h"
#include "features/social/friends/XaGiaoService.h"
#include "tests/TwoPlayersTest.h"

namespace {

// GetData leaves out what a channel doesn't use. The keys are joined in the order they were
// written, so this pins their order as well as their presence.
TEST(ChatModelTest, EachChannelSendsOnlyWhatItNeeds) {
  const std::pair<TypeGroup, const char*> cases[] = {{TypeGroup::OTHER, "message"},
                                                     {TypeGroup::WORLD, "room_type,message"},
                                                     {TypeGroup::PRIVATE, "room_type,message,other"},
                                                     {TypeGroup::GUILD, "room_id,room_type,message"}};
  for (const auto& [type, wanted] : cases) {
    // Every case names a recipient, yet "other" may appear for PRIVATE alone, and a room id for
    // GUILD alone.
    const JsonNode body = ChatModel{.room_type = type, .other = {5, "Bob"}}.GetData();
    std::string keys;
    for (const auto& [key, value] : body.Members()) keys += (keys.empty() ? "" : ",") + key.Text();
    EXPECT_EQ(keys, wanted);
  }
  // Numbers travel as strings, so an unset time is "0" and not 0, and unset fields are still
  // written.
  EXPECT_EQ(MessageChat().GetData().WriteForServer(),
            R"({"content":"","name":"","time":"0","uid":"0","level_vip":"0","server":"0"})");
}

// AddData sorts by time and refuses a copy. The calls come out of order on purpose: 30, 10, 20.
TEST(ChatModelTest, LinesAreKeptInOrderOfTimeAndOnlyOnce) {
  ManagerChat store;
  const auto add = [&](int type, int time, int vip = 0) {
    ChatModel line;
    // The line goes through ParseData, as one from the server does, so the test covers reading and
    // storing together.
    line.ParseData({{"room_type", type}, {"message", {{"time", time}, {"level_vip", vip}}}});
    return store.AddData(line);
  };
  EXPECT_TRUE(add(1, 30, 12) && add(1, 10, 13) && add(1, 20));
  // The first call repeats time, sender and text of a stored line. Types 7 and -1 name none of the
  // six channels, so AddData must refuse them before it looks one up.
  EXPECT_FALSE(add(1, 20) || add(7, 40) || add(-1, 40));
  std::vector<std::pair<double, int>> kept;
  for (const ChatModel& line : store.Group(TypeGroup::WORLD).list)
    kept.emplace_back(line.message.time, line.message.levelVip);
  // Times are sorted, and the VIP level shows what ParseData made of it: 12 stays 12, while 13 is
  // read as 1.
  EXPECT_EQ(kept, (decltype(kept){{10, 1}, {20, 0}, {30, 12}}));
}

// Longer phrases have to be replaced first. If "cá" went before "cá muối chua", the first case
// would end as "**** **** chua" and the phrase would never match.
TEST(ChatDataTest, PhrasesAreMaskedBeforeTheWordsInThem) {
  // The table mixes a byte order mark, a CRLF ending, blank lines, a repeated word and a quoted
  // entry. The last one stands for neo", since a doubled quote inside quotes means one.
  const ChatData table("\uFEFFcá\nmuối\r\n\ncá muối chua\naa\n*x\nBão\nbão\nbão\n\"neo\"\"\"\nrong biển\nmực\n");
  // Masks can be masked again: "muốix" becomes "****x", whose "*x" is an entry too, which gives
  // three stars and four more, seven in all. Case counts, so "BÃO" stays, and so does an accent
  // typed as a separate combining mark.
  const std::pair<const char*, const char*> cases[] = {{"ăn cá muối chua đi", "ăn **** đi"},
                                                       {"cá và cá, muối", "**** và ****, ****"},
                                                       {"aaa", "****a"},
                                                       {"muốix", "*******"},
                                                       {"Bão BÃO bão", "**** BÃO ****"},
                                                       {"ca\u0301", "ca\u0301"},
                                                       {"neo neo\"", "neo ****"},
                                                       {"", ""}};
  for (const auto& [typed, shown] : cases) EXPECT_EQ(table.CheckBlackList(typed), shown);
}

// Drives the game's screens as one player while Bob acts straight on the practice server, so both
// sides of a talk can be checked.
class ChatTest : public TwoPlayersTest {
 protected:
  // Sends as Bob, with the player as recipient. GetData drops the room and the recipient for
  // channels that don't need them, so one helper serves all types. The short run lets the line
  // reach the game.
  void BobSays(TypeGroup type, const std::string& text, int room = 0) {
    const ChatModel line{room, type, {text}, {JsonNode(player->Uid()).Int()}};
    EXPECT_EQ(AsBob("chat.chatHandler.chat", line.GetData())["code"].Int(), 200);
    Run(0.1);
  }
  void Say(const std::string& text) {
    Type("Input", text);
    Tap("BtnSent");
  }
  // Counts in the store and not on the screen, so doubled or lost lines are found even when their
  // rows are out of view.
  static int Count(TypeGroup type, const std::string& text) {
    const auto& lines = ChatService::Instance().manager.Group(type).list;
    return static_cast<int>(
        std::ranges::count_if(lines, [&](const auto& line) { return line.message.content == text; }));
  }
  static std::string Badge(BadgeType type) { return NotificationCenter::GetBadgeData(type); }
  // Captains answer whoever speaks; here they would only get in the way of counting.
  void SetUp() override {
    TwoPlayersTest::SetUp();
    JsonNode(practice->server.tables.OfServer("captains")).Remove("answers");
  }
};

// Unread lines add up over channels, and showing a tab clears its own share and no other.
TEST_F(ChatTest, WhatIsNotSeenIsCountedUntilItsTabShows) {
  BobSays(TypeGroup::WORLD, "một");
  BobSays(TypeGroup::WORLD, "[ff0000]hai[-]");
  BobSays(TypeGroup::PRIVATE, "này");
  // Two lines in the world channel and one private line, with no chat open yet.
  EXPECT_EQ(Badge(BadgeType::Chat), "3");
  Open("ChatScene");
  // Another player's colour codes must be shown as typed, not obeyed.
  EXPECT_EQ(Read("item_1/message"), "[ff0000]hai[-]");
  // The line was pushed before the screen opened, and the history brings it again. AddData has to
  // recognise the copy.
  EXPECT_EQ(Count(TypeGroup::WORLD, "một"), 1);
  BobSays(TypeGroup::WORLD, "ba");
  EXPECT_EQ(Read("item_1/message"), "ba");
  // The world tab is in view, so "ba" is seen at once and the private line alone remains.
  EXPECT_EQ(Badge(BadgeType::Chat), "1");
  Tap("BtnPrivate");
  EXPECT_EQ(Badge(BadgeType::Chat), "0");

  Open("MailScene");  // covers the chat
  BobSays(TypeGroup::PRIVATE, "còn đó không");
  // The private tab is still the chosen one, but a covered screen shows nothing, so the line
  // counts as unread until the player comes back.
  EXPECT_EQ(Badge(BadgeType::ChatPrivate), "1");
  Tap("BackBtn");
  EXPECT_EQ(Badge(BadgeType::ChatPrivate), "0");
  EXPECT_EQ(Read("item_1/message"), "còn đó không");
}

// A line leaves the field when it has been sent, not when the button is tapped.
TEST_F(ChatTest, RefusedLinesStayInTheBox) {
  Open("ChatScene");
  Say("");
  EXPECT_EQ(Read("textLb"), Text("chat_not_enter_content"));
  Tap("CloseBtn");
  // The player is in no guild and has picked nobody to talk to. The first element is a full
  // std::pair so that the braces of the second can take its type.
  for (const auto& [tab, why] : {std::pair("BtnGuild", "chat_not_join_guild"), {"BtnPrivate", "chat_not_selected"}}) {
    Tap(tab);
    Say("a");
    EXPECT_EQ(Notice(), Text(why));
  }
  Tap("BtnWorld");
  // The refusal hits one request, so the later attempt can succeed.
  Console("trick refuse chat.chatHandler.chat");
  Say("ơi");
  EXPECT_EQ(Notice(), Text("chat_send_error"));
  // The text is still in the field and is sent again without typing. This attempt comes too soon
  // after the last and is turned down as well.
  Tap("BtnSent");
  EXPECT_EQ(Notice(), Text("msg_thoi_gian_chat_cach_nhau", 10));
  EXPECT_TRUE(bobHeard.empty());
  // After the pause the same text goes through, the field is emptied and Bob hears it once.
  Run(3);
  Tap("BtnSent");
  EXPECT_EQ(Read("item_1/message"), "ơi");
  EXPECT_EQ(Read("Input"), "");
  EXPECT_EQ(bobHeard.size(), 1u);
}

// Tapping someone's bubble makes that person the recipient, in place of the one the screen was
// opened with.
TEST_F(ChatTest, APrivateLineGoesToWhomTheScreenNames) {
  Open("ChatScene", OtherChat{9001, "Muối", TypeGroup::PRIVATE});
  EXPECT_EQ(Read("namePrivate"), "Nói với Muối:");
  BobSays(TypeGroup::PRIVATE, "này");
  Tap("item_1/bubble");
  Tap("BtnPopupAddFriend");
  EXPECT_EQ(Notice(), Text("friend_msg_add_friend"));
  // The recipient was Muối until the tap on Bob's bubble.
  EXPECT_EQ(Read("namePrivate"), "Nói với Bob:");
  Say("gì đấy");
  // Above the player's own private line stands the recipient, not the sender. ItemChat::ShowSender
  // makes that text.
  EXPECT_EQ(Read("item_1/userName"), "Nói với Bob");
  ASSERT_EQ(bobHeard.size(), 1u);
  EXPECT_EQ(bobHeard[0]["message"]["content"].Text(), "gì đấy");
  Tap("item_1/bubble");
  // ItemChat::OnClickItem stops here for the player's own line, so the recipient can't become the
  // player.
  EXPECT_EQ(Notice(), Text("chat_unable_chat_yourself."));
}

// Other clients may send lines that the field here wouldn't allow. ItemChat folds and shortens
// them so that one row can't push the others out of view.
TEST_F(ChatTest, NoLineOfAnotherPlayerBlanksTheRoom) {
  Open("ChatScene");
  BobSays(TypeGroup::WORLD, "chào");
  // The first text has 150 characters, 148 of them line breaks, and must shrink to "a b". The
  // second is far beyond ItemChat's limit of 200.
  for (const std::string& text : {"a" + std::string(148, '\n') + "b", std::string(6000, 'x')}) {
    ChatModel line = ChatService::Instance().manager.Group(TypeGroup::WORLD).list.back();
    line.message.content = text;
    // A later time makes the copy the newest line, so the next round's list.back() is this one.
    line.message.time += 1000;
    ChatService::Instance().manager.AddData(line);
    // AddData on the store tells nobody, so the screen has to be called by hand.
    ChatService::Instance().onMessage();
    Run();
  }
  EXPECT_TRUE(IsShown("=a b"));
  EXPECT_TRUE(IsShown("=chào"));
}

// New lines and a history read anew must leave the view where the reader put it. A button leads
// down to what has come meanwhile.
TEST_F(ChatTest, WhoReadsAboveIsNotThrownToTheNewest) {
  Open("ChatScene");
  for (int i = 0; i < 60; ++i) BobSays(TypeGroup::WORLD, std::to_string(i));
  const ChatList& list = *Screens().GetRoot("ChatScene")->GetBelow<ChatList>();
  Drag("wrapper", 0, -300);
  Run(2);
  const float place = list.Offset();
  BobSays(TypeGroup::WORLD, "mới");
  EXPECT_EQ(list.Offset(), place);
  // Over sixty lines are stored, but rows exist just for the part around the view.
  EXPECT_LT(list.Content().Children().size(), 16u);
  practice->DropLines();  // afterwards the history is read anew, which has fewer lines
  Run(10);
  EXPECT_EQ(list.Offset(), place);
  Tap("newLines");
  EXPECT_EQ(Read("item_1/message"), "mới");
  EXPECT_FALSE(IsShown("newLines"));
}

// In a taller window less is left to scroll, so an offset that was valid may now lie beyond the
// end and has to be brought back to it.
TEST_F(ChatTest, AWindowThatGrowsShowsNothingBelowTheNewestLine) {
  Open("ChatScene");
  for (int i = 0; i < 60; ++i) BobSays(TypeGroup::WORLD, std::to_string(i));
  const ChatList& list = *Screens().GetRoot("ChatScene")->GetBelow<ChatList>();
  Drag("wrapper", 0, -100);
  Run(2);
  // The list must stand above its end first, or the growth below would prove nothing.
  ASSERT_LT(list.Offset(), list.Range());
  // The height grows by 440 over the 960 restored below, more than the 100 that was dragged, so
  // the old offset can't stay.
  World::SetSize({640, 1400});
  Run(0.1);
  EXPECT_FLOAT_EQ(list.Offset(), list.Range());
  // The size belongs to the whole world and not to this test, so it is put back for the next one.
  World::SetSize({640, 960});
}

// Older rows are added while the player scrolls up, which must not shift what is in view.
TEST_F(ChatTest, WhoReadsUpComesToTheOldestLineWithoutAJump) {
  constexpr int kLines = 180;
  Open("ChatScene");
  for (int i = 0; i < kLines; ++i) {
    // The lines go straight into the store. Their times differ by one, which a double still holds
    // exactly at this size, so their order is certain.
    ChatService::Instance().manager.AddData(
        {.room_type = TypeGroup::WORLD, .message = {std::to_string(i), "Bob", 1e15 + i, 7}});
  }
  ChatService::Instance().onMessage();
  const ChatList& list = *Screens().GetRoot("ChatScene")->GetBelow<ChatList>();
  // Rows added above change both the offset and the range, so the place is measured from the
  // newest line, which stays put.
  const auto fromNewest = [&] { return list.Range() - list.Offset(); };
  while (!IsShown(fmt::format("item_{}", kLines))) {
    const float before = fromNewest();
    Drag("wrapper", 0, -300);
    Run(2);
    // Each drag has to gain ground, which also ends the loop if scrolling gets stuck, and by less
    // than two heights of the view, or lines would be skipped.
    ASSERT_GT(fromNewest(), before);
    ASSERT_LT(fromNewest(), before + 2 * list.size.y);
  }
  // Items are numbered from the newest, so the last number belongs to the first line, "0".
  EXPECT_EQ(Read(fmt::format("item_{}/message", kLines)), "0");
}

// A refused history must not count as fetched, and a channel's lines must go when its room
// changes.
TEST_F(ChatTest, AHistoryIsAskedForAgainAfterAFailureAndForAnotherGuild) {
  const auto join = [&](int guild) {
    Console(fmt::format("guild {} {}", player->Uid(), guild));
    Run();
    Tap("BtnGuild");
  };
  Console("trick refuse chat.chatHandler.getLastestMessage");
  Open("ChatScene");
  EXPECT_FALSE(IsShown("item_1"));
  join(1);
  Say("bí mật");
  Tap("BtnWorld");
  // Coming back to the tab asks again, and this time the history arrives.
  EXPECT_TRUE(IsShown("item_1"));
  join(2);
  EXPECT_TRUE(IsShown("item_1"));
  // Both guilds use the same channel of the store, so the first one's lines must have been
  // cleared.
  EXPECT_EQ(Count(TypeGroup::GUILD, "bí mật"), 0);
  Console("guild all 0");
  Run();
  EXPECT_FALSE(IsShown("item_1")) << "nothing is left of a guild that the player has left";
}

// Lines missed during a silent break come from the history later, without doubling what was there
// already.
TEST_F(ChatTest, AfterALostLineNothingIsMissingAndNothingComesTwice) {
  XaGiaoService::Instance().GetXaGiaoBadge();  // as at the home screen
  Open("ChatScene");
  Tap("BtnPrivate");
  BobSays(TypeGroup::WORLD, "trước");
  // The server now has nobody to push to, so the next two lines exist on its side alone.
  player->online = {};  // the line is dead, and the game doesn't know yet
  BobSays(TypeGroup::WORLD, "giữa");
  BobSays(TypeGroup::PRIVATE, "đâu rồi");
  ChatService::Instance().privateChat = OtherChat{JsonNode(bob->Uid()).Int(), "Bob"};
  // Bob gets the line but the answer is lost, so the game can't know whether it was delivered.
  Console("trick drop chat.chatHandler.chat");
  Say("đây");
  EXPECT_EQ(Notice(), Text("chat_private_unknown"));
  Run(8);
  // "trước" and "giữa" are unread. "đâu rồi" isn't counted, as the private tab is open.
  EXPECT_EQ(Badge(BadgeType::Chat), "2");
  EXPECT_EQ(Count(TypeGroup::WORLD, "trước"), 1);
  EXPECT_EQ(Count(TypeGroup::WORLD, "giữa"), 1);
  EXPECT_EQ(Count(TypeGroup::PRIVATE, "đâu rồi"), 1);
  EXPECT_EQ(Count(TypeGroup::PRIVATE, "đây"), 0) << "nobody can tell the game that it has arrived";
  EXPECT_EQ(bobHeard.size(), 1u);
}

// The first attempt to come back is cut, so the line has to wait for a later one. It can then
// return both as the player's own and in the history.
TEST_F(ChatTest, ALineThatWaitedForTheConnectionShowsOnce) {
  Open("ChatScene");
  Type("Input", "đây");
  Console("trick cut connector.entryHandler.entry");
  practice->DropLines();
  Tap("BtnSent");
  Run(8);
  EXPECT_EQ(Count(TypeGroup::WORLD, "đây"), 1);
}

// The newest line arrives before the history that holds an older, missed one. Counting just what
// is newer than the last line heard would lose "giữa".
TEST_F(ChatTest, WhatWasSaidAroundABrokenConnectionCountsOnce) {
  BobSays(TypeGroup::WORLD, "trước");
  player->online = {};
  BobSays(TypeGroup::WORLD, "giữa");
  Console("trick late chat.chatHandler.getLastestMessage 1 4");
  practice->DropLines();
  Run(2);
  BobSays(TypeGroup::WORLD, "sau");
  // "trước" and "sau" so far. The late history then adds "giữa" and must not count the other two
  // again.
  EXPECT_EQ(Badge(BadgeType::Chat), "2") << "the history isn't there yet";
  Run(6);
  EXPECT_EQ(Badge(BadgeType::Chat), "3");
}

// The refusal meets the request made after reconnecting. The gap stays for a moment, then a second
// attempt fills it.
TEST_F(ChatTest, WhatWasMissedIsReadAgainAfterARefusal) {
  Open("ChatScene");
  player->online = {};
  BobSays(TypeGroup::WORLD, "giữa");
  Console("trick refuse chat.chatHandler.getLastestMessage");
  practice->DropLines();
  Run(2);
  EXPECT_EQ(Count(TypeGroup::WORLD, "giữa"), 0);
  Run(6);
  EXPECT_EQ(Count(TypeGroup::WORLD, "giữa"), 1);
}

// With "drop" the line reaches the server and the answer is lost, so the text must go. With "cut"
// the line never arrives, so the text must stay for another try.
TEST_F(ChatTest, ALineThatHasArrivedWithoutAnAnswerLeavesTheBox) {
  Open("ChatScene");
  for (const auto& [trick, left] : {std::pair("drop", ""), {"cut", "đây"}}) {
    // Keeps the two lines far enough apart that the second isn't refused for haste.
    Run(10);
    Console(fmt::format("trick {} chat.chatHandler.chat", trick));
    Say("đây");
    Run(8);
    EXPECT_EQ(Read("Input"), left) << trick;
  }
  EXPECT_EQ(Count(TypeGroup::WORLD, "đây"), 1);
}

// An empty list has three causes: still loading, which shows no text, a refused history, and a
// room where nobody spoke. GroupChat tells them apart.
TEST_F(ChatTest, ALateOrRefusedHistoryDoesNotSayThatNobodyHasSpoken) {
  Console("trick late chat.chatHandler.getLastestMessage 1 4");
  Open("ChatScene");
  EXPECT_FALSE(IsShown("emptyLb"));
  Run(5);
  EXPECT_TRUE(IsShown("item_1"));
  SetLevel(21);
  Console(fmt::format("guild {} 1", player->Uid()));
  Run();
  Console("trick refuse chat.chatHandler.getLastestMessage");
  Tap("BtnGuild");
  EXPECT_EQ(Read("emptyLb"), Text("chat_no_history"));
}

// The lines take 1.3 seconds to come, longer than the latency, so the history lands among them. It
// must neither wipe those already pushed nor add them twice.
TEST_F(ChatTest, ABusyRoomOpensAtOnceAndLosesNoLine) {
  BobSays(TypeGroup::WORLD, "cũ");
  practice->latency = 0.5;
  Start("EmptyScene");
  Screens().AddScreen("ChatScene");
  for (int line = 0; line < 13; ++line) BobSays(TypeGroup::WORLD, std::to_string(line));
  EXPECT_EQ(Count(TypeGroup::WORLD, "cũ"), 1);
  Run(2);
  for (int line = 0; line < 13; ++line) EXPECT_EQ(Count(TypeGroup::WORLD, std::to_string(line)), 1) << line;
}

// Follows a boss room's panel from joining to leaving: its rows, its two sizes and the notice of
// the kill.
TEST_F(ChatTest, ThePanelOfARoomGrowsAndTellsOfTheLastHit) {
  constexpr int kRoom = 77;
  ChatService& service = ChatService::Instance();
  service.JoinRoom(kRoom, TypeGroup::BOSSWORLD);
  // Bob joins the same room by a direct request, so that he can speak there later.
  AsBob("chat.chatHandler.joinRoom", {{"room_id", kRoom}, {"room_type", 5}});
  Start("EmptyScene");
  Open("ChatWorldPopup", "12");
  const Object& popup = *Screens().GetRoot("ChatWorldPopup");
  popup.GetBelow<ChatWorldUI>()->SetData(kRoom, TypeGroup::BOSSWORLD);
  Say("đánh");
  Say("đánh nữa");
  EXPECT_EQ(Read("item_1/server"), "S1");
  EXPECT_FALSE(IsEnabled("ThuGonBtn"));
  for (int i = 0; i < 6; ++i) BobSays(TypeGroup::BOSSWORLD, std::to_string(i), kRoom);
  // The very late time sorts the notice after all spoken lines, which makes it item_1.
  Push("onglobalboss", {{"user_last_hit", {{"team_name", "Bob"}, {"time_kill_boss", 9e15}}}});
  EXPECT_EQ(Read("item_1/notifyLb"), Text("chat_kill_boss", "Bob"));
  // Lines of such a room never enter the chat's unread count.
  EXPECT_EQ(Badge(BadgeType::Chat), "0");

  EXPECT_FALSE(IsShown("item_11"));
  // The button switches between the two sizes: the large one reaches item_11, the small one
  // doesn't.
  Tap("ThuGonBtn");
  EXPECT_TRUE(IsShown("item_11"));
  Tap("ThuGonBtn");
  EXPECT_TRUE(IsShown("item_1") && !IsShown("item_11"));
  Tap("BtnBack");
  // Going back leaves the room on the server and also empties its channel in the store.
  EXPECT_FALSE(player->Part("rooms").Has("5"));
  EXPECT_EQ(Count(TypeGroup::BOSSWORLD, "đánh"), 0);
}

// Membership is checked on the server's side, as the game may believe it is in a room when it
// isn't.
TEST_F(ChatTest, ARoomIsJoinedAgainAfterALostConnectionAndAfterARefusal) {
  constexpr int kRoom = 77;
  ChatService& service = ChatService::Instance();
  const auto isIn = [this] { return player->Part("rooms")["5"].Int() == kRoom; };
  Console("trick refuse chat.chatHandler.joinRoom");
  service.JoinRoom(kRoom, TypeGroup::BOSSWORLD);
  Start("EmptyScene");
  Open("ChatWorldPopup", "12");
  Screens().GetRoot("ChatWorldPopup")->GetBelow<ChatWorldUI>()->SetData(kRoom, TypeGroup::BOSSWORLD);
  Run();
  EXPECT_FALSE(isIn());
  EXPECT_EQ(Read("emptyLb"), Text("chat_no_history"));
  // Speaking makes up for the refused join: the player enters the room and the line still gets
  // through.
  Say("đánh");
  EXPECT_TRUE(isIn());
  EXPECT_EQ(Read("item_1/message"), "đánh");

  practice->DropLines();
  Run(10);
  EXPECT_TRUE(isIn());
  AsBob("chat.chatHandler.joinRoom", {{"room_id", kRoom}, {"room_type", 5}});
  // Being listed in the room isn't enough; the line shows that pushes reach the player again.
  BobSays(TypeGroup::BOSSWORLD, "còn đó không", kRoom);
  EXPECT_EQ(Read("item_1/message"), "còn đó không");
}

// The second line follows too fast and is refused. The field keeps both its text and the keyboard,
// so typing goes on without another tap.
TEST_F(ChatTest, ALineThatIsRefusedForHasteLeavesTheKeysToTheField) {
  Open("ChatScene");
  for (const char* line : {"một", "hai"}) {
    Tap("Input");
    Touch::Handle({.kind = InputEvent::Kind::Text, .text = line});
    Touch::Handle({.kind = InputEvent::Kind::Key, .text = "Return"});
    Run();
  }
  // No tap comes before this text, so it lands in the field only if the focus was kept.
  Touch::Handle({.kind = InputEvent::Kind::Text, .text = " ba"});
  EXPECT_EQ(Read("Input"), "hai ba");
}

}  // namespace
