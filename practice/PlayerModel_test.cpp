// Whatever the replies bring, the player's model is what a fresh load would make of the server's record.

#include <gtest/gtest.h>

#include <set>

#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"

namespace {

// The fixed seed makes a failing round come again in the next run.
Random dice(7);

template <class Range>
auto Any(const Range& range) {
  // The upper end of Range is left out, so this is a valid index as long as the range isn't empty.
  return range[static_cast<size_t>(dice.Range(0, static_cast<int>(range.size())))];
}

constexpr GiftItemType stacks[] = {
    GiftItemType::HeroPiece, GiftItemType::AccessoryPiece, GiftItemType::Item, GiftItemType::Amulet,
    GiftItemType::Gem,       GiftItemType::Silver,         GiftItemType::Food, GiftItemType::Gold,
    GiftItemType::Heart,     GiftItemType::Martial,        GiftItemType::Elite};

// Draws a row of that type's table and returns its id under whichever name the row uses, or 0 when
// it has none of them.
int AnyTemplate(const Account& a, GiftItemType type) {
  static constexpr const char* ids[] = {"char_id", "acces_id", "equip_id", "items_id", "amulets_id", "gems_id"};
  JsonNode row = Any(a.tables.Rows(type).Items());
  if (row.IsList()) row = Any(row.Items());  // a chain of equipment
  for (const char* id : ids) {
    if (row.Has(id)) return row[id].Int();
  }
  return 0;
}

// Gives and takes a few things of any kind, also what stands in a team or is worn.
JsonNode Change(Account& a, const JsonNode&) {
  // From none to five changes, so a reply that changes nothing is tried too.
  for (int i = dice.Range(0, 6); i > 0; --i) {
    if (dice.Range(0, 2)) {
      const GiftItemType type = Any(std::span(stacks));
      // Money and points have no template and take id 0. Amulets and gems are named because the
      // comparison with Silver doesn't tell them apart from those.
      const int id = type >= GiftItemType::Silver && type != GiftItemType::Amulet && type != GiftItemType::Gem
                         ? 0
                         : AnyTemplate(a, type);
      // Takes no more than there is: with 4 owned and 7 drawn it takes 4.
      if (dice.Range(0, 2)) a.Give(type, dice.Range(1, 9), id);
      else a.Take(type, std::min(a.Count(type, id), dice.Range(1, 9)), id);
      continue;
    }
    struct Single {
      GiftItemType type;
      const char* uid;
      std::vector<const char*> lists;
    };
    static const Single kinds[] = {
        {GiftItemType::Hero, "uchar_id", {"collection_character", "collection_team", "collection_support"}},
        {GiftItemType::Equip, "uequip_id", {"user_bag", "user_bag_used"}},
        {GiftItemType::Accessory, "uacces_id", {"collection_accessories"}}};
    const Single& kind = Any(std::span(kinds));
    // The list may be the team or what is worn, so a piece can vanish while it is in use.
    const JsonNode list = a.user[Any(kind.lists)];
    const JsonNode one = list.Size() ? Any(list.Items()) : JsonNode();
    // Gives in two cases of three, and also when the drawn list is empty and there is nothing to
    // take.
    if (dice.Range(0, 3) || !one.Has(kind.uid)) a.Give(kind.type, 1, AnyTemplate(a, kind.type));
    else a.TakeOne(kind.type, one[kind.uid].Int());
  }
  return {};
}
const Routes routes = {{"test.playerModel.change", Change}};

// All that replies can change, a line each.
std::set<std::string> Snapshot() {
  // The lines form a set, so the same things in another order compare equal.
  const BaseUser& user = BaseUser::Instance();
  std::set<std::string> lines = {fmt::format("gold {} silver {} food {} hearts {} martial {} elite {}", user.coin,
                                             user.silver, user.rice, user.num_heart, user.martial_point,
                                             user.elite_point)};
  const auto add = [&](std::string_view list, const CollectionModel& collection) {
    for (const ItemPtr& item : collection.items) {
      lines.insert(
          fmt::format("{}: {} {} #{} x{}", list, item->name, item->ItemIDInt(), item->UItemID(), item->quantity));
    }
  };
  add("bag", user.bag);
  add("pieces", user.character_pieces);
  add("treasures", user.accessories);
  add("treasure pieces", user.accessories_pieces);
  add("heroes", user.characters);
  // The ordered lists are held apart from the user's own, so they are compared as well: a change
  // may reach one and miss the other.
  add("ordered heroes", CharacterUtil::Instance().GetCharOrdered());
  add("ordered pieces", CharacterUtil::Instance().GetPieceOrdered());
  for (int slot = 0; slot < 5; ++slot) {
    const ItemPtr hero = user.myteam.items[slot];
    lines.insert(fmt::format("place {}: {}", slot, hero->UItemID()));
    for (const auto& equip : *EquipmentHelper::Instance().GetItemsInTeamSlot(slot)) {
      if (equip) lines.insert(fmt::format("worn at {}: {} #{}", slot, equip->itemId, equip->uItemId));
    }
  }
  for (const auto& equip : user.bag.ConvertType<EquipItem>()) {
    // "free" tells whether the helper finds this very object by its uid. An outdated copy with
    // equal values would show as false.
    lines.insert(fmt::format("#{}: value {} level {} next {} free {}", equip->uItemId, equip->value, equip->level,
                             equip->silverRequire,
                             EquipmentHelper::Instance().GetEquipItemByUID(equip->uItemId) == equip));
  }
  for (const auto& hero : user.characters.ConvertType<BaseCharacter>()) {
    lines.insert(fmt::format("hero #{}: star {} level {} hp {} food {}", hero->uCharID, hero->star, hero->level,
                             hero->attribute.hp, hero->addExp));
  }
  for (const BadgeType badge : {BadgeType::Team, BadgeType::Equip, BadgeType::Accessory, BadgeType::Inventory}) {
    lines.insert(fmt::format("badge {}: {}", static_cast<int>(badge), NotificationCenter::GetBadgeData(badge)));
  }
  return lines;
}

class PlayerModelTest : public testing::Test {
 protected:
  PlayerModelTest() {
    Clock::UseManual();
    // Set before Enter, so that no delta of the new connection is missed.
    client.onDeltas = [](const JsonNode& body) { DataManager::Instance().SyncAS(body); };
    token = practice.server.Register("an@gullwake.test", "matkhau").token;
    Enter();
    Ask("area.userHandler.selectionUserCharacter");
  }
  ~PlayerModelTest() override {
    // Ends the session while `practice` still exists, then drains the queue, so that no callback
    // runs after the fixture has gone.
    PlayerSession::End();
    client.onDeltas = {};
    MainQueue::Drain();
  }

  void Ask(std::string_view route) {
    bool answered = false;
    // The callback refers to a local variable, which holds because the answer is expected within
    // the Drain below; the assertion then fails if none came.
    client.request(route, [&](const JsonNode&) { answered = true; });
    MainQueue::Drain();
    ASSERT_TRUE(answered) << route;
  }
  void Enter() {
    // The old session ends first, so that a fresh load can't lean on what the model held before.
    PlayerSession::End();
    client.token = token;
    client.Connect();
    MainQueue::Drain();
  }
  void Load() {
    Enter();
    int loaded = 0;
    // A load that succeeds counts one, hence the 2 below. The queue is drained in between, so the
    // tables are there before the user's data are read.
    DataManager::Instance().GetResourceData2([&](bool done) { loaded += done; });
    MainQueue::Drain();
    BaseUser::Instance().UpdateData([&](bool done) { loaded += done; });
    MainQueue::Drain();
    ASSERT_EQ(loaded, 2);
  }

  // Built before the constructor's body, so the local transport is in place when Enter connects,
  // and destroyed after the destructor's body.
  LocalPractice practice;
  GameClient& client = GameClient::Instance();
  std::string token;
};

// Compares the model that replies have changed step by step with the one loaded anew from the same
// record. A round starts from the load of the round before, and the account is never reset, so
// unusual combinations build up.
TEST_F(PlayerModelTest, AnyRepliesLeaveWhatAFreshLoadWouldGive) {
  Account& account = *practice.server.Accounts().front();
  // Some of the equipment is worn, and one hero supports the team.
  JsonNode bag = account.user["user_bag"], worn = account.user["user_bag_used"];
  for (int slot = 1; slot <= 5; ++slot) {
    const JsonNode equip = account.Make(GiftItemType::Equip, AnyTemplate(account, GiftItemType::Equip));
    // Places count from 1 in the record and from 0 in Snapshot.
    JsonNode(equip).Set("ugroup_id", slot);
    worn.Add(equip);
    JsonNode hero = account.Make(GiftItemType::Hero, AnyTemplate(account, GiftItemType::Hero));
    JsonNode(account.user["collection_support"]).Add(hero.Set("team_pos", slot));
  }
  // The record was changed directly, without deltas, so the model has to be loaded before the
  // first round.
  Load();
  for (int round = 0; round < 60; ++round) {
    for (int i = dice.Range(1, 8); i > 0; --i) Ask("test.playerModel.change");
    BaseUser::Instance().UpdateMyTeam();  // what is worn and who stands together shows only in the team's page
    MainQueue::Drain();
    const auto changed = Snapshot();
    Load();
    const auto fresh = Snapshot();
    std::vector<std::string> differ;
    // Both sets are sorted, as this algorithm needs. It keeps the lines found on one side only:
    // gold 120 against gold 150 shows as two lines.
    std::ranges::set_symmetric_difference(changed, fresh, std::back_inserter(differ));
    ASSERT_EQ(differ, std::vector<std::string>()) << "round " << round;
  }
}

}  // namespace
