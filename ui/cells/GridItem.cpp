#include "ui/cells/GridItem.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/cells/ItemFrame.h"

void GridItem::Bind(Binder& b) { b("avatar", avatar)("button", button)("nameLabel", nameLabel)("selected", selected); }

void GridItem::Switch(const Ref<Label>& label, bool enable, const std::string& text) {
  label->GetObject().SetActive(enable);
  if (enable) label->SetText(text);
}

void GridItem::EnableName(bool enable) { Switch(nameLabel, enable && shown, NameText()); }

void GridItem::SetSelected(bool show) { selected->SetActive(show); }

void GridItem::OnClick(const Referable* owner, std::function<void()> callback) {
  button->clicked.Add(owner, std::move(callback), "cell");
}

std::string PiecesText(int own, int require) {
  return fmt::format("[{}]{}[-]/{}", own < require ? "FF7272" : "64F365", own, require);
}
