#pragma once
// Below a hero of the tables: how near the player is to having it, and where to look.

#include "engine/scene/Component.h"

class BaseCharacter;
class CostCell;
class Label;

class CharDetailSimple : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const BaseCharacter& hero);

 private:
  Ref<CostCell> pieces;
  Ref<Label> whereLb;
};
