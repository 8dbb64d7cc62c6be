// Settings, account and top-up, as a player uses them.

#include <set>

#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "entry/settings/BaoLoiScene.h"
#include "entry/settings/MiniMusicWidget.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "practice/LocalPractice.h"
#include "resources/Volume.h"
#include "tests/PayingTest.h"

namespace {

constexpr int kRenameCard = 66;

class SettingsTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
  }
  // Serves each screen whose confirming button is named acceptBtn, and returns the notice that the
  // press brought up.
  std::string Send(std::string_view field, std::string_view text) {
    Type(field, text);
    Tap("acceptBtn");
    return Notice();
  }
};

// The cards are counted down through the whole test: three are given, the first rename leaves
// cards + 2, the second cards + 1, and the last one uses up the only card that remains.
TEST_F(SettingsTest, ATeamGetsAnotherNameForOneCard) {
  BaseUser& user = BaseUser::Instance();
  const std::string before = user.name;
  const int cards = player->Count(GiftItemType::Item, kRenameCard);
  player->Give(GiftItemType::Item, 3, kRenameCard);
  practice->server.TellChanges();
  Open("DoiTenScene");
  // Each name breaks another rule: blank, two letters, unwelcome content, and 21 letters. Letters
  // are counted and not bytes, since "Tí" takes three bytes in UTF-8 and is still too short for a
  // minimum of three.
  const struct {
    const char* typed;
    const char* notice;
  } refused[] = {{"  ", "setting_msg_not_entered_team_name"},
                 {"Tí", "msg_ten_doi_toi_thieu_3_ki_tu"},
                 {"Mây Trời", "rename_team_contains_invalid_word"},
                 {"HảiÂuTrắngBayQuaBiểnĐ", "only_max_20_characters"}};
  for (const auto& [typed, notice] : refused) {
    EXPECT_EQ(Send("inputTeamName", typed), Text(notice)) << typed;
  }
  EXPECT_EQ(user.name, before);

  // The blanks around a name must go before it is measured: 23 characters are typed here, and the
  // 20 that remain are just allowed.
  EXPECT_EQ(Send("inputTeamName", "  HảiÂuTrắngBayQuaBiển "), Text("rename_success"));  // 20 letters
  EXPECT_EQ(user.name, "HảiÂuTrắngBayQuaBiển");
  EXPECT_EQ(Read("inputTeamName"), "");
  // The practice player, the bag of the client and the label have to agree on the cards that are
  // left.
  EXPECT_EQ(player->Count(GiftItemType::Item, kRenameCard), cards + 2);
  EXPECT_EQ(user.bag.GetTotalQuantityItem<OtherItem>(kRenameCard), cards + 2);
  EXPECT_EQ(Read("labelCards"), Text("settings_rename_cards", cards + 2));

  // The rename is carried out although the exchange is disturbed, as the card count shows. The
  // screen has to catch up within the time that Run lets pass, both in its label and by emptying
  // the field.
  Console("trick drop area.userHandler.changeTeamNameByItem");
  Send("inputTeamName", "Sóng");
  Run(8);
  EXPECT_EQ(Read("labelCards"), Text("settings_rename_cards", cards + 1));
  EXPECT_EQ(Read("inputTeamName"), "") << "the next press would cost another card";

  // cards + 1 are left by now, so taking away cards leaves exactly one for the last rename.
  player->Take(GiftItemType::Item, cards, kRenameCard);
  practice->server.TellChanges();
  Console("trick refuse area.userHandler.changeTeamNameByItem 1 result=1");  // a success that names no totals
  EXPECT_EQ(Send("inputTeamName", "Gió"), Text("rename_success"));
  EXPECT_FALSE(user.bag.GetItemById<OtherItem>(kRenameCard)) << "no empty stack is left in the bag";
}

TEST_F(SettingsTest, ReportsNeedAVipAndFiveMinutesBetweenThem) {
  BaseConfig::Instance().configFeatureGame.vipReportError = 10;
  BaseUser::Instance().vip = 9;
  Open("BaoLoiScene");
  EXPECT_EQ(Send("inputBug", "Cướp biển đứng yên"), Text("setting_report_bug_vip_require", 10));
  EXPECT_EQ(Read("inputBug"), "");

  // Exactly the required level is enough, where 9 was refused above.
  BaseUser::Instance().vip = 10;
  EXPECT_EQ(Send("inputBug", " "), Text("setting_msg_not_entered_content"));
  practice->server.mischief.Plan({.kind = Mischief::Kind::Refuse, .on = "area.settingsHandler.addFeebBackError"});
  EXPECT_EQ(Send("inputBug", "Cướp biển đứng yên"), Text("bc_message_error"));
  Tap("acceptBtn");  // the one that failed counts too
  EXPECT_EQ(Read("textLb"), Text("msg_moi_lan_ho_tro_cach_vai_phut"));
  Tap("CloseBtn");
  // The text outlives the failure and the notice about waiting, so the player can send it again
  // without typing.
  EXPECT_EQ(Read("inputBug"), "Cướp biển đứng yên");
  // 300 seconds are the five minutes between two reports, and the same press now succeeds.
  Clock::Step(300);
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("setting_report_bug_success"));
  EXPECT_EQ(player->Part("reports")["list"][0]["content"].Text(), "Cướp biển đứng yên");
}

TEST_F(SettingsTest, AGiftCodeBringsItsGiftsOnce) {
  const int gold = BaseUser::Instance().coin;
  Open("GiftcodeScene");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("setting_msg_not_entered_giftcode"));
  // A blank isn't treated like the empty field above: it gets the answer for an unknown code.
  EXPECT_EQ(Send("inputGiftCode", " "), Text("giftcode_not_found"));
  EXPECT_EQ(Send("inputGiftCode", "THUYENMA"), Text("giftcode_expire"));
  Type("inputGiftCode", "GULLWAKE");
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "GiftPopup");
  EXPECT_EQ(BaseUser::Instance().coin, gold + 300);
  // The gift popup lies over the screen and has to go before the code can be typed a second time.
  Screens().CloseAllPopUp();
  EXPECT_EQ(Send("inputGiftCode", "GULLWAKE"), Text("giftcode_received"));
}

TEST_F(SettingsTest, SettingsLeadToTheirScreensAndOut) {
  // A known scene below the popup lets the test see that going back from ThongTinScene skips the
  // settings.
  Start("EmptyScene");
  // Starts away from the middle, so that the 0.5 read after the tap can only come from the slider.
  Volume::SetMusicValue(0.25f);
  BaseConfig::Instance().configFeatureGame.giftcodeOn = 0;
  Open("SettingScene");
  EXPECT_FALSE(IsShown("maQuaBtn"));
  EXPECT_EQ(Read("labelTeamName"), BaseUser::Instance().name);
  Tap("sliderMusic");  // in its middle
  EXPECT_NEAR(Volume::MusicValue(), 0.5f, 0.02f);
  Tap("thongTinBtn");
  EXPECT_EQ(Top(), "ThongTinScene");
  EXPECT_EQ(Read("labelUId"), "UID: " + player->Uid());
  Tap("BackBtn");
  EXPECT_EQ(Top(), "EmptyScene");

  // Logging out has to remove the stored token and also leave the scene that was below the popup.
  ProtectedStorage::Set("token", "abc");
  Open("SettingScene");
  Tap("logoutBtn");
  Run(1);
  EXPECT_EQ(ProtectedStorage::Get("token"), "");
  EXPECT_FALSE(Screens().IsSceneActive("EmptyScene"));
}

TEST_F(SettingsTest, APurchaseIsToldOnceAndACancelledOneHidesNoOther) {
  BaseUser& user = BaseUser::Instance();
  const int gold = user.coin;
  Open("RechargeScene");
  // The label names the level to reach next: 1 before the purchase, and 2 once 100 gold has
  // brought VIP 1.
  EXPECT_EQ(Read("labelVip"), "1");
  Tap("buyCoinBtn");
  Tap("buyBtn");  // the first pack: 100 gold, which is VIP 1
  EXPECT_EQ(Read("textLb"), Text("payment_recharge_coin", 100));
  Tap("CloseBtn");
  EXPECT_EQ(Top(), "RechargeScene");
  EXPECT_EQ(user.coin, gold + 100);
  EXPECT_EQ(Read("labelVip"), "2");
  EXPECT_EQ(Read("labelVipPoint"), "100/500");

  // This purchase is given up before buying. A push about another one, 50 on top of the 100
  // already bought, must still be announced.
  Tap("buyCoinBtn");
  Tap("CloseBtn");
  Push("onpurchase", {{"result", 1}, {"purchase_coin", 50}, {"total_coin", gold + 150}, {"vip", player->user["vip"]}});
  Run();
  EXPECT_EQ(Read("textLb"), Text("payment_recharge_coin", 50));
}

// The notice follows the answer to the payment, which says later, while the balance follows the
// push. The two may therefore disagree for a while.
TEST_F(SettingsTest, APaymentThatIsCreditedLaterIsNotCelebratedYet) {
  const int gold = BaseUser::Instance().coin;
  Console("trick refuse area.userHandler.getAfterPayment 1 later=1");
  Open("RechargeScene");
  Tap("buyCoinBtn");
  Tap("buyBtn");
  EXPECT_EQ(Read("textLb"), Text("payment_on_its_way"));
  EXPECT_EQ(BaseUser::Instance().coin, gold + 100) << "as the server's push has said";
}

TEST_F(SettingsTest, TheGoldNoticeFollowsTheAccount) {
  Open("TangVangPopup", 2);
  EXPECT_TRUE(IsShown("btnNhanVang") && !IsShown("btnConnect") && !IsShown("imageClose"));
  Tap("btnNhanVang");
  Open("TangVangPopup", 1);
  EXPECT_TRUE(!IsShown("btnNhanVang") && IsShown("btnConnect") && IsShown("imageClose"));
  Tap("imageClose");
  // NhanVangClick disabled the button when it was pressed, so OnSet has to enable it again for the
  // next showing.
  Open("TangVangPopup", 2);
  EXPECT_TRUE(IsEnabled("btnNhanVang"));
}

// Each entry gives a name, the request, the button that sends it and the steps up to the press. A
// check of the outcome may follow, which the gift code leaves out.
const PayingAction kActions[] = {
    {"Rename", "area.userHandler.changeTeamNameByItem", "acceptBtn",
     [](PayingTest& t) {
       // Two cards are more than one rename costs, so a second charge wouldn't be stopped by a
       // lack of cards.
       t.Give(GiftItemType::Item, 2, kRenameCard);
       t.Open("DoiTenScene");
       t.Type("inputTeamName", "Kraken");
     },
     [](PayingTest&) { EXPECT_EQ(BaseUser::Instance().name, "Kraken"); }},
    {"GiftCode", "area.settingsHandler.receiveGiftCode", "acceptBtn",
     [](PayingTest& t) {
       t.Open("GiftcodeScene");
       t.Type("inputGiftCode", "GULLWAKE");
     }},
};
PAYING_ACTIONS(Settings, kActions);

class MiniMusicTest : public ScreenTest {
 protected:
  // Songs and their lists share the folder n, which Songs reads back.
  void Write(std::string_view name, std::string_view text) {
    Files::Write(Files::DataPath(fmt::format("n/{}", name)), text);
  }
  std::vector<std::string> Songs() { return Files::List(Files::DataPath("n")); }
  void Show() {
    // The earlier widget goes first, so each call starts with a fresh one that finds the files as
    // they are now.
    if (widget) widget->Destroy();
    widget = &Layout::Create("MiniMusicWidget", World::Root());
    Run(0.1);
  }
  Ref<Object> widget;
};

// The first song plays at once and two rounds of off and on bring two more. Three different titles
// in three plays mean that none was repeated.
TEST_F(MiniMusicTest, PlaysEachSongOnceBeforeOneComesAgain) {
  for (const char* song : {"a.mp3", "b.mp3", "c.mp3", "D.MP3"}) Write(song, "song");
  // The titles mix a byte order mark with all three kinds of line end. The line of b.mp3 has one
  // semicolon too many, so its file name is expected as its title. D.MP3 isn't expected at all,
  // because of its capitals.
  Write("t.txt", "\uFEFFa.mp3;Gió\rb.mp3;Sóng;Biển\r\nc.mp3;Buồm\n");
  Show();
  EXPECT_EQ(Preferences::GetInt("MiniMusicOn"), 1);
  std::set<std::string> heard = {Read("titleLb")};
  for (int i = 0; i < 2; ++i) {
    Tap("musicBtn");
    EXPECT_FALSE(IsShown("titleLb"));
    Tap("musicBtn");
    heard.insert(Read("titleLb"));
  }
  EXPECT_EQ(heard, (std::set<std::string>{"Gió", "b.mp3", "Buồm"}));
}

TEST_F(MiniMusicTest, AListOfSongsThatStayDropsTheOthersOnce) {
  // The files named in the list stay and the other .mp3 files go. C.MP3 stays in each case, and a
  // list without names removes nothing. The list itself is gone afterwards, which is why d.txt is
  // missing from each result.
  const struct {
    const char* list;
    std::vector<std::string> left;
  } cases[] = {{"a.mp3\r\nc.mp3\r\n", {"C.MP3", "a.mp3"}},
               {"\uFEFFb.mp3", {"C.MP3", "b.mp3"}},
               {"", {"C.MP3", "a.mp3", "b.mp3"}},
               {"\r\n\n", {"C.MP3", "a.mp3", "b.mp3"}}};
  for (const auto& [list, left] : cases) {
    // All three are written anew, since the case before may have removed some.
    for (const char* song : {"a.mp3", "b.mp3", "C.MP3"}) Write(song, "song");
    Write("d.txt", list);
    Show();
    EXPECT_EQ(Songs(), left) << list;
  }
}

}  // namespace
