// How replies change what the player owns.

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/InventoryUtil.h"
#include "model/player/ASItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/ConfigRecruit.h"
#include "model/tables/DataFault.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"

namespace {

// What must follow once all entries are in.
struct FollowUps {
  // Entries only set these flags, and ApplyDeltas acts on them once. A reply with twenty things
  // for the bag thus sorts and redraws it a single time.
  bool heroes = false, bag = false, treasures = false, recruit = false, equipment = false;
};

// A hero who stands in a team is left there, or taken out of it. All others are on the bench.
void SyncHero(BaseUser& user, const ASItem& change) {
  for (CollectionModel* team : {&user.myteam, &user.supportteam}) {
    for (ItemPtr& place : team->items) {
      if (place->UItemID() != change.uItemId) continue;
      // The place is filled with a NullItem and not erased, so the other heroes keep their
      // positions in the team.
      if (change.number < 1) place = std::make_shared<NullItem>();
      // Ends the search whether the hero stays or goes; going on would put a hero of the team on
      // the bench as well.
      return;
    }
  }
  user.characterUnUse.SyncASItemData<BaseCharacter>(change);
}

// False for a thing that should stand in a table and doesn't: it would have neither name nor picture.
bool IsKnown(const ASItem& change) {
  const DataManager& tables = DataManager::Instance();
  switch (change.type) {
    case GiftItemType::Hero:
      // Heroes and treasures are looked up directly, because GetItemByIdAndType gives none for
      // them.
      return tables.GetCharacterById(change.itemId);
    case GiftItemType::Accessory:
      return tables.GetAccessoryById(change.itemId);
    case GiftItemType::HeroPiece:
    case GiftItemType::AccessoryPiece:
    case GiftItemType::Equip:
    case GiftItemType::Item:
    case GiftItemType::Amulet:
    case GiftItemType::Gem:
      return tables.GetItemByIdAndType(change.itemId, change.type);
    default:
      // Currencies, experience cards and beasts aren't checked against the tables here.
      return true;
  }
}

// Takes the change by value, since the cases for pieces overwrite its `uItemId`.
void Apply(BaseUser& user, ASItem change, FollowUps& after) {
  // Only things the player holds need a template. A total of 0 passes, so that something no table
  // knows can still be removed. A rejected entry is reported, and the rest of the reply goes on.
  if (change.number > 0 && !IsKnown(change)) {
    return ReportDataFault("no table knows {} of kind {}", change.itemId, static_cast<int>(change.type));
  }
  switch (change.type) {
    case GiftItemType::HeroPiece:
      change.uItemId = change.itemId;  // pieces have no id of their own, and are found by that of their template
      user.character_pieces.SyncASItemData<CharacterPiece>(change);
      after.bag = true;
      break;
    case GiftItemType::AccessoryPiece:
      change.uItemId = change.itemId;
      user.accessories_pieces.SyncASItemData<AccessoryItemPiece>(change);
      after.bag = true;
      break;
    case GiftItemType::Equip:
      // Worn equipment is tried first; the bag gets the change only if it wasn't taken there, so
      // one piece isn't kept in both places.
      if (!EquipmentHelper::Instance().SyncWorn(change.uItemId, change.number)) {
        user.bag.SyncASItemData<EquipItem>(change);
      }
      after.bag = after.equipment = true;
      break;
    case GiftItemType::Item:
      user.bag.SyncASItemData<OtherItem>(change);
      after.bag = true;
      // A new number of items 1 or 13 changes what a draw can be paid with, so the recruit screen
      // must hear of it. The |= keeps the flag when a later entry is another item.
      after.recruit |= std::ranges::count(ConfigRecruit::kTickets, change.itemId) > 0;
      break;
    case GiftItemType::Amulet:
      user.bag.SyncASItemData<AmuletItem>(change);
      after.bag = true;
      break;
    case GiftItemType::Gem:
      user.bag.SyncASItemData<GemItem>(change);
      after.bag = true;
      break;
    case GiftItemType::Hero:
    case GiftItemType::EXP:  // cards lie among the heroes of the bench
      SyncHero(user, change);
      after.heroes = true;
      break;
    case GiftItemType::Accessory:
      user.accessories.SyncASItemData<AccessoryItem>(change);
      after.treasures = true;
      break;
    case GiftItemType::Silver:
      // `number` is the new total and not a difference: 500 sets the silver to 500, whichever list
      // the entry came in.
      user.SetSilver(change.number);
      break;
    case GiftItemType::Food:
      user.SetFood(change.number);
      break;
    case GiftItemType::Gold:
      user.SetCoin(change.number);
      break;
    case GiftItemType::Heart:
      user.TakeHeartTotal(change.number);
      break;
    case GiftItemType::Martial:
      user.martial_point = change.number;
      break;
    case GiftItemType::Elite:
      user.elite_point = change.number;
      break;
    // These kinds are listed instead of a default, so that a compiler can point out a kind without
    // a case.
    case GiftItemType::None:
    case GiftItemType::GodPet:  // the beasts' own requests bring these
    case GiftItemType::GodPetEquip:
    case GiftItemType::GodPetPiece:
      break;
  }
}

// Asks for a list of the server, and merges it into the model.
void Refresh(Asker owner, std::string_view route, std::function<void(const JsonNode& page)> merge) {
  // `merge` is copied into the callback, which may run after Refresh has returned.
  AskInBackground(owner, route, {}, [merge](const JsonNode& reply) { merge(reply["page_info"]); });
}

// One reply holds both the treasures and their pieces; each of the two requests below reads its
// own list from it.
constexpr std::string_view treasureRoute = "area.pageAccessoriesHandler.getSimpleCollectionAaccessories";

void TellBagChanged() {
  // Marked before the notification, so that listeners who redraw at once get a fresh order.
  InventoryUtil::Instance().SetNeedOrder();
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_BAG_UI);
}

}  // namespace

void DataManager::SyncAS(const JsonNode& body) {
  // Many replies carry both lists without an entry.
  if (body["add"].Size() + body["subtract"].Size() == 0) return;
  if (MainQueue::IsMainThread()) return ApplyDeltas(body);
  // The job holds a copy of the body, as the caller's may be gone by then, and asks for Instance()
  // when it runs instead of keeping `this`.
  MainQueue::Post(InSession([body] { Instance().ApplyDeltas(body); }));
}

// Applies all entries first and then does the follow-up work, so that no listener sees a reply
// half applied. It changes the player's model and must run on the main thread, which SyncAS sees
// to.
void DataManager::ApplyDeltas(const JsonNode& body) {
  BaseUser& user = BaseUser::Instance();
  FollowUps after;
  // "subtract" comes second, so its total stands if a thing is in both lists.
  for (const char* list : {"add", "subtract"}) {
    for (const JsonNode& node : body[list].Items()) {
      ASItem change;
      change.ParseData(node);
      Apply(user, std::move(change), after);
    }
  }
  if (after.heroes) {
    // The list of all heroes is renewed before the badges are updated, as a hero may have come or
    // gone.
    user.UpdateLisAllCharacter();
    CharacterUtil::Instance().UpdateBadge();
    AccessoryUtil::Instance().UpdateBadgeNum();
  }
  if (after.equipment) EquipmentHelper::Instance().LoadEquipInBag();
  if (after.bag) {
    CharacterUtil::Instance().SetNeedOrderPiece();
    AccessoryUtil::Instance().SetNeedOrderPiece();
    TellBagChanged();
  }
  if (after.treasures) UpdateAccessoryUI();
  if (after.recruit) NotificationCenter::PostNotification(nullptr, NT::UPDATE_RECRUIT);
  // Sent after the bag and the hero lists are renewed, and once even if both flags are set.
  if (after.equipment || after.heroes) EquipmentHelper::Instance().PostNotify();
  // Runs for every reply with an entry, even if only a currency changed and no flag is set.
  user.eventsOutdated();
}

void DataManager::UpdateAccessoryUI() {
  AccessoryUtil::Instance().SetNeedOrder();
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_ACCESSORY);
}

void DataManager::SyncCharacter() {
  Refresh(this, "area.pageCharacterHandler.getSimpleCollectionCharacter", [](const JsonNode& page) {
    BaseUser& user = BaseUser::Instance();
    // Heroes are matched by their own id, since a player can hold several of the same template.
    user.characterUnUse.SyncData<BaseCharacter>(page["collection_character"], "uchar_id");
    user.UpdateLisAllCharacter();
  });
}

void DataManager::SyncCharacterPiece() {
  Refresh(this, "area.pageCharacterHandler.getSimpleCollectionCharacterPieces", [](const JsonNode& page) {
    auto& pieces = BaseUser::Instance().character_pieces;
    // Pieces are matched by the id of their template, just as Apply does, and the last name says
    // where their number stands.
    pieces.SyncData<CharacterPiece>(page["collection_character_pieces"], "char_id", "num_pieces");
    CharacterUtil::Instance().SetNeedOrderPiece();
    TellBagChanged();
  });
}

void DataManager::SyncAccessory() {
  Refresh(this, treasureRoute, [this](const JsonNode& page) {
    BaseUser::Instance().accessories.SyncData<AccessoryItem>(page["collection_accessories"], "uacces_id");
    // Runs after the merge, so the screens order and show the new treasures.
    UpdateAccessoryUI();
  });
}

void DataManager::SyncAccessoryPiece() {
  Refresh(this, treasureRoute, [](const JsonNode& page) {
    auto& pieces = BaseUser::Instance().accessories_pieces;
    pieces.SyncData<AccessoryItemPiece>(page["collection_accessories_pieces"], "acces_id", "num_pieces");
    AccessoryUtil::Instance().SetNeedOrder();
    TellBagChanged();
  });
}
