#pragma once
// One bond of a hero: its name and bonus, the hero and every member, lit as far as they are there.

#include <memory>
#include <string>

#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class Label;
struct CharacterRelationship;

class RelationshipItem : public Component {
 public:
  static void AddRows(Object& column, const std::shared_ptr<BaseCharacter>& hero);  // one for each of its bonds

  void Bind(Binder& b) override;
  void SetData(const CharacterRelationship& rel, const std::shared_ptr<BaseCharacter>& baseChar);

 private:
  Ref<Label> item_name, item_parameter, relationship_label, missingLb;
  Ref<Object> item_grid, datChecked;
  Ref<Image> titleSpr;
};

std::string WhoIsMissing(const BaseCharacter& hero, const CharacterRelationship& bond);  // "Thiếu: Bá Neo, Sơn Ca"
