/*
 * Hands the list a count and a closure that owns the items and callbacks, so both outlive the call
 * and serve each later fill. Each cell is a WrapContentRowItem that holds one thing.
 */
#include "ui/cells/ShowItems.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/WrapContentRowItem.h"

void ShowItems(RecycleList& list, std::vector<ItemPtr> items, std::function<void(GridItem&)> pressed,
               CellExtras extras) {
  const auto count = static_cast<int>(items.size());
  // At least 1, because it divides below.
  const int perLine = std::max(1, list.perLine);
  list.Fill(count, [items = std::move(items), pressed = std::move(pressed), extras = std::move(extras), perLine](
                       Object& row, int index) {
    auto* place = row.Get<WrapContentRowItem>();
    if (!place) return;
    place->callback = pressed;
    place->plusCallback = extras.plusPressed;
    place->SetData({items[static_cast<size_t>(index)]}, extras.layout, extras.plusLayout);
    GridItem* cell = place->CellAt(0);
    if (!cell) return;
    // Replaces the "Btn0" that SetData gave: with 5 per line, index 7 becomes "Btn1_2".
    cell->button->GetObject().name = fmt::format("Btn{}_{}", index / perLine, index % perLine);
    if (extras.dress) extras.dress(*cell);
  });
}

// Compares by address, so an equal copy is not marked; a null `chosen` clears all marks.
void SelectOnly(const std::vector<ItemPtr>& items, const IBaseItem* chosen) {
  for (const ItemPtr& item : items) {
    if (item) item->isSelected = item.get() == chosen;
  }
}
