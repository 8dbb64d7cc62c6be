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

void HeapCell::Bind(Binder& b) { b.Click("ShowAll", &HeapCell::ShowAll); }

void HeapCell::Show(const std::vector<GiftItem>& list, size_t shown, bool areCosts) {
  all = list;
  isOfCosts = areCosts;
  restLb->SetText(fmt::format("+{}", all.size() - shown));
}

void HeapCell::ShowAll() { ScreenManager::Instance()->PopUp(isOfCosts ? "AllCostsPopup" : "AllGiftsPopup", all); }
