#pragma once
// A hero's flat portrait, for rows of tabs: bright while it is chosen, dim otherwise.
//
//   slot->SetContent(hero);       // bright
//   slot->SetSelection(false);

#include <memory>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class Picture;
class UIStarGrid;

class HeroSlotUI : public Component {
 public:
  static constexpr float DEFAULT_BLEND_ON = 1.0f;
  static constexpr float DEFAULT_BLEND_OFF = 0.4f;

  void SetContent(std::shared_ptr<BaseCharacter> _hero);
  void SetSelection(bool select);
  void BlendNewMask(float _blend);  // the brightness of all that is in the slot

  std::shared_ptr<BaseCharacter> hero;
  bool isSelect = false;

 private:
  Bound<Image> sNature{"sNature", kIfThere}, sBg{"sBg"}, sFrame{"sFrame", kIfThere};
  Bound<Image> sHighlight{"sHighlight", kIfThere};  // a layout may leave out all but sBg
  Bound<UIStarGrid> starGrid{"starGrid", kIfThere};
  float blend = 1;
};
