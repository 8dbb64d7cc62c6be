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

 private:
  void Release();

  std::shared_ptr<BaseCharacter> item;
  int oldStar = -1;
  int oldId = -1;
};

// Five places, in the order of the team.
class MyTeamSlide : public Component {
 public:
  void Bind(Binder& b) override;
  void ReloadData();

 protected:
  void OnStart() override;

 private:
  void ClickSlot(Widget& slot);
  Ref<Object> grid;
};
