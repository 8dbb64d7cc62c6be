#include "ui/offers/GiftStrip.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Label.h"
#include "ui/cells/GiftCells.h"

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
  constexpr float kCell = 80, kStep = 86, kSmall = 0.85f;
  Object& strip = GetObject();
  while (strip.Children().size() < gifts.size()) {
    Object& cell = Layout::Create("SuKienGiftItem", strip);
    cell.name = fmt::format("gift{}", cell.Index());
  }
  const auto count = static_cast<float>(gifts.size());
  const float scale = std::min(size.y / kCell, size.x / (kStep * std::max(1.0f, count))), step = kStep * scale;
  const float left = Place().left + (size.x - step * count) * align;
  for (size_t i = 0; i < strip.Children().size(); ++i) {
    Object& cell = *strip.Children()[i];
    cell.SetActive(i < gifts.size());
    if (i >= gifts.size()) continue;
    cell.position.x = left + step * (static_cast<float>(i) + 0.5f);
    cell.scale = {scale, scale};
    cell.Get<SuKienGiftItem>()->SetItem(gifts[i]);
    if (scale < kSmall) Shorten(*cell.Find("itemNumber")->Get<Label>(), gifts[i]);
  }
}
