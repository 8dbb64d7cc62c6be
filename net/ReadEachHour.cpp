/*
 * Builds one reading that reschedules itself after a refusal, and hooks it to reconnects and full
 * hours.
 */
#include "net/ReadEachHour.h"

#include "core/FullHours.h"
#include "core/TimeManager.h"

std::function<void()> ReadEachHour(const Referable* store, const char* route, JsonNode body,
                                   std::function<bool()> isWanted, Answer read) {
  constexpr float kRetrySeconds = 300;
  // A lambda can't name itself, so it's handed itself as `again`. `isWanted` is asked before each
  // attempt, which ends the retries once the store is up to date.
  const auto catchUp = [=](const auto& again) -> void {
    if (!isWanted()) return;
    const auto refused = [=](const JsonNode&) {
      TimeManager::Instance().InvokeMethod([again] { again(again); }, kRetrySeconds, route, store);
    };
    Ask(store, route, body, {.inBackground = true, .persists = true, .refused = refused}, read);
  };
  const auto readNow = [=] { catchUp(catchUp); };
  ReadAnew(store, readNow);
  AtFullHours(store, readNow);
  return readNow;
}
