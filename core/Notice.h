#pragma once
// How the floors below the screens tell the player something. From any thread; without screens it is only logged.

#include <functional>
#include <string>
#include <string_view>

void ShowNotice(std::string_view text);
void ShowAlert(std::string_view title, std::string_view text, std::function<void()> closed = {});

// What shows them: installed once, by the screens.
struct NoticeBoard {
  std::function<void(std::string text)> notice;
  std::function<void(std::string title, std::string text, std::function<void()> closed)> alert;
};
void InstallNoticeBoard(NoticeBoard board);
