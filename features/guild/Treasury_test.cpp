/*
 * Plays what the members of a guild share: the donation box, the shop, donations for prestige, the
 * exchange for energy, the auction and the skills. The client keeps its own totals of prestige,
 * points and guild experience, and after many steps they are compared with the server's records,
 * so a sum that is counted twice or missed shows at once. Tests work in a guild that the fixture
 * founds, and a second member acts by requests alone. Console jumps move the clock to just before
 * a day or an auction ends, and the Run that follows carries the open screen across it.
 */
#include "core/DisplayTables.h"
#include "core/NotificationCenter.h"
#include "features/guild/auction/AuctionService.h"
#include "features/guild/donations/QuyenGopData.h"
#include "features/guild/martial/DienVoTruongService.h"
#include "features/guild/treasury/ShopGuildService.h"
#include "features/social/mail/MailService.h"
#include "model/guild/GuildUtil.h"
#include "model/heroes/BaseCharacter.h"
#include "model/missions/MissionService.h"
#include "practice/Guilds.h"
#include "tests/PayingTest.h"

namespace {

using enum GiftItemType;

// A guild without captains, so that nothing happens but what the test does.
int Found(Account& founder) {
  // Founds on the server directly, without the screens or their price. The push makes the client
  // read its new guild, once the game runs.
  const int guild = Guilds::Found(founder.server, founder.user["uid"].Int(), {{"name", "Kraken"}, {"icon", 1}});
  founder.Push("onguild", {{"action", 100}});
  return guild;
}

// The player's totals come from his guild record and the guild's from its own, except max_member,
// which is taken from the summary.
void ExpectTheServersTotals(Account& player) {
  const JsonNode kept = player.Part("guild"), guild = Guilds::Record(player.server, Guilds::IdOf(player));
  EXPECT_EQ(GuildUtil::Own().reputation_using_point, kept["reputation_using_point"].Int());
  EXPECT_EQ(GuildUtil::Own().reputation_point, kept["reputation_point"].Int());
  EXPECT_EQ(GuildUtil::Own().boss_point, kept["boss_point"].Int());
  EXPECT_EQ(GuildUtil::Guild()->level, guild["level"].Int());
  EXPECT_EQ(GuildUtil::Guild()->exp, guild["exp"].Int());
  EXPECT_EQ(GuildUtil::Guild()->max_member, Guilds::Summary(player.server, Guilds::IdOf(player))["max_member"].Int());
}

// Returns a copy, so a test can still compare with a lot after the list has moved on.
StoreItem Lot(size_t index) { return AuctionService::Instance().storeGuild.items.at(index); }
std::string Badge(BadgeType type) { return NotificationCenter::GetBadgeData(type); }

class TreasuryTest : public CrewTest {
 protected:
  // The guild exists before Start, so the client begins as a member. Missions are read at the end
  // so that ExpectMission finds a list.
  void SetUp() override {
    CrewTest::SetUp();
    SetLevel(25);
    Give(Silver, 3'000'000);
    Give(Food, 50'000);
    guild = Found(*player);
    Start("Home");
    MissionService::Instance().UpdateData();
  }

  // Gives prestige and auction points to everybody, so whoever should have some must have joined
  // before. A negative number takes them away.
  void Earn(int prestige, int points = 0) {
    Console(fmt::format("points all {} {}", prestige, points));
    Run();
  }
  // Besides the text, each alert is an occasion to check that the client's totals still agree with
  // the server's.
  void ExpectAlert(const std::string& text) {
    Run();
    EXPECT_EQ(Read("textLb"), text);
    Tap("CloseBtn");
    ExpectTheServersTotals(*player);
  }
  // The game's own count, and then the server's.
  void ExpectMission(MissionType type, bool isDone) {
    for (int i = 0; i < 2; ++i) {
      const std::vector<MissionObject>& all = MissionService::Instance().Mission.listMission;
      const auto mission = std::ranges::find(all, type, &MissionObject::type);
      // Stops before the end of the list could be dereferenced. In a helper an ASSERT leaves only
      // the helper, and the test itself goes on.
      ASSERT_NE(mission, all.end());
      EXPECT_EQ(mission->IsComplete(), isDone);
      MissionService::Instance().UpdateData();
      Run();
    }
  }
  void OpenAuction() {
    Open("CamDiaScene");
    Tap("Tab2");
  }
  // Naming the team and choosing a character complete the account before it joins. The reference
  // is to the server's own account, so changes to it count there.
  Account& AddBob() {
    Account& bob = practice->server.NewPlayer();
    practice->server.Handle(bob, "area.userHandler.editTeamName", {{"team_name", "Bob"}});
    practice->server.Handle(bob, "area.userHandler.selectionUserCharacter");
    Guilds::Join(practice->server, guild, bob.user["uid"].Int());
    return bob;
  }
  // Returns the server's answer, whose codes the tests compare, after the game has run and the
  // player's client could hear the news.
  JsonNode As(Account& who, std::string_view method, const JsonNode& body) {
    const JsonNode reply = practice->server.Handle(who, GuildRoute(method), body);
    Run();
    return reply;
  }

  int guild = 0;
};

TEST(DonationBoxTest, SilverCountsHalfOnTheLastThirdOfTheBar) {
  // Up to 10 million the place is silver / 15 million: 3 million give 0.2 and 10 million give 2/3.
  // Beyond that each coin counts half, so 12 million count as 11 and give 11/15, and 20 million
  // count as 15 and fill the bar. More than that stays at 1.
  const std::pair<int, float> cases[] = {
      {0, 0}, {3'000'000, 0.2f}, {10'000'000, 2 / 3.0f}, {12'000'000, 11 / 15.0f}, {20'000'000, 1}, {90'000'000, 1}};
  for (const auto& [silver, place] : cases) EXPECT_FLOAT_EQ(TuBaoBonModel::PlaceOnBar(silver), place) << silver;
}

TEST_F(TreasuryTest, TheBoxCountsEachDonationOnceAndBeginsAnewOnTheOpenScreen) {
  Account& bob = AddBob();
  Guilds::Record(practice->server, guild).Set("exp", 1950);
  Open("ShopGuildScene");
  // The badge counts the donations still open today. The three below, one of a million and two of
  // 20,000, bring it to 0 and disable the buttons.
  EXPECT_EQ(Badge(BadgeType::ClanDonate), "3");
  Tap("item_0/box");
  EXPECT_FALSE(IsEnabled("Btn"));
  Tap("CloseBtn");

  Tap("gridButtons/2/btn");
  ExpectAlert(Text("ui_da_quyen_gop_bac", "1.000.000"));
  ExpectAlert(Text("donation_silver", 2));
  for (int i = 0; i < 2; ++i) {
    Tap("gridButtons/0/btn");
    ExpectAlert(Text("ui_da_quyen_gop_bac", "20.000"));
  }
  EXPECT_EQ(Read("totalLb"), "1.040.000");
  // Three donations by one player make one donor, of the two members.
  EXPECT_EQ(Read("joinLb"), Text("treasury_donors", 1, 2));
  EXPECT_FALSE(IsEnabled("gridButtons/0/btn"));
  EXPECT_EQ(Badge(BadgeType::ClanDonate), "0");
  // Bob's 20,000 must reach the total on the player's open screen without a tap.
  As(bob, "donationsForGuild", {{"id_gift", 1}});
  EXPECT_EQ(Read("totalLb"), "1.060.000");

  Tap("item_0/box");
  Tap("Btn");
  EXPECT_EQ(Owned(Item, 54), 1);
  // The chest that was just opened answers 3 and the next one 4, so neither gives anything, even
  // when the server is asked past the disabled buttons.
  EXPECT_EQ(As(*player, "receiveGiftDonation", {{"id_gift", 1}})["receive_donate"].Int(), 3);
  EXPECT_EQ(As(*player, "receiveGiftDonation", {{"id_gift", 2}})["receive_donate"].Int(), 4);

  // The day ends while the screen is open. The total, the donations left and the chests taken must
  // all begin anew without leaving it.
  Console("jump day -5");
  Run(40);
  EXPECT_EQ(Read("totalLb"), "0");
  EXPECT_TRUE(IsEnabled("gridButtons/0/btn"));
  EXPECT_TRUE(ShopGuildService::Instance().tuBaoBon.listReceive.empty());
  Tap("BackBtn");
  ExpectTheServersTotals(*player);
}

TEST_F(TreasuryTest, TheShopKeepsItsDailyLimitsAndFollowsTheGuildsLevel) {
  const int held = Owned(Item, 26);
  // The first article costs 100, so one purchase leaves the 30 that the screen shows afterwards.
  Earn(130);
  Open("ShopGuildScene");
  Tap("Tab1");
  EXPECT_EQ(Read("grid/4/lockLabel"), "Bang cấp 2");
  Tap("grid/0/buyButton");
  EXPECT_EQ(Read("buyBtn/price"), "100");
  Tap("buyBtn");
  ASSERT_EQ(Top(), "GiftPopup");
  Screens().CloseAllPopUp();
  Run();
  EXPECT_EQ(Owned(Item, 26), held + 10);
  EXPECT_EQ(Read("qty/amount"), "30");
  EXPECT_EQ(Read("grid/0/timesLabel"), Text("shop_guild_2"));

  Tap("grid/1/buyButton");
  // The popup was opened with the old price. It has to refuse rather than charge a sum that the
  // player hasn't seen.
  ++ShopGuildService::Instance().shopGuild.collection_shopguild[1].price;  // as a new list would have it
  // With plenty of prestige the changed price is the only reason left to refuse. Taking the 1000
  // back leaves 30, too little for the next try.
  Earn(1000);
  Tap("buyBtn");
  EXPECT_EQ(Notice(), Text("price_changed"));
  Earn(-1000);
  Tap("grid/1/buyButton");
  Tap("buyBtn");
  ExpectAlert(Text("shop_guild_4"));
  // Of the three taps on the buying button only the first led to a purchase on the server.
  EXPECT_EQ(TimesCarriedOut(GuildRoute("buyItemShopGuild")), 1);

  // The experience lifts the guild to level 2, which is what the lock on the fifth article asked
  // for.
  Guilds::GainExp(practice->server, guild, 2000);
  Run();
  EXPECT_TRUE(IsEnabled("grid/4/buyButton"));
  Console("jump day -5");
  Run(40);
  EXPECT_EQ(Read("grid/0/timesLabel"), Text("ui_con_luot", 5));
}

TEST_F(TreasuryTest, DonationsEarnThePrestigeThatBuysEnergyOnceADay) {
  Open("DaiSanhScene");
  Tap("CuongThanBtn");
  // Without any prestige the exchange is refused. It has to be earned by the donations that
  // follow.
  Tap("objectData/0/btn");
  ExpectAlert(Text("msg_khong_du_uy_tin_quyen_gop_de_co_them"));
  Tap("CloseBtn");

  Tap("QuyenGopBtn");
  ExpectMission(MissionType::CONGHIENBANG, false);
  player->Take(Food, Owned(Food) - 20'000);  // exactly enough for all that follows
  // A donation of gold costs 20, so with 19 the message asks for exactly 1 more.
  player->Take(Gold, Owned(Gold) - 19);      // one too few for a donation of gold
  // Take changes the server's account only. Reload makes the client see what is left.
  Reload();
  Tap("objectData/1/btn");
  EXPECT_EQ(Read("msgLb"), Text("msg_thieu_vang_nap_them", 1));
  Tap("cancelBtn");
  // Each donation costs 5,000 food and earns 20 prestige: 20,000 less three times 5,000 leaves
  // 5,000. The fourth is refused for the day, not for want of food.
  for (int i = 0; i < 3; ++i) {
    Tap("objectData/0/btn");
    ExpectAlert(Text("msg_quyen_gop_thanh_cong_nhan_duoc", 20));
  }
  Tap("objectData/0/btn");
  ExpectAlert(Text("msg_het_luot_quyen_gop_quay_lai_vao_ngay_mai"));
  EXPECT_EQ(Owned(Food), 5'000);
  ExpectMission(MissionType::CONGHIENBANG, true);
  EXPECT_EQ(Badge(BadgeType::ClanDonateHome), "0");
  Tap("CloseBtn");

  Tap("CuongThanBtn");
  const int energy = Owned(Heart);
  Tap("objectData/1/btn");
  ExpectAlert(Text("msg_nhan_duoc_the_luc", 30));
  EXPECT_EQ(Owned(Heart), energy + 30);
  // Of the 60 earned, 40 were spent on the energy. The 20 left would not show that the exchange is
  // limited, so the refusal below must name the day's limit.
  EXPECT_EQ(Read("reputationLabel"), "Uy tín 20/60");
  Tap("objectData/0/btn");
  ExpectAlert(Text("msg_het_luot_cuong_than_quay_lai_vao_ngay_mai"));

  Console("jump day -5");
  Run(40);
  EXPECT_EQ(Read("turnsLb"), Text("ui_hom_nay_con_lan", 1));
  EXPECT_EQ(Badge(BadgeType::ClanChangeEnergy), "1");
}

TEST_F(TreasuryTest, ABidComesBackWhenItIsOutbidAndWinsByLetterAtTheClose) {
  Account& bob = AddBob();
  // Bob is added first, so he gets the 1000 points as well and can bid against the player.
  Earn(0, 1000);
  OpenAuction();
  const StoreItem lot = Lot(0);
  const int first = lot.boss_point_begin;
  EXPECT_EQ(Read("wrap/0/priceName"), Text("ui_chua_co"));
  Tap("wrap/0/bidBtn");
  Tap("bidBtn");
  // The popup offers one point more than the opening price, and the bid is taken from the points
  // at once.
  EXPECT_EQ(GuildUtil::Own().boss_point, 1000 - first - 1);
  ExpectMission(MissionType::DAUGIABANG, true);
  Tap("wrap/0/bidBtn");
  Tap("bidBtn");
  // The player already leads, and nobody may outbid himself.
  EXPECT_EQ(Notice(), Text("store_guild_6"));

  // The same sum as the leading bid is not enough and answers 4. With four points more Bob takes
  // the lead.
  EXPECT_EQ(As(bob, "bidItemStoreGuild", {{"gitem_id", lot.gitem_id}, {"price", first + 1}})["store"].Int(), 4);
  As(bob, "bidItemStoreGuild", {{"gitem_id", lot.gitem_id}, {"price", first + 5}});
  EXPECT_TRUE(Tells("Bob "));
  EXPECT_EQ(Read("wrap/0/priceName"), "Bob");
  // Being outbid gives the whole bid back. The player's next bid, at first + 6, does the same for
  // Bob.
  EXPECT_EQ(GuildUtil::Own().boss_point, 1000);
  Tap("wrap/0/bidBtn");
  Tap("bidBtn");
  EXPECT_EQ(bob.Part("guild")["boss_point"].Int(), 1000);

  Console("jump auction end -5");
  Run(30);
  EXPECT_FALSE(IsEnabled("wrap/0/bidBtn"));
  EXPECT_EQ(Read("stateLb"), Text("auction_opens_in"));
  // Once the auction is over its lots can't be bought out either: the server answers 5.
  EXPECT_EQ(As(bob, "buyItemStoreGuild", {{"gitem_id", lot.gitem_id}})["store"].Int(), 5);
  Console("jump auction -5");
  Run(10);
  EXPECT_TRUE(IsEnabled("wrap/0/bidBtn"));
  // The next auction brings new lots, which have ids of their own, so an old id can't stand for a
  // new lot.
  EXPECT_NE(Lot(0).gitem_id, lot.gitem_id);

  Console("jump week");
  MailService::Instance().UpdateData();
  Run();
  // However many closings the clock has jumped over, the lot is won by a single letter, and the
  // points are charged only for the winning bid.
  EXPECT_EQ(std::ranges::count(MailService::Instance().listMail, "Thắng đấu giá", &MailModel::title), 1);
  EXPECT_EQ(GuildUtil::Own().boss_point, 1000 - first - 6);
  ExpectTheServersTotals(*player);
}

TEST_F(TreasuryTest, AnAuctionPastItsEndIsShownAsEndedAndNotReadAgainAndAgain) {
  OpenAuction();
  // An end that lies in the past, as when no newer auction is known yet. The screen must show it
  // as over and not ask the server again at each redraw.
  AuctionService::Instance().storeGuild.next_time_update = 1000;
  AuctionService::Instance().changed();
  Run(5);
  EXPECT_EQ(Read("wrap/0/captionLb"), Text("msg_het_time"));
  EXPECT_FALSE(IsEnabled("wrap/0/buy"));
  EXPECT_EQ(TimesCarriedOut(GuildRoute("getStoreGuild")), 1);
}

TEST_F(TreasuryTest, BuyingOutALotThatThePlayerLeadsCostsItsLastPriceAndNoMore) {
  OpenAuction();
  // The player has no points yet, so buying out is refused. The points are given only afterwards.
  Tap("wrap/0/buy");
  ExpectAlert(Text("store_guild_2"));
  Earn(0, 1000);
  const StoreItem lot = Lot(0), next = Lot(1);
  const int held = Owned(lot.gift.type, lot.gift.itemId);
  Tap("wrap/0/bidBtn");
  Tap("bidBtn");
  Tap("wrap/0/buy");
  ExpectAlert(Text("auction_buy"));
  // The bid made just before counts towards the price: bid and remainder together come to
  // boss_point_buy, not to both sums.
  EXPECT_EQ(GuildUtil::Own().boss_point, 1000 - lot.boss_point_buy);
  EXPECT_EQ(Owned(lot.gift.type, lot.gift.itemId), held + lot.gift.number);
  // The sold lot leaves the list and the next one moves up into its row.
  EXPECT_EQ(Read("wrap/0/nameLb"), DataManager::Instance().GetNameOfItem(next.gift));

  AuctionService::Instance().BuyItemStore(next, [] {});
  Run();
  EXPECT_EQ(GuildUtil::Own().boss_point, 1000 - lot.boss_point_buy - next.boss_point_buy);
  // The first lot is sold already, so a repeated purchase answers 3.
  EXPECT_EQ(As(*player, "buyItemStoreGuild", {{"gitem_id", lot.gitem_id}})["store"].Int(), 3);
}

TEST_F(TreasuryTest, ATapMeantForALotThatHasJustBeenSoldBuysNoOther) {
  Account& bob = AddBob();
  Earn(0, 1000);
  OpenAuction();
  // The place of the button is noted while the first lot is there. After Bob's purchase another
  // lot may stand at that very place.
  const Vec2 aim = PointOf("wrap/0/buy");
  // Sent without As, because its Run would give the screen more time than the brief moment in
  // which such a tap happens.
  practice->server.Handle(bob, GuildRoute("buyItemStoreGuild"), {{"gitem_id", Lot(0).gitem_id}});
  Run(0.2);
  TapAt(aim, 1);
  EXPECT_EQ(GuildUtil::Own().boss_point, 1000);
}

TEST_F(TreasuryTest, ABidWinsAlsoWhenTheGuildHasBeenDissolved) {
  Earn(0, 1000);
  OpenAuction();
  Tap("wrap/0/bidBtn");
  Tap("bidBtn");
  // The player was the only member, so leaving dissolves the guild while his bid still leads. The
  // letter must come all the same.
  Console("guild all 0");
  Console("jump auction");
  MailService::Instance().UpdateData();
  Run();
  EXPECT_EQ(std::ranges::count(MailService::Instance().listMail, "Thắng đấu giá", &MailModel::title), 1);
}

TEST_F(TreasuryTest, ASkillRaisesEveryFighterForAsLongAsThePlayerIsInAGuild) {
  // Reads the server's figure anew at each call, so it can be compared before, during and after
  // the membership.
  const auto attack = [&] { return player->Fighters()[0]["attribute"]["attack"].Int(); };
  const int before = attack(), force = BaseUser::Instance().teamForce;
  Earn(50);
  Open("DienVoTruongScene");
  Tap("skills/2/skillBtn");
  Tap("hocBtn");
  EXPECT_EQ(Notice(), Text("dien_vo_duong_up_level_not_open"));
  Tap("skills/1/skillBtn");
  // The first attempt is refused once with the code 9. It must cost nothing, because the 50
  // prestige have to pay for the two lessons after it, and the fourth tap then finds none left.
  Console(fmt::format("trick refuse {} 1 up_level_extraskillguild=9", GuildRoute("upLevelExtraSkillGuild")));
  for (const char* told : {"bc_message_error", "dien_vo_duong_up_level_success", "dien_vo_duong_up_level_success",
                           "dien_vo_duong_up_level_miss_contribute"}) {
    Tap("hocBtn");
    EXPECT_EQ(Notice(), Text(told));
    ExpectTheServersTotals(*player);
  }
  EXPECT_EQ(Read("labelContribute/amount"), "0");
  EXPECT_EQ(attack(), before + 28);
  // The bonus of 28 attack goes to each of the five fighters, so the force of the team grows by 5
  // * 28 = 140.
  EXPECT_EQ(Read("forceLb"), Grouped(force + 5 * 28));
  Tap("BackBtn");
  const auto hero = std::dynamic_pointer_cast<BaseCharacter>(BaseUser::Instance().myteam.GetItemAtIndex(0));
  EXPECT_EQ(hero->attribute.attack, before + 28);

  Console("guild all 0");
  Run();
  // The bonus is tied to the membership: attack and force return to exactly what they were before.
  EXPECT_EQ(attack(), before);
  EXPECT_EQ(BaseUser::Instance().teamForce, force);
}

TEST_F(TreasuryTest, WhoIsExpelledEndsAtHomeAndKeepsNothingOfTheGuild) {
  // Each way leads to a screen of the guild, most with a popup or another tab on top, so that the
  // expulsion finds different things open.
  const std::pair<const char*, std::vector<const char*>> ways[] = {{"ShopGuildScene", {"item_0/box"}},
                                                                   {"ShopGuildScene", {"Tab1", "grid/0/buyButton"}},
                                                                   {"CamDiaScene", {"Tab2", "wrap/0/bidBtn"}},
                                                                   {"DaiSanhScene", {"QuyenGopBtn"}},
                                                                   {"DienVoTruongScene", {}}};
  for (const auto& [scene, taps] : ways) {
    // The previous round ended with an expulsion, so the player must be put into a guild again
    // each time.
    Console("guild all 3");
    Run();
    Open(scene);
    for (const char* tap : taps) Tap(tap);
    Console("guild all 0");
    Run(2);
    if (Top() == "BoxNotifyPopup") Tap("CloseBtn");  // a shared popup stays until it is put away
    EXPECT_EQ(Top(), "Home") << scene;
    // The flags and lists of the services must be cleared too, or the next guild's screens would
    // begin with this one's data.
    EXPECT_FALSE(ShopGuildService::Instance().firstUpdateDonate || AuctionService::Instance().firstUpdateStore);
    EXPECT_TRUE(DienVoTruongService::Instance().listSkillObject.empty());
  }
}

TEST_F(TreasuryTest, CaptainsOpenChestsRaiseTheYoungestGuildAndBid) {
  constexpr int kYoungestGuild = 6;
  Console(fmt::format("guild all {}", kYoungestGuild));
  // Near the end of each day the captains have had time to give, and the box must hold at least a
  // million. The second jump moves on into the next day, when it starts empty.
  for (int day = 0; day < 3; ++day) {
    Console("jump day -60");
    EXPECT_GE(As(*player, "getDonationBoxGuild", {})["donationbox"]["total_donation_inday"].Int(), 1'000'000);
    Console("jump day");
  }
  EXPECT_GE(Guilds::Record(practice->server, kYoungestGuild)["level"].Int(), 2);
  Console("jump auction end -60");
  OpenAuction();
  const std::vector<StoreItem>& lots = AuctionService::Instance().storeGuild.items;
  // Shortly before the close some lots have a bidder but none is sold: captains bid and leave
  // buying out to others.
  EXPECT_TRUE(std::ranges::any_of(lots, &StoreItem::HasBidder));
  EXPECT_TRUE(std::ranges::all_of(lots, &StoreItem::IsOnSale));
}

void Prosper(PayingTest& t, const char* scene, ScreenData data = {}) {
  // The guild comes before the points, because they are kept in the player's guild record.
  Found(*t.player);
  t.Give(Silver, 1'000'000);
  t.Give(Food, 50'000);
  t.Console("points all 1000 1000");
  t.Run();
  t.Open(scene, std::move(data));
}
void CheckTotals(PayingTest& t) { ExpectTheServersTotals(*t.player); }

// For these actions the usual check is that the client's totals equal the server's, whatever
// became of the answer. Opening a chest changes none of them, so that row looks at the list of
// chests taken.
const PayingAction kActions[] = {
    {"Buy", "area.pageUserGuildManagerHandler.buyItemShopGuild", "buyBtn",
     [](PayingTest& t) {
       Prosper(t, "ShopGuildScene");
       t.Tap("Tab1");
       t.Tap("grid/0/buyButton");
     },
     CheckTotals},
    {"DonateSilver", "area.pageUserGuildManagerHandler.donationsForGuild", "gridButtons/0/btn",
     [](PayingTest& t) { Prosper(t, "ShopGuildScene"); }, CheckTotals},
    {"OpenChest", "area.pageUserGuildManagerHandler.receiveGiftDonation", "Btn",
     [](PayingTest& t) {
       Prosper(t, "ShopGuildScene");
       // This is the donation of a million, enough for the first chest. It goes to the server
       // directly, so Reload is needed for the client to see the chest as earned.
       t.practice->server.Handle(*t.player, GuildRoute("donationsForGuild"), {{"id_gift", 3}});
       t.Reload();
       t.Tap("item_0/box");
     },
     [](PayingTest&) { EXPECT_FALSE(ShopGuildService::Instance().tuBaoBon.listReceive.empty()); }},
    {"Donate", "area.pageUserGuildManagerHandler.donateRice", "objectData/0/btn",
     [](PayingTest& t) { Prosper(t, "QuyenGopScene"); }, CheckTotals},
    {"Energy", "area.pageUserGuildManagerHandler.exchangeEnergy", "objectData/1/btn",
     [](PayingTest& t) { Prosper(t, "QuyenGopScene", QuyenGopData{QuyenGopType::CuongThan}); }, CheckTotals},
    {"Bid", "area.pageUserGuildManagerHandler.bidItemStoreGuild", "bidBtn",
     [](PayingTest& t) {
       Prosper(t, "CamDiaScene");
       t.Tap("Tab2");
       t.Tap("wrap/0/bidBtn");
     },
     CheckTotals},
    {"BuyOut", "area.pageUserGuildManagerHandler.bidItemStoreGuild", "wrap/0/buy",
     [](PayingTest& t) {
       Prosper(t, "CamDiaScene");
       t.Tap("Tab2");
     },
     CheckTotals},
    {"Learn", "area.pageUserGuildManagerHandler.upLevelExtraSkillGuild", "hocBtn",
     [](PayingTest& t) { Prosper(t, "DienVoTruongScene"); }, CheckTotals},
};
PAYING_ACTIONS(Treasury, kActions);

}  // namespace
