/*
 * Sends the player's choices about treasures to the server and copies what it grants into the
 * local data. Wearing starts from a popup whose callback ends in PutOn, PutOnAnywhere or TakeOff,
 * and these change the treasure through SetWearer once the reply is in, so a refusal leaves it as
 * it was. Feeding and composing also wait for the reply, then change the collection and tell the
 * UI. The places of a hero aren't stored as a number: OpenPlaces and FreePlace work them out from
 * the hero's stars and the treasures worn now.
 */
#include "features/inventory/treasures/TreasureService.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "model/items/AccessoryUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "ui/popups/HeroListPopupData.h"
#include "ui/popups/SelectPopup.h"
#include "ui/rewards/Moment.h"

namespace {

constexpr int kNobody = -1;
constexpr const char* kTryAgain = "msg_xay_ra_loi_thu_lai";

void TellTeamChanged() {
  DataManager::Instance().UpdateAccessoryUI();
  BaseUser::Instance().UpdateMyTeam();
}

void TellTreasuresChanged() { NotificationCenter::PostNotification(nullptr, NT::RELOAD_ACCESSORY); }

// Both fields change together, before TellTeamChanged, so that whatever it refreshes reads the new
// wearer. TakeOff passes kNobody and place 0, which FreePlace never gives out as a free place.
void SetWearer(AccessoryItem& treasure, int heroUid, int place) {
  treasure.ucharID = heroUid;
  treasure.char_pos = place;
  Audio::Play("equip");
  TellTeamChanged();
}

// The words name the hero, which a table of refusals can't.
Answer NotWornBy(const BaseCharacter& hero) {
  // The name is copied because the answer comes later, when the hero behind the reference may be
  // gone.
  return [name = hero.name](const JsonNode& reply) {
    ShowAlertPopup(Text("bc_message_title"),
                   Text(reply["max_slot_acces"].Bool() ? "msg_so_luong_o_bao_vat_da_day" : kTryAgain, name));
  };
}

// The treasure comes, and its pieces go, unless the reply's totals have seen to it.
void ReadComposed(const AccessoryItem& source, const JsonNode& reply) {
  // Stands before the early return, so the pieces are spent even when the reply lacks the record.
  SpendPieces(reply, GiftItemType::AccessoryPiece, source.accesID, source.requirePieces);
  // Without its record the new treasure has no id, which every later request needs.
  if (!reply.Has("useraccessories")) return DataManager::Instance().SyncAccessory();
  CollectionModel& owned = BaseUser::Instance().accessories;
  const auto made = std::make_shared<AccessoryItem>();
  made->ParseData(reply["useraccessories"]);
  // The totals in the reply may have added this treasure already; the check by uid keeps it from
  // being in the collection twice.
  if (!owned.GetItemWithUId<AccessoryItem>(made->uAccesID)) owned.AddItem(made);
  DataManager::Instance().UpdateAccessoryUI();
  TellTreasuresChanged();
}

}  // namespace

// Counts the star requirements that the hero meets, in whatever order they are listed: with
// requirements 1, 3 and 5, a hero of 3 stars has 2 places.
int TreasureService::OpenPlaces(const BaseCharacter& hero) {
  return static_cast<int>(std::ranges::count_if(hero.accessoryStarReqs, [&](int star) { return star <= hero.star; }));
}

int TreasureService::FreePlace(const BaseCharacter& hero) {
  const auto worn = AccessoryUtil::GetAccessoryByUCharId(hero.uCharID);
  if (std::ssize(worn) >= OpenPlaces(hero)) return 0;
  // Taking off can leave a gap, so the search starts at 1 instead of using the count. With places
  // 1 and 3 worn and 4 open, it stops at 2. It can't pass the open places, because fewer treasures
  // than that are worn.
  int place = 1;
  while (std::ranges::find(worn, place, &AccessoryItem::char_pos) != worn.end()) ++place;
  return place;
}

// Looks among all the characters of the player, not just the team. Gives null when nobody wears
// the treasure.
std::shared_ptr<BaseCharacter> TreasureService::WearerOf(const AccessoryItem& treasure) {
  return treasure.IsWorn() ? BaseUser::Instance().characters.GetItemWithUId<BaseCharacter>(treasure.ucharID) : nullptr;
}

// Treasures that serve only as food are turned away before a list is built.
void TreasureService::ChooseWearer(const TreasurePtr& treasure) {
  if (AccessoryUtil::IsExpAccessory(treasure->accesID)) return ShowNoticePopup(Text("msg_ko_the_them_thuyen_vien"));
  HeroListPopupData offer;
  for (const auto& hero : BaseUser::Instance().myteam.GetItemNotNull()) {
    // The present wearer stays in the list even with all places taken, so the player can still
    // open the popup to take the treasure off. Picking that hero again does nothing, as PutOn
    // returns at once.
    if (FreePlace(*hero) > 0 || hero->uCharID == treasure->ucharID) offer.items.push_back(hero);
  }
  if (offer.items.empty()) return ShowNoticePopup(Text("msg_da_het_o_bao_vat"));
  offer.callback =
      IfAlive(this, [this, treasure](int, ItemPtr hero) { PutOn(treasure, static_cast<BaseCharacter&>(*hero)); });
  if (treasure->IsWorn()) offer.unslotCallback = IfAlive(this, [this, treasure](int) { TakeOff(treasure); });
  ScreenManager::Instance()->PopUp("HeroListPopup", std::move(offer));
}

void TreasureService::ChooseTreasure(const std::shared_ptr<BaseCharacter>& hero) {
  if (FreePlace(*hero) == 0) {
    // Decides between two refusals: with 2 of 3 places open and both taken, more stars would help;
    // with 3 of 3 open, nothing but taking one off does.
    const bool opensMore = OpenPlaces(*hero) < std::ssize(hero->accessoryStarReqs);
    return ShowNoticePopup(Text(opensMore ? "msg_chua_du_sao_mo_o" : "msg_so_luong_o_bao_vat_da_day", hero->name));
  }
  AccessoryUtil& store = AccessoryUtil::Instance();
  std::vector<ItemPtr> wearable = store.GetAccessWithoutExp().items;
  // A hero can't wear two treasures with the same accesID, so those kinds are left out here. PutOn
  // checks it again, since ChooseWearer doesn't filter by kind.
  std::erase_if(wearable, [&](const ItemPtr& one) { return store.CharHaveAccessoryItem(*hero, one->ItemIDInt()); });
  if (wearable.empty()) return ShowNoticePopup(Text("msg_khong_co_bao_vat_phu_hop"));
  const auto chosen = [this, hero](ItemPtr one, PopSelectType) {
    PutOn(std::static_pointer_cast<AccessoryItem>(one), *hero);
  };
  ScreenManager::Instance()->PopUp("SelectPopup", SelectPopupData{.title = {Text("treasure_for", hero->name)},
                                                                  .items = {wearable},
                                                                  .callback = IfAlive(this, chosen)});
}

// A treasure worn by another hero may be passed: there is no need to take it off first, as
// SetWearer overwrites the old wearer.
void TreasureService::PutOn(const TreasurePtr& treasure, const BaseCharacter& hero) {
  if (treasure->ucharID == hero.uCharID) return;
  if (AccessoryUtil::Instance().CharHaveAccessoryItem(hero, treasure->accesID)) {
    return ShowNoticePopup(Text("msg_ko_the_dung_2_bao_vat"));
  }
  // Worked out once, then both sent and stored after the reply, so the server and the local
  // treasure agree on the place even if other treasures change meanwhile.
  const int place = FreePlace(hero);
  Ask(this, "area.pageAccessoriesHandler.addAccessoriesToCharacter",
      {{"uchar_id", hero.uCharID}, {"uacces_id", treasure->uAccesID}, {"char_pos", place}},
      {.result = "add_accessories", .isQuiet = true, .refused = NotWornBy(hero)},
      [treasure, heroUid = hero.uCharID, place](const JsonNode&) { SetWearer(*treasure, heroUid, place); });
}

void TreasureService::TakeOff(const TreasurePtr& treasure) {
  Ask(this, "area.pageAccessoriesHandler.accessoriesRemoveCharacter", {{"uacces_id", treasure->uAccesID}},
      {.otherwise = kTryAgain, .asAlert = true}, [treasure](const JsonNode&) { SetWearer(*treasure, kNobody, 0); });
}

// The food leaves the collection only after a reply with up_level 1. On the other replies nothing
// changes and done isn't called.
void TreasureService::UpLevel(const TreasurePtr& treasure, std::vector<TreasurePtr> food, Action done) {
  // Read before the call, because food is moved into the callback there and the order in which
  // arguments are evaluated isn't fixed.
  const JsonNode ids = UidsOf(food);
  Ask(this, "area.pageAccessoriesHandler.upLevelAccessories",
      {{"uid", BaseUser::Instance().uid}, {"uacces_id", treasure->uAccesID}, {"arr_uacces_id", ids}},
      {.otherwise = "bag_error", .asAlert = true},
      [treasure, food = std::move(food), done = std::move(done)](const JsonNode& reply) {
        if (reply["max_level"].Bool()) return ShowNoticePopup(Text("msg_bao_vat_da_dat_cap_cao_nhat."));
        if (reply["up_level"].Int() != 1) return ShowNoticePopup(Text("msg_khong_tim_thay_bao_vat_thang_cap"));
        // Keeps the treasure's worth as food. The level takes part of the experience out of
        // curExpLevel, and additionalExp gains that part. With 30 in the bar, food of 50 and 40
        // and a reply of current_exp 20, fed is 120 and additionalExp grows by 100; the bar falls
        // by 10, so the sum grows by the 90 eaten. This must run before curExpLevel is overwritten
        // below.
        int fed = treasure->curExpLevel;
        for (const TreasurePtr& eaten : food) fed = AddClamped(fed, eaten->ExpAsFood());
        treasure->additionalExp = AddClamped(treasure->additionalExp, AddClamped(fed, -reply["current_exp"].Int()));
        treasure->level = reply["level"].Count();
        treasure->curExpLevel = reply["current_exp"].Int();
        for (const TreasurePtr& eaten : food)
          AccessoryUtil::RemoveAccFromCollection(BaseUser::Instance().accessories, *eaten);
        MissionService::Instance().AddScore(MissionType::NANGCAPBAOVAT);
        TellTeamChanged();
        TellTreasuresChanged();
        // Comes last, so the caller finds the new level and a collection without the food.
        done();
      });
}

// Does nothing for an id that the table doesn't know. The callback keeps the table's entry, not
// the piece, which is a reference and may not last until the reply.
void TreasureService::Compose(const AccessoryItemPiece& piece) {
  const AccessoryItem* source = DataManager::Instance().GetAccessoryById(piece.acessID);
  if (!source) return;
  if (piece.quantity < source->requirePieces) return ShowNoticePopup(Text("not_enough_piece_museum"));
  Ask(this, "area.pageAccessoriesHandler.composeAccessoriesPieces",
      {{"uid", BaseUser::Instance().uid}, {"acces_id", piece.acessID}}, {.otherwise = "bag_error", .asAlert = true},
      [source](const JsonNode& reply) {
        if (!reply["compose"].Bool()) return ShowAlertPopup("", Text("error_collect_piece"));
        ReadComposed(*source, reply);
        Celebrate({.title = Text("treasure_new"),
                   .gift = GiftItem{.type = GiftItemType::Accessory, .itemId = source->accesID, .number = 1},
                   .text = Text("collect_museum_piece_success", source->name)});
      });
}

// --- The screen with tabs ---

void TreasureService::ChooseAnyWearer(const TreasurePtr& treasure) {
  HeroListPopupData offer;
  for (const auto& hero : BaseUser::Instance().myteam.GetItemNotNull()) offer.items.push_back(hero);
  offer.callback = IfAlive(
      this, [this, treasure](int, ItemPtr hero) { PutOnAnywhere(treasure, static_cast<BaseCharacter&>(*hero)); });
  // Offered whether or not somebody wears the treasure, unlike in ChooseWearer.
  offer.unslotCallback = IfAlive(this, [this, treasure](int) { TakeOff(treasure); });
  ScreenManager::Instance()->PopUp("HeroListPopup", std::move(offer));
}

void TreasureService::PutOnAnywhere(const TreasurePtr& treasure, const BaseCharacter& hero) {
  if (treasure->ucharID == hero.uCharID) return;
  const Answer refused = NotWornBy(hero);
  // No char_pos is sent. Success is judged by max_slot_acces being 0, so a hero without a free
  // place goes to the refusal, which then names the full places.
  Ask(this, "area.pageAccessoriesHandler.addAccessoriesToCharacter",
      {{"uchar_id", hero.uCharID}, {"uacces_id", treasure->uAccesID}},
      {.result = "max_slot_acces", .success = 0, .isQuiet = true, .refused = refused},
      [treasure, refused, heroUid = hero.uCharID, place = FreePlace(hero)](const JsonNode& reply) {
        // A free place doesn't yet mean that the treasure was put on, so add_accessories is
        // checked as well. A value other than 1 ends in the same refusal, this time with the words
        // to try again.
        reply["add_accessories"].Int(1) == 1 ? SetWearer(*treasure, heroUid, place) : refused(reply);
      });
}

// Unlike Compose, it stays silent when there are too few pieces, and it judges the reply by the
// compose field through the request's own options.
void TreasureService::ComposeWithoutShow(const AccessoryItemPiece& piece) {
  const AccessoryItem* source = DataManager::Instance().GetAccessoryById(piece.acessID);
  if (!source || piece.quantity < source->requirePieces) return;
  Ask(this, "area.pageAccessoriesHandler.composeAccessoriesPieces", {{"acces_id", piece.acessID}},
      {.result = "compose", .otherwise = "treasure_not_composed", .asAlert = true}, [source](const JsonNode& reply) {
        ReadComposed(*source, reply);
        ShowGoodNews(Text("treasure_composed"));
      });
}
