#pragma once
// The popups behind core/Notice.h, and those that many features need.

#include <functional>
#include <string>
#include <string_view>

void InstallNotices();

// A notice with one button, which calls back when it has closed. From any thread.
void ShowNoticeConfirmPopup(std::string_view message, std::function<void()> callback = {},
                            std::string_view btntitle = {}, std::string_view title = {});

// Asks the player; a yes leads to where gold is bought.
void OfferRecharge(std::string question);

// For a screen that can't go on: the alert comes when it has closed.
void CloseWithAlert(const std::string& sceneName, std::string text);
