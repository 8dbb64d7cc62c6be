// Asks before the range of a legend's attribute is raised. It opens with the legend, an EquipPtr.

#include "core/NumberText.h"
#include "core/ScreenController.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "features/equipment/EquipService.h"
#include "features/equipment/widgets/EquipSlotUI.h"
#include "features/equipment/widgets/Materials.h"
#include "model/items/EquipItem.h"
#include "ui/growth/Costs.h"

// OnSet keeps the piece and shows its present range beside the next one with the price; the OK
// button sends that same piece to the service. The press itself doesn't close the popup: the
// callback given to the service does.
class UpdateLegendPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnOKBtnTapped();

  EquipPtr equipItem;
  Bound<EquipSlotUI> nextEquip{"nextEquip"};
  Bound<Label> title{"title"}, lblAttribute{"lblAttribute"}, legendInfo{"legendInfo"}, rangeNow{"rangeNow"};
  Bound<Label> rangeNext{"rangeNext"};
  Bound<CostRow> requireGrid{"requireGrid"};
};
REGISTER_LAYOUT(UpdateLegendPopup);

void UpdateLegendPopup::Bind(Binder& b) { b.Click("OnOKBtnTapped", &UpdateLegendPopup::OnOKBtnTapped); }

void UpdateLegendPopup::OnSet(const ScreenData& data) {
  equipItem = data.ValueOf<EquipPtr>();
  if (!equipItem || !equipItem->updateLegendConfig) return;
  // The count is one ahead of the raises done, so it is also the index of the next range. At 3,
  // range 2 is the present one and range 3 the next, and the price is looked up with 3.
  const int number = equipItem->num_update_attribute;
  nextEquip->SetContent(equipItem.get());
  title->SetText(equipItem->name);
  lblAttribute->SetText(fmt::format("{} +{}", equipItem->GetAttributeString(), NumberText(equipItem->GetValue())));
  legendInfo->SetText(equipItem->GetLegendType());
  rangeNow->SetText(equipItem->GetLegendResetInfo(number - 1));
  rangeNext->SetText(GreenOrRed(true, equipItem->GetLegendResetInfo(number)));
  requireGrid->Show(AsCosts(equipItem->updateLegendConfig->getLegendRequire(number)));
}

void UpdateLegendPopup::OnOKBtnTapped() {
  // The callback uses `this`, and the popup may be closed before it is called, hence IfAlive.
  if (equipItem)
    EquipService::Instance().UpdateLegendAttribute(*equipItem, IfAlive(this, [this] { OnCloseBtnTapped(); }));
}
