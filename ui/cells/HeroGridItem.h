#pragma once
// A hero or a divine beast in a list.

#include "engine/scene/Bound.h"
#include "ui/cells/GridItem.h"

class BaseCharacter;
class Image;
class UIStarGrid;

// What a catalogue knows of a hero or treasure.
struct CellIBaseItem {
  void ParseData(const JsonNode& json);       // a hero
  void ParseDataAcces(const JsonNode& json);  // a treasure

  int type = 0;  // 0: not marked in the catalogue
  ItemPtr item;
};

class HeroGridItem : public GridItem {
 public:
  BaseCharacter* Hero() const;
  void SetData(const ItemPtr& data) override;  // Without a hero it holds none, and keeps what it has drawn.
  void SetCellIBaseItemData(const CellIBaseItem& data);

  bool IsCard() const override { return true; }
  void EnableNature(bool enable) override;
  void EnableStars(bool enable) override;
  // These three share one label, so a list shows only one of them.
  void EnableLevel(bool enable);
  void EnableLevelUpgrade(bool enable);
  void EnableLevelSkill(bool enable);
  void EnableMaxStar(bool enable);
  // These three share the place beside the level.
  void EnableWarning(bool enable);    // Warns that something raised would be lost with this hero.
  void EnableTeamLabel(bool enable);  // tells in which team the hero is
  void EnableMaxLevel(bool enable);
  void EnableCountNumber(bool enable);  // its place in an ordered selection
  void SetOrderNumber(int num);         // The number is kept on the hero. 0 hides it.

  CellIBaseItem cellIBaseItem;
  bool isMyChar = false;
  Bound<Object> myCharSprite{
      "myCharSprite"};  // The mark that the catalogue puts on a hero whom the player doesn't own.

 protected:
  std::string NameText() const override;
  void Arrange() override;

 private:
  void ShowLevel(bool enable, int BaseCharacter::*number);

  Bound<Image> nature{"nature"}, plate{"plate"}, ring{"ring"};
  Bound<Label> level{"level"}, team{"team"}, numberLabel{"numberLabel"};
  Bound<UIStarGrid> stars{"stars"};
  Bound<Object> order{"order"}, tick{"tick"}, maxLevel{"maxLevel"}, maxStar{"maxStar"}, teamBox{"teamBox"};
  Bound<Object> warning{"warning"}, status{"status"};
};
