#pragma once
// How code that knows no screen tells the player something. A notice goes away by itself, and an alert has to be
// closed. Good news is an alert too, and is celebrated a little: for what the player has gained, not for an order that
// was carried out. All may be asked for on any thread; while there are no screens, they are only logged.

#include <functional>
#include <string>
#include <string_view>

void ShowNoticePopup(std::string_view text);
void ShowAlertPopup(std::string_view title, std::string_view text, std::function<void()> closed = {});
void ShowGoodNews(std::string_view text, std::function<void()> closed = {});
// Offers a top-up of the gold that the player lacks for this price.
void NapVangConfirm(int price);
// On a phone: a notification each day, also while the game is closed. One of the same id is replaced.
void ScheduleLocalNotification(int id, int secondsFromNow, std::string_view text);

// The functions that show all of the above. resources/Popups.cpp installs them when the game starts.
struct NoticeBoard {
  std::function<void(std::string text)> notice;
  std::function<void(std::string title, std::string text, std::function<void()> closed)> alert;
  std::function<void(std::string text, std::function<void()> closed)> goodNews;
  std::function<void(int price)> topUp;
  std::function<void(int id, int secondsFromNow, std::string text)> reminder;
};
void InstallNoticeBoard(NoticeBoard board);
