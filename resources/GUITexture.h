#pragma once
// A picture that knows the portraits of heroes and beasts: <GUITexture id="avatar" size="90,90" corner="12"/>.

#include <string>

#include "engine/widgets/Image.h"

class GUITexture : public Picture {
 public:
  void Read(const Element& element) override;

  void ShowImage(const std::string& path);  // or a placeholder
  void ShowHeroSlotImage(int heroId, int star = 1);
  void ShowPetSlotImage(int petId, int star = 1);
  void ShowHeroGridImage(int heroId, int star = 1);
  void ShowPetGridImage(int petId, int star = 1);
};
