#pragma once
// A hero's entrance: first a shadow in the light of its quality, then the hero with name, stars and words.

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
  void SetData(const BaseCharacter& hero);  // as a shadow
  void Reveal();

 private:
  Color light;
  Ref<Pedestal> model;
  Ref<Image> rays, aura, plate, nature;
  Ref<Label> charName, role, words;
  Ref<UIStarGrid> starsGrid;
  Ref<Object> caption, speech, heart;
};
