#pragma once
// One of the effects that lie on a fighter.

#include <string>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Picture;
struct SkillItem;

class EffectIcon : public Component {
 public:
  struct Look {  // empty: that part isn't shown
    std::string background, image, number;
    bool operator==(const Look&) const = default;
  };
  static Look LookOf(const SkillItem& skill);

  void ShowIcon(const SkillItem* skill);  // Null hides the icon.

 private:
  Bound<Image> bg{"bg"}, numIcon{"numIcon"};
  Bound<Picture> textIcon{"textIcon"};
};
