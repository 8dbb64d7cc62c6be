#pragma once
// Shows one of the operator's pictures where a layout has <GlobalPicture image="banner"/>, in the picture's own size.

#include <string>

#include "engine/scene/Component.h"

class UITextureLoader : public Component {
 public:
  std::string imageName;

 protected:
  void OnStart() override;
};
