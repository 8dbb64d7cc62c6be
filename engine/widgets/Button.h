#pragma once
// What can be pressed: buttons, and toggles that stay pressed.

#include <string>

#include "engine/scene/Theme.h"
#include "engine/widgets/Widget.h"

// Its sprite follows its state. Its text, if any, is a Label on a child of its own, "Label".
class Button : public Widget {
 public:
  Button() { isTouchable = true; }

  void SetStyle(std::string_view styleName);
  void SetText(std::string_view text);
  std::string GetText() const;
  void SetInteractable(bool interactable);  // off: dimmed, and no click
  bool IsInteractable() const { return isInteractable; }
  void SetSprite(std::string_view normal);  // in place of the style's, for all states that have none of their own
  bool onlyCloses = false;                  // the layout says click="Close"
  Color normalColor, disabledColor{0.62f, 0.62f, 0.62f, 1};  // for buttons without a disabled sprite

  void Draw(Painter& painter) override;
  void OnPress(Vec2 world) override;
  void OnRelease(bool clicked) override;
  void OnResize() override;
  bool TakesClick() const override { return isInteractable; }

  static Signal<const std::string&> sounded;  // the name of a sound that a widget makes

 protected:
  virtual std::string SpriteForState() const;
  virtual std::string TextForState() const;
  void ShowState();
  class Label* FindLabel() const;

  ButtonStyle style;
  bool isInteractable = true;
  bool isPressed = false;
  float restScale = 0;  // to go back to, while pressed
};

// On or off. Of a group, one is on at a time.
class Toggle : public Button {
 public:
  bool IsOn() const { return isOn; }
  void Set(bool on);  // tells `changed` when it is another value
  void SetQuietly(bool on);

  Signal<bool> changed;
  std::string group;  // under the nearest object that holds them all: the parent, or the one above it

  void OnRelease(bool clicked) override;

 protected:
  void OnCreate() override;
  std::string SpriteForState() const override;
  std::string TextForState() const override;

 private:
  void SwitchOthersOff();
  bool isOn = false;
};
