/*
 * Draws the furnace's slots, the row of expected rewards and the chip with the points. A slot
 * holds its thing and passes taps on through `pressed` and `removed`, leaving the decision to its
 * owner. The rewards and the chip just show what they are given, though the chip also repeats its
 * last Show on UPDATE_USERINFO.
 */
#include "features/inventory/furnace/FurnaceWidgets.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "model/tables/DataManager.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(LuyenHoaItem);
REGISTER_LAYOUT(LuyenHoaRewards);
REGISTER_LAYOUT(DonViField);

void LuyenHoaItem::Bind(Binder& b) {
  b("cell", cell)("numberLabel", numberLabel)("closeBtn", closeBtn);
  // The owner must have set both functions before a tap, since calling an empty std::function
  // throws.
  b.Handle("Press", [this](Widget&) { pressed(); }).Handle("Remove", [this](Widget&) { removed(); });
}

void LuyenHoaItem::Set(ItemPtr thing) {
  held = std::move(thing);
  cell->ShowAlone(held);
  if (held) PopIn(cell->GetObject());
  // A number is shown for pieces only, and a whole thing or an empty slot has none.
  numberLabel->SetText(held && IsPiece(*held) ? Grouped(held->quantity) : "");
  closeBtn->SetActive(held != nullptr);
}

void LuyenHoaItem::ThrowInto(const Object& fire, float delay) {
  constexpr float kFlight = 0.4f;
  if (!held) return;
  // A second cell makes the flight, so the slot can be emptied at once and filled again while the
  // first thing is still in the air.
  Object& thrown = Layout::Create("ItemCell", *GetObject().Parent());
  thrown.Get<WrapContentRowItem>()->ShowAlone(held);
  thrown.position = thrown.Parent()->LocalPoint(cell->GetObject().WorldPoint());
  MoveTo(thrown, thrown.Parent()->LocalPoint(fire.WorldPoint()), kFlight).By(Ease::InBack).Wait(delay);
  // Both tweens share the delay and the length, so the cell is destroyed just as it arrives.
  ScaleTo(thrown, 0.2f, kFlight).By(Ease::InCubic).Wait(delay).Then([&thrown] { thrown.Destroy(); });
  Set(nullptr);
}

void LuyenHoaRewards::Bind(Binder& b) {
  b("grid", grid)("hint", hint);
  // Measured before SetItems first narrows the grid, or the full width would be lost.
  widest = grid->size.x;
}

void LuyenHoaRewards::SetItems(std::vector<GiftItem> items) {
  std::erase_if(items, [](const GiftItem& gift) { return gift.type == GiftItemType::Gold || gift.number < 1; });
  // Asked after the filter, so a yield of nothing but gold shows the hint.
  hint->SetActive(items.empty());
  // A few stand in the middle.
  grid->size.x = std::clamp(static_cast<float>(items.size()) * grid->itemSize, grid->itemSize, widest);
  // With cells of 100 and a full width of 450, two gifts make the grid 200 wide and six make it
  // 450. Without gifts it keeps the width of one cell.
  grid->OnResize();
  grid->Fill(items, [](GiftItemGrid& cell, const GiftItem& gift) { cell.SetData(gift); });
  grid->Reset();
}

void DonViField::Bind(Binder& b) {
  b("donViSprite", donViSprite)("donViLabel", donViLabel);
  NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) { Show(shown); });
}

void DonViField::Show(DoiDiemType type) {
  shown = type;
  donViSprite->SetSprite(type == DoiDiemType::Elite ? "TinhHoa" : "VoHon");
  CountTo(*donViLabel, FurnaceService::Points(type));
}

bool IsWeakerHero(const ItemPtr& a, const ItemPtr& b) {
  const auto rank = [](const ItemPtr& thing) {
    const auto* hero = dynamic_cast<const BaseCharacter*>(thing.get());
    if (!hero) hero = DataManager::Instance().GetCharacterById(thing->ItemIDInt());
    // Colour counts first: a hero of colour 2 and force 900 is weaker than one of colour 3 and
    // force 100.
    return std::tie(hero->color, hero->force, hero->name);
  };
  return rank(a) < rank(b);
}
