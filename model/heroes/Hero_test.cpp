/*
 * Checks heroes, their pieces and their treasures, from reading a record to growth, rebirth and
 * melting, with numbers that hold for the tables the fixture loads. Heroes are built from small
 * JSON records through Hero, and lists of gifts are compared as text through Show. Cases about the
 * team, bonds or worn treasures first fill the shared BaseUser with LoadUserInfo, since the code
 * under test looks there for partners and wearers.
 */
#include "model/TestWorld.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/Growth.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/GiftItem.h"

namespace {

using Stat = CharacterAttribute::AttributeType;

// GoogleTest builds a new fixture for each test, so Load runs before every one of them.
class HeroTest : public TestWorld {
 protected:
  HeroTest() { Load(); }
  static std::shared_ptr<BaseCharacter> Hero(const JsonNode& record) {
    auto hero = std::make_shared<BaseCharacter>();
    hero->ParseData(record);
    return hero;
  }
  // Writes a gift as type, id and number, so "4:9x3 " is 3 of item 9. The text also pins the order
  // of the entries.
  static std::string Show(const std::vector<GiftItem>& gifts) {
    std::string text;
    for (const GiftItem& gift : gifts) {
      text += fmt::format("{}:{}x{} ", static_cast<int>(gift.type), gift.itemId, gift.number);
    }
    return text;
  }
};

TEST_F(HeroTest, GrowsByStarLevelAndBreakthrough) {
  // With "multiple" the value is a share to add: 100 * 1.2 = 120.
  EXPECT_EQ(CharacterUtil::CalcuAttrWithOperator(100, "multiple", 0.2f), 120);
  EXPECT_EQ(CharacterUtil::CalcuAttrWithOperator(100, "", 15), 115);
  EXPECT_EQ(CharacterUtil::AttrWithStar(100, 1, Stat::kAttack), 100);
  EXPECT_EQ(CharacterUtil::AttrWithStar(100, 3, Stat::kAttack), 160);
  // 165 is 100, ten levels of 5 and two breakthroughs of 7.5, which is 5 percent of the 150
  // reached by levels.
  EXPECT_EQ(CharacterUtil::AttrItem(*Hero({{"char_id", 1}, {"level", 11}, {"level_upgrade", 2}}), 100, Stat::kAttack),
            165);
  // Two stars above the first multiply by 1.2 each: 100 * 1.2 * 1.2 = 144.
  EXPECT_FLOAT_EQ(CharacterAttribute::BaseAttributeWithStar(100, 3), 144);
  // 207.36 is 100 times 1.2 to the fourth power, the value for 5 stars. Stars outside the range,
  // here 0 and 7, give the same.
  for (const int star : {5, 0, 7}) EXPECT_EQ(CharacterAttribute::BaseAttributeWithStar(100, star), 207.36f);
  EXPECT_EQ(CharacterAttribute::CoreOf(25), 1.2f);
  EXPECT_EQ(CharacterAttribute::CoreOf(35), 1.8f);

  const auto hero = Hero({{"char_id", 1}, {"star", 2}, {"level", 10}, {"level_upgrade", 2}});
  EXPECT_EQ(hero->attribute.attack, 100);  // without stats of the server: the template's
  EXPECT_EQ(hero->attribute.maxHPUpdate, 3200);
  EXPECT_EQ(hero->attribute.maxAttackUpdate, 1280);
  EXPECT_EQ(hero->attribute.maxHPRegUpdate, 640);
  EXPECT_EQ(hero->attribute.baseAttack, 110);
  // The levels lead to 159.5, and 5 percent of that is 7.975; the sum of 175.45 is cut to 175.
  hero->ResetCharacter();
  EXPECT_EQ(hero->attribute.attack, 175);  // 110, nine levels of 5.5, two breakthroughs of 7.975
  EXPECT_EQ(hero->attribute.crit, 10);
  hero->RebornCharacter();
  EXPECT_EQ(hero->attribute.attack, 100);
  EXPECT_EQ(hero->attribute.crit, 5);
  EXPECT_FALSE(hero->CharUpdated());
  // The hero's crit went up to 10 in between, so this shows that growth does not write into the
  // shared template.
  EXPECT_EQ(DataManager::Instance().GetCharacterById(1)->attribute.crit, 5);
}

TEST_F(HeroTest, ForceRoundsHalvesToEven) {
  CharacterAttribute stats;
  stats.hp = 2;              // 0.4
  stats.hpRegeneration = 3;  // 0.6
  stats.attack = 11;
  stats.accuracy = 0.5f;
  // 0.4 + 0.6 + 11 + 0.5 is 12.5, which goes down to 12, while 13.5 below goes up to 14. It takes
  // both cases to tell this rounding from cutting off or from rounding halves up.
  EXPECT_EQ(stats.Force(), 12);
  stats.attack = 12;
  EXPECT_EQ(stats.Force(), 14);
  stats.dodges = 1;
  stats.enduring = 1;
  stats.haunting = 1000;
  EXPECT_EQ(stats.Force(), 44);
}

TEST_F(HeroTest, TheTeamsForceFollowsItsHeroes) {
  BaseUser& user = BaseUser::Instance();
  user.LoadUserInfo(
      Json(R"({"team_force": 1000, "collection_team": [{"char_id": 1, "uchar_id": 5, "team_pos": 1, "force": 0}],
                             "collection_support": [{"char_id": 2, "uchar_id": 6, "team_pos": 1}]})"));
  const auto hero = user.myteam.GetItemWithUId<BaseCharacter>(5);
  // The stored force of 0 is what the team's 1000 contains for this hero, so the first update adds
  // the whole 415.
  hero->UpdateForce();
  EXPECT_EQ(hero->force, 415);  // 200 + 100 + 60 + 5 + 50
  EXPECT_EQ(user.teamForce, 1415);
  const auto before = hero->Clone();
  before->attribute.attack += 30;
  before->UpdateForce();
  EXPECT_EQ(user.teamForce, 1415) << "a copy changes nothing";
  // Puts the copy back to the stats before the step, so that the two differ by 30 attack and the
  // team's force moves by just that.
  before->attribute = hero->attribute;
  hero->attribute.attack += 30;
  hero->UpdateForce(*before);
  EXPECT_EQ(user.teamForce, 1445);
  const auto support = user.supportteam.GetItemWithUId<BaseCharacter>(6);
  // A supporter gets a force of its own, but the team's sum leaves it out.
  support->UpdateForce();
  EXPECT_EQ(support->force, 125);
  EXPECT_EQ(user.teamForce, 1445);
}

TEST_F(HeroTest, ReadsRecordsOfTheServer) {
  const auto hero = Hero(Json(
      R"({"char_id": 1, "uchar_id": 5, "team_pos": 1, "full_mana": 2, "attribute": {"hp": 7, "min_damage": 75}})"));
  EXPECT_EQ(hero->name, "An");
  // Positions count from 1 in the record and from 0 in the hero; a record without one gives -1, as
  // checked below.
  EXPECT_EQ(hero->teamPos, 0);
  EXPECT_FALSE(hero->full_mana);
  // The record has a percentage, the hero a fraction: 75 becomes 0.75.
  EXPECT_FLOAT_EQ(hero->min_damage, 0.75f);
  EXPECT_EQ(hero->attribute.hp, 7);
  EXPECT_EQ(std::vector(hero->hitStyle.begin(), hero->hitStyle.end()),
            std::vector{1.0f});  // the record's, not the template's
  // Without an attribute block the template's value stands.
  EXPECT_FLOAT_EQ(Hero({{"char_id", 1}})->min_damage, 0.6f);
  EXPECT_EQ(Hero({{"char_id", 1}})->teamPos, -1);

  const auto boss =
      Hero(Json(R"({"boss_id": 501, "attribute": {"min_damage": 20}, "boss_skills": [[{"num_turn": 1}], []]})"));
  EXPECT_TRUE(boss->isBoss);
  EXPECT_EQ(boss->charID, 501);
  // The record's 20 does not become 0.2 here, as it would for a hero.
  EXPECT_EQ(boss->min_damage, 1);
  // The empty inner list is kept, so it still takes up a place among the skills.
  EXPECT_EQ(boss->boss_skills.size(), 2u);
  EXPECT_EQ(logged, 0);
  // An id that the tables lack does not stop the reading: the level still arrives, and one report
  // is logged.
  EXPECT_EQ(Hero({{"char_id", 77}, {"uchar_id", 8}, {"level", 3}})->level, 3);
  EXPECT_EQ(logged, 1);
}

TEST_F(HeroTest, DescribesItself) {
  const auto hero = Hero({{"char_id", 1}, {"star", 4}, {"level_upgrade", 3}});
  EXPECT_EQ(hero->skillDesc(), "ba");
  // Star 0 still finds a text, while hero 2 below has none.
  hero->star = 0;
  EXPECT_EQ(hero->skillDesc(), "một");
  EXPECT_EQ(hero->fullName(), "An +3");
  EXPECT_EQ(hero->skillTypeTitle(), "Cận chiến");
  EXPECT_EQ(Hero({{"char_id", 2}})->skillDesc(), "");
  ASSERT_EQ(hero->relationship.size(), 2u);  // the one without stats is left out
  EXPECT_EQ(hero->relationship[0].relDesc(), "ui_cung_ra_tran  +10% ui_cong");
}

TEST_F(HeroTest, ABondIsGreenWhileItsPartnersAreThere) {
  BaseUser& user = BaseUser::Instance();
  // Loads a team, a support line and the wearer of treasure 3, then tells which of hero 1's two
  // bonds are printed in green. The data is loaded anew for each call, so the cases do not affect
  // one another.
  const auto bonds = [&](const char* team, const char* support, int wearer) {
    user.LoadUserInfo(
        {{"collection_team", Json(team)},
         {"collection_support", Json(support)},
         {"collection_accessories", JsonNode::ListOf(std::vector<JsonNode>{{{"acces_id", 3}, {"uchar_id", wearer}}})}});
    const std::string text = Hero({{"char_id", 1}, {"uchar_id", 5}})->RelationshipString();
    // The colour tag must stand right before the bond's name; a bond in another colour is not
    // found.
    return std::string(text.find("[5DF082]Đôi bạn") != text.npos ? "friend " : "") +
           (text.find("[5DF082]Báu vật") != text.npos ? "treasure" : "");
  };
  const char* an = R"([{"char_id": 1, "uchar_id": 5, "team_pos": 1}])";
  const char* binh = R"([{"char_id": 2, "uchar_id": 6, "team_pos": 1}])";
  const char* both = R"([{"char_id": 1, "uchar_id": 5, "team_pos": 1}, {"char_id": 2, "uchar_id": 7, "team_pos": 2}])";
  // A partner in the support line is enough, and the treasure is worn by the hero itself.
  EXPECT_EQ(bonds(an, binh, 5), "friend treasure");
  // Both bonds fail for their own reason: the partner is missing, and the treasure is worn by hero
  // 6.
  EXPECT_EQ(bonds(an, "[]", 6), "");
  EXPECT_EQ(bonds(binh, "[]", -1), "");                // the hero itself is on the bench
  EXPECT_EQ(bonds(both, binh, 5), "friend treasure");  // a partner who stands in both counts once
}

TEST_F(HeroTest, ExperienceBecomesLevels) {
  // The 300 for level 3 is also the sum behind the rebirth and furnace cases below.
  EXPECT_EQ(CharacterUtil::LevelToTotalExp(3), 300);
  EXPECT_EQ(CharacterUtil::LevelToTotalExp(0), 0);
  EXPECT_EQ(CharacterUtil::ExpToLevel(250, 2), 3);
  EXPECT_EQ(CharacterUtil::ExpToLevel(350, 2), 4);
  EXPECT_EQ(CharacterUtil::RemainExpByExp(35, 10), 5);
  EXPECT_EQ(CharacterUtil::RemainExpByExp(0, 10), 0);
}

TEST_F(HeroTest, AMaterialNeedsNoType) {
  // The pieces are listed under the hero's own id, which CostsFor fills in.
  EXPECT_EQ(Show(StarCosts(*Hero({{"char_id", 1}}))), "1:1x20 4:7x5 6:0x100 ");
  for (const int level : {0, 1}) {
    // CostsFor sets the type 4 in front of item 9, whatever type the table gives it.
    EXPECT_EQ(Show(BreakthroughCosts(*Hero({{"char_id", 1}, {"level_upgrade", level}}))), "4:9x3 ");
  }
}

TEST_F(HeroTest, RebirthGivesBackWhatTheHeroTook) {
  // Nothing was spent, yet the entry of gold is there with 0.
  EXPECT_EQ(Show(CharacterUtil::ExtractCharacterData(*Hero({{"char_id", 1}}))), "7:0x0 ");
  const auto trained = Hero({{"char_id", 1}, {"level", 3}, {"current_exp", 30}});
  // 300 for the levels and 30 left over make 330. Half of it comes back as experience, and 80
  // percent of 3300 as rice.
  EXPECT_EQ(Show(CharacterUtil::ExtractCharacterData(*trained)), "15:0x165 6:0x2640 7:0x0 ");
  const auto star = Hero({{"char_id", 1},
                          {"star", 3},
                          {"level", 3},
                          {"level_upgrade", 2},
                          {"level_skill", 3},
                          {"number_upgrade_used", 4}});
  // The 3000 rice for levels is dropped, so the 80 comes from stars alone. Gold is 2 breakthroughs
  // of 20 and 2 stars of 1000. Item 22 appears twice because skill levels are not merged.
  EXPECT_EQ(Show(CharacterUtil::ExtractCharacterData(*star)),
            "15:0x150 4:7x10 1:1x40 4:9x6 4:22x4 4:22x3 4:26x8 6:0x80 7:0x2040 ")
      << "the share of item 1 is not that of hero 1";

  auto pieces = std::make_shared<CharacterPiece>();
  pieces->ParseData({{"char_id", 1}, {"num_pieces", 4}});
  const ItemPtr melted[] = {trained, Hero({{"char_id", 1}}), pieces};
  // Two heroes of 10 points and 4 pieces of 3 make 32. The untrained hero adds no experience.
  EXPECT_EQ(Show(CharacterUtil::FurnaceCharacterData(melted)), "13:0x32 15:0x330 ");
  const ItemPtr barelyTrained[] = {Hero({{"char_id", 1}, {"level", 2}, {"current_exp", 30}})};
  // Level 2 is the lowest that returns experience: 100 for the level and the 30 left over.
  EXPECT_EQ(Show(CharacterUtil::FurnaceCharacterData(barelyTrained)), "13:0x10 15:0x130 ");
  // Unlike the rebirth's gold, entries of 0 are left out, so no input gives an empty list.
  EXPECT_EQ(Show(CharacterUtil::FurnaceCharacterData({})), "");
}

TEST_F(HeroTest, PiecesKnowHowManyMakeTheHero) {
  CharacterPiece piece;
  piece.ParseData({{"char_id", 1}, {"num_pieces", 7}});
  EXPECT_EQ(piece.require_quantity, 50);
  EXPECT_EQ(piece.name, "An");
  ASItem change;
  change.ParseData({{"id", 55}, {"number", 30}});
  // A second reading replaces the first: the number needed changes, and the name of hero 1 does
  // not linger.
  piece.ParseDataAS(change);
  EXPECT_EQ(piece.require_quantity, 10);
  EXPECT_EQ(piece.name, "");
}

TEST_F(HeroTest, TreasuresGrowAndFeed) {
  AccessoryItem compass;
  compass.ParseData({{"acces_id", 3}, {"uacces_id", 8}, {"level", 3}});
  EXPECT_FALSE(compass.IsWorn());
  EXPECT_EQ(compass.requirePieces, 5);
  EXPECT_EQ(AccessoryUtil::GetInfoString(compass), "ui_cong [FFC926FF]+130[-]\n");
  // Three levels of 1.25 make 3.75, the growth without the base value. A negative level gives 0
  // rather than a loss.
  EXPECT_EQ(AccessoryUtil::AttributeUpLevelAccessory(3, ItemValue("hp", 1, "number", 1.25f)), 3.75);
  EXPECT_EQ(AccessoryUtil::AttributeUpLevelAccessory(-1, ItemValue("hp", 1, "number", 1.25f)), 0);
  EXPECT_EQ(AccessoryUtil::ExpToLevel(compass, 29, 2), 2);
  // Far more experience than before still leads no further than level 3.
  EXPECT_EQ(AccessoryUtil::ExpToLevel(compass, 500, 2), 3);
  const ItemPtr melted[] = {std::make_shared<AccessoryItem>(compass)};
  EXPECT_EQ(Show(AccessoryUtil::FurnaceAccessoryData(melted)), "14:0x7 15:0x33 ");
}

TEST_F(HeroTest, TreasuresPassToTheNextHero) {
  BaseUser& user = BaseUser::Instance();
  // Hands the three treasures of hero 5 to hero 6, who has the given star, and returns the wearer
  // of each. The loading resets the wearers, so the second call starts afresh.
  const auto wearers = [&](int star) {
    user.LoadUserInfo(Json(R"({"collection_accessories": [{"uacces_id": 1, "acces_id": 3, "uchar_id": 5, "char_pos": 1},
        {"uacces_id": 2, "acces_id": 4, "uchar_id": 5, "char_pos": 2}, {"uacces_id": 3, "acces_id": 3, "uchar_id": 5, "char_pos": 3}]})"));
    AccessoryUtil::Instance().ChangeCharacterInCollection(*Hero({{"char_id", 2}, {"uchar_id", 6}, {"star", star}}),
                                                          *Hero({{"char_id", 1}, {"uchar_id", 5}, {"star", 5}}));
    std::vector<int> wearers;
    for (const auto& item : user.accessories.ConvertType<AccessoryItem>()) wearers.push_back(item->ucharID);
    return wearers;
  };
  // The new wearer's stars decide: with 2 the third treasure is left without a wearer, with 5 it
  // passes on too.
  EXPECT_EQ(wearers(2), (std::vector{6, 6, -1}));
  EXPECT_EQ(wearers(5), (std::vector{6, 6, 6}));
}

}  // namespace
