/*
 * Opens the confirm popup and turns its yes or no into a plain callback; ConfirmPrice adds a check
 * that the price still holds.
 */
#include "core/Confirm.h"

#include "core/ConfirmPopupSceneData.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/text/TextTable.h"

void Confirm(std::string question, std::function<void()> accepted, float height) {
  const auto answered = [accepted = std::move(accepted)](bool yes) {
    // A no ends here without telling the caller.
    if (yes) accepted();
  };
  ScreenManager::Instance()->PopUp(
      "ConfirmPopupScene", ConfirmPopupSceneData{.msg = std::move(question), .callback = answered, .height = height});
}

void ConfirmPrice(const Referable* owner, std::string question, std::function<Price()> price, std::function<void()> buy,
                  std::function<void()> changed, float height) {
  // The price is taken once while the question is built and asked for again at the yes. If 1 free
  // became 0, the two differ and nothing is bought.
  const auto accepted = [asked = price(), price, buy = std::move(buy), changed = std::move(changed)] {
    if (price() == asked) return buy();
    changed ? changed() : ShowNoticePopup(Text("price_changed"));
  };
  Confirm(std::move(question), IfAlive(owner, accepted), height);
}
