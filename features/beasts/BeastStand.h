#pragma once
// A beast on its pedestal, with its stars, name, level and force at its feet.

#include "engine/JsonNode.h"
#include "engine/scene/Component.h"

class Label;
class Pedestal;
class UIStarGrid;

class BeastStand : public Component {
 public:
  void Bind(Binder& b) override;
  // Takes one of the player's beasts, or a record of the tables, which is shown without level and force.
  void Show(const JsonNode& beast);
  Pedestal& Model() const { return *model; }

 private:
  Ref<Pedestal> model;
  Ref<UIStarGrid> charStar;
  Ref<Label> lbName, lbLevel, lbLucChien;
  Ref<Object> numbers;
};
