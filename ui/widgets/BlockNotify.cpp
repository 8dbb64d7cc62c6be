/*
 * Switches its object on or off, and writes the reason only when switching on.
 */
#include "ui/widgets/BlockNotify.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(BlockNotify);

void BlockNotify::SetBlock(int block, std::string_view msg) {
  GetObject().SetActive(block == 1);
  if (block == 1) lBlockMsg->SetText(msg);
}
