#pragma once

#include <functional>
#include <string>

// Asks the player; `accepted` runs after a yes, when the popup has closed. For more: ConfirmPopupSceneData.h.
void Confirm(std::string question, std::function<void()> accepted);
