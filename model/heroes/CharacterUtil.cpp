/*
 * Keeps the ordered lists of heroes and pieces for the screens, sets the badges, and answers
 * questions about experience and amulets. The hero list and its two counters belong together:
 * ReorderCharacter rebuilds the list and the current count, and the badge shows how far that count
 * has passed the one last seen. Heroes are reordered at once when they change, pieces only when
 * somebody next asks for them. The experience helpers keep no state and work from the level tables
 * alone.
 */
#include "model/heroes/CharacterUtil.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"

const BaseCharacter* CharacterUtil::GetCharInfoWithID(int charId) {
  return DataManager::Instance().GetCharacterById(charId);
}

const CollectionModel& CharacterUtil::GetCharOrdered() {
  // An empty list means not built yet, so for a player without heroes each call builds it again.
  if (charOrdered.items.empty()) ReorderCharacter();
  return charOrdered;
}

void CharacterUtil::ReorderCharacter() {
  const BaseUser& user = BaseUser::Instance();
  charOrdered.Clear();
  const auto append = [&](const auto& heroes) {
    charOrdered.items.insert(charOrdered.items.end(), heroes.begin(), heroes.end());
  };
  append(user.myteam.GetItemNotNull());
  append(user.supportteam.GetItemNotNull());
  append(user.characterUnUse.OrderCharacter());
  currentCharacterNum = charOrdered.Count();
  // The crew that a player arrives with is not new, even if somebody asked before it was read.
  if (currentCharacterNum > 0 && !std::exchange(firstOpened, true)) oldCharacterNum = currentCharacterNum;
}

const CollectionModel& CharacterUtil::GetPieceOrdered() {
  if (pieceOrdered.items.empty()) {
    const auto pieces = BaseUser::Instance().character_pieces.OrderPiece();
    pieceOrdered.items.assign(pieces.begin(), pieces.end());
  }
  return pieceOrdered;
}

// The order matters: the badge reads the count that the reorder sets, and listeners to changed
// find list and badge up to date.
void CharacterUtil::SetNeedOrder() {
  ReorderCharacter();
  UpdateBadgeCharQuatity();
  changed();
}

void CharacterUtil::SetNeedOrderPiece() {
  // Clearing is enough, as GetPieceOrdered fills an empty list. It comes before the signal so that
  // listeners don't read the old one.
  pieceOrdered.Clear();
  piecesChanged();
}

void CharacterUtil::ClearCount() {
  oldCharacterNum = currentCharacterNum;
  UpdateBadgeCharQuatity();
}

void CharacterUtil::UpdateBadgeCharQuatity() {
  // A full bag takes precedence: the text replaces the number of new heroes.
  if (charOrdered.Count() >= BaseUser::Instance().max_bag_characters) {
    NotificationCenter::PostUpdateBadge(Text("ui_day"), BadgeType::TeamQuatity);
  } else {
    // The count can fall below the one last seen: 20 seen and 18 left shows 0, not -2.
    PostBadge(BadgeType::TeamQuatity, std::max(currentCharacterNum - oldCharacterNum, 0));
  }
}

void CharacterUtil::UpdateBadge() {
  const int count = GetBadge();
  PostBadge(BadgeType::Team, count);
  if (InventoryUtil::Instance().isMaxBag()) {
    NotificationCenter::PostUpdateBadge(Text("ui_day"), BadgeType::Inventory);
  } else {
    // Both badges show the same count of heroes that can be made, unless the inventory is full.
    PostBadge(BadgeType::Inventory, count);
  }
}

int CharacterUtil::GetBadge() const {
  const BaseUser& user = BaseUser::Instance();
  return static_cast<int>(std::ranges::count_if(user.character_pieces.OrderPiece(), [&](auto& piece) {
    const BaseCharacter* hero = GetCharInfoWithID(piece->charID);
    return hero && piece->quantity >= hero->requirePieces &&
           !user.characters.GetItemWithId<BaseCharacter>(piece->charID);
  }));
}

bool CharacterUtil::isMaxCharacters() const {
  const BaseUser& user = BaseUser::Instance();
  return user.characters.Count() >= user.max_bag_characters;
}

bool CharacterUtil::CharExistInCollection(const CollectionModel& collection, const IBaseItem& item, bool checkUCharId) {
  return std::ranges::any_of(collection.items, [&](const ItemPtr& entry) {
    // True compares the unique ids and so looks for one particular copy; false accepts any copy of
    // the same hero.
    return checkUCharId ? entry->UItemID() == item.UItemID() : entry->ItemIDInt() == item.ItemIDInt();
  });
}

void CharacterUtil::RemoveCharInCollection(CollectionModel& collection, const BaseCharacter& hero) {
  // The hero passed in may be another object with the same uCharID, so the collection's own entry
  // is looked up and removed. Without a match nothing happens.
  if (const auto same = collection.GetItemWithUId<BaseCharacter>(hero.uCharID)) collection.RemoveItem(same.get());
}

int CharacterUtil::AddExp(const BaseCharacter& hero) {
  const BaseCharacter* resource = hero.Resource();
  return resource ? resource->addExp : 0;
}

int CharacterUtil::LevelToExp(int level) {
  const ConfigLevel* row = BaseConfig::Instance().ExpOfCharacterLevel(level);
  return row ? row->exp : 0;
}

int CharacterUtil::LevelToTotalExp(int level) {
  int total = 0;
  for (const auto& [number, row] : BaseConfig::Instance().configLevelCharacters) {
    // A level beyond the table gives the sum of all its rows from 1 up.
    if (number >= 1 && number <= level) total = AddClamped(total, row.exp);
  }
  return total;
}

// Pays for one row after another, beginning with the given level's own. If rows 2, 3 and 4 cost
// 100, 200 and 300, then 350 from level 2 leaves 250, then 50, and the result is 4. Past the last
// row the loop ends with the level after it.
int CharacterUtil::ExpToLevel(int totalExp, int level) {
  const BaseConfig& rules = BaseConfig::Instance();
  while (const ConfigLevel* row = rules.ExpOfCharacterLevel(level)) {
    if (totalExp < row->exp) break;
    totalExp -= row->exp;
    ++level;
  }
  return level;
}

int CharacterUtil::ExpToNextLevel(int totalExp, int level) {
  const int exp = LevelToExp(level);
  // Tells how many times the total covers this level's cost, in whole numbers: 250 against 100
  // gives 2. A level without a row gives 0 instead of a division by zero.
  return exp > 0 ? totalExp / exp : 0;
}

int CharacterUtil::RemainExpByExp(int totalExp, int expPerLevel) {
  // A step of zero would never bring the total down, and the loop wouldn't end.
  if (totalExp < 1 || expPerLevel < 1) return totalExp;
  int step = 0;
  do {
    // The price rises by expPerLevel each round. A total of 650 at 100 pays 100, 200 and 300 and
    // returns 50.
    step += expPerLevel;
    totalExp -= step;
  } while (totalExp > step);
  return totalExp;
}

int CharacterUtil::RemainExpByLevel(int totalExp, int level) {
  for (const auto& [number, row] : BaseConfig::Instance().configLevelUser) {
    if (number >= 1 && number <= level) totalExp = AddClamped(totalExp, -row.exp);
  }
  return totalExp;
}

int CharacterUtil::FullAmuletID(int teamPos) {
  const auto* worn = EquipmentHelper::Instance().GetItemsInTeamSlot(teamPos);
  // The first item supplies the id that the others must match, so it has to exist and carry an
  // amulet before the comparison.
  if (!worn || !worn->front() || !worn->front()->amulet) return 0;
  const int id = worn->front()->amulet->amulets_id();
  const bool isFull = std::ranges::all_of(
      *worn, [&](const auto& equip) { return equip && equip->amulet && equip->amulet->amulets_id() == id; });
  return isFull ? id : 0;
}

void CharacterUtil::BuySlotCharacter() {
  BaseUser& user = BaseUser::Instance();
  if (user.coin < user.coin_require_next_bag_character) return ShowNoticePopup(Text("not_enough_gold"));
  const auto read = [&user](const JsonNode& reply) {
    // The balance is updated whatever the answer is; a reply without "coin" keeps the present one.
    user.SetCoin(reply["coin"].Int(user.coin));
    // Older servers send no "extend", and say only in "extend_slot" whether the player got the room.
    switch (reply["extend"].Int(reply["extend_slot"].Bool())) {
      case 1:
        // Raised before SetNeedOrder, whose badge compares the number of heroes with this limit.
        // The ten matches the number sent in the request.
        user.max_bag_characters += 10;
        user.coin_require_next_bag_character = reply["coin_require_next"].Int(user.coin_require_next_bag_character);
        Instance().SetNeedOrder();  // takes "full" off the badge
        ShowNoticePopup(Text("add_slot_success"));
        break;
      case 2:
        NapVangConfirm(user.coin_require_next_bag_character);
        break;
      default:
        ShowNoticePopup(Text("cant_not_add_slot"));
    }
  };
  Ask(&user, "area.pageCharacterHandler.extensionUserBagChar", {{"uid", user.uid}, {"number", 10}},
      {.otherwise = "error_code"}, read);
}
