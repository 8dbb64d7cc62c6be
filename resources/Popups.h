#pragma once
// Makes the functions of core/Notice.h open their popups.

#include <functional>
#include <string>
#include <string_view>

void InstallNotices();

// A notice with one button, which calls back when it has closed. From any thread.
void ShowNoticeConfirmPopup(std::string_view message, std::function<void()> callback = {},
                            std::string_view btntitle = {}, std::string_view title = {});

// Asks the player; a yes leads to where gold is bought.
void OfferRecharge(std::string question);

// Closes a screen that can't go on, and then tells the player why.
void CloseWithAlert(const std::string& sceneName, std::string text);
