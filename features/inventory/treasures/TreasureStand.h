#pragma once
// A treasure that floats above a cushion, in the light of its quality; 240 wide and 240 high.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AccessoryItem;
class Image;
class Picture;

class TreasureStand : public Component {
 public:
  void Show(const AccessoryItem& treasure);
  Object& Jewel() const;  // The floating picture, for effects.

 protected:
  void OnStart() override;

 private:
  Bound<Picture> picture{"picture"};
  Bound<Image> halo{"halo"};
};
