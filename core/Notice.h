#pragma once
// How the floors below the screens tell the player something. From any thread; without screens it is only logged.

#include <functional>
#include <string>
#include <string_view>

void ShowNotice(std::string_view text);
void ShowAlert(std::string_view title, std::string_view text, std::function<void()> closed = {});
void NapVangConfirm(int price);  // offers to buy the gold that the player lacks for it
void ShowLoading();              // from the main thread: covers the screen until a reply has come
void HideLoading();
// On a phone: a notification each day, also while the game is closed. One of the same id is replaced.
void ScheduleReminder(int id, int secondsFromNow, std::string_view text);

// What shows them: installed once, by the screens.
struct NoticeBoard {
  std::function<void(std::string text)> notice;
  std::function<void(std::string title, std::string text, std::function<void()> closed)> alert;
  std::function<void(int price)> topUp;
  std::function<void(bool isShown)> loading;
  std::function<void(int id, int secondsFromNow, std::string text)> reminder;
};
void InstallNoticeBoard(NoticeBoard board);
