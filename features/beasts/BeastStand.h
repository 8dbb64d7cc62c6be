#pragma once
// A beast on its pedestal, with its stars, name, level and force at its feet.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class Pedestal;
class UIStarGrid;
struct GodPet;

class BeastStand : public Component {
 public:
  void Show(const GodPet& beast);  // A kind is shown without level and force.
  Pedestal& Model() const { return *model; }

 private:
  Bound<Pedestal> model{"model"};
  Bound<UIStarGrid> charStar{"charStar"};
  Bound<Label> lbName{"lbName"}, lbLevel{"lbLevel"}, lbLucChien{"lbLucChien"};
  Bound<Object> numbers{"numbers"};
};
