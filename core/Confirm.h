#pragma once

#include <functional>
#include <string>

// Asks the player a question. After a yes, `accepted` runs when the popup has closed. To set a title or the buttons'
// texts, or to hear of a no, open the popup with a ConfirmPopupSceneData.
void Confirm(std::string question, std::function<void()> accepted);
