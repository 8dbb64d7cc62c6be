#pragma once
// Presents one hero after a draw or a new star. It begins as a silhouette, lit in the colour of the hero's quality.

#include "engine/drawing/Geometry.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class Label;
class Pedestal;
class UIStarGrid;

class RecruitChar : public Component {
 public:
  void SetData(const BaseCharacter& hero);  // Shows the silhouette.
  void Reveal();                            // Shows the hero with name, stars and greeting.

 private:
  Color light;
  Bound<Pedestal> model{"model"};
  Bound<Image> rays{"rays"}, aura{"aura"}, plate{"plate"}, nature{"nature"};
  Bound<Label> charName{"charName"}, role{"role"}, words{"words"};
  Bound<UIStarGrid> starsGrid{"starsGrid"};
  Bound<Object> caption{"caption"}, speech{"speech"}, heart{"heart"};
};
