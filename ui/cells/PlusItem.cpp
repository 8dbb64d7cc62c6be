#include "ui/cells/PlusItem.h"

#include "engine/widgets/Button.h"
#include "engine/scene/Layout.h"

REGISTER_LAYOUT(PlusItem);

void PlusItem::Bind(Binder& b) { b("button", button); }

void PlusItem::OnClick(const Referable* owner, std::function<void()> callback) {
  button->clicked.Add(owner, std::move(callback), "cell");
}
