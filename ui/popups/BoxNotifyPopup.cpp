/*
 * Shows the gifts of a chest with a button that works only at status 1, and tells the opener when
 * it is pressed.
 */
#include "ui/popups/BoxNotifyPopup.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/cells/GiftCells.h"

REGISTER_LAYOUT(BoxNotifyPopup);

void BoxNotifyPopup::Bind(Binder& b) { b.Click("OnClickReceive", &BoxNotifyPopup::OnClickReceive); }

void BoxNotifyPopup::OnSet(const ScreenData& data) {
  const auto* box = data.As<BoxNotifyPopupData>();
  Btn->SetInteractable(box && box->status == 1);
  if (!box) return;
  callback = box->callback;
  title->SetText(box->title);
  Btn->SetText(Text(box->status == 2 ? "ui_da_nhan" : "ui_nhan"));
  gifts->SetData(box->gifts);
}

void BoxNotifyPopup::OnClickReceive() {
  // The callback is emptied before it runs, so it can't be called twice for one chest.
  if (callback) std::exchange(callback, {})(true);
  OnCloseBtnTapped();
}
