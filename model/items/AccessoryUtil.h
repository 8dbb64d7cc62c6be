#pragma once
// The player's treasures in their order, who wears them, and the arithmetic of their levels.

#include <span>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/AccessoryItem.h"
#include "model/player/CollectionModel.h"

struct GiftItem;

class AccessoryUtil : public PerPlayer<AccessoryUtil> {
 public:
  static bool IsExpAccessory(int accesId);  // An experience treasure can't be worn; it only feeds others.

  // Worn treasures come first, then the others by quality, then experience treasures. SetNeedOrder sorts anew.
  const CollectionModel& GetAccessOrdered();
  const CollectionModel& GetAccessUnUse();  // The treasures that nobody wears.
  CollectionModel GetAccessWithoutExp();    // The same without experience treasures.
  const CollectionModel& GetPieceOrdered();
  void SetNeedOrder();       // Call it after changing treasures. It renews order and badge, and tells both signals.
  void SetNeedOrderPiece();  // Call it after changing pieces. It tells `piecesChanged`.
  Signal<> changed, piecesChanged;
  void UpdateBadgeNum();  // The badge counts the treasures that the team could put on now.

  // A hero who leaves the team takes its treasures off, or passes them on to the hero who takes its place.
  void RemoveCharacterInCollection(int ucharId);
  void ChangeCharacterInCollection(const BaseCharacter& coming, const BaseCharacter& going);
  bool CharHaveAccessoryItem(const BaseCharacter& hero, int accesId) const;  // Whether the hero wears that kind.
  static std::vector<std::shared_ptr<AccessoryItem>> GetAccessoryByUCharId(int ucharId);

  static double AttributeUpLevelAccessory(int level, const ItemValue& value);  // What the level adds to the stat.
  static int LevelToExp(const AccessoryItem& item, int level);                 // The cost of rising to that level.
  static int LevelToTotalExp(const AccessoryItem& item, int level);
  // Pays for one level after another, beginning with `level`, and returns the first that `totalExp` doesn't reach.
  static int ExpToLevel(const AccessoryItem& item, int totalExp, int level);
  static bool isMaxLevel(int level);  // True for a level beyond the table.

  static std::string GetInfoString(const AccessoryItem& item, std::string_view ending = "\n");  // Lists the stats.
  static std::string GetInfoStringNoBreakLine(const AccessoryItem& item) { return GetInfoString(item, ", "); }

  static bool AccExistInCollection(const CollectionModel& collection, const IBaseItem& item, bool checkUAccId);
  static void RemoveAccFromCollection(CollectionModel& collection, const IBaseItem& item);
  static std::vector<GiftItem> FurnaceAccessoryData(std::span<const ItemPtr> treasuresAndPieces);
  static int GetPieceOfAcc(int color);  // How many pieces make a treasure of that quality.
  static int AccessoryPieceToPoint(const AccessoryItemPiece& piece, int quantity);

 private:
  CollectionModel accessOrdered, accessUnUse, pieceOrdered;
};
