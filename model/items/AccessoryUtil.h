#pragma once
// The player's treasures in their order, who wears them, and what they grow by.

#include <span>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/AccessoryItem.h"
#include "model/player/CollectionModel.h"

struct GiftItem;

class AccessoryUtil : public PerPlayer<AccessoryUtil> {
 public:
  static bool IsExpAccessory(int accesId);  // only feeds others

  // Worn ones first, then by quality, then those that only feed. Kept until somebody asks for a new order.
  const CollectionModel& GetAccessOrdered();
  const CollectionModel& GetAccessUnUse();  // nobody wears them
  CollectionModel GetAccessWithoutExp();    // of those, what a hero could wear
  const CollectionModel& GetPieceOrdered();
  void SetNeedOrder();  // treasures have changed: orders them now, and counts the badge
  void SetNeedOrderPiece();
  Signal<> changed, piecesChanged;  // told by these two
  void UpdateBadgeNum();            // treasures that the battle team could put on

  void RemoveCharacterInCollection(int ucharId);  // the hero left its team, its treasures are free
  void ChangeCharacterInCollection(const BaseCharacter& coming, const BaseCharacter& going);  // they are passed on
  bool CharHaveAccessoryItem(const BaseCharacter& hero, int accesId) const;  // does the hero wear one of these?
  static std::vector<std::shared_ptr<AccessoryItem>> GetAccessoryByUCharId(int ucharId);

  static double AttributeUpLevelAccessory(int level, const ItemValue& value);  // what the level adds
  static int LevelToExp(const AccessoryItem& item, int level);                 // from the level before
  static int LevelToTotalExp(const AccessoryItem& item, int level);
  static int ExpToLevel(const AccessoryItem& item, int totalExp, int level);  // the first that it doesn't reach
  static bool isMaxLevel(int level);

  static std::string GetInfoString(const AccessoryItem& item, std::string_view ending = "\n");  // its stats
  static std::string GetInfoStringNoBreakLine(const AccessoryItem& item) { return GetInfoString(item, ", "); }

  static bool AccExistInCollection(const CollectionModel& collection, const IBaseItem& item, bool checkUAccId);
  static void RemoveAccFromCollection(CollectionModel& collection, const IBaseItem& item);
  static std::vector<GiftItem> FurnaceAccessoryData(std::span<const ItemPtr> treasuresAndPieces);
  static int GetPieceOfAcc(int color);  // pieces that make a treasure of that quality
  static int AccessoryPieceToPoint(const AccessoryItemPiece& piece, int quantity);

 private:
  CollectionModel accessOrdered, accessUnUse, pieceOrdered;
};
