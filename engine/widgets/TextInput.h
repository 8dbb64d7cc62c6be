#pragma once
// A line that the player types, or many where the field is high enough for them.

#include <string>

#include "engine/text/TextStyle.h"
#include "engine/widgets/Widget.h"

struct InputEvent;

class TextInput : public Widget {
 public:
  TextInput() { isTouchable = true; }

  void SetText(std::string_view newText);
  const std::string& GetText() const { return text; }
  void Select();
  void Unselect();
  bool IsSelected() const;

  Signal<> changed;
  Signal<> submitted;     // the return key
  Signal<> passed;        // the tab key: on to the next field
  Signal<bool> selected;  // true when it gets the keys, false when it loses them
  std::string hint;       // shows while it is empty
  bool isPassword = false;
  int maxLength = 0;  // letters; 0 for no limit
  std::string back = "field", backSelected = "field_focus";
  TextStyle style, hintStyle;

  void Draw(Painter& painter) override;
  void OnPress(Vec2 world) override;

  static bool HandleKey(const InputEvent& event);  // tells whether a field took it
  static void FocusOnly(const Widget* touched);    // a press elsewhere ends the typing
  static Signal<bool> keyboardWanted;

 protected:
  void OnCreate() override;
  void OnDisable() override { Unselect(); }

 private:
  void Insert(std::string_view typed);
  void Erase();

  std::string text;
  TextBlock block;
  std::string laidOut;
};
