#pragma once
// A form in which the player reports a fault to the operator.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class TextInput;

class BaoLoiScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

  static constexpr double kNever = -1e9;
  static inline double timeSendSupport = kNever;  // when the last report went out, in Clock::Real() seconds

 private:
  void OnBtnAcceptClicked();
  void OnSent();

  Bound<TextInput> inputBug{"inputBug"};
};
