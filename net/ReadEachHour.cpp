#include "net/ReadEachHour.h"

#include "core/FullHours.h"
#include "core/TimeManager.h"

void ReadEachHour(const Referable* store, const char* route, JsonNode body, std::function<bool()> isWanted,
                  Answer read) {
  constexpr float kRetrySeconds = 300;
  const auto catchUp = [=](const auto& again) -> void {
    if (!isWanted()) return;
    const auto refused = [=](const JsonNode&) {
      TimeManager::Instance().InvokeMethod([again] { again(again); }, kRetrySeconds, route, store);
    };
    Ask(store, route, body, {.inBackground = true, .refused = refused}, read);
  };
  ReadAnew(store, [=] { catchUp(catchUp); });
  AtFullHours(store, [=] { catchUp(catchUp); });
}
