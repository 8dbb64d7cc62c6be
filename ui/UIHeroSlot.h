#pragma once
// A place where a hero's or a beast's model stands and breathes.

#include <memory>

#include "engine/widgets/PuppetView.h"

class UIHeroSlot : public PuppetView {
 public:
  // `inMyTeam` keeps the model loaded as one of the player's own team.
  void ShowHero(int hero_Id, int _star, bool inMyTeam = false, bool isPet = false);
  virtual void ClearSlot();
  void SetScale(float newScale);

  int heroId = -1;
  int star = 1;

 private:
  void LoadHero();
  float scale = 1;
  bool isPet = false;
};
