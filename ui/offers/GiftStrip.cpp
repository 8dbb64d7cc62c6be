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
void Shorten(Label& count, const GiftItem& gift) {
  const int number = gift.number;
  if (gift.type == GiftItemType::EXP) count.SetText(fmt::format("+{}", Grouped(number)));
  if (number >= 10'000 && number < 1'000'000) count.SetText(fmt::format("{}k", number / 1000));
}

}  // namespace

void GiftStrip::Read(const Element& element) {
  const std::string side = element.Text("align");
  align = side == "left" ? 0 : side == "right" ? 1 : 0.5f;
}

// The cells are kept, since the rows of a list are filled again and again while it scrolls.
void GiftStrip::Show(const std::vector<GiftItem>& gifts) {
  constexpr float kCell = 80, kStep = 86, kSmall = 0.85f, kSmallest = 0.62f;
  const auto room = static_cast<size_t>(size.x / (kStep * std::min(kSmallest, size.y / kCell)));
  const size_t shown = HeapCell::Shown(gifts.size(), room);
  const bool hasHeap = shown < gifts.size();
  while (cells.size() < shown) {
    Object& cell = Layout::Create("SuKienGiftItem", GetObject());
    cell.name = fmt::format("gift{}", cells.size());
    cells.emplace_back(cell.Get<SuKienGiftItem>());
  }
  if (hasHeap && !heap) heap = Layout::Create("HeapCell", GetObject()).Get<HeapCell>();
  if (hasHeap) heap->Show(gifts, shown);
  if (heap) heap->GetObject().SetActive(hasHeap);

  const auto places = static_cast<float>(shown + (hasHeap ? 1 : 0));
  const float scale = std::min(size.y / kCell, size.x / (kStep * std::max(1.0f, places))), step = kStep * scale;
  const float left = Place().left + (size.x - step * places) * align;
  const auto put = [&](Object& cell, size_t place) {
    cell.position.x = left + step * (static_cast<float>(place) + 0.5f);
    cell.scale = {scale, scale};
  };
  if (hasHeap) put(heap->GetObject(), shown);
  for (size_t i = 0; i < cells.size(); ++i) {
    Object& cell = cells[i]->GetObject();
    cell.SetActive(i < shown);
    if (i >= shown) continue;
    put(cell, i);
    cells[i]->SetItem(gifts[i]);
    if (scale < kSmall) Shorten(*cell.Find("itemNumber")->Get<Label>(), gifts[i]);
  }
}
