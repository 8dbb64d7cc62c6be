/*
 * Keeps the thing that a cell shows, and switches its label and mark. A derived SetData has to
 * call Hold before anything else here, as name and selection are read from the held thing.
 */
#include "ui/cells/GridItem.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/cells/ItemFrame.h"

void GridItem::Switch(const Ref<Label>& label, bool enable, const std::string& text) {
  label->GetObject().SetActive(enable);
  if (enable) label->SetText(text);
}

void GridItem::ShowName(bool enable, const std::string& text) {
  Switch(nameLabel, enable, text);
  Arrange();
}

void GridItem::EnableName(bool enable) { ShowName(enable && shown, NameText()); }

void GridItem::SetCaption(const std::string& text) { ShowName(true, text); }

void GridItem::ShowBare() {
  EnableName(false);
  EnableNumber(false);
  selected->SetActive(false);
}

void GridItem::Hold(const ItemPtr& item) {
  shown = item;
  selected->SetActive(shown && shown->isSelected);
}

// Holding the same thing again redraws the mark from it; with nothing held the mark goes dark.
void GridItem::EnableSelected(bool enable) {
  if (shown) shown->isSelected = enable;
  Hold(shown);
}

void GridItem::OnClick(const Referable* owner, std::function<void()> callback) {
  button->clicked.Add(owner, std::move(callback), "cell");
}

// Having exactly enough counts as green: 10 of 10 is green, 9 of 10 red.
std::string PiecesText(int own, int require) {
  return fmt::format("[{}]{}[-]/{}", own < require ? "FF7272" : "64F365", own, require);
}
