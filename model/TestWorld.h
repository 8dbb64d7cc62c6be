/*
 * Gives each test a new session, a manual clock, an emptied data folder and a small set of tables
 * that agree with each other. `files` maps the name of a table file to its JSON. A test may change
 * entries first and then calls Load, which enciphers them into the data folder and has DataManager
 * read them from there. A change made after Load reaches the disk only with another Load. `logged`
 * counts the complaints along the way, so a test can ask for none or for a certain number.
 */
#pragma once
// A few heroes, things and rules with round numbers, for tests of the model.

#include <gtest/gtest.h>

#include <fstream>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFiles.h"
#include "model/tables/DataManager.h"

// GoogleTest makes a new object for each test, so a test may edit `files` without touching the
// next one. The session, the clock, the texts, the data folder and the log listener are global,
// which is why the constructor sets each of them up again.
class TestWorld : public testing::Test {
 protected:
  TestWorld() {
    // The old session and its queued work go first, so that nothing left by an earlier test acts
    // on the new state.
    PlayerSession::End();
    MainQueue::Clear();
    Clock::UseManual();
    TextTable::Clear();  // keys show themselves
    // Set before the delete below, because DataPath depends on it; the other way round, the delete
    // would hit the folder that was set before.
    Files::SetDataFolder(testing::TempDir() + "/gullwake_model");
    Files::Delete(Files::DataPath());
    // Static, so it still holds the count of the test before.
    logged = 0;
    SetLogListener([](LogLevel level, std::string_view) { logged += level != LogLevel::Info; });
  }
  ~TestWorld() override {
    // The listener would otherwise go on counting after the test has ended.
    SetLogListener(nullptr);
    Files::Delete(Files::Own(""));
  }

  // The folder is made first because an ofstream does not create one. Binary mode keeps the
  // enciphered bytes from being changed as line ends on Windows. The stream is a temporary that
  // closes at the end of the statement, so the file is complete when this returns.
  static void Download(const std::string& name, const JsonNode& root) {
    Files::MakeFolder(Files::DataPath("s"));
    std::ofstream(Files::DataPath("s/" + name), std::ios::binary) << DataFiles::Encipher(root.Write());
  }
  // A mistake in a table fails the test with the parser's message. It is EXPECT and not ASSERT
  // because ASSERT cannot be used in a function that returns a value. The initializer of `files`
  // calls this before the body of the constructor runs, so it must not need anything that is set
  // up there.
  static JsonNode Json(std::string_view text) {
    std::string error;
    const JsonNode node = JsonNode::Parse(text, &error);
    EXPECT_TRUE(node) << error;
    return node;
  }

  // ASSERT_TRUE leaves only this function when it fails. The test that called it goes on unless it
  // checks HasFatalFailure itself.
  void Load() {
    for (const auto& [name, root] : files) Download(name, root);
    ASSERT_TRUE(DataManager::Instance().ReadResourceDataDB());
  }

  // The tables refer to each other by id, so an id changed in one has to be changed in the others:
  // hero 1 has relationships with hero 2 and accessory 3, and equipment 102 requires items 7 and
  // 9. The numbers are easy to follow by hand. The attack of hero 1 is 100, then 110 at star 2 and
  // 160 at star 3. At star 2 and level 3 it is 110 + 2 * 5.5 = 121. Uneven rows, such as the null
  // among the equipment lists or the relationship without parameters, are cases of their own and
  // would be lost by tidying.
  std::map<std::string, JsonNode> files = {
      {"7", Json(R"({
        "collection_leveluser": [{"level": 1, "exp": 0}, {"level": 2, "exp": 50}],
        "collection_levelcharacter": [{"level": 1, "exp": 0}, {"level": 2, "exp": 100}, {"level": 3, "exp": 200}],
        "collection_levelaccessories": [{"level": 1, "exp1": 1, "exp2": 2, "exp3": 3, "exp4": 4},
                                        {"level": 2, "exp1": 10, "exp2": 20, "exp3": 30, "exp4": 40}],
        "collection_guildlevel": [{"level": 1, "exp": 100}, {"level": 2, "exp": 200}, {"level": 3, "exp": 300}],
        "combat_ratio_drop_items": {"silver": {"min": 1, "max": 9, "rate": 50}, "soul": {"min": 1, "max": 2, "rate": 25},
                                    "gold": {"min": 1, "max": 1, "rate": 1}},
        "config": {
          "STAR_REQUIRE_NEXT": [
            {"star": 2, "char_level": 5, "conditions": [{"type": 1, "id": 0, "number": 20}, {"type": 4, "id": 7, "number": 5}, {"type": 6, "id": 0, "number": 100}]},
            {"star": 3, "char_level": 9, "conditions": [{"type": 1, "id": 0, "number": 20}, {"type": 4, "id": 7, "number": 5}]}],
          "EQUATION_UP_START": [
            {"star_min": 2, "base": [{"attribute": "attack", "operator": "multiple", "number": 0.1}, {"attribute": "hp", "operator": "multiple", "number": 0.1}],
             "class": [{"char_class": 1, "lists": [{"attribute": "crit", "operator": "add", "number": 5}]}]},
            {"star_min": 3, "base": [{"attribute": "attack", "operator": "add", "number": 50}], "class": []}],
          "REQUIRE_ITEMS_UP_LEVEL_SKILL": [{"level": 2, "items_id": 22, "number_require": 3, "percent": 90}, {"level": 3, "items_id": 22, "number_require": 4, "percent": 80}],
          "REQUIRE_ITEMS_UP_UPGRADE_LEVEL": [{"level": 1, "require": [{"type": 4, "id": 9, "number": 3}]}, {"level": 2, "require": [{"id": 9, "number": 3}]}],
          "REQUIRE_ITEMS_UPGRADE": {"REQUIRE": {"items_id": 26, "number_require": 2, "coin": 0}},
          "REQUIRE_LEVEL_OPEN_SLOT_TEAM": {"SLOT_TEAM1": {"level": 1, "max_slot": 1}, "SLOT_TEAM2": {"level": 4, "max_slot": 2}},
          "REQUIRE_LEVEL_OPEN_SLOT_SUPPORT": {"SLOT_SUP1": {"level": 10, "max_slot": 1, "rice": 100}},
          "REQUIRE_COMPOSE_ACCESSORIES": {"BLUE": {"PIECES": 5}, "ORANGE": {"PIECES": 40}},
          "REQUIRE_TIME_HOBNOB": {"TIME1": {"start_time": 11, "end_time": 13, "turn_drink": 3}},
          "LEVEL_CONDITION_OPEN_FEATURE": {"EQUIPMENT": 8},
          "USER_NUM_HEART": {"MAX_VALUE_NUM_HEART": 10, "TIME_NUM_HEART": 5},
          "EXTRACT_USER_RATIO": {"CARD_EXP": {"percent": 50}, "RICE": {"percent": 80}, "ITEMS": [{"id": 7, "percent": 100}, {"id": 1, "percent": 50}]},
          "EQUATION_EQUIP_INCR_STAR": [{"pos": 1, "value": 5, "operator": "percent"}],
          "EQUATION_EQUIP_INDEX_HIDDEN": {"lists": [{"num_star": 5, "require": []}]},
          "config_furnace": {
            "coin_extract_character": [{"color": 3, "point": 5}, {"color": 3, "point": 1000}],
            "character_furnace": [{"color": 3, "point": 10}, {"color": 3, "point": 99}],
            "character_pieces_furnace": [{"color": 3, "point": 3}],
            "accessories_furnace": [{"color": 3, "point": 7}], "accessories_pieces_furnace": [{"color": 3, "point": 2}]},
          "collection_nature_character": [{"id": 1, "name": "Cận chiến"}],
          "collection_godpet": [{"godpet_id": 1, "name": "Cá voi", "color": 4}]
        }})")},
      {"1", Json(R"({"collection_character": [
        {"char_id": 1, "name": "An", "color": 3, "nature": 1, "class_type": 1, "max_star": 5, "require_pieces": 50, "add_exp": 30, "skill_type": 1,
         "skill_desc": {"1": "một", "3": "ba", "5": "năm"}, "hit": {"normal": [50, 50]},
         "attribute": {"hp": 1000, "attack": 100, "defense": 60, "hp_regeneration": 25, "attack_speed": 9, "crit": 5, "min_damage": 40},
         "relationship": [{"name": "Đôi bạn", "team": [{"id": 2, "type": 1}], "parameter": [{"type": "attack", "value": 10, "operator": "percent"}]},
                          {"name": "Báu vật", "team": [{"id": 3, "type": 2}], "parameter": [{"type": "hp", "value": 10, "operator": "number"}]},
                          {"name": "Rỗng", "team": [{"id": 2, "type": 1}], "parameter": []}]},
        {"char_id": 2, "name": "Bình", "color": 5, "nature": 2, "class_type": 2, "max_star": 5, "require_pieces": 0, "attribute": {"hp": 500, "attack": 25}},
        {"char_id": 3, "name": "Chi", "color": 1, "nature": 3, "class_type": 3, "max_star": 5, "require_pieces": 80, "attribute": {"hp": 500, "attack": 25}}]})")},
      {"2", Json(R"({"collection_accessories": [
        {"acces_id": 3, "name": "La bàn", "desc": "Chỉ hướng", "color": 3, "require_pieces": 30,
         "value": [{"type": "attack", "value": 100, "operator": "number", "add_value_per_level": 10}]},
        {"acces_id": 4, "name": "Vỏ ốc", "desc": "", "color": 1, "value": []},
        {"acces_id": 119, "name": "Ngọc trai", "desc": "", "color": 5, "value": []}]})")},
      {"3", Json(R"({"collection_equipment": [
        [{"equip_id": 101, "name": "Kiếm gỗ", "color": 1, "pos": 2, "value": 10, "price": 5},
         {"equip_id": 102, "name": "Kiếm sắt", "color": 2, "pos": 2, "value": 20, "require_obj": [{"id": 7, "number": 5, "type": 4}, {"id": 9, "number": 3, "type": 4}]},
         {"equip_id": 103, "name": "Kiếm thép", "color": 3, "pos": 2, "value": 40, "require_obj": [{"id": 7, "number": 9, "type": 4}]}],
        null,
        [{"equip_id": 111, "name": "Mũ rơm", "color": 1, "pos": 1, "value": 10}]]})")},
      {"4", Json(R"({"collection_items": [{"items_id": 1, "name": "Vé", "color": 1, "type": 2, "price": 0},
                                          {"items_id": 7, "name": "Sao biển", "color": 2, "type": 3, "price": 10},
                                          {"items_id": 9, "name": "Đá ngầm", "color": 3, "type": 5, "price": 20}]})")},
      {"5", Json(R"({"collection_amulets": [{"amulets_id": 3, "name": "Bùa gió", "color": 3, "max_slot": 2,
          "value": {"silver": 100, "hp": 50, "attack": 7, "cell_open_5": [{"type": "hp", "value": 10, "operator": "percent"}, {"type": "attack", "value": 5, "operator": "number"}]}}]})")},
      {"6",
       Json(
           R"({"collection_gems": [{"gems_id": 1, "name": "Ngọc đỏ", "color": 1, "type": "attack", "pos": 1, "value": [{"type": "attack", "value": 3, "operator": "number"}]},
                                         {"gems_id": 2, "name": "Ngọc đỏ lớn", "color": 2, "type": "attack", "pos": 5, "value": [{"type": "attack", "value": 9, "operator": "number"}]}]})")}};

  // Static so that the listener, which captures nothing, can reach it, and inline so that several
  // test files can include this header.
  static inline int logged = 0;  // warnings and errors
};
