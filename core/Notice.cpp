/*
 * Carries requests from code without screens to the functions of one installed board. The popups
 * copy their arguments into a job for the main queue, and the job looks at the board when it runs,
 * so a popup asked for before the installation can still be shown. A reminder skips the queue and
 * calls the board at once, on the caller's thread.
 */
#include "core/Notice.h"

#include "engine/Log.h"
#include "engine/MainQueue.h"

namespace {
NoticeBoard board;
}  // namespace

void InstallNoticeBoard(NoticeBoard installed) { board = std::move(installed); }

void ShowNoticePopup(std::string_view text) {
  MainQueue::Post([text = std::string(text)] {
    if (board.notice) board.notice(text);
    else LogInfo("Notice: {}", text);
  });
}

void ShowAlertPopup(std::string_view title, std::string_view text, std::function<void()> closed) {
  MainQueue::Post([title = std::string(title), text = std::string(text), closed = std::move(closed)] {
    // The board takes over the duty to call closed, so the job ends here and doesn't call it a
    // second time.
    if (board.alert) return board.alert(title, text, closed);
    LogInfo("Alert: {}", text);
    // With no popup to close, the callback runs at once; otherwise a flow that waits for it would
    // stop here.
    if (closed) closed();
  });
}

void ShowGoodNews(std::string_view text, std::function<void()> closed) {
  MainQueue::Post([text = std::string(text), closed = std::move(closed)] {
    if (board.goodNews) return board.goodNews(text, closed);
    LogInfo("Good news: {}", text);
    if (closed) closed();
  });
}

void NapVangConfirm(int price) {
  MainQueue::Post([price] {
    if (board.topUp) board.topUp(price);
  });
}

void ScheduleLocalNotification(int id, int secondsFromNow, std::string_view text) {
  if (board.reminder) board.reminder(id, secondsFromNow, std::string(text));
}
