#pragma once
// A few buttons beside a pressed widget. Place <PopupMenu id="menu"/> last in a screen, then
//   menu->Show({{Text("ui_ban_be"), [this] { Befriend(); }}, {Text("ui_bo_qua"), {}}}, pressedRow);
// An entry without an action shows, and can't be pressed.

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "ui/tooltips/CustomTooltip.h"

class Grid;
class Image;

struct PopupMenuButtonData {
  std::string name;
  std::function<void()> OnClick;
  const char* style = "menu_entry";
};

class PopupMenu : public CustomTooltip {
 public:
  void Show(std::vector<PopupMenuButtonData> entries, Object& newOwner, std::function<void()> quit = {});
  void Hide();

  bool HideOnClick = true;
  std::function<void()> OnHide;  // Runs whenever the menu closes.
  std::function<void()> OnQuit;  // Runs when a press elsewhere has closed it.

 protected:
  void OnHookPressOther(Widget* pressed) override;
  Vec2 CalcSize() const override;

 private:
  void InitContent();
  void OnButtonClick(size_t index);

  Bound<Grid> grid{"grid"};
  Bound<Image> Background{"Background"};
  std::vector<PopupMenuButtonData> buttons;
};
