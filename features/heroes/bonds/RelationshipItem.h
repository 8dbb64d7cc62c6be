#pragma once
// The row for one bond of a hero: its name, its bonus, and portraits of the hero and of every member. Members who are
// not in the team, and treasures that the hero doesn't wear, are dim.

#include <memory>
#include <string>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class Label;
struct CharacterRelationship;

class RelationshipItem : public Component {
 public:
  // Adds a row for each bond of the hero.
  static void AddRows(Object& column, const std::shared_ptr<BaseCharacter>& hero);
  // Names the members that a bond still needs, as in "Thiếu: Bá Neo, Sơn Ca". It is empty for a complete bond.
  static std::string WhoIsMissing(const BaseCharacter& hero, const CharacterRelationship& bond);

  void SetData(const CharacterRelationship& rel, const std::shared_ptr<BaseCharacter>& baseChar);

 private:
  Bound<Label> item_name{"item_name"}, item_parameter{"item_parameter"}, relationship_label{"relationship_label"};
  Bound<Label> missingLb{"missingLb"};
  Bound<Object> item_grid{"item_grid"}, datChecked{"datChecked"};
  Bound<Image> titleSpr{"titleSpr"};
};
