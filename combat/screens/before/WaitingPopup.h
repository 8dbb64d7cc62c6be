#pragma once
// What the player sees while a battle is created and its fighters are loaded. It opens nothing: it closes, and its
// opener finds the match in RecModel. When there is none, an alert says why.

#include "combat/screens/BattleService.h"
#include "core/ScreenController.h"

class WaitingPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) final;

 protected:
  // Asks for the battle; false when the data names none.
  virtual bool LoadData(const ScreenData& data, BattleService::Created done) = 0;

 private:
  Routine Preload();
};
