/*
 * Turns what the player wants done with the bag into requests, and their replies into changes of
 * the model. Where a callback here changes silver, gold, slots or stacks, it does so before it
 * posts notifications, so that listeners read the new values. Both ways to sell meet in SendSale
 * and differ in the body and in the handling of refusals. ComposeHero either asks for a number or
 * sends at once, and both paths end in ComposeHeroes.
 */
#include "features/inventory/bag/BagService.h"

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "features/inventory/bag/BoxOpeningPopup.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/InventoryUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "model/tables/ConfigRecruit.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "resources/ShortCut.h"
#include "ui/growth/HeroRoom.h"
#include "ui/popups/CharacterSliderData.h"
#include "ui/popups/RecruitSuccessData.h"

namespace {

// Handed to ConfirmPrice as a function, so the price is read from the model whenever it is called.
Price PriceOfSlots() { return {.gold = BaseUser::Instance().coin_require_next_bag_object}; }

void TellBagChanged() { NotificationCenter::PostNotification(nullptr, NT::UPDATE_BAG_UI); }

bool IsRecruitTicket(const BaseItem& item) {
  return item.type_items == ItemType::Item && std::ranges::count(ConfigRecruit::kTickets, item.itemId) > 0;
}

// The heroes of the reply as the model holds them; its totals may have brought them already.
std::vector<ItemPtr> Welcome(const JsonNode& records) {
  BaseUser& user = BaseUser::Instance();
  std::vector<ItemPtr> heroes;
  for (const JsonNode& record : records.Items()) {
    // A hero already held is parsed again in place, so pointers to it stay good. Only an unknown
    // uchar_id makes a new one.
    auto hero = user.characters.GetItemWithUId<BaseCharacter>(record["uchar_id"].Int());
    if (!hero) user.characterUnUse.AddItem(hero = std::make_shared<BaseCharacter>());
    hero->ParseData(record);
    heroes.push_back(hero);
  }
  user.UpdateLisAllCharacter();
  return heroes;
}

void ReadComposedGem(const JsonNode& reply) {
  // Counted before the reply is looked at, so a reply with an empty "add" scores as well.
  MissionService::Instance().AddScore(MissionType::GHEPNGOC);
  const auto made = ParseList<GiftItem>(reply["add"]);
  // The return also keeps front() from being called on an empty list.
  if (made.empty()) return BaseUser::Instance().UpdateBag();  // a reply without totals
  ShowNoticePopup(Text("collect_gem_success", DataManager::Instance().GetNameOfItem(made.front())));
}

}  // namespace

int BagService::SellPrice(const BaseItem& item) {
  // The item's own price goes first, and 0 there means that the resources are asked. If that gives
  // less than 1 too, the result is 0, even for equipment that silver was spent on.
  const int price = item.price != 0 ? item.price : InventoryUtil::PriceItemInResource(item);
  if (price < 1) return 0;
  const auto* equipment = dynamic_cast<const EquipItem*>(&item);
  // Equipment pays back half of the silver spent on it, rounded down: a price of 300 with 1001
  // spent gives 300 + 500 = 800.
  return AddClamped(price, equipment ? equipment->total_silver_for_up_level / 2 : 0);
}

// A hero of kPlainColor gives null even if the player has one, since its pieces make further
// copies.
std::shared_ptr<BaseCharacter> BagService::HeroToRaise(int charId) {
  const auto aboard = BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(charId);
  return aboard && aboard->color != kPlainColor ? aboard : nullptr;
}

void BagService::OfferSlots() {
  const BaseUser& user = BaseUser::Instance();
  if (user.max_bag_objects >= InventoryUtil::kMostSlots)
    return ShowNoticePopup(Text("msg_ban_da_dat_so_luong_o_toi_da"));
  // Only the wording depends on whether the bag is full; the price and the purchase are the same.
  const char* question = InventoryUtil::Instance().isMaxBag() ? "add_slot_to_get_more_bag" : "msg_dung_200vang_mo";
  ConfirmPrice(&user, Text(question, Grouped(user.coin_require_next_bag_object)), PriceOfSlots,
               InventoryUtil::BuySlotInventory);
}

bool BagService::HasRoomForLoot() {
  const bool isBagFull = InventoryUtil::Instance().isMaxBag(), isCrewFull = CharacterUtil::Instance().isMaxCharacters();
  // One offer at a time: if both are full, only the one for the bag appears. The answer comes from
  // the flags read above, so this call returns false even if the player then buys room.
  if (isBagFull) OfferSlots();
  else if (isCrewFull) OfferHeroRoom();
  return !isBagFull && !isCrewFull;
}

void BagService::OfferSlotsFromGrid() {
  static constexpr int kMore = 10;
  BaseUser& user = BaseUser::Instance();
  if (user.max_bag_objects >= InventoryUtil::kMostSlots)
    return ShowNoticePopup(Text("msg_ban_da_dat_so_luong_o_toi_da"));
  const auto extended = [&user](const JsonNode& reply) {
    // Either key is enough to count as success. Without one of them the model stays as it was.
    if (!reply["extend_slot"].Bool() && reply["extend"].Int() != 1)
      return ShowAlertPopup("", Text("msg_loi_ko_mo_rong_do_thieu_vang"));
    // A total that the reply leaves out keeps its present value, while the slots are counted up
    // here by kMore: 50 become 60.
    user.SetCoin(reply["coin"].Int(user.coin));
    user.max_bag_objects += kMore;
    user.coin_require_next_bag_object = reply["coin_require_next"].Int(user.coin_require_next_bag_object);
    TellBagChanged();
  };
  ConfirmPrice(this, Text("msg_dung_200vang_mo", Grouped(user.coin_require_next_bag_object)), PriceOfSlots,
               [this, &user, extended] {
                 Ask(this, "area.pageBagHandler.extensionUserBagObj", {{"uid", user.uid}, {"number", kMore}},
                     {.otherwise = "msg_loi_ko_mo_rong_duoc_tui_do", .asAlert = true}, extended);
               });
}

void BagService::Sell(const std::shared_ptr<BaseItem>& item, int number, Action done) {
  SendSale(item, number, {{"uid", BaseUser::Instance().uid}}, {.otherwise = "error_reset_game"}, std::move(done));
}

void BagService::SellFromGrid(const std::shared_ptr<BaseItem>& item, int number) {
  SendSale(item, number, JsonNode::NewObject(), {.otherwise = "msg_loi_ko_ban_duoc_item", .asAlert = true}, {});
}

// A reply that says no more than its code has paid the listed price.
void BagService::SendSale(const std::shared_ptr<BaseItem>& item, int number, JsonNode body, Asking how, Action done) {
  BaseUser& user = BaseUser::Instance();
  Ask(this, "area.pageBagHandler.sellElementInBag", body.Set("uelement_id", item->uItemId).Set("number", number),
      std::move(how),
      [&user, item, number, before = user.silver, left = item->quantity - number,
       done = std::move(done)](const JsonNode& reply) {
        // `before` dates from the sending of the request. If the reply names no silver but the
        // model's has moved since, the model's value stands. Otherwise the sale is worked out
        // here: 100 silver and 3 units at 20 give 160.
        user.SetSilver(reply["silver"].Int(
            user.silver != before ? user.silver : AddClamped(before, TimesClamped(number, SellPrice(*item)))));
        // `left` was also fixed at sending, 12 - 11 = 1 for example. Subtracting here instead
        // could take the units off twice if the item had been updated meanwhile.
        item->quantity = reply["quantity"].Int(left);
        // The bag may have been read anew since the thing was chosen.
        if (const auto held = user.bag.GetItemWithUId<BaseItem>(item->UItemID())) {
          held->quantity = item->quantity;
          // An empty stack has to leave the bag, or it would stay listed with a quantity of 0.
          if (held->quantity < 1) user.bag.RemoveItem(held.get());
        }
        NotificationCenter::PostNotification(nullptr, NT::UPDATE_SIRVER);
        TellBagChanged();
        if (IsRecruitTicket(*item)) NotificationCenter::PostNotification(nullptr, NT::UPDATE_RECRUIT);
        // The gain is the difference of the two balances, so the notice names what was really
        // credited, even if the server paid another sum than the listed price.
        ShowNoticePopup(Text("msg_ban_thanh_cong_nhan_bac") + Grouped(AddClamped(user.silver, -before)) + "[-] " +
                        Text("ui_bac"));
        // Comes last, when the stack and the silver are up to date.
        if (done) done();
      });
}

void BagService::Use(const std::shared_ptr<BaseItem>& item, int number) {
  Ask(this, "area.pageBagHandler.usingItems",
      {{"uid", BaseUser::Instance().uid}, {"uitems_id", item->uItemId}, {"number", number}},
      {.result = "using",
       .refusals = {{2, "not_enough_quantity"}, {3, "not_find_item"}, {4, "not_using_item"}},
       .otherwise = "error_reset_game"},
      [item, number](const JsonNode& reply) {
        // Only shows the gifts; this callback writes no counts to the model.
        ShowOpening({item->name, item->color, number, ParseList<GiftItem>(reply["collection_gifts"])});
      });
}

void BagService::ComposeGems(const std::shared_ptr<GemItem>& gem, bool isQuick, Action done) {
  // Too few gems are told at once, without a request.
  if (gem->quantity < GemItem::kGemsToCompose) return ShowNoticePopup(Text("ui_thieu_ngoc"));
  Ask(this, isQuick ? "area.pageBagHandler.quickComposeGems" : "area.pageBagHandler.composeGems",
      {{"uid", BaseUser::Instance().uid}, {"ugems_id", gem->uItemId}},
      {.result = "compose",
       .refusals = {{2, "ui_thieu_ngoc"}, {3, "not_find_gem"}, {4, "msg_ngoc_dat_muc_cao_nhat"}},
       .otherwise = "error_reset_game"},
      [done = std::move(done)](const JsonNode& reply) {
        // Runs before ReadComposedGem, so whatever the caller closes or redraws is done when the
        // notice opens.
        if (done) done();
        ReadComposedGem(reply);
      });
}

// The gem is read only while the request is built, so the reference needn't outlive the call. The
// quantity isn't checked here: too few gems come back as refusal 2.
void BagService::ComposeFromGrid(const GemItem& gem) {
  Ask(this, "area.pageBagHandler.composeGems", {{"ugems_id", gem.uItemId}},
      {.result = "compose",
       .refusals = {{2, "msg_thieu_so_luong_nang_cap"}, {3, "msg_ko_tim_thay_ngoc"}, {4, "msg_ngoc_da_dat_max"}},
       .otherwise = "msg_loi_ko_ghep_duoc",
       .asAlert = true},
      ReadComposedGem);
}

void BagService::ComposeHero(const std::shared_ptr<CharacterPiece>& piece, const std::string& reveal) {
  const BaseCharacter* hero = CharacterUtil::GetCharInfoWithID(piece->charID);
  // Pieces of a hero without an entry are passed over without a message.
  if (!hero) return;
  if (piece->quantity < hero->requirePieces) return ShowNoticePopup(Text("not_enough_piece"));
  if (hero->color != kPlainColor) return ComposeHeroes(piece, 1, reveal);
  const auto chosen = [this, piece](bool confirmed, int number) {
    if (confirmed) ComposeHeroes(piece, number, {});
  };
  // The popup answers later and the callback uses `this`, hence IfAlive.
  ScreenManager::Instance()->PopUp("CharacterSlider", CharacterSliderData{piece, IfAlive(this, chosen)});
}

// `reveal` is empty for heroes of the lowest quality, who get a notice instead.
void BagService::ComposeHeroes(const std::shared_ptr<CharacterPiece>& piece, int number, const std::string& reveal) {
  Ask(this, "area.pageCharacterHandler.ComposeCharacter",
      {{"uid", BaseUser::Instance().uid}, {"char_id", piece->charID}, {"number", number}},
      {.result = "composed",
       .refusals = {{0, "not_collect_piece_character"},
                    {2, "not_enough_piece"},
                    {3, "piece_not_found"},
                    {4, "create_multi_character_error"},
                    {5, "character_exists"},
                    {6, "character_bag_full"}},
       .otherwise = "error_code"},
      [piece, number, reveal](const JsonNode& reply) {
        const bool isPlain = reveal.empty();
        const std::vector<ItemPtr> heroes = Welcome(reply["collection_usercharacter"]);
        // A plain hero takes one piece, so ten heroes use ten. Any other takes require_quantity:
        // one hero at 30 uses 30.
        const int used = isPlain ? number : TimesClamped(number, piece->require_quantity);
        // Needs the number of pieces, not of heroes, for the case that the pieces have to be
        // counted down here.
        SpendPieces(reply, GiftItemType::HeroPiece, piece->charID, used);
        CharacterUtil::Instance().SetNeedOrder();
        NotificationCenter::PostNotification(nullptr, NT::RELOAD_CHARACTER);
        NotificationCenter::PostNotification(nullptr, NT::RELOAD_CHARACTER_PIECE);
        TellBagChanged();
        if (isPlain) return ShowNoticePopup(Text("merge_character_success", used, piece->name));
        OpenFeature(reveal, RecruitSuccessData{heroes});
      });
}
