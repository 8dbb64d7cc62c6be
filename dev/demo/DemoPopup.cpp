/*
 * Shows the title and buttons that the data asks for and passes taps on to the opener's callbacks,
 * after which No and OK close the popup.
 */
#include "dev/demo/DemoPopup.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(DemoPopup);

void DemoPopup::Bind(Binder& b) {
  b.Click("OnYesButtonTap", &DemoPopup::OnYesButtonTap).Click("OnNoButtonTap", &DemoPopup::OnNoButtonTap);
  b.Click("OnOkButtonTap", &DemoPopup::OnOkButtonTap);
}

void DemoPopup::OnSet(const ScreenData& data) {
  const auto wish = data.ValueOf<DemoPopupData>();
  m_Text->SetText(wish.Title);
  // Each button is set either way, since a kept popup still has those of its last opening.
  m_ButtonOk->SetActive(wish.Type == DemoPopupType::OK);
  m_ButtonYes->SetActive(wish.Type == DemoPopupType::YES_NO);
  m_ButtonNo->SetActive(wish.Type == DemoPopupType::YES_NO);
}

void DemoPopup::OnYesButtonTap() {
  if (const NoParamCallback callback = onYesButtonTap) callback();  // a copy, as the handler may take itself off
}

void DemoPopup::CloseAfter(const NoParamCallback& callback) {
  if (callback) callback();
  OnCloseBtnTapped();
}
