/*
 * Checks the pending requests whenever `cameBack` fires, and runs `readAnew` once however many of
 * them match. The views are kept, so the text of the routes must outlive the registration.
 */
#include "net/LostAnswers.h"

#include <algorithm>

#include "net/GameClient.h"

void AfterLostAnswer(const Referable* owner, std::vector<std::string_view> routes, std::function<void()> readAnew) {
  GameClient::Instance().cameBack.Add(owner, [routes = std::move(routes), readAnew = std::move(readAnew)] {
    const auto isMeant = [&](const auto& out) {
      return std::ranges::any_of(routes, [&](std::string_view route) { return out->route.starts_with(route); });
    };
    if (std::ranges::any_of(GameClient::Instance().Pending(), isMeant)) readAnew();
  });
}
