#pragma once
// One of the two ships of the sea fight. It rides the swell by itself; a show moves it by `push` and `sunk`.

#include <functional>
#include <string>

#include "engine/drawing/Geometry.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;
class Image;

class WarShip : public Component {
 public:
  void Bind(Binder& b) override;
  void Read(const Element& element) override;

  void Reset(bool isWreck);
  void MakeDie();
  void Offer(bool canBet);  // Lights the ship's name, the button of a bet.
  void MarkChosen();
  Vec2 Point(Vec2 onShip) const;  // Translates a point on the ship, whose x goes towards the bow, to the ship's parent.

  std::function<void()> pressed;  // The player bets on this ship.
  float push = 0;                 // units towards the stern, from a shot or a hit; it ebbs by itself
  float sunk = 0;                 // from 0 to 1

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  std::string look;
  float heading = 1;
  Bound<Object> body{"body"}, fire{"fire"}, chosen{"chosen"};
  Bound<Image> hull{"hull"};
  Bound<Button> plate{"plate"};
};
