#pragma once
// Shows a hero on a pedestal that is lit in the colour of its quality, with stars, name, level and force below.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Label;
class Pedestal;
class UIStarGrid;

class HeroStand : public Component {
 public:
  void Show(const BaseCharacter& hero);

  Bound<Pedestal> model{"model"};

 private:
  Bound<UIStarGrid> stars{"stars"};
  Bound<Label> charName{"charName"}, force{"force"};
};
