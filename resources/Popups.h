#pragma once
// The popups behind core/Notice.h, and one more.

#include <functional>
#include <string_view>

void InstallNotices();

// A notice with one button, which calls back when it has closed. From any thread.
void ShowNoticeConfirmPopup(std::string_view message, std::function<void()> callback = {},
                            std::string_view btntitle = {}, std::string_view title = {});
