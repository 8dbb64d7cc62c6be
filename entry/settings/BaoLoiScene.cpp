/*
 * Sends the typed text to the server as a report once three checks pass: VIP level, the time since
 * the last one, and content. That time is static, so closing and reopening the form doesn't
 * shorten the wait.
 */
#include "entry/settings/BaoLoiScene.h"

#include "core/Notice.h"
#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/TextInput.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "net/Ask.h"

REGISTER_LAYOUT(BaoLoiScene);

namespace {
constexpr double kPause = 300;  // seconds between two reports
}

void BaoLoiScene::Bind(Binder& b) { b.Click("OnBtnAcceptClicked", &BaoLoiScene::OnBtnAcceptClicked); }

void BaoLoiScene::OnBtnAcceptClicked() {
  const int vip = BaseConfig::Instance().configFeatureGame.vipReportError;
  if (BaseUser::Instance().vip < vip) {
    inputBug->SetText("");
    return ShowNoticePopup(Text("setting_report_bug_vip_require", vip));
  }
  // At first timeSendSupport is kNever, so the difference is huge and nothing is held back. After
  // 299 seconds the alert still comes, after 300 it doesn't.
  if (Clock::Real() - timeSendSupport < kPause) return ShowAlertPopup("", Text("msg_moi_lan_ho_tro_cach_vai_phut"));
  const std::string& content = inputBug->GetText();
  if (Trim(content).empty()) return ShowNoticePopup(Text("setting_msg_not_entered_content"));

  Ask(this, "area.settingsHandler.addFeebBackError", {{"content", content}},
      {.refused = [](const JsonNode&) { timeSendSupport = Clock::Real(); }}, [this](const JsonNode&) { OnSent(); });
}

void BaoLoiScene::OnSent() {
  timeSendSupport = Clock::Real();
  inputBug->SetText("");
  ShowNoticePopup(Text("setting_report_bug_success"));
}
