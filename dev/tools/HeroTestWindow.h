#pragma once
// A fighter's base and present attributes and its effects, in a small window over a battle. After a visit to DevScene
// every fighter has a button that opens one; a player never sees it.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class Slot;

class HeroTestWindow : public Component {
 public:
  static void AddButtons(Object& screen);  // to the slots of its stage, if it has one

  void Bind(Binder& b) override;
  void UpdateOrder();  // in front of the other windows
  void ShowData();

  Ref<Slot> item;

 protected:
  void OnCreate() override;
  void OnFrame(float seconds) override;

 private:
  void OnCloseBtnClicked();

  Bound<Label> infoLb{"infoLb"}, effectLb{"effectLb"};
  float timerLog = 0;  // seconds since the last refresh
};
