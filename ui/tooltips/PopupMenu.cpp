/*
 * Builds a column of buttons from a list of entries and opens it beside its owner. Each Show
 * replaces the entries and their buttons, then places the panel by its new height. A click finds
 * its entry by index, while a press outside closes the menu and runs OnQuit after OnHide.
 */
#include "ui/tooltips/PopupMenu.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Image.h"
#include "ui/DHelper.h"

REGISTER_LAYOUT(PopupMenu);

void PopupMenu::Show(std::vector<PopupMenuButtonData> entries, Object& newOwner, std::function<void()> quit) {
  SetOwner(&newOwner);
  // For the same owner while the menu shows, the earlier OnQuit stays, though the entries are
  // still replaced.
  if (CanShow()) OnQuit = std::move(quit);
  GetObject().SetActive(true);
  buttons = std::move(entries);
  InitContent();
  Reposition();
}

void PopupMenu::InitContent() {
  constexpr float kMargin = 12;
  // Three entries in cells of 60 give 204; an empty list still gives 44.
  Background->size.y = std::max(grid->cell.y * static_cast<float>(buttons.size()), 20.0f) + 2 * kMargin;
  grid->size = {Background->size.x, Background->size.y - 2 * kMargin};
  Object& holder = grid->GetObject();
  holder.DestroyChildren();
  for (size_t i = 0; i < buttons.size(); ++i) {
    Object& object = holder.NewChild(fmt::format("Entry{}", i));
    auto& button = object.Add<Button>();
    button.size = grid->cell - Vec2{0, 6};
    button.SetStyle(buttons[i].style);
    button.SetText(buttons[i].name);
    if (buttons[i].OnClick) button.clicked.Add(this, [this, i] { OnButtonClick(i); });
    else DExtensionMethods::SetEnable(button, false);
  }
  grid->Reposition();
}

void PopupMenu::OnButtonClick(size_t index) {
  if (index >= buttons.size()) return;
  // A copy, because OnHide or the action itself may call Show, which replaces `buttons` while the
  // function runs.
  const std::function<void()> action = buttons[index].OnClick;
  if (HideOnClick) Hide();
  if (action) action();
}

void PopupMenu::Hide() {
  SetHide();
  if (OnHide) OnHide();
}

void PopupMenu::OnHookPressOther(Widget* pressed) {
  for (const Object* at = pressed ? &pressed->GetObject() : nullptr; at; at = at->Parent()) {
    // A press on one of the menu's own buttons must leave it open, or it would be gone before the
    // click.
    if (at == &GetObject()) return;
  }
  Hide();
  if (OnQuit) std::exchange(OnQuit, {})();
}

Vec2 PopupMenu::CalcSize() const { return Background->size; }
