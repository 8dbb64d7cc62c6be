#include "ui/cells/PlusItem.h"

#include "engine/Button.h"
#include "engine/Layout.h"

REGISTER_LAYOUT(PlusItem);

void PlusItem::Bind(Binder& b) { b("button", button); }

void PlusItem::OnClick(const Referable* owner, std::function<void()> callback) {
  button->clicked.Add(owner, std::move(callback), "cell");
}
