#pragma once
// The button that cheers the team on, with the cheers that are left, the price of the next, and what they have brought.

#include <string>

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;
class Label;

class EncourageUI : public Component {
 public:
  void Bind(Binder& b) override;
  void Refresh();

  Signal<const std::string&> cheer;  // "+ 10% Công", after a purchase

 private:
  void OnEncourageClicked();
  void Cheer();

  Bound<Button> cheerBtn{"cheerBtn"};
  Bound<Label> lblEncouage{"lblEncouage"}, lblCoin{"lblCoin"}, cheeredLb{"cheeredLb"};
  Bound<Object> cheered{"cheered"};
};
