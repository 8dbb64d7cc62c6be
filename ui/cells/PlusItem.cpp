/*
 * Hands the callback of each owner on to the cell's button.
 */
#include "ui/cells/PlusItem.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"

REGISTER_LAYOUT(PlusItem);

void PlusItem::OnClick(const Referable* owner, std::function<void()> callback) {
  button->clicked.Add(owner, std::move(callback), "cell");
}
