/*
 * Fills a list with notices, either those it is given or those it asks the server for. OnSet tells
 * the two cases apart by whether there is data, and keeps the answer in needGoHome, which later
 * decides whether closing opens the home screen or just closes this one.
 */
#include "features/social/notices/ThongBaoScene.h"

#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/RecycleList.h"
#include "features/social/notices/CellNews.h"
#include "net/Ask.h"
#include "resources/HomeEntry.h"
#include "resources/Popups.h"

REGISTER_LAYOUT(ThongBaoScene);

void ThongBaoScene::OnSet(const ScreenData& data) {
  needGoHome = !data.IsNone();
  goOnBtn->SetText(Text(needGoHome ? "ui_vao_game" : "ui_dong"));
  needGoHome ? ShowNotices(data.Json()) : GetNotify();
}

void ThongBaoScene::GetNotify() {
  Ask(this, "area.settingsHandler.getNotify", {}, [this](const JsonNode& reply) {
    const JsonNode& notices = reply["collection_notify"];
    if (notices.Size() > 0) return ShowNotices(notices);
    // The popup may outlive the board, so its callback runs only while the board is alive.
    ShowNoticeConfirmPopup(Text("msg_ko_co_thong_bao"), IfAlive(this, [this] { OnCloseBtnTapped(); }));
  });
}

void ThongBaoScene::ShowNotices(const JsonNode& notices) {
  wrapContent->Fill(ParseList<NewsObject>(notices), [](CellNews& row, const NewsObject& news) { row.Layout(news); });
}

void ThongBaoScene::OnCloseBtnTapped() {
  if (!needGoHome) return ScreenController::OnCloseBtnTapped();
  // The exchange lets the first tap through and stops later ones, so the home screen isn't opened
  // twice.
  if (!std::exchange(isLeaving, true)) HomeEntry::Open();
}
