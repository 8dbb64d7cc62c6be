#pragma once
// Shows a hero on a pedestal that is lit in the colour of its quality, with stars, name, level and force below.

#include "engine/scene/Component.h"

class BaseCharacter;
class Label;
class Pedestal;
class UIStarGrid;

class HeroStand : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const BaseCharacter& hero);

  Ref<Pedestal> model;

 private:
  Ref<UIStarGrid> stars;
  Ref<Label> charName, force;
};
