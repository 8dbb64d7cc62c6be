#include "core/Confirm.h"

#include "core/ConfirmPopupSceneData.h"
#include "core/ScreenManager.h"

void Confirm(std::string question, std::function<void()> accepted) {
  const auto answered = [accepted = std::move(accepted)](bool yes) {
    if (yes) accepted();
  };
  ScreenManager::Instance()->PopUp("ConfirmPopupScene", ConfirmPopupSceneData{std::move(question), answered});
}
