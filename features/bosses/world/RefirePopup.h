#pragma once
// Asks before an attack that costs gold. The screen that has opened it reads `isRefire` when it closes.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class Toggle;

class RefirePopup : public ScreenController {
 public:
  static bool IsWanted();  // false once the player has chosen not to be asked again

  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

  bool isRefire = false;

 private:
  void OnOkTapped();

  Bound<Toggle> tick{"tick"};
  Bound<Label> lblTitle{"lblTitle"};
};
