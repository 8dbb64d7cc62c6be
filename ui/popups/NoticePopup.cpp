/*
 * Shows a message for 1.4 or 2.6 seconds of real time, then lifts it and closes. A tap closes it
 * earlier; both ways meet in CloseCallback, where isClose lets the first one through and ignores
 * the other.
 */
#include "ui/popups/NoticePopup.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(NoticePopup);

namespace {
constexpr float kOneLine = 1.4f, kMoreLines = 2.6f, kFade = 0.25f;  // seconds
}

void NoticePopup::Bind(Binder& b) { b.Click("CloseCallback", &NoticePopup::CloseCallback); }

void NoticePopup::OnSet(const ScreenData& data) { messageLabel->SetText(data.Json()["message"].Text()); }

void NoticePopup::OnShow() {
  // More than one and a half font sizes means a second line: at size 24 the limit is 36.
  const bool isLong = messageLabel->PrintedSize().y > messageLabel->GetStyle().size * 1.5f;
  AfterReal(isLong ? kMoreLines : kOneLine, [this] {
    MoveBy(*container, {0, 30}, kFade).InRealTime();
    Touch::Uncovered();
    CloseCallback();
  });
}

void NoticePopup::CloseCallback() {
  if (!std::exchange(isClose, true)) OnCloseBtnTapped();
}
