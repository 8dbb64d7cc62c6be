#pragma once
// The player's team on deck.

#include <memory>

#include "ui/UIHeroSlot.h"

class BaseCharacter;

class HeroSlideSlot : public UIHeroSlot {
 public:
  void Show(std::shared_ptr<BaseCharacter> hero);
  void ClearSlot() override;
  void OnClick();  // to the hero's details

  void OnPress(Vec2 world) override;  // the hero crouches, and stands up again
  void OnRelease(bool clicked) override;

 private:
  void Release();

  std::shared_ptr<BaseCharacter> item;
  int oldStar = -1;
  int oldId = -1;
  Vec2 rest;  // its scale while nobody presses it
};

// Five places, in the order of the team. The first that is open and empty invites to fill it.
class MyTeamSlide : public Component {
 public:
  void Bind(Binder& b) override;
  void ReloadData();
  bool IsLoaded() const;  // every hero stands there

 protected:
  void OnStart() override;

 private:
  void ClickSlot(Widget& slot);
  Ref<Object> grid, vacancyBtn;
};
