/*
 * Opens the popups that the rest of the game asks for through the notice board. InstallNotices
 * hands the board five functions, which put their texts into a node and pass it with the name of a
 * popup scene to the ScreenManager. Until it has been called, the board has none of them. Offers
 * to buy gold take another way: they ask through Confirm and then open the shop as a feature.
 */
#include "resources/Popups.h"

#include "core/AndroidLocalNotification.h"
#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"

namespace {

void PopUp(const char* sceneName, ScreenData data, std::function<void()> closed = {}) {
  ScreenManager* manager = ScreenManager::Instance();
  // Without a ScreenManager the popup is dropped, and `closed` is not called either.
  if (!manager) return;
  manager->PopUp(sceneName, std::move(data), {}, [closed = std::move(closed)](ScreenController&) {
    if (closed) closed();
  });
}

void PopUpNotice(std::string text) {
  if (ScreenManager* manager = ScreenManager::Instance())
    manager->PopUp("NoticePopup", Color{0, 0, 0, 0}, JsonNode{{"message", text}});
}

void PopUpAlert(std::string title, std::string text, std::function<void()> closed) {
  PopUp("TextPopupScene", JsonNode{{"title", title}, {"message", text}}, std::move(closed));
}

void PopUpGoodNews(std::string text, std::function<void()> closed) {
  PopUp("TextPopupScene", JsonNode{{"message", text}, {"good", true}}, std::move(closed));
}

void OfferTopUp(int price) {
  if (ScreenManager::Instance())
    OfferRecharge(Text("msg_thieu_vang_nap_them", Grouped(price - BaseUser::Instance().coin)));
}

void RemindDaily(int id, int seconds, std::string text) {
  // In seconds, 24 * 60 * 60: the interval at which the reminder comes again.
  constexpr int kDay = 86'400;
  AndroidLocalNotification::SendRepeatingNotification({id, seconds, "Gullwake", std::move(text), 0xff4444}, kDay);
}

}  // namespace

void InstallNotices() {
  InstallNoticeBoard({.notice = PopUpNotice,
                      .alert = PopUpAlert,
                      .goodNews = PopUpGoodNews,
                      .topUp = OfferTopUp,
                      .reminder = RemindDaily});
}

void ShowNoticeConfirmPopup(std::string_view message, std::function<void()> callback, std::string_view btntitle,
                            std::string_view title) {
  JsonNode data = {{"text", message}};
  // Keys are set only for what the caller has given, so the popup can tell a missing title or
  // label from a chosen one.
  if (!title.empty()) data.Set("title", title);
  if (!btntitle.empty()) data.Set("btn", btntitle);
  // The task holds its own node and callback, because it runs from the main queue, when this call
  // may have returned long ago.
  MainQueue::Post([data, callback = std::move(callback)] { PopUp("NoticeConfirmPopup", data, callback); });
}

void OfferRecharge(std::string question) {
  Confirm(std::move(question), [] { OpenFeature("RechargeScene"); });
}

void CloseWithAlert(const std::string& sceneName, std::string text) {
  // The alert is opened from the callback of CloseScene, not beside it, so that it doesn't appear
  // over a screen that is about to go.
  ScreenManager::Instance()->CloseScene(sceneName, false, [text = std::move(text)] { ShowAlertPopup("", text); });
}
