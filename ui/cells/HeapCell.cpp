/*
 * Fits a row of things into a box and puts those that don't fit behind one last cell. RowFit does
 * all the arithmetic when it is built; its owner then calls Put for the things shown, and
 * HeapCell::Show with the same list and fit. A press hands the whole list to one of two popups,
 * which read it back as a vector of GiftItem.
 */
#include "ui/cells/HeapCell.h"

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/GiftCells.h"
#include "ui/growth/Costs.h"

namespace {

class AllGiftsPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    list->Fill(data.ValueOf<std::vector<GiftItem>>(),
               [](GiftItemGrid& cell, const GiftItem& gift) { cell.SetData(gift); });
  }

 private:
  Bound<RecycleList> list{"list"};
};

class AllCostsPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    list->Fill(data.ValueOf<std::vector<GiftItem>>(), [](CostCell& cell, const GiftItem& cost) { cell.Show(cost); });
  }

 private:
  Bound<RecycleList> list{"list"};
};

}  // namespace

REGISTER_LAYOUT(HeapCell);
REGISTER_LAYOUT(AllGiftsPopup);
REGISTER_LAYOUT(AllCostsPopup);

RowFit::RowFit(size_t count, Vec2 box, const Limits& limits) : limits(limits), box(box), places(count) {
  // Finds the number of lines in which the cells are largest.
  const auto arrange = [&] {
    scale = 0;
    for (size_t tried = 1; tried <= (limits.hasLines ? places : 1); ++tried) {
      // Rounds up: 5 cells in 2 lines need 3 across.
      const size_t across = std::max<size_t>(1, (places + tried - 1) / tried);
      const float fitting = std::min({limits.largest, box.x / (limits.cell.x * static_cast<float>(across)),
                                      box.y / (limits.cell.y * static_cast<float>(tried))});
      // On a tie the smaller number of lines stays.
      if (fitting <= scale) continue;
      scale = fitting;
      lines = tried;
      perLine = across;
    }
  };
  // The scale of a single cell in this box. Where even that is below the smallest scale, dropping
  // places could never reach the limit, so this one is the goal instead.
  const float alone = std::min({limits.largest, box.x / limits.cell.x, box.y / limits.cell.y});
  // Arranges first, then gives up one place at a time, but keeps two: one thing and the heap. With
  // 10 cells of 86x80 in a box of 400x80 and a smallest scale of 0.62, 8 places give 0.58 and 7
  // give 0.66, so 6 are shown and the heap says "+4".
  for (arrange(); places > 2 && scale < std::min(limits.smallest, alone); arrange()) --places;
  hasHeap = places < count;
  shown = hasHeap ? places - 1 : count;
}

void RowFit::Put(Object& cell, size_t index) const {
  const size_t place = std::min(index, places - 1), line = place / perLine;
  // The last line may be shorter and is aligned by its own length.
  const auto inLine = static_cast<float>(std::min(perLine, places - line * perLine));
  const Vec2 step = limits.cell * scale;
  cell.scale = {scale, scale};
  cell.position = {
      (box.x - step.x * inLine) * limits.align - box.x / 2 + step.x * (static_cast<float>(place % perLine) + 0.5f),
      step.y * (static_cast<float>(lines - 1) / 2 - static_cast<float>(line))};
}

void HeapCell::Bind(Binder& b) { b.Click("ShowAll", &HeapCell::ShowAll); }

void HeapCell::Show(const std::vector<GiftItem>& list, const RowFit& fit, bool areCosts) {
  GetObject().SetActive(fit.hasHeap);
  if (!fit.hasHeap) return;
  all = list;
  isOfCosts = areCosts;
  restLb->SetText(fmt::format("+{}", all.size() - fit.shown));
  fit.Put(GetObject(), fit.shown);
  // Put sets the position anew, so the shift has to follow it.
  GetObject().position.y += fit.limits.picture * fit.scale;
}

void HeapCell::ShowAll() { ScreenManager::Instance()->PopUp(isOfCosts ? "AllCostsPopup" : "AllGiftsPopup", all); }
