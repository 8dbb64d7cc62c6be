#pragma once
// A chip with the player's martial or elite points. It follows their number by itself.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;
enum class DoiDiemType;

class DonViField : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(DoiDiemType type);

 private:
  DoiDiemType shown{};
  Bound<Image> donViSprite{"donViSprite"};
  Bound<Label> donViLabel{"donViLabel"};
};
