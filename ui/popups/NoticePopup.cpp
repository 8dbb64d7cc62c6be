#include "ui/popups/NoticePopup.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(NoticePopup);

namespace {
constexpr float kShown = 1.4f, kFade = 0.25f;  // seconds
}

void NoticePopup::Bind(Binder& b) {
  b("messageLabel", messageLabel)("container", container).Click("CloseCallback", &NoticePopup::CloseCallback);
}

void NoticePopup::OnSet(const ScreenData& data) { messageLabel->SetText(data.Json()["message"].Text()); }

void NoticePopup::OnShow() {
  AfterReal(kShown, [this] {
    MoveBy(*container, {0, 30}, kFade).InRealTime();
    CloseCallback();
  });
}

void NoticePopup::CloseCallback() {
  if (!std::exchange(isClose, true)) OnCloseBtnTapped();
}
