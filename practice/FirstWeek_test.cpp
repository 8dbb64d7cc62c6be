// Is the world as generous and as steep as it should be? A player comes twice a day, fights until the hearts are gone,
// and spends what the battles brought at the prices of the tables. The crew begins with two, and gets its three
// friends back as their places open. No shop, no other recruiting, no missions: they come on top.

#include <gtest/gtest.h>

#include "combat/rules/Battle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "practice/Gates.h"
#include "practice/Luck.h"
#include "practice/PracticeServer.h"

namespace {

using enum GiftItemType;

// The hero card, by "char_id", that Feed turns into experience for the crew.
constexpr int kGatesOfMap = 18, kCard = 102;

// What the badges of the game advise.
class Advice {
 public:
  explicit Advice(Account& a) : a(a) {}

  // Boxes come first, so that what they hold can be spent in the same round, and Feed comes before
  // Raise, because a new star asks for a level. Visit calls this after each battle of a player who
  // improves.
  void Follow() {
    for (const auto& [id, box] : a.tables.OfServer("luck")["boxes"].Members()) {
      while (a.Take(Item, 1, id.Int())) OpenBox(a, box);
    }
    Feed();
    for (const JsonNode& hero : a.user["collection_team"].Items()) {
      Raise(hero);
      if (IsOpen("EQUIPMENT")) Dress(hero);
    }
    for (const JsonNode& equip : a.user["user_bag_used"].Items()) Forge(equip);
    if (!a.ActiveBeast() && a.Take(GodPetPiece, 10, 5)) a.Give(GodPet, 1, 5);
  }

 private:
  bool IsOpen(const char* feature) const { return a.Level() >= a.tables.Rules().LevelFeatureByKey(feature); }

  // Each card goes to the weakest hero.
  void Feed() {
    // Ends when no such card is left, when the weakest hero has reached the player's level, or
    // when the food is short. In the second case no other hero could rise either.
    while (const JsonNode card = RowWith(a.user["collection_character"], "char_id", kCard)) {
      JsonNode hero = std::ranges::min(a.user["collection_team"].Items(), {},
                                       [](const JsonNode& one) { return one["level"].Int(); });
      int level = hero["level"].Int(), exp = card["add_exp"].Int();
      // Food is paid by the experience of the card, at a higher rate above level 35: a card of 100
      // costs 1000 up to there and 1500 beyond.
      if (level >= a.Level() || !a.Take(Food, exp * (level > 35 ? 15 : 10))) return;
      a.TakeOne(Hero, card["uchar_id"].Int());
      exp += hero["current_exp"].Int();
      // One card can bring several levels, and the rest is kept. If a hero of level 3 has 140 in
      // all and levels 4 and 5 ask for 60 and 100, he reaches level 4 and keeps 80. At the
      // player's level the climb stops, whatever is left.
      while (level < a.Level() && exp >= a.tables.Rules().ExpOfCharacterLevel(level + 1)->exp) {
        exp -= a.tables.Rules().ExpOfCharacterLevel(++level)->exp;
      }
      hero.Set("level", level).Set("current_exp", exp);
    }
  }

  void Raise(JsonNode hero) {
    const JsonNode star = RowWith(a.tables.Rule("STAR_REQUIRE_NEXT"), "star", hero["star"].Int() + 1);
    // Take pays, so it stands last in the condition, after all that could still forbid the step.
    // The hero is passed by value, yet Set reaches the player's record, since copies of a node
    // share their data.
    if (star && hero["level"].Int() >= star["char_level"].Int() && a.Take(star["conditions"], hero["char_id"].Int())) {
      hero.Set("star", star["star"]);
    }
    const JsonNode next =
        RowWith(a.tables.Rule("REQUIRE_ITEMS_UP_UPGRADE_LEVEL"), "level", hero["level_upgrade"].Int() + 1);
    if (next && IsOpen("UPGRADE_LEVEL_CHARACTER") && a.Take(next["require"])) hero.Set("level_upgrade", next["level"]);
  }

  void Dress(const JsonNode& hero) {
    for (int pos = 1; pos <= 5; ++pos) {
      // The basic piece for each place has the number place * 100 + 1, such as 301 for place 3.
      // Forge counts on from there.
      const JsonNode spare = RowWith(a.user["user_bag"], "equip_id", pos * 100 + 1);
      // The place is marked as dressed only when there is a spare piece; otherwise it stays open
      // for a later round.
      if (!spare || !dressed.emplace(hero["team_pos"].Int(), pos).second) continue;
      a.TakeOne(Equip, spare["uequip_id"].Int());
      // The piece moves from the bag to the things in use, tied to the hero's place in the team
      // and not to the hero.
      JsonNode(a.user["user_bag_used"]).Add(JsonNode(spare).Set("ugroup_id", hero["team_pos"]));
    }
    for (JsonNode treasure : a.user["collection_accessories"].Items()) {
      if (treasure["uchar_id"].Int() > 0 || AccessoryUtil::IsExpAccessory(treasure["acces_id"].Int())) continue;
      // Place 0 can be entered once for each place in the team, so a hero takes the first free
      // treasure and the others are left for those after him.
      if (dressed.emplace(hero["team_pos"].Int(), 0).second) treasure.Set("uchar_id", hero["uchar_id"]);
    }
  }

  // Enhances a piece by one level a round and then tries to turn it into the next one, 301 into
  // 302. The level is read once at the top, so a level bought now counts for the exchange only in
  // the next round.
  void Forge(JsonNode equip) {
    constexpr int kShoes = 5;
    const int level = equip["level"].Int(), id = equip["equip_id"].Int();
    const int price = a.tables.OfServer("equipment")["enhance_silver"][level].Int();
    if (id / 100 != kShoes && level < a.Level() && a.Take(Silver, price)) equip.Set("level", level + 1);
    const JsonNode& next = a.tables.Find(Equip, id + 1);
    if (next && level >= next["require_level"].Int() && a.Take(next["require_obj"])) {
      equip.Set("equip_id", id + 1).Set("value", next["value"]);
    }
  }

  Account& a;
  std::set<std::pair<int, int>> dressed;  // place in the team, and place on the hero; 0: a treasure
};

class FirstWeekTest : public testing::Test {
 protected:
  // Lays the whole story out in one list, in the order of the tables. So `won`, the number of
  // gates won, is also the index of the gate that comes next.
  FirstWeekTest() {
    Clock::UseManual();
    EXPECT_TRUE(DataManager::Instance().ReadResourceDataDB());
    server.Handle(a, "area.userHandler.selectionUserCharacter");
    FillTeam();
    for (const JsonNode& map : a.tables.OfServer("story")["collection_map"].Items()) {
      for (const JsonNode& point : map["collection_point"].Items()) {
        points.push_back(point);
        for (const JsonNode& gate : point["collection_gate"].Items()) gates.push_back(gate);
      }
    }
  }
  ~FirstWeekTest() override { PlayerSession::End(); }

  // With the two free draws, and the ticket that a new player finds aboard.
  void FillTeam() {
    constexpr int kForFree = 1, kByTicket = 2;
    // The crew starts with two, so this runs from place 3 to 5: a normal free draw, an advanced
    // free one and an advanced one by ticket. Until the player's level opens the next place,
    // nothing is drawn.
    const int place = static_cast<int>(a.user["collection_team"].Size()) + 1;
    const ConfigTeamSlot* rule = a.tables.Rules().TSlotConfigAtIndex(place - 1);
    if (!rule || a.Level() < rule->level) return;
    const std::string draw = fmt::format("area.recruitCharacterHandler.recruit{}", place == 3 ? "Normal" : "Advance");
    const JsonNode drawn = server.Handle(a, draw, {{"type", place == 5 ? kByTicket : kForFree}});
    const JsonNode move = {{"uchar_id", drawn["collection_usercharacter"][0]["uchar_id"]}, {"team_pos", place}};
    server.Handle(a, "area.pageTeamHandler.moveCharToTeam", move);
    ASSERT_EQ(std::ssize(a.user["collection_team"].Items()), place);
  }

  // The stars that a battle brought; none when the server didn't let it begin.
  std::optional<int> Fight(const JsonNode& gate) {
    const JsonNode created = server.Handle(a, "area.mapHandler.createCombatByMap", gate)["usercombat"];
    if (!created) return {};
    auto match = std::make_shared<MatchItem>();
    match->combat_type = 1;
    match->ParseData(created);
    RecModel record;
    record.SetMatch(match);
    EmptyStage stage;
    // The running number differs from battle to battle but is the same in each run of the test.
    Battle battle(record, stage, static_cast<uint64_t>(++battles));
    stage.Play(battle, 40);
    const int silver = a.Count(Silver);
    const JsonNode body = JsonNode::Parse(battle.FinishBody().WriteForServer());
    const int stars = server.Handle(a, "area.mapHandler.finishedCombatByMap", body)["star"].Int();
    // The silver must grow by exactly what the battle promised and showed, and not at all after a
    // defeat.
    EXPECT_EQ(a.Count(Silver) - silver, stars ? match->silverBonus + battle.silverCollect : 0) << "shown, and not paid";
    return stars;
  }

  void ClaimBoxes() {
    for (const JsonNode& point : points) {
      // The worst gate decides for the whole point: stars of 3, 1 and 3 earn the box for winning
      // but not the perfect one.
      int least = 3;
      for (const JsonNode& gate : point["collection_gate"].Items()) {
        least = std::min(least, a.Part(kStory.stars)[GateKey(gate)].Int());
      }
      for (const auto& [box, stars] : {std::pair("win_game", 1), {"perfect_game", 3}}) {
        // The insert comes last, so a box is marked as claimed only once it is earned, and it is
        // given just once.
        if (least >= stars && claimed.insert(GateKey(point) + box).second) a.Give(point["gifts"][box]);
      }
    }
  }

  // Onwards while that works; after a defeat, some battles at the gates behind.
  void Visit(bool improves) {
    constexpr int kHeartsOfGate = 5, kDetour = 5, kGatesBehind = 12;
    server.Handle(a, "area.userHandler.getUserAsset");
    // The limit on tries ends a visit in which the hearts don't run out, for example when battles
    // are refused.
    for (int tries = 0; a.Count(Heart) >= kHeartsOfGate && tries < 200; ++tries) {
      // No stars means that the next gate wasn't fought: a detour is on, the story is finished or
      // the server refused. All three lead to a battle at the gates behind.
      const auto stars = detour == 0 && won < std::ssize(gates) ? Fight(gates[won]) : std::nullopt;
      if (!stars) {
        // Walks back over the last twelve gates and then starts again: with 20 won, the indexes go
        // from 19 down to 8. At the very beginning it stays at gate 0.
        Fight(gates[std::max(0, won - 1 - tries % kGatesBehind)]);
        detour = std::max(0, detour - 1);
      } else if (*stars == 0) {
        ++defeats[won / kGatesOfMap];
        // The lost gate is tried again only after this many battles behind it.
        detour = kDetour;
      } else if (++won % kGatesOfMap == 0) {
        // `won` has just passed the end of a map, so the defeats of that map are one index back:
        // after 18 gates it is map 1 with defeats[0].
        Tell(fmt::format("map {} won, {} defeats", won / kGatesOfMap, defeats[won / kGatesOfMap - 1]));
      }
      // Done for both kinds of players, so even the one who never improves gets the full crew.
      FillTeam();
      if (!improves) continue;
      ClaimBoxes();
      advice.Follow();
    }
  }
  // Two visits, each followed by twelve hours on the manual clock, make one day.
  void PlayDay(int day, bool improves) {
    for (int visit = 0; visit < 2; ++visit) {
      Visit(improves);
      Clock::Step(12 * 3600);
    }
    Tell(fmt::format("day {}", day));
  }

  void Tell(std::string_view what) {
    a.Recount();
    const JsonNode& last = a.user["collection_team"][4];
    fmt::print("{:24} battle {:3}  gates {:3}  level {:2}  heroes {:2} {}*  force {:6}  silver {:6}  food {:6}\n", what,
               battles, won, a.Level(), last["level"].Int(), last["star"].Int(), a.user["team_force"].Int(),
               a.Count(Silver), a.Count(Food));
  }

  // The order of these members matters: the account comes from the server, and the advice is built
  // on the account.
  PracticeServer server{{.guides = true}};
  Account& a = server.NewPlayer();
  Advice advice{a};
  std::vector<JsonNode> points, gates;
  std::set<std::string> claimed;
  std::map<int, int> defeats;  // by map, from 0
  int battles = 0, won = 0, detour = 0;
};

TEST_F(FirstWeekTest, WhoFollowsTheAdviceIsNeverStuckForTwoDays) {
  std::vector<int> byDay = {0};
  for (int day = 1; day <= 7; ++day) {
    PlayDay(day, true);
    byDay.push_back(won);
    // Compares with two days before, so one day without progress is allowed: day 5 must be ahead
    // of day 3. Days 1 and 2 are compared with the 0 at the start.
    EXPECT_GT(won, byDay[std::max(0, day - 2)]) << "day " << day;
  }
  EXPECT_LE(defeats[0] + defeats[1], 1) << "the first hour is too hard";
  EXPECT_GE(won, 6 * kGatesOfMap);
  EXPECT_LT(won, std::ssize(gates)) << "nothing is left for the second week";
  // Looks at the fifth of the crew, who may be six levels behind the player at most.
  EXPECT_GE(a.user["collection_team"][4]["level"].Int(), a.Level() - 6) << "heroes starve";
}

TEST_F(FirstWeekTest, WhoNeverImprovesGetsStuckEarly) {
  for (int day = 1; day <= 3; ++day) PlayDay(day, false);
  // The limits are half a map and two maps, 9 and 36 gates: the beginning must be open to anyone,
  // but not much more.
  EXPECT_GE(won, kGatesOfMap / 2);
  EXPECT_LT(won, 2 * kGatesOfMap);
}

}  // namespace
