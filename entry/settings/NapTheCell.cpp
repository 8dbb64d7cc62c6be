/*
 * Locks a card's button when it is pressed, then tells the owner.
 */
#include "entry/settings/NapTheCell.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "ui/cells/GiftCells.h"

REGISTER_LAYOUT(NapTheCell);

void NapTheCell::Bind(Binder& b) { b.Click("Exchange", &NapTheCell::Exchange); }

void NapTheCell::setExchanged(bool exchanged) { acceptButtonSprite->SetInteractable(!exchanged); }

void NapTheCell::Exchange() {
  // Locked before the handler runs, so the handler can unlock it with setExchanged(false).
  setExchanged(true);
  if (onExchangeCard) onExchangeCard(*this);
}
