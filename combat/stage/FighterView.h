#pragma once
// A fighter's puppet, with what a blow does to it: a flash, a held frame, a shake.

#include "engine/widgets/PuppetView.h"

class FighterView : public PuppetView {
 public:
  void Hold(float seconds) { held = std::max(held, seconds); }  // its animation stands still, then catches up
  void Flash() { flash = 1; }
  void Shake(float units);  // The sign gives the direction of the first swing.

  bool isDizzy = false;
  bool isInShade = false;  // Darkened during another fighter's skill.
  bool isDashing = false;  // leaves images of itself behind

  void Draw(Painter& painter) override;

 protected:
  void OnFrame(float seconds) override;

 private:
  void DrawLight(Painter& painter, float x, float strength) const;
  void DrawStars(Painter& painter) const;

  float held = 0, behind = 0;  // seconds
  float flash = 0, shade = 0;
  float shake = 0, shakeLeft = 0;
};
