#pragma once
// One of the two ships of the sea fight. It rides the swell by itself; a show moves it by `push` and `sunk`.

#include <string>

#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

class Image;

class WarShip : public Component {
 public:
  void Bind(Binder& b) override;
  void Read(const Element& element) override;

  void Reset(bool isWreck);
  void MakeDie();
  void Offer(bool canBet);  // Turns the ship's name into a button.
  void MarkChosen();
  Vec2 Point(Vec2 onShip) const;  // Translates a point on the ship, whose x goes towards the bow, to the ship's parent.

  float push = 0;  // units towards the stern, from a shot or a hit; it ebbs by itself
  float sunk = 0;  // from 0 to 1

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  std::string look;
  float heading = 1;
  Ref<Object> body, fire, chosen;
  Ref<Image> hull, plate;
};
