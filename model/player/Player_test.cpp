/*
 * Tests the player's data against a scripted game that stands in for the server: records, totals,
 * hearts, bag, team, draws and badges. A test usually loads a record, scripts the answer of a
 * route, acts, and then looks at the shared `user`. Requests and their answers run through the
 * main queue, so their effects are checked after MainQueue::Drain(). Time moves only when a test
 * steps the clock and updates the timers.
 */
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "model/TestWorld.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryItem.h"
#include "model/rivals/PKRankItem.h"
#include "net/GameClient.h"
#include "net/ScriptedGame.h"

namespace {

// Connects the client to `game` over a local transport and gathers all notices in one text, each
// followed by a space. It is also the owner under which CountTold observes.
class PlayerTest : public TestWorld, public Referable {
 protected:
  PlayerTest() {
    Load();
    game.handshake = "abc:0:60:websocket";  // nobody sends heartbeats here
    GameClient& client = GameClient::Instance();
    client._host = "gate";
    client.token = "token";
    client.makeTransport = [this] { return std::make_unique<LocalTransport>(game); };
    client.Connect();
    MainQueue::Drain();
    InstallNoticeBoard({.notice = [this](const std::string& text) { notices += text + " "; },
                        .topUp = [this](int price) { notices += fmt::format("top up {} ", price); }});
  }
  // The notice callbacks write to this fixture, so an empty board replaces them first. The session
  // ends and the queue is drained while `game` still exists, since members are destroyed only
  // after this body.
  ~PlayerTest() override {
    InstallNoticeBoard({});
    PlayerSession::End();
    MainQueue::Drain();
  }

  // The reply is parsed once and serves every later request on the route, until another Answer
  // replaces it.
  void Answer(const char* route, const char* reply) {
    game.routes[route] = [reply = Json(reply)](const auto&) { return reply; };
  }
  // Drains before it observes, so that notifications left over from earlier steps don't count, and
  // again after the action, so that those it has queued do.
  int CountTold(std::string_view notification, const std::function<void()>& action) {
    MainQueue::Drain();
    int told = 0;
    NotificationCenter::AddObserver(this, notification, [&](const Notification&) { ++told; });
    action();
    MainQueue::Drain();
    NotificationCenter::RemoveObserver(this, notification);
    return told;
  }
  // Updates the timers after every second. A single long Clock::Step with one update is the other
  // case, a computer that has slept.
  void Pass(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      Clock::Step(1);
      TimeManager::Instance().Update();
    }
  }

  ScriptedGame game;
  std::string notices;
  BaseUser& user = BaseUser::Instance();
};

TEST_F(PlayerTest, TheRecordFillsEverything) {
  user.LoadUserInfo(Json(R"({"uid": "12", "captain_pos": 1, "coin_require_next_bag_object": 0, "vip": null,
      "collection_team": [{"char_id": 1, "uchar_id": 1, "team_pos": 5}, {"char_id": 2, "uchar_id": 2, "team_pos": 1}, {"char_id": 3, "uchar_id": 3, "team_pos": 8}],
      "collection_support": [{"char_id": 2, "uchar_id": 4, "team_pos": 6}],
      "collection_character": [{"char_id": 3, "uchar_id": 5}, {"char_id": 2, "uchar_id": 6}]})"));
  EXPECT_EQ(user.captain_pos, 0);
  // The record gives 0 for this price and leaves out the next one, which comes out as 40: a zero
  // isn't taken for a missing value.
  EXPECT_EQ(user.coin_require_next_bag_object, 0);
  EXPECT_EQ(user.coin_require_next_bag_character, 40);
  EXPECT_EQ(user.scanFree, 30);
  EXPECT_EQ(user.GMTTime, 0);
  EXPECT_EQ(BaseItem::uid(), 12);
  const auto ids = [](const CollectionModel& collection) {
    std::vector<int> list;
    for (const ItemPtr& item : collection.items) list.push_back(item->UItemID());
    return list;
  };
  // Places count from 1 in the record and from 0 in the list: team_pos 5 lands at index 4 and
  // team_pos 1 at index 0. Empty places show as -1.
  EXPECT_EQ(ids(user.myteam), (std::vector{2, -1, -1, -1, 1}));
  // The team comes first by place, then the support, then the bench in the order of the record.
  // Hero 3 had no valid place and is in neither list.
  EXPECT_EQ(ids(user.characters), (std::vector{2, 1, 4, 5, 6}));
  EXPECT_EQ(ids(CharacterUtil::Instance().GetCharOrdered()),
            (std::vector{2, 1, 4, 6, 5}));  // the best of the bench first
  EXPECT_EQ(logged, 1);                     // a hero at place 8

  // The captain's place is shifted by one as well, so 0 turns into -1, no captain. The heroes of
  // the first record are replaced, not added to.
  user.LoadUserInfo(Json(R"({"captain_pos": 0, "collection_character": [{"char_id": 3, "uchar_id": 5}]})"));
  EXPECT_EQ(user.captain_pos, -1);
  EXPECT_EQ(user.characters.Count(), 1);
}

TEST_F(PlayerTest, HeartsComeBackOneByOne) {
  user.LoadUserInfo({{"num_heart", 8}, {"remain_time_num_heart", 2}});
  EXPECT_EQ(user.num_heart, 8);
  Pass(2);  // the first second has passed at once
  EXPECT_EQ(user.num_heart, 9);
  // A heart takes five seconds here, and each second is told. At 10 hearts the countdown stops, so
  // the twenty seconds after it tell nothing.
  EXPECT_EQ(CountTold(NT::UPDATE_HEART, [&] { Pass(5); }), 5);  // the seconds of one heart, and no more
  EXPECT_EQ(user.num_heart, 10);
  EXPECT_EQ(CountTold(NT::UPDATE_HEART, [&] { Pass(20); }), 0);

  // The countdown starts afresh with the spending: four seconds aren't enough, the fifth brings
  // the heart.
  user.SetHeart(9);  // and again after the player has spent one
  Pass(4);
  EXPECT_EQ(user.num_heart, 9);
  Pass(1);
  EXPECT_EQ(user.num_heart, 10);

  user.SetHeart(4);  // also while the computer sleeps
  // One step of 20 seconds with one update must bring 20 / 5 = 4 hearts, from 4 to 8.
  Clock::Step(20);
  TimeManager::Instance().Update();
  EXPECT_EQ(user.num_heart, 8);

  user.SetHeart(4);
  Clock::Step(20);
  // The total holds the hearts of the sleep already. If the 20 seconds were counted on top of it,
  // the result would be more than 8.
  user.TakeHeartTotal(8);  // comes before the timer has counted the sleep
  TimeManager::Instance().Update();
  EXPECT_EQ(user.num_heart, 8);

  // A heart that comes just after a total may be in it already.
  Answer("area.userHandler.getUserAsset", R"({"code": 200, "num_heart": 8})");
  Pass(5);
  EXPECT_EQ(user.num_heart, 9);
  // Within these seconds the total is asked for again, and the server's 8 replaces the 9 that was
  // counted here.
  Pass(3);
  MainQueue::Drain();
  EXPECT_EQ(user.num_heart, 8);
}

TEST_F(PlayerTest, RepliesCarryNewTotals) {
  user.LoadUserInfo(Json(R"({"silver": 5, "user_bag": [{"items_id": 7, "uitems_id": 1, "quantity": 3}],
                             "collection_character": [{"char_id": 1, "uchar_id": 1}]})"));
  // Returns an action instead of running it, so that CountTold can count around it. Where no count
  // is needed, a trailing () runs it at once.
  const auto change = [](const char* body) { return [body] { DataManager::Instance().SyncAS(Json(body)); }; };
  // `number` is the new total and not a difference: silver goes from 5 to 9, not to 14. The same
  // holds for "subtract" below, which leaves 4 points.
  EXPECT_EQ(CountTold(NT::UPDATE_USERINFO, change(R"({"add": [{"type": 5, "number": 9}]})")), 1);
  EXPECT_EQ(user.silver, 9);
  EXPECT_EQ(CountTold(NT::UPDATE_USERINFO, change(R"({"subtract": [{"type": 13, "number": 4}]})")), 0);
  EXPECT_EQ(user.martial_point, 4);

  // The same thing in both lists: what "subtract" says stands.
  const char* both =
      R"({"add": [{"type": 4, "id": 7, "u_id": 1, "number": 8}], "subtract": [{"type": 4, "id": 7, "u_id": 1, "number": 6}]})";
  EXPECT_EQ(CountTold(NT::UPDATE_BAG_UI, change(both)), 1);
  EXPECT_EQ(user.bag.GetTotalQuantityItem<OtherItem>(7), 6);
  EXPECT_EQ(user.bag.GetTotalQuantityItem<EquipItem>(7), 0);

  // Both entries add an item of type 4, but only id 1 concerns recruiting and is told as such.
  EXPECT_EQ(CountTold(NT::UPDATE_RECRUIT, change(R"({"add": [{"type": 4, "id": 1, "u_id": 5, "number": 1}]})")), 1);
  EXPECT_EQ(CountTold(NT::UPDATE_RECRUIT, change(R"({"add": [{"type": 4, "id": 9, "u_id": 6, "number": 1}]})")), 0);

  change(R"({"add": [{"type": 1, "id": 1, "u_id": 0, "number": 30}]})")();
  EXPECT_EQ(user.character_pieces.GetItemWithId<CharacterPiece>(1)->quantity, 30);

  // The signal belongs to `user`, which outlives this body, so the handler shares the counter
  // instead of holding a reference to a local.
  const auto outdated = std::make_shared<int>();
  user.eventsOutdated.Add(&user, [outdated] { ++*outdated; });
  // An empty list and a text in place of a list both count as no change.
  EXPECT_EQ(CountTold(NT::UPDATE_BAG_UI, change(R"({"add": [], "subtract": "none"})")), 0);
  EXPECT_EQ(*outdated, 0) << "nothing has changed that events could count";
  change(R"({"add": [{"type": 5, "number": 10}], "subtract": []})")();
  EXPECT_EQ(*outdated, 1);

  // What the player doesn't have, what no table knows, what this client doesn't keep.
  change(
      R"({"subtract": [{"type": 10, "id": 1, "u_id": 99, "number": 0}, {"type": 4, "id": 7, "u_id": 99}, {"type": 16, "id": 1, "number": 1}, {"type": 77}, 5]})")();
  EXPECT_EQ(user.characters.Count(), 1);
  EXPECT_EQ(logged, 2);
  // Neither id 404 is in the tables, so nothing is added, and `logged` rises from 2 to 4, once for
  // each.
  const int inBag = user.bag.Count();
  change(
      R"({"add": [{"type": 4, "id": 404, "u_id": 7, "number": 1}, {"type": 10, "id": 404, "u_id": 8, "number": 1}]})")();
  EXPECT_EQ(user.bag.Count(), inBag);
  EXPECT_EQ(user.characters.Count(), 1);
  EXPECT_EQ(logged, 4);
}

TEST_F(PlayerTest, ARequestForTheBagWaitsForTheLast) {
  Answer("area.pageBagHandler.getPageBagInfo", R"({"code": 500})");
  // The second call comes while the first request is under way and sends nothing. The failed
  // answer must end that wait, so that the third call asks again: two requests in all.
  user.UpdateBag();
  user.UpdateBag();
  MainQueue::Drain();
  Answer("area.pageBagHandler.getPageBagInfo",
         R"({"code": 200, "page_info": {"user_bag": [{"items_id": 7, "quantity": 1}]}})");
  user.UpdateBag();
  MainQueue::Drain();
  EXPECT_EQ(game.Asked().size(), 2u);
  EXPECT_EQ(user.bag.Count(), 1);
}

TEST_F(PlayerTest, TheTeamIsReadAgainInPlace) {
  user.LoadUserInfo(Json(R"({"collection_team": [{"char_id": 1, "uchar_id": 1, "team_pos": 1}]})"));
  // This is the very object in the team. The checks on it below show that the refresh writes into
  // it; a new object would have lost the selection.
  const auto hero = std::dynamic_pointer_cast<BaseCharacter>(user.myteam.items[0]);
  hero->isSelected = true;
  Answer("area.pageTeamHandler.getPageTeamInfo",
         R"({"code": 200, "pageteam_info": {"team_force": 77, "collection_team": [
      {"char_id": 1, "uchar_id": 1, "team_pos": 1, "level": 9}, {"char_id": 2, "uchar_id": 2, "team_pos": 2}, {"char_id": 2, "team_pos": 0}]}})");
  user.UpdateMyTeam();
  MainQueue::Drain();
  EXPECT_EQ(hero->level, 9);
  EXPECT_TRUE(hero->isSelected);
  // The reply also names a hero for place 2, whom the team didn't hold. The refresh doesn't add
  // him.
  EXPECT_EQ(user.myteam.items[1]->UItemID(), -1);
  EXPECT_EQ(user.teamForce, 77);
}

TEST_F(PlayerTest, RoomForMoreHeroesCostsGold) {
  const char* route = "area.pageCharacterHandler.extensionUserBagChar";
  // The price is 1000 and the player has 900, so the purchase ends with a notice and sends no
  // request.
  user.coin_require_next_bag_character = 1000;
  user.coin = 900;
  CharacterUtil::BuySlotCharacter();
  MainQueue::Drain();
  EXPECT_EQ(notices, "not_enough_gold ");
  EXPECT_TRUE(game.Asked().empty());

  user.coin = 1000;
  notices.clear();
  const auto buy = [&](const char* reply) {
    Answer(route, reply);
    CharacterUtil::BuySlotCharacter();
    MainQueue::Drain();
  };
  buy(R"({"code": 500})");
  buy(R"({"code": 200, "coin": 1000, "extend": 2})");
  buy(R"({"code": 200, "coin": 1000, "extend": 7})");
  EXPECT_EQ(user.max_bag_characters, 0);
  // With room for 0 heroes the roster counts as full, which the badge shows as a text instead of a
  // number. The purchase below makes room for 10, and the badge falls back to "0".
  CharacterUtil::Instance().UpdateBadgeCharQuatity();
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::TeamQuatity), "ui_day");
  buy(R"({"code": 200, "coin": 50, "extend": 1, "coin_require_next": 1500})");
  // One notice for each reply, in order: the failed code, `extend` 2 with the price to top up, the
  // unknown `extend` 7, and the success.
  EXPECT_EQ(notices, "error_code top up 1000 cant_not_add_slot add_slot_success ");
  EXPECT_EQ(game.asked.back().body["number"].Write(), "\"10\"");
  EXPECT_EQ(user.coin, 50);
  EXPECT_EQ(user.max_bag_characters, 10);
  EXPECT_EQ(user.coin_require_next_bag_character, 1500);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::TeamQuatity), "0");
}

TEST_F(PlayerTest, AFreeDrawComesWhenItsTimeHasPassed) {
  const char* route = "area.recruitCharacterHandler.getRecruitInfo";
  Answer(
      route,
      R"({"code": 200, "recruit_info": [{"type_recruit": 1, "time": 3}, {"type_recruit": 3, "time": 3, "free": 1}]})");
  const auto load = [&] {
    DataManager::Instance().GetRecruitConfig();
    MainQueue::Drain();
  };
  load();
  const ConfigRecruit* normal = BaseConfig::Instance().GetRecruitConfigWithID(1);
  ASSERT_TRUE(normal);
  EXPECT_EQ(BaseConfig::Instance().GetRecruitConfigWithID(3)->title(), "ui_10_lan");
  Pass(2);
  EXPECT_EQ(normal->time(), 1);
  EXPECT_EQ(normal->free, 0);
  // Two of the three seconds have passed, so the countdown ends in here. It is told once, though
  // the table has two entries and five seconds go by.
  EXPECT_EQ(CountTold(NT::UPDATE_RECRUIT, [&] { Pass(5); }), 1);
  EXPECT_EQ(normal->free, 1);
  EXPECT_EQ(normal->time(), -1);

  load();
  // If the countdowns of the first table ran on, the notification would come twice.
  load();  // a new table has its own countdowns
  EXPECT_EQ(CountTold(NT::UPDATE_RECRUIT, [&] { Pass(5); }), 1);
  // Starts countdowns that the empty table after it must stop.
  load();
  Answer(route, R"({"code": 200, "recruit_info": []})");
  load();
  EXPECT_FALSE(BaseConfig::Instance().isHaveRecruitConfig());
  EXPECT_EQ(CountTold(NT::UPDATE_RECRUIT, [&] { Pass(5); }), 0);
}

TEST_F(PlayerTest, NewHeroesAreCountedUntilSeen) {
  user.LoadUserInfo(Json(R"({"max_bag_characters": 3, "collection_character": [{"char_id": 1, "uchar_id": 1}]})"));
  const auto badge = [] { return NotificationCenter::GetBadgeData(BadgeType::TeamQuatity); };
  // A hero who comes with the record isn't new; only those added later are counted.
  EXPECT_EQ(badge(), "0");
  DataManager::Instance().SyncAS(Json(R"({"add": [{"type": 10, "id": 2, "u_id": 2, "number": 1}]})"));
  EXPECT_EQ(badge(), "1");
  CharacterUtil::Instance().ClearCount();
  EXPECT_EQ(badge(), "0");
  DataManager::Instance().SyncAS(Json(R"({"add": [{"type": 10, "id": 2, "u_id": 3, "number": 1}]})"));
  // The third hero fills the three places, and the text for a full roster takes the place of the
  // count.
  EXPECT_EQ(badge(), "ui_day");
  EXPECT_TRUE(CharacterUtil::Instance().isMaxCharacters());
}

TEST_F(PlayerTest, ACollectionBecomesTheServersList) {
  CollectionModel pieces;
  const auto sync = [&](const char* list) {
    pieces.SyncData<CharacterPiece>(Json(list), "char_id", "num_pieces");
    std::string text;
    for (const ItemPtr& item : pieces.items) text += fmt::format("{}x{} ", item->UItemID(), item->quantity);
    return text;
  };
  // An entry without a number of pieces is left out, and the list is ordered by id, whatever the
  // order of the reply.
  EXPECT_EQ(sync(R"([{"char_id": 3, "num_pieces": 1}, {"char_id": 1, "num_pieces": 1}, {"char_id": 2}])"), "1x1 3x1 ");
  // The copy keeps the old items alive, so the comparison below can't be fooled by a new item at a
  // reused address.
  const auto old = pieces.items;
  EXPECT_EQ(sync(R"([{"char_id": 2, "num_pieces": 5}, {"char_id": 1, "num_pieces": 7}])"), "1x7 2x5 ");
  EXPECT_EQ(pieces.items[0], old[0]);
  const ItemPtr second = pieces.items[1];
  EXPECT_EQ(sync(R"([{"char_id": 2, "num_pieces": 7}, {"char_id": 4, "num_pieces": 1}])"), "2x7 4x1 ");
  EXPECT_EQ(pieces.items[0], second) << "also behind one that is gone";

  CollectionModel team(5);
  team.FillAllSlotNullItem();
  // The new item takes one of the five empty places, so the count stays at 5.
  team.AddItem(pieces.items[0]);
  EXPECT_EQ(team.Count(), 5);
  EXPECT_TRUE(pieces.RemoveItemUnit(*pieces.items[0], 6));
  EXPECT_EQ(pieces.items[0]->quantity, 1);
  // Taking the last unit removes the item itself: of 2x7 and 4x1 only the latter is left.
  EXPECT_TRUE(pieces.RemoveItemUnit(*pieces.items[0], 1));
  EXPECT_EQ(pieces.Count(), 1);
}

TEST_F(PlayerTest, ABeastIsNeverTakenForTheCaptain) {
  PKRankItem rival;
  // The beast stands first in the list and has no team_pos. Neither may make it the captain; the
  // hero at place 1 is.
  rival.ParseFriendTeam(Json(R"({"collection_team": [{"godpet_id": 3}, {"char_id": 2, "team_pos": 1}]})"));
  EXPECT_EQ(rival.heroId, -1);
  EXPECT_EQ(rival.captainHero()->char_id, 2);
}

}  // namespace
