#pragma once
// One hero of the player's team on the deck of the home screen.

#include <memory>

#include "ui/UIHeroSlot.h"

class BaseCharacter;

class HeroSlideSlot : public UIHeroSlot {
 public:
  void Show(std::shared_ptr<BaseCharacter> hero);
  void ClearSlot() override;
  void OnClick();  // Opens the hero's page.

  void OnPress(Vec2 world) override;  // the hero crouches, and stands up again
  void OnRelease(bool clicked) override;

 private:
  void Release();

  std::shared_ptr<BaseCharacter> item;
  int oldStar = -1;
  int oldId = -1;
  Vec2 rest;  // its scale while nobody presses it
};
