/*
 * Keeps sorted views of the player's treasures and pieces, moves treasures between heroes, and
 * works out experience, stat texts and furnace yields. The sorted lists are built on first use and
 * kept until `SetNeedOrder` or `SetNeedOrderPiece` clears them, so every change to the user's
 * collections has to be followed by one of these calls. The level arithmetic rests on one table
 * with a row for each level and a cost for each colour.
 */
#include "model/items/AccessoryUtil.h"

#include "core/NotificationCenter.h"
#include "core/NumberText.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/GiftItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"

namespace {

// Each of a hero's first three stars opens a place for a treasure.
constexpr int placesOfHero = 3;

}  // namespace

bool AccessoryUtil::IsExpAccessory(int accesId) {
  static constexpr int expAccessoryItems[] = {119, 120, 122, 124, 125};
  return std::ranges::find(expAccessoryItems, accesId) != std::end(expAccessoryItems);
}

const CollectionModel& AccessoryUtil::GetAccessOrdered() {
  // An empty list doubles as the mark that sorting is due. A player without treasures just sorts
  // nothing again on each call.
  if (accessOrdered.items.empty()) {
    const auto treasures = BaseUser::Instance().accessories.OrderAccessory();
    accessOrdered.items.assign(treasures.begin(), treasures.end());
  }
  return accessOrdered;
}

const CollectionModel& AccessoryUtil::GetAccessUnUse() {
  // Rebuilt on each call, because `ucharID` may have changed. The result refers to the same member
  // every time, so a later call changes what an earlier caller still holds.
  accessUnUse.Clear();
  for (const auto& treasure : GetAccessOrdered().ConvertType<AccessoryItem>()) {
    if (!treasure->IsWorn()) accessUnUse.items.push_back(treasure);
  }
  return accessUnUse;
}

CollectionModel AccessoryUtil::GetAccessWithoutExp() {
  // Takes a copy, so that erasing doesn't shorten the shared list of unworn treasures.
  CollectionModel wearable = GetAccessUnUse();
  std::erase_if(wearable.items, [](const ItemPtr& treasure) { return IsExpAccessory(treasure->ItemIDInt()); });
  return wearable;
}

const CollectionModel& AccessoryUtil::GetPieceOrdered() {
  if (pieceOrdered.items.empty()) {
    const auto pieces = BaseUser::Instance().accessories_pieces.OrderAccessoryPiece();
    pieceOrdered.items.assign(pieces.begin(), pieces.end());
  }
  return pieceOrdered;
}

void AccessoryUtil::SetNeedOrder() {
  // The old order has to go before the badge is counted, since the count reads the sorted list.
  // `changed` comes last, when order and badge are both up to date.
  accessOrdered.Clear();
  SetNeedOrderPiece();
  UpdateBadgeNum();
  changed();
}

void AccessoryUtil::SetNeedOrderPiece() {
  pieceOrdered.Clear();
  piecesChanged();
}

void AccessoryUtil::UpdateBadgeNum() {
  int places = 0;
  // Stars beyond the third open no further place: heroes with 2 and 5 stars give 2 + 3 = 5 places.
  for (const auto& hero : BaseUser::Instance().myteam.GetItemNotNull()) places += std::min(hero->star, placesOfHero);
  const int worn = GetAccessOrdered().Count() - GetAccessUnUse().Count();
  // The badge is the smaller of free places and wearable treasures, and at least 0. With 5 places,
  // 4 treasures worn and 3 wearable ones left, it shows 1.
  PostBadge(BadgeType::Accessory, std::clamp(places - worn, 0, GetAccessWithoutExp().Count()));
}

void AccessoryUtil::RemoveCharacterInCollection(int ucharId) {
  // The loop runs over a separate vector of shared pointers, so clearing `ucharID` changes the
  // treasures themselves without disturbing the loop.
  for (const auto& treasure : GetAccessoryByUCharId(ucharId)) treasure->ucharID = -1;
  SetNeedOrder();
}

void AccessoryUtil::ChangeCharacterInCollection(const BaseCharacter& coming, const BaseCharacter& going) {
  // A hero with fewer stars may lack a place that the other had. A treasure from there comes off.
  const int places = coming.star >= going.star ? INT_MAX : std::min(coming.star, placesOfHero);
  // When a hero with 2 stars replaces one with 4, `places` is 2: treasures in places 1 and 2 move
  // over, and the one in place 3 gets -1. With equal or more stars everything moves.
  for (const auto& treasure : GetAccessoryByUCharId(going.uCharID)) {
    treasure->ucharID = treasure->char_pos <= places ? coming.uCharID : -1;
  }
  SetNeedOrder();
}

bool AccessoryUtil::CharHaveAccessoryItem(const BaseCharacter& hero, int accesId) const {
  return std::ranges::any_of(GetAccessoryByUCharId(hero.uCharID),
                             [&](const auto& treasure) { return treasure->accesID == accesId; });
}

std::vector<std::shared_ptr<AccessoryItem>> AccessoryUtil::GetAccessoryByUCharId(int ucharId) {
  auto treasures = BaseUser::Instance().accessories.ConvertType<AccessoryItem>();
  std::erase_if(treasures, [&](const auto& treasure) { return treasure->ucharID != ucharId; });
  return treasures;
}

double AccessoryUtil::AttributeUpLevelAccessory(int level, const ItemValue& value) {
  if (level < 0) return 0;
  // Rounding to four decimals removes the noise of float arithmetic, so that 0.30000001 becomes
  // 0.3 and doesn't show up in texts.
  const double bonus = static_cast<float>(level) * value.addValuePerLevel;
  return RoundHalfEven(bonus * 10'000) / 10'000;
}

int AccessoryUtil::LevelToExp(const AccessoryItem& item, int level) {
  const ConfigUpLevelAccessory* row = BaseConfig::Instance().ExpOfAccessoryLevel(level);
  // A level without a row costs 0, so a loop that pays for levels must check `isMaxLevel` as well.
  return row ? row->ExpOfColor(item.color) : 0;
}

int AccessoryUtil::LevelToTotalExp(const AccessoryItem& item, int level) {
  int total = 0;
  for (const auto& [number, row] : BaseConfig::Instance().configLevelAccessory) {
    // Rows are chosen by their number, so the order of the table doesn't matter, and a level of 0
    // or less sums to 0.
    if (number >= 1 && number <= level) total = AddClamped(total, row.ExpOfColor(item.color));
  }
  return total;
}

// The result is the first level not paid for, one above the last level reached. If level 1 costs
// 100 and level 2 costs 200, then 250 from level 1 pays 100, leaves 150 and returns 2. The test
// for the table's end has to come first: beyond it the cost is 0, and the loop would never stop.
int AccessoryUtil::ExpToLevel(const AccessoryItem& item, int totalExp, int level) {
  while (!isMaxLevel(level) && totalExp >= LevelToExp(item, level)) totalExp -= LevelToExp(item, level++);
  return level;
}

bool AccessoryUtil::isMaxLevel(int level) { return !BaseConfig::Instance().ExpOfAccessoryLevel(level); }

std::string AccessoryUtil::GetInfoString(const AccessoryItem& item, std::string_view ending) {
  std::string text;
  for (const ItemValue& value : item.values) {
    // The stat at level 0 plus what the levels have added.
    const double amount = AttributeUpLevelAccessory(item.level, value) + value.value;
    // The colour tags enclose only the amount. `ending` follows every stat, the last one too.
    text += fmt::format("{} [FFC926FF]+{}{}[-]{}", ItemValue::GetNameByType(value.type), NumberText(amount),
                        value.IsPercent() ? "%" : "", ending);
  }
  return text;
}

bool AccessoryUtil::AccExistInCollection(const CollectionModel& collection, const IBaseItem& item, bool checkUAccId) {
  return CharacterUtil::CharExistInCollection(collection, item, checkUAccId);
}

void AccessoryUtil::RemoveAccFromCollection(CollectionModel& collection, const IBaseItem& item) {
  // Searches by the player's own id, so `item` may be another object than the one in the
  // collection. Without a match nothing happens.
  if (const auto same = collection.GetItemWithUId<IBaseItem>(item.UItemID())) collection.RemoveItem(same.get());
}

// Adds up what melting would give. Treasures yield points by colour and their experience; pieces
// yield points only. Null entries and items of other kinds fail both casts and add nothing.
std::vector<GiftItem> AccessoryUtil::FurnaceAccessoryData(std::span<const ItemPtr> treasuresAndPieces) {
  const BaseConfig& rules = BaseConfig::Instance();
  int elite = 0, exp = 0;
  for (const ItemPtr& item : treasuresAndPieces) {
    if (const auto* treasure = dynamic_cast<const AccessoryItem*>(item.get())) {
      elite = AddClamped(elite, rules.FurnacePoint("accessories_furnace", treasure->color));
      // The experience covers what was paid for all levels reached, plus the part gathered towards
      // the next one.
      exp = AddClamped(exp, AddClamped(treasure->curExpLevel, LevelToTotalExp(*treasure, treasure->level)));
    } else if (const auto* piece = dynamic_cast<const AccessoryItemPiece*>(item.get())) {
      // A piece has no colour of its own, so it is taken from the template; without a template the
      // piece is worth 0.
      const AccessoryItem* resource = DataManager::Instance().GetAccessoryById(piece->acessID);
      const int point = resource ? rules.FurnacePoint("accessories_pieces_furnace", resource->color) : 0;
      elite = AddClamped(elite, TimesClamped(point, piece->quantity));
    }
  }
  std::vector<GiftItem> gifts;
  // Gifts of 0 are left out, so the list may be empty.
  if (elite > 0) gifts.push_back({.type = GiftItemType::Elite, .number = elite});
  if (exp > 0) gifts.push_back({.type = GiftItemType::EXP, .number = exp});
  return gifts;
}

int AccessoryUtil::GetPieceOfAcc(int color) { return BaseConfig::Instance().ComposedAccOfColor(color); }

int AccessoryUtil::AccessoryPieceToPoint(const AccessoryItemPiece& piece, int quantity) {
  // Indexed by colour, 0 to 5, which the check below ensures. Three pieces of colour 3 give 3 * 10
  // = 30 points.
  static constexpr int points[] = {0, 0, 1, 10, 30, 30};
  const AccessoryItem* resource = DataManager::Instance().GetAccessoryById(piece.acessID);
  return resource && resource->color >= 0 && resource->color <= 5 ? TimesClamped(points[resource->color], quantity) : 0;
}
