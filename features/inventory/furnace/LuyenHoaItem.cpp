/*
 * Fills, empties and animates one slot. Set is the one place where the held thing changes, and it
 * brings the cell, the number and the close button into line with it. ThrowInto ends by calling it
 * with null.
 */
#include "features/inventory/furnace/LuyenHoaItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"
#include "features/inventory/furnace/FurnaceRules.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(LuyenHoaItem);

void LuyenHoaItem::Bind(Binder& b) {
  b.Handle("Press", [this](Widget&) { pressed(); }).Handle("Remove", [this](Widget&) { removed(); });
}

void LuyenHoaItem::Set(ItemPtr thing) {
  held = std::move(thing);
  cell->ShowAlone(held);
  if (held) PopIn(cell->GetObject());
  numberLabel->SetText(held && IsPiece(*held) ? Grouped(held->quantity) : "");
  closeBtn->SetActive(held != nullptr);
}

void LuyenHoaItem::ThrowInto(const Object& fire, float delay) {
  constexpr float kFlight = 0.4f;
  if (!held) return;
  // The flying cell is a sibling of the slot, not its child, so it goes on showing the thing after
  // Set(nullptr) below has emptied the slot.
  Object& thrown = Layout::Create("ItemCell", *GetObject().Parent());
  thrown.Get<WrapContentRowItem>()->ShowAlone(held);
  thrown.position = thrown.Parent()->LocalPoint(cell->GetObject().WorldPoint());
  MoveTo(thrown, thrown.Parent()->LocalPoint(fire.WorldPoint()), kFlight).By(Ease::InBack).Wait(delay);
  ScaleTo(thrown, 0.2f, kFlight).By(Ease::InCubic).Wait(delay).Then([&thrown] { thrown.Destroy(); });
  Set(nullptr);
}
