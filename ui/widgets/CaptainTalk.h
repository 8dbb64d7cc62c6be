#pragma once
// The captain of the player's team stands on a panel's edge and says what a screen is for.
//   <CaptainTalk text="settings_report_rule" at="0,60"/>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class UIHeroSlot;

class CaptainTalk : public Component {
 protected:
  void OnStart() override;

 private:
  Bound<UIHeroSlot> captain{"captain"};
};
