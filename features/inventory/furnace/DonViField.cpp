/*
 * Show keeps the kind of points it was given, so that the observer set up in Bind can repeat it on
 * UPDATE_USERINFO and count the label to the current total.
 */
#include "features/inventory/furnace/DonViField.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(DonViField);

void DonViField::Bind(Binder&) {
  NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) { Show(shown); });
}

void DonViField::Show(DoiDiemType type) {
  shown = type;
  donViSprite->SetSprite(type == DoiDiemType::Elite ? "TinhHoa" : "VoHon");
  CountTo(*donViLabel, FurnaceService::Points(type));
}
