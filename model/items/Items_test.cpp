/*
 * Pins how items behave once the fixture has loaded its data: their text and growth, what sits on
 * equipment, how the bag and the equipment store stay in step, and how rewards are named. The
 * tests build single pieces from short JSON records or load a whole user, then question the shared
 * singletons. User data therefore has to be loaded before the store, the inventory or a badge is
 * checked.
 */
#include "core/NotificationCenter.h"
#include "model/TestWorld.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/GiftItem.h"
#include "model/items/InventoryUtil.h"
#include "model/player/ThanThuManager.h"

namespace {

class ItemsTest : public TestWorld {
 protected:
  // The test framework constructs a new fixture for each test, so this runs before each test body.
  ItemsTest() { Load(); }
  // Takes the same route as MakeItem in the bag, ParseDataFromResource, so a record here may hold
  // just the ids and the values that a test is about.
  static EquipItem Equip(const JsonNode& record) {
    EquipItem equip;
    equip.ParseDataFromResource(record);
    return equip;
  }
};

// Crit keeps its percent sign although its operator says "number", because its row is marked as a
// rate. "Number" with a capital isn't the exact word "number" and so counts as a percentage.
// Fractions are expected with a decimal comma.
TEST_F(ItemsTest, AStatIsWrittenAsPlayersReadIt) {
  const std::pair<ItemValue, std::string> cases[] = {
      {{"hp", 100, "number"}, "HP +100"},           {{"hp", 10, "percent"}, "HP +10%"},
      {{"crit", 12.5f, "number"}, "ui_bao +12,5%"}, {{"armor_penetration", 20, "number"}, "ui_pha_giap +20"},
      {{"attack", 5, "Number"}, "ui_cong +5%"},     {{"attack", 5, ""}, "ui_cong +5"}};
  for (const auto& [value, text] : cases) EXPECT_EQ(value.GetValueAsString(), text);
  // A key that the table lacks ends the search at the table's end, which becomes None.
  EXPECT_EQ(ItemValue::GetTypeByName("luck"), ItemValue::None);
}

// The rows fit five percent of the base per level, rounded up: 333 at level 3 is 382.95 and gives
// 383. On paper 10 at level 26 is exactly 23, yet 24 is expected, as a float lands just above 23.
// Computing in double or rounding to nearest could change this row.
TEST_F(ItemsTest, EquipmentGrowsInSinglePrecision) {
  const int cases[][3] = {{10, 26, 24}, {5, 28, 12}, {333, 3, 383}, {100, 1, 105}, {10, 0, 10}};
  for (const auto& [value, level, stat] : cases) {
    const EquipItem sword = Equip({{"equip_id", 101}, {"value", value}, {"level", level}});
    EXPECT_EQ(sword.GetValue(), stat);
    // An explicit level replaces the piece's own, so level 0 gives back the base value.
    EXPECT_EQ(sword.GetValue(0), value);
  }
}

TEST_F(ItemsTest, EquipmentTellsWhereItIsWorn) {
  // A positive group is stored one lower, 3 as 2, while 0 stays 0. A missing key gives -1, the
  // same number that a piece has after it is taken off, so absence and zero must not be confused.
  EXPECT_EQ(Equip({{"equip_id", 101}, {"ugroup_id", 3}}).ugroupID, 2);
  EXPECT_EQ(Equip({{"equip_id", 101}, {"ugroup_id", 0}}).ugroupID, 0);
  EXPECT_EQ(Equip({{"equip_id", 101}}).ugroupID, -1);
  // This count goes the other way and is stored one higher than in the record, 2 as 3.
  EXPECT_EQ(Equip({{"equip_id", 101}, {"num_update_attribute", 2}}).num_update_attribute, 3);
}

TEST_F(ItemsTest, EquipmentNeedsItsMaterials) {
  auto& bag = BaseUser::Instance().bag;
  const EquipItem sword = Equip({{"equip_id", 101}, {"uequip_id", 1}});
  const auto hold = [&](int starfish, int stones) {
    // ParseData clears the bag first, so each call of hold replaces the earlier amounts and
    // doesn't add to them.
    bag.ParseData(JsonNode::ListOf(
        std::vector<JsonNode>{{{"items_id", 7}, {"quantity", starfish}}, {{"items_id", 9}, {"quantity", stones}}}));
    return sword.HasEnoughItemUpgrade();
  };
  // Exactly 5 and 3 are enough, and one stone fewer is not, so both materials count and equality
  // passes.
  EXPECT_TRUE(hold(5, 3));
  EXPECT_FALSE(hold(5, 2));
  EXPECT_FALSE(Equip({{"equip_id", 103}}).HasEnoughItemUpgrade());
}

// A socket takes one gem: the second try at 1 is refused, and so is place 4, while 3 is accepted.
// The same gem then sits in 1 and 3, and removal by its uid empties just the first of them.
TEST_F(ItemsTest, GemsSitInSockets) {
  EquipItem sword = Equip({{"equip_id", 101}});
  const auto gem = std::make_shared<GemItem>();
  gem->uItemId = 9;
  EXPECT_TRUE(sword.AddGem(gem, 1));
  EXPECT_FALSE(sword.AddGem(gem, 1));
  EXPECT_FALSE(sword.AddGem(gem, 4));
  EXPECT_TRUE(sword.AddGem(gem, 3));
  // A negative place yields null and leaves the gems where they are, as the next line still finds
  // one.
  EXPECT_EQ(sword.RemoveGem(-1), nullptr);
  EXPECT_EQ(sword.RemoveGemByUGemId(9), gem);
  EXPECT_FALSE(sword.HasGem(1));
  EXPECT_TRUE(sword.HasGem(3));
}

TEST_F(ItemsTest, ALegendAttributeShowsItsRange) {
  EquipItem sword = Equip(Json(
      R"({"equip_id": 101, "value": 10, "attribute": [{"type": "crit", "value": "7", "operator": "number", "value_min": 5, "value_max": 9.5}]})"));
  // At this point neither the equipment type nor the config is set, and the answer is empty text,
  // not an empty range.
  EXPECT_EQ(sword.GetLegendResetInfo(0), "");
  sword.type_of_equipment = 2;
  auto config = std::make_shared<UpdateLegendConfig>();
  config->ParseData(Json(
      R"({"max_update": 3, "lists": [{"num_update": 1, "attribute": [{"type": "crit", "value_min": "6", "value_max": "12"}]}, {"num_update": 2}]})"));
  sword.updateLegendConfig = config;
  // Update 0 shows the attribute's own range and update 1 the range from the config. Update 2 is
  // listed without an attribute and falls back to the piece's own range. Update 3 isn't listed at
  // all, which leaves both bounds blank.
  EXPECT_EQ(sword.GetLegendResetInfo(0), "[5 - 9.5]%");
  EXPECT_EQ(sword.GetLegendResetInfo(1), "[6 - 12]%");
  EXPECT_EQ(sword.GetLegendResetInfo(2), "[5 - 9.5]%");
  EXPECT_EQ(sword.GetLegendResetInfo(3), "[ - ]%");
  // The piece's own stat comes first, then the legend attribute in its colour tags. The trailing
  // space is part of the expected text.
  EXPECT_EQ(sword.GetEquipInfo(), "ui_cong +10 [FF5500][b]ui_bao +7%[/b] ");
}

TEST_F(ItemsTest, AmuletsAreSetOnEquipment) {
  AmuletItem wind, none;
  wind.ParseDataFromResource({{"amulets_id", 3}, {"quantity", 1}});
  EXPECT_EQ(wind.require(), 5);
  EXPECT_EQ(wind.max_slot, 2);
  EXPECT_EQ(AmuletItem::GetAmuletCellValuesAsString(wind.value.cell_open_5), "HP +10%, ui_cong +5");
  // This amulet was never filled from a record, and adding it to a piece fails.
  EXPECT_FALSE(none.AddToEquip(4));
  // Without an old amulet to take the place of, a replacement is refused.
  EXPECT_FALSE(AmuletItem::ReplaceAmuletToEquip(4, &wind, nullptr));
  AmuletItem next = wind;
  EXPECT_TRUE(AmuletItem::ReplaceAmuletToEquip(4, &next, &wind));
  // After the swap the old amulet must no longer list a piece that wears it.
  EXPECT_TRUE(wind.collection_uequip_id.empty());
}

TEST_F(ItemsTest, TheStoreKnowsWhoWearsWhat) {
  BaseUser& user = BaseUser::Instance();
  // The order of the worn records matters. Gem 8 comes once before sword 3 and once after it, and
  // just the later record takes effect. Gem places count from 1 here and from 0 in HasGem, so
  // "pos" 4 is socket 3. The records also name a piece 99 and a gem place 9, which add nothing to
  // the log count checked below.
  user.LoadUserInfo(Json(R"({
      "collection_team": [{"char_id": 1, "uchar_id": 5, "team_pos": 1}, {"char_id": 2, "uchar_id": 6, "team_pos": 2}, {"char_id": 3, "uchar_id": 7, "team_pos": 4}],
      "user_bag": [{"equip_id": 111, "uequip_id": 1}, {"equip_id": 111, "uequip_id": 2}],
      "user_bag_used": [{"ugems_id": 8, "gems_id": 1, "quantity": 1, "collection_uequip_id": [{"uequip_id": 3, "pos": 2}]},
                        {"uequip_id": 3, "equip_id": 101, "ugroup_id": 2}, {"uequip_id": 4, "equip_id": 101, "ugroup_id": 9},
                        {"uamulets_id": 9, "amulets_id": 3, "quantity": 1, "collection_uequip_id": [3, 99]},
                        {"ugems_id": 8, "gems_id": 1, "quantity": 1, "collection_uequip_id": [{"uequip_id": 3, "pos": 4}, {"uequip_id": 3, "pos": 9}]}]})"));
  EquipmentHelper& store = EquipmentHelper::Instance();
  const auto sword = store.GetHeroEquip(1, EquipPos::weapon);
  ASSERT_TRUE(sword);
  // The lookup by hero and the lookup by uid must lead to the same object, not to equal copies.
  EXPECT_EQ(sword, store.GetEquipItemByUID(3));
  EXPECT_FALSE(sword->HasGem(1));  // named before the sword was known
  EXPECT_TRUE(sword->HasGem(3));
  EXPECT_TRUE(sword->HasAmulet());
  EXPECT_EQ(logged, 1);  // a place that no team has
  EXPECT_EQ(store.GetItemsInTeamSlot(5), nullptr);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Equip), "2");  // two spare hats

  // No piece sits in slot 7, so this call takes nothing off. The sword's "ugroup_id" of 2 is
  // stored as 1, which is why the next call frees it.
  store.RemoveAllEquipsInSlot(7);
  store.RemoveAllEquipsInSlot(1);
  EXPECT_EQ(sword->ugroupID, -1);
  // A piece that is taken off returns to the bag as the same object and counts as free, which
  // raises the badge from 2 to 3.
  EXPECT_EQ(user.bag.GetItemByUItemId(3), sword);
  EXPECT_EQ(store.GetFreeEquipsByPos(EquipPos::weapon), std::vector{sword});
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Equip), "3");
}

TEST_F(ItemsTest, AReloadKeepsEquipmentThatHasNotChanged) {
  BaseUser& user = BaseUser::Instance();
  user.bag.ParseData(Json(
      R"([{"equip_id": 111, "uequip_id": 1}, {"equip_id": 101, "uequip_id": 2}, {"gems_id": 1, "ugems_id": 1, "quantity": 2}])"));
  const auto hat = user.bag.GetItemByUItemId(1);
  const auto sword = user.bag.GetItemByUItemId(2);
  // The hat keeps its equip_id and so its object, even though the entry also carries a gems_id.
  // Piece 2 changes from 101 to 102 under the same uid and is built anew. The gem isn't listed
  // again and goes.
  user.bag.ParseDataAppendEquipment(
      Json(R"([{"equip_id": 111, "uequip_id": 1, "gems_id": 4}, {"equip_id": 102, "uequip_id": 2}])"));
  EXPECT_EQ(user.bag.items[0], hat);
  EXPECT_NE(user.bag.items[1], sword);
  EXPECT_EQ(user.bag.Count(), 2);
  // One free weapon, not two, shows that the store has let go of the old sword.
  EXPECT_EQ(EquipmentHelper::Instance().GetFreeEquipsByPos(EquipPos::weapon).size(), 1u);
}

TEST_F(ItemsTest, TheInventoryHasFourSections) {
  BaseUser& user = BaseUser::Instance();
  user.LoadUserInfo(Json(R"({"max_bag_object": 4,
      "user_bag": [{"gems_id": 1, "quantity": 5}, {"amulets_id": 3, "quantity": 1}, {"items_id": 7, "quantity": 99}, {"items_id": 9, "quantity": 1}, {"equip_id": 111, "uequip_id": 1}],
      "collection_character_pieces": [{"char_id": 3, "num_pieces": 9}, {"char_id": 1, "num_pieces": 50}, {"char_id": 2, "num_pieces": 3}],
      "collection_accessories_pieces": [{"acces_id": 4, "num_pieces": 1}, {"acces_id": 3, "num_pieces": 1}]})"));
  InventoryUtil& inventory = InventoryUtil::Instance();
  std::string shown;
  for (const InventoryData& section : inventory.GetInventoryOrdered()) {
    shown += section.section + ": ";
    for (const ItemPtr& item : section.collection.items) shown += item->name + ", ";
  }
  // A stack is one entry whatever its quantity, so 99 of item 7 appear once. The order is the
  // inventory's and not the reply's: accessory 4 was sent before 3 but is shown after it.
  EXPECT_EQ(shown,
            "ui_nguyen_lieu: Đá ngầm, Sao biển, Bùa gió, ui_piece: Bình, An, La bàn, Vỏ ốc, "
            "ui_trang_bi: Mũ rơm, ui_ngoc: Ngọc đỏ, ");
  EXPECT_EQ(user.character_pieces.Count(), 3);  // the collection keeps what the list leaves out
  EXPECT_EQ(inventory.GetInventoryCount(), 4);
  // The limit is 4 and the count is 4, so the bag is full on reaching its limit, not on passing
  // it.
  EXPECT_TRUE(inventory.isMaxBag());
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Team), "1");  // 50 of 50; 9 of 1 are not listed
  EXPECT_EQ(InventoryUtil::PriceItemInResource(*user.bag.GetItemById(7)), 10);
}

TEST_F(ItemsTest, BeastsWearEquipmentToo) {
  ThanThuManager& beasts = ThanThuManager::Instance();
  beasts.PostNoticeEquipment();
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::ThanThu), "");
  beasts.collection_user_godpet = {{.godpet_uid = 1}, {.godpet_uid = 2, .used = true}, {.godpet_uid = 3, .used = true}};
  beasts.collection_user_godpet_equipment = ParseList<GodPetEquip>(Json(R"([
      {"godpet_equip_uid": 1, "type": 1, "used": 1, "attribute": "hp", "value_up": 10},
      {"godpet_equip_uid": 2, "type": 2, "used": 1, "attribute": "hp", "value_up": 15},
      {"godpet_equip_uid": 3, "type": 3, "used": 0, "attribute": "hp", "value_up": 40}])"));
  // Two beasts are marked as used, and the first in the list is chosen.
  EXPECT_EQ(beasts.GetUsedGodPet()->godpet_uid, 2);
  // Just the pieces in use add their value: 200 + 10 + 15 = 225. The unused 40 stays out.
  EXPECT_EQ(beasts.AddEquipmentAttribute({200})[ItemValue::Hp], 225);
  beasts.PostNoticeEquipment();
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::ThanThu), "1");
}

TEST_F(ItemsTest, RewardsHaveNamesAndAmounts) {
  BaseUser& user = BaseUser::Instance();
  user.LoadUserInfo(Json(
      R"({"silver": 8, "num_heart": 3, "remain_time_num_heart": 5, "user_bag": [{"equip_id": 111, "uequip_id": 1}, {"equip_id": 111, "uequip_id": 2}, {"items_id": 111, "quantity": 5}],
                             "collection_accessories": [{"acces_id": 3, "uacces_id": 1}]})"));
  ThanThuManager::Instance().collection_user_godpet_pieces = {{.godpet_id = 1, .number_pieces = 6}};
  const DataManager& tables = DataManager::Instance();
  struct Case {
    GiftItemType type;
    int id;
    std::string name, title;
    int owned;
  };
  // Id 111 is both an equipment and an item, so the type must decide what is counted: two separate
  // hats, or one stack of 5. That item has no name but still reports its amount. For a beast's
  // piece the name is the beast's, while the title is the word for a piece.
  const Case cases[] = {{GiftItemType::Silver, 0, "ui_bac", "ui_bac", 8},
                        {GiftItemType::Heart, 0, "gift_heart", "gift_heart", 3},
                        {GiftItemType::EXP, 0, "ui_theEXP", "ui_theEXP", 0},
                        {GiftItemType::None, 0, "undefine", "Identify", 0},
                        {GiftItemType::Equip, 111, "Mũ rơm", "Mũ rơm", 2},
                        {GiftItemType::Item, 111, "undefine", "", 5},
                        {GiftItemType::Amulet, 44, "", "", 0},
                        {GiftItemType::Accessory, 3, "La bàn", "La bàn", 1},
                        {GiftItemType::GodPet, 1, "Cá voi", "Cá voi", 0},
                        {GiftItemType::GodPet, 9, "undefine", "", 0},
                        {GiftItemType::GodPetPiece, 1, "Cá voi", "ui_manh", 6}};
  for (const Case& c : cases) {
    const GiftItem gift{.type = c.type, .itemId = c.id};
    EXPECT_EQ(tables.GetNameOfItem(gift), c.name);
    EXPECT_EQ(tables.GetGiftInfo(gift).name, c.title);
    EXPECT_EQ(tables.GetItemQuantity(c.id, c.type), c.owned);
  }
  EXPECT_FALSE(tables.CheckItemQuantity({.type = GiftItemType::GodPetPiece, .itemId = 1}, 1));
  // Holding exactly the required amount is enough.
  EXPECT_TRUE(tables.CheckItemQuantity({.type = GiftItemType::Silver}, 8));
  EXPECT_TRUE(tables.GetGiftInfo({.type = GiftItemType::AccessoryPiece, .itemId = 3}).desc.starts_with("30 "));
  EXPECT_EQ(tables.GetItemByIdAndType(1, GiftItemType::Hero), nullptr);
  // Compares pointers: a hero's pieces lead to the character entry itself.
  EXPECT_EQ(tables.GetItemByIdAndType(1, GiftItemType::HeroPiece), tables.GetCharacterById(1));
}

}  // namespace
