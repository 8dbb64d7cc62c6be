#pragma once
// The foot of the page of a hero template. It shows how many of the hero's pieces the player has, and where more are
// won.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class CostCell;
class Label;

class CharDetailSimple : public Component {
 public:
  void SetData(const BaseCharacter& hero);

 private:
  Bound<CostCell> pieces{"pieces"};
  Bound<Label> whereLb{"whereLb"};
};
