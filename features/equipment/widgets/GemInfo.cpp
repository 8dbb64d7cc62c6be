#include "features/equipment/widgets/GemInfo.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "model/items/GemItem.h"
#include "ui/cells/WrapContentRowItem.h"

REGISTER_LAYOUT(GemInfo);

void GemInfo::Bind(Binder& b) {
  b.Click("MergeCallback", &GemInfo::MergeCallback).Click("KhamCallback", &GemInfo::KhamCallback);
}

void GemInfo::SetData(const std::shared_ptr<GemItem>& gem) {
  if (!gem) return;
  item = gem;
  const ItemPtr copy = gem->Clone();  // The gem itself may be selected in a list, and this cell shows no such mark.
  copy->isSelected = false;
  bagItem->ShowAlone(copy);
  gemName->SetText(gem->name);
  gemInfo->SetText(gem->GetValueAsString());
}

void GemInfo::MergeCallback() {
  if (item && mergeCallback) mergeCallback(item);
}

void GemInfo::KhamCallback() {
  if (item && khamCallback) khamCallback(item);
}
