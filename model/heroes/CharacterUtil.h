#pragma once
// What the hero screens ask of the model: lists in their order, badges, experience, and the formulas of stats.

#include <span>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/heroes/CharacterAttribute.h"
#include "model/player/CollectionModel.h"

class BaseConfig;
struct CharacterProgress;
struct GiftItem;

class CharacterUtil : public PerPlayer<CharacterUtil> {
 public:
  using AttributeType = CharacterAttribute::AttributeType;

  static const BaseCharacter* GetCharInfoWithID(int charId);

  // All heroes: battle team, support team, then the bench from the best down. Kept until somebody asks for a new order.
  const CollectionModel& GetCharOrdered();
  const CollectionModel& GetPieceOrdered();
  void SetNeedOrder();  // heroes have changed: orders them now, and counts the new ones
  void SetNeedOrderPiece();
  // SetNeedOrder raises the first of these, and SetNeedOrderPiece the second.
  Signal<> changed, piecesChanged;

  // Badges.
  void ClearCount();              // the player has seen the new heroes
  void UpdateBadgeCharQuatity();  // new heroes
  void UpdateBadge();             // heroes that pieces can make
  // The number of heroes whom the player lacks and has enough pieces for.
  int GetBadge() const;
  bool isMaxCharacters() const;

  static bool CharExistInCollection(const CollectionModel& collection, const IBaseItem& item, bool checkUCharId);
  static void RemoveCharInCollection(CollectionModel& collection, const BaseCharacter& hero);

  // Experience. The row of a level holds what it takes from the level before.
  static int AddExp(const BaseCharacter& hero);  // what it gives as food
  static int LevelToExp(int level);
  static int LevelToTotalExp(int level);
  static int ExpToLevel(int totalExp, int level);  // the first level that the experience doesn't reach
  static int ExpToNextLevel(int totalExp, int level);
  static int RemainExpByExp(int totalExp, int expPerLevel);
  static int RemainExpByLevel(int totalExp, int level);  // by the player's own levels

  // Stats by star, level and breakthrough, in single precision.
  static float CalcuAttrWithOperator(float stat, std::string_view oper, float number);
  static float AttrWithStar(float base, int star, AttributeType type);
  static float AttrAtLevelStar(float base, int star, int level, AttributeType type);
  static float BaseLevelStar(float base, int star, int level, AttributeType type);  // the growth alone
  static float AttrItem(const BaseCharacter& hero, float base, AttributeType type);
  static float AttrAtLevelUpgrade(float stat, int levelUpgrade);
  static float BaseLevelUpgrade(float stat, int levelUpgrade);
  // Computes all stats that grow. The rules are a parameter because the practice server has a copy of its own.
  static void CountStats(const BaseConfig& rules, const BaseCharacter& resource, const CharacterProgress& progress,
                         CharacterAttribute& stats);

  // The first two return a copy of the hero as it would be at another breakthrough or star. The third adds the
  // difference between two such copies to the hero itself.
  static std::shared_ptr<BaseCharacter> BaseCharAtLevelUpgrade(const BaseCharacter& hero, int levelUpgrade);
  static std::shared_ptr<BaseCharacter> BaseCharAtStarUpgrade(const BaseCharacter& hero, int star);
  static void BaseCharAtStarUpgrade2(BaseCharacter& hero, const BaseCharacter& before, const BaseCharacter& after);
  // Computes the stats of a hero who leaves the battle team, and with it the equipment of that place.
  static void ResetCharacterOutTeam(BaseCharacter& hero);

  // What the player gets back, shown before the server is asked.
  static std::vector<GiftItem> ExtractCharacterData(const BaseCharacter& hero);  // rebirth
  static std::vector<GiftItem> FurnaceCharacterData(std::span<const ItemPtr> heroesAndPieces);

  // The amulet that all five items of a place in the team carry; 0 when they don't.
  static int FullAmuletID(int teamPos);
  static bool IsFullAmulet(int teamPos) { return FullAmuletID(teamPos) > 0; }

  static void BuySlotCharacter();  // room for ten more heroes

 private:
  void ReorderCharacter();

  CollectionModel charOrdered, pieceOrdered;
  bool firstOpened = false;
  int oldCharacterNum = 0;  // when the player last looked
  int currentCharacterNum = 0;
};
