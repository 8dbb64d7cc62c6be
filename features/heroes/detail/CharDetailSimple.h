#pragma once
// Around a hero of the tables: how far it can rise, and how near the player is to having it.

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
  Ref<Label> maxStarLb, whereLb;
};
