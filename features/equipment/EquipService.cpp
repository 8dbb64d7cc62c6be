/*
 * Sends the player's requests about equipment to the server and brings the local store, bag and
 * team in line with the replies. Most requests pass through AskFor, which finds the piece again
 * when the reply comes, lets the request's own change edit it, and ends in Settle, which refreshes
 * the team and reports the outcome. Composing gems asks directly, because a gem needn't sit in a
 * piece. Nothing is changed locally before a reply, and callbacks keep ids or shared pointers
 * instead of the caller's references, which may be gone by then.
 */
#include "features/equipment/EquipService.h"

#include <map>

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "features/equipment/Outfit.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/EquipmentHelper.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"

namespace {

// The first is a prefix that AskFor puts before the request's name. The second is a whole route,
// as it belongs to the bag's handler.
constexpr std::string_view kHandler = "area.pageEquipmentHandler.", kComposeGems = "area.pageBagHandler.composeGems";

// What was worn there goes to the bag.
void Dress(int teamSlot, EquipPos pos, const EquipPtr& coming) {
  EquipmentHelper& store = EquipmentHelper::Instance();
  BagCollectionModel& bag = BaseUser::Instance().bag;
  // Has to be read before SetWorn puts the new piece in its place.
  const EquipPtr going = store.GetHeroEquip(teamSlot, pos);
  // Covers a reply for a piece that is already worn there, and an empty place that stays empty.
  // Going on would put the worn piece into the bag as well.
  if (going == coming) return;
  store.SetWorn(teamSlot, pos, coming);
  // Null when a piece is just taken off.
  if (coming) bag.RemoveItem(coming.get());
  if (going) bag.AddItem(going);
}

// The silver spent isn't read from the reply, so the caller passes the new total. One reply scores
// once for the mission, however many levels it brought.
void ReadLevel(EquipItem& item, const JsonNode& reply, int spent) {
  item.level = reply["level_equipment"].Count();
  item.silverRequire = reply["next_require_silver"].Int();
  item.total_silver_for_up_level = spent;
  MissionService::Instance().AddScore(MissionType::CUONGHOATRANGBI);
}

std::shared_ptr<GemItem> ReadGem(const JsonNode& reply) {
  auto gem = std::make_shared<GemItem>();
  gem->ParseDataFromResource(reply["gem"]);
  return gem;
}

}  // namespace

// Ranks the free pieces by the worth of the whole outfit with each one in place, not by the piece
// alone, best first.
std::vector<EquipPtr> EquipService::Spare(int teamSlot, EquipPos pos) {
  const Outfit outfit(teamSlot);
  // A multimap, because two pieces may be worth the same, and a plain map would drop the second.
  std::multimap<Outfit::Worth, EquipPtr, std::greater<>> byWorth;
  for (const EquipPtr& piece : EquipmentHelper::Instance().GetFreeEquipsByPos(pos)) {
    byWorth.emplace(outfit.With(pos, piece), piece);
  }
  std::vector<EquipPtr> spare;
  for (const auto& [worth, piece] : byWorth) spare.push_back(piece);
  return spare;
}

// The piece is looked up again when the reply comes: the player may have been read anew meanwhile. One that is put on
// leaves the bag, so the reply's totals may have taken it out of the store.
void EquipService::AskFor(const EquipItem& item, std::string_view request, JsonNode body, Asking how, Change change,
                          EquipOutcome outcome) {
  // The lambda holds the id for the new lookup, and the pointer so that the piece outlives a fresh
  // reading of the player.
  Ask(this, fmt::format("{}{}", kHandler, request), body.Set("uequip_id", item.uItemId), std::move(how),
      [this, uid = item.uItemId, asked = EquipmentHelper::Instance().GetEquipItemByUID(item.uItemId),
       change = std::move(change), outcome](const JsonNode& reply) {
        EquipmentHelper& store = EquipmentHelper::Instance();
        // Just for pieces being put on: one that the store no longer knows goes back into the bag,
        // so that the lookup below finds it and Dress can move it to the hero.
        if (outcome == EquipOutcome::Worn && asked && !store.GetEquipItemByUID(uid))
          BaseUser::Instance().bag.AddItem(asked);
        const EquipPtr changed = store.GetEquipItemByUID(uid);
        // If the piece is gone, neither the change nor Settle runs, so listeners hear no outcome.
        if (!changed) return;
        // The change comes first, so that everything Settle refreshes sees the new values.
        change(*changed, reply);
        Settle(outcome, changed->pos);
      });
}

// For requests whose failure the screen shows by itself: no popup, just the outcome Failed. The
// place is copied, since the item may not exist any more when the refusal comes.
Asking EquipService::FailingWithoutWords(const char* result, const EquipItem& item) {
  return {.result = result, .isQuiet = true, .refused = [this, pos = item.pos](const JsonNode&) {
            ended(EquipOutcome::Failed, pos);
          }};
}

// Listeners of the outcome come last, when the bag is marked and the team is worked out anew.
void EquipService::Settle(EquipOutcome outcome, EquipPos pos) {
  EquipmentHelper::Instance().MarkAsBagChange();
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
  BaseUser::Instance().UpdateMyTeam();
  ended(outcome, pos);
}

// Without a hero in that slot nothing is sent and `done` isn't called. It isn't called after a
// refusal either.
void EquipService::Wear(int teamSlot, const EquipItem& item, Action done) {
  const auto hero = EquipmentHelper::GetCharacterInPos(teamSlot);
  if (!hero) return;
  const auto wear = [teamSlot, done = std::move(done)](EquipItem& worn, const JsonNode&) {
    // Dress needs shared ownership, so the pointer is fetched from the store by the id of the
    // piece at hand.
    Dress(teamSlot, worn.pos, EquipmentHelper::Instance().GetEquipItemByUID(worn.uItemId));
    // Runs as part of the change, thus before Settle reports this piece as worn.
    if (done) done();
  };
  AskFor(item, "addEquipmentToChar", {{"uchar_id", hero->uCharID}}, {.otherwise = "equip_wearfail", .asAlert = true},
         wear, EquipOutcome::Worn);
}

// Asks for the pieces of the best outfit that aren't worn yet. Ids are collected instead of
// pointers, because the replies in between may renew the store.
void EquipService::WearBest(int teamSlot) {
  std::vector<int> uids;
  for (const EquipPtr& piece : Outfit(teamSlot).Best()) {
    if (piece && !EquipmentHelper::Instance().IsWearingEquip(piece.get())) uids.push_back(piece->uItemId);
  }
  WearEach(teamSlot, std::move(uids));
}

// Puts the pieces on one after another, from the back of the list: with {4, 7, 9} it asks for 9,
// and once that is worn for 7, then 4. A refusal or a piece that can't be found ends the chain.
void EquipService::WearEach(int teamSlot, std::vector<int> uids) {
  if (uids.empty()) return;
  const EquipPtr piece = EquipmentHelper::Instance().GetEquipItemByUID(uids.back());
  uids.pop_back();
  if (piece) Wear(teamSlot, *piece, [this, teamSlot, uids] { WearEach(teamSlot, uids); });
}

void EquipService::TakeOff(int teamSlot, EquipPos pos) {
  const auto hero = EquipmentHelper::GetCharacterInPos(teamSlot);
  const EquipPtr item = EquipmentHelper::Instance().GetHeroEquip(teamSlot, pos);
  if (!hero || !item) return;
  // The slot comes from the piece as it is when the reply arrives, and the null pointer leaves the
  // place empty.
  const auto takeOff = [](EquipItem& worn, const JsonNode&) { Dress(worn.ugroupID, worn.pos, nullptr); };
  AskFor(*item, "removeEquipmentToChar", {{"uchar_id", hero->uCharID}},
         {.otherwise = "equip_unwearfail", .asAlert = true}, takeOff, EquipOutcome::TakenOff);
}

void EquipService::RequestComposeEquipment(const EquipItem& item) {
  // Copied before asking, because ReadLevel overwrites both fields. With 300 spent so far and a
  // price of 50, the new total is 350.
  const int price = item.silverRequire, spent = item.total_silver_for_up_level;
  const auto raise = [price, spent](EquipItem& raised, const JsonNode& reply) {
    Charge(reply, GiftItemType::Silver, price);
    ReadLevel(raised, reply, AddClamped(spent, price));
  };
  AskFor(item, "composingEquipmentOneLevel", JsonNode::NewObject(), FailingWithoutWords("composed", item), raise);
}

void EquipService::RequestMaxComposeEquipment(const EquipItem& item) {
  // How many levels the server will grant isn't known here, so the cost is the difference in
  // silver. With 1000 before, 400 left and 300 spent earlier, the total becomes 300 + 600 = 900.
  const int before = BaseUser::Instance().silver, spent = item.total_silver_for_up_level;
  const auto raise = [before, spent](EquipItem& raised, const JsonNode& reply) {
    const int left = reply["remain_silver"].Int();
    BaseUser::Instance().SetSilver(left);
    ReadLevel(raised, reply, AddClamped(spent, AddClamped(before, -left)));
  };
  AskFor(item, "composeEquipmentMaxLevel", JsonNode::NewObject(), FailingWithoutWords("composed", item), raise);
}

void EquipService::RequestUpgradeEquipment(const EquipItem& item, Action done) {
  const auto refused = [](const JsonNode& reply) {
    ShowAlertPopup("", Text(reply["max_upgraded"].Bool() ? "equip_error_maxupgraded" : "equip_error"));
  };
  // A piece without requirements for an upgrade is turned down here, and no request goes out.
  if (item.GetUpgradeRequireObject().empty()) return ShowAlertPopup("", Text("equip_error_notmatch"));
  AskFor(item, "upgradeEquipmentUser", JsonNode::NewObject(),
         {.result = "upgraded", .isQuiet = true, .refused = refused},
         [done = std::move(done)](EquipItem& evolved, const JsonNode&) {
           // `done` depends on the local upgrade succeeding too, while Settle follows in either
           // case. The caller must pass a callable `done`, as it isn't checked here.
           if (EquipmentHelper::Instance().UpgradeEquipItem(evolved)) done();
         });
}

void EquipService::RequestUpStarEquipment(const EquipItem& item, Action done) {
  AskFor(item, "upStarEquipment", {{"uid", BaseUser::Instance().uid}}, FailingWithoutWords("update", item),
         [done = std::move(done)](EquipItem& raised, const JsonNode& reply) {
           raised.star = reply["star"].Count();
           raised.value = reply["value"].Int();
           done();
         });
}

// The amulet is held by shared pointer until the reply, so it stays alive even if the bag drops it
// meanwhile.
void EquipService::RequestReplaceAmulet(const std::shared_ptr<AmuletItem>& amulet, const EquipItem& item, Action done) {
  // The server spells this one key so.
  AskFor(item, "addAmuletsToEquipment", {{"uamultes_id", amulet->uItemId}}, FailingWithoutWords("amuleting", item),
         [amulet, done = std::move(done)](EquipItem& carrier, const JsonNode&) {
           const auto going = carrier.ReplaceAmulet(amulet);
           // ReplaceAmulet returns the amulet that was there. If it is the same one, nothing has
           // moved and the record of who carries which stays as it is.
           if (going != amulet) AmuletItem::ReplaceAmuletToEquip(carrier.uItemId, amulet.get(), going.get());
           // The gems don't outlast a change of amulet, so the sockets are emptied along with it.
           carrier.RemoveAllGems();
           done();
         });
}

void EquipService::RequestAddGemToEquipItem(const EquipItem& item, const GemItem& gem, int socket) {
  // Sockets count from 0 here and from 1 on the server: socket 0 is sent as pos 1. AddGem below
  // gets the local number again.
  AskFor(item, "addGemsToEquipment", {{"ugems_id", gem.uItemId}, {"pos", socket + 1}},
         FailingWithoutWords("jeweling", item), [socket](EquipItem& holder, const JsonNode& reply) {
           // The gem is built from the reply and not from the caller's `gem`, which serves just to
           // name it in the request.
           holder.AddGem(ReadGem(reply), socket);
           MissionService::Instance().AddScore(MissionType::KHAMNGOC);
         });
}

void EquipService::RequestRemoveGemToEquipItem(const EquipItem& item, const GemItem& gem) {
  AskFor(item, "removeGemsToEquipment", {{"ugems_id", gem.uItemId}}, FailingWithoutWords("unjewling", item),
         [uid = gem.uItemId](EquipItem& holder, const JsonNode&) { holder.RemoveGemByUGemId(uid); });
}

// `holder` is null for a gem that sits in no piece. The id is then -1, the lookup is meant to find
// nothing, and the outcome is reported for no place.
void EquipService::RequestComposeGems(const GemItem& gem, const EquipItem* holder) {
  const auto composed = [this, gemUid = gem.uItemId, uid = holder ? holder->uItemId : -1](const JsonNode& reply) {
    const EquipPtr item = EquipmentHelper::Instance().GetEquipItemByUID(uid);
    if (item) {
      // Sockets may be empty, so the pointer is checked before its id.
      const auto isIt = [&](const auto& set) { return set && set->uItemId == gemUid; };
      const auto socket = std::ranges::find_if(item->collection_gems, isIt);
      // The new gem takes the very socket of the old one. If that gem has left the piece
      // meanwhile, the sockets stay as they are.
      if (socket != item->collection_gems.end()) *socket = ReadGem(reply);
    }
    MissionService::Instance().AddScore(MissionType::GHEPNGOC);
    Settle(EquipOutcome::Improved, item ? item->pos : EquipPos::None);
  };
  Ask(this, kComposeGems, {{"ugems_id", gem.uItemId}},
      {.result = "compose",
       .refusals = {{2, "equip_gem_requireGem"}, {3, "equip_gem_requireGem"}, {4, "equip_gem_maxGemLv"}},
       .otherwise = "equip_error",
       .asAlert = true},
      composed);
}

// Rolls the attributes anew and takes them from the reply. The numbers are the server's refusal
// codes, each with the key of its text; other failures get the general one.
void EquipService::ResetLegendAttribute(const EquipItem& item) {
  AskFor(
      item, "resetAttributeEquipment", JsonNode::NewObject(),
      {.result = "reset",
       .refusals = {{2, "msg_ko_tim_thay_trang_bi"},
                    {3, "msg_trang_bi_chưa_dk_mac"},
                    {4, "msg_trang_bi_ko_phai_do_legend"},
                    {5, "msg_chua_co_item_de_reset_do"},
                    {6, "msg_ko_du_so_luong_de_reset"},
                    {7, "msg_ko_tim_thay_thong_so_reset_tren_admin"}},
       .otherwise = "msg_reset_ko_thanh_cong",
       .prefersServerWords = true,
       .asAlert = true},
      [](EquipItem& legend, const JsonNode& reply) { legend.legendInfo.ParseData(reply["attribute_reset"]); },
      EquipOutcome::Rolled);
}

// `answered` is called after a refusal as well as after a success, so the caller can't tell the
// two apart by it.
void EquipService::UpdateLegendAttribute(const EquipItem& item, Action answered) {
  AskFor(item, "updateAttributeEquipment", JsonNode::NewObject(),
         {.result = "update",
          .refusals = {{2, "msg_ko_tim_thay_trang_bi"},
                       {3, "msg_da_update_toi_da"},
                       {4, "msg_ko_thay_thong_tin_update"},
                       {5, "msg_chua_co_item_update_do"},
                       {6, "msg_trang_bi_ko_phai_do_legend"},
                       {7, "msg_ko_tim_thay_thong_so_reset_tren_admin"},
                       {8, "msg_ko_tim_thay_thuoc_tinh_reset_tb"},
                       {9, "msg_ko_tim_thay_chi_so_reset_tb"}},
          .otherwise = "msg_update_ko_thanh_cong",
          .prefersServerWords = true,
          .asAlert = true,
          .refused = [answered](const JsonNode&) { answered(); }},
         [answered, next = item.num_update_attribute + 1](EquipItem& legend, const JsonNode& reply) {
           // The count was worked out when asking and is set, not raised. If the player was read
           // anew meanwhile and already has 4 instead of 3, it stays 4 and doesn't become 5.
           legend.num_update_attribute = next;
           // An update answers under the same key as a reset does.
           legend.legendInfo.ParseData(reply["attribute_reset"]);
           answered();
         });
}
