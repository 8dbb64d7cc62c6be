// The attribute of a legend: where it lies in its range, a new roll, and the way to a higher range.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/equipment/tabs/EquipTab.h"
#include "features/equipment/widgets/Materials.h"
#include "model/items/EquipItem.h"
#include "resources/ShortCut.h"
#include "ui/growth/Costs.h"

// Both buttons are judged in UpdateContent. A new roll is requested right here, while raising the
// range opens a popup that asks first.
class EquipLegendUI : public EquipTab {
 public:
  void Bind(Binder& b) override;

 private:
  void UpdateContent(bool isSameItem) override;
  void ShowValue(bool isSameItem);
  void OnResetBtnClicked() { EquipService::Instance().ResetLegendAttribute(*item); }
  void OnUpdateBtnClicked() { OpenFeature("UpdateLegendPopup", item); }

  // The value at the last refresh, from which the next one counts up.
  double shownValue = 0;
  Bound<StatList> legendStat{"legendStat"};
  Bound<ProgressBar> range{"range"};
  Bound<Label> rLegendValueLb{"rLegendValueLb"}, lUpdates{"lUpdates"}, lRqLevel{"lRqLevel"};
  Bound<CostRow> requireGrid{"requireGrid"};
  Bound<Button> BtnReset{"BtnReset"}, BtnUpdate{"BtnUpdate"};
};
REGISTER_LAYOUT(EquipLegendUI);

void EquipLegendUI::Bind(Binder& b) {
  b.Click("OnResetBtnClicked", &EquipLegendUI::OnResetBtnClicked);
  b.Click("OnUpdateBtnClicked", &EquipLegendUI::OnUpdateBtnClicked);
}

void EquipLegendUI::UpdateContent(bool isSameItem) {
  // The count is one ahead of the raises done: 3 means two raises, and 2 is the index of the
  // present range.
  const int done = item->num_update_attribute - 1;
  // Without a config no raise is allowed, so 0 of 0 leaves the button off.
  const int allowed = item->updateLegendConfig ? item->updateLegendConfig->maxUpdate : 0;
  ShowValue(isSameItem);
  rLegendValueLb->SetText(item->GetLegendResetInfo(done));
  lUpdates->SetText(Text("gear_raised", done, allowed));
  lRqLevel->SetText(LevelNeeded(*item, item->requireLevel));
  ShowMaterials(*requireGrid, item->requireObject);
  BtnReset->SetInteractable(item->level >= item->requireLevel);
  if (isSameItem) Touch::Rest(*BtnReset);  // a roll is seen before the next one replaces it
  BtnUpdate->SetInteractable(done < allowed);
}

void EquipLegendUI::ShowValue(bool isSameItem) {
  StatChange stat = LegendStat(*item);
  const EquipLegendInfo& info = item->legendInfo;
  // In a range from 10 to 30, a value of 25 fills 0.75 of the bar. A range without width would
  // divide by zero and is shown as full.
  range->Set(info.max > info.min ? (static_cast<float>(stat.before) - info.min) / (info.max - info.min) : 1);
  const double before = std::exchange(shownValue, stat.before);
  if (isSameItem && before == shownValue) return;  // the last roll stays in sight
  // Turns the stat into old and new: after a roll from 18 to 25, `before` becomes 18 and `after`
  // takes the 25.
  if (isSameItem) stat.after = std::exchange(stat.before, before);
  legendStat->Show({stat});
  legendStat->CountUp();
}
