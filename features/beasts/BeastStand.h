#pragma once
// A beast on its pedestal, with its stars, name, level and force at its feet.

#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class Pedestal;
class UIStarGrid;

class BeastStand : public Component {
 public:
  // Takes one of the player's beasts, or a record of the tables, which is shown without level and force.
  void Show(const JsonNode& beast);
  Pedestal& Model() const { return *model; }

 private:
  Bound<Pedestal> model{"model"};
  Bound<UIStarGrid> charStar{"charStar"};
  Bound<Label> lbName{"lbName"}, lbLevel{"lbLevel"}, lbLucChien{"lbLucChien"};
  Bound<Object> numbers{"numbers"};
};
