#pragma once
// Presents one hero after a draw or a new star. It begins as a silhouette, lit in the colour of the hero's quality.

#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class Label;
class Pedestal;
class UIStarGrid;

class RecruitChar : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const BaseCharacter& hero);  // Shows the silhouette.
  void Reveal();                            // Shows the hero with name, stars and greeting.

 private:
  Color light;
  Ref<Pedestal> model;
  Ref<Image> rays, aura, plate, nature;
  Ref<Label> charName, role, words;
  Ref<UIStarGrid> starsGrid;
  Ref<Object> caption, speech, heart;
};
