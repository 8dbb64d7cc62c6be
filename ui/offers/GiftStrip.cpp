#include "ui/offers/GiftStrip.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Label.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/HeapCell.h"

REGISTER_WIDGET(GiftStrip);

namespace {

// A small cell has room for "125k", but not for "x125.000".
void Shorten(Label& count, int number) {
  if (number >= 10'000 && number < 1'000'000) count.SetText(fmt::format("{}k", number / 1000));
}

}  // namespace

void GiftStrip::Read(const Element& element) {
  const std::string side = element.Text("align");
  align = side == "left" ? 0 : side == "right" ? 1 : 0.5f;
}

// The cells are kept, since the rows of a list are filled again and again while it scrolls.
void GiftStrip::Show(const std::vector<GiftItem>& gifts) {
  constexpr float kSmall = 0.85f;
  const RowFit fit(gifts.size(), size, {.cell = {86, 80}, .smallest = 0.62f, .largest = 2, .align = align});
  while (cells.size() < fit.shown) {
    Object& cell = Layout::Create("SuKienGiftItem", GetObject());
    cell.name = fmt::format("gift{}", cells.size());
    cells.emplace_back(cell.Get<SuKienGiftItem>());
  }
  if (fit.hasHeap && !heap) heap = Layout::Create("HeapCell", GetObject()).Get<HeapCell>();
  if (heap) heap->Show(gifts, fit);
  for (size_t i = 0; i < cells.size(); ++i) {
    Object& cell = cells[i]->GetObject();
    cell.SetActive(i < fit.shown);
    if (i >= fit.shown) continue;
    fit.Put(cell, i);
    cells[i]->SetItem(gifts[i]);
    if (fit.scale < kSmall) Shorten(*cell.Find("itemNumber")->Get<Label>(), gifts[i].number);
  }
}
