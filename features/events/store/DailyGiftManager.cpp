/*
 * Keeps the two gift windows of the day and claims each when it opens. GetDailyGift reads the
 * windows, MergeWindow decides which to keep, and ScheduleGift sets a timer that ends in
 * ReceiveGift. Coming back from a pause, a full hour or a new reading runs the cycle again.
 */
#include "features/events/store/DailyGiftManager.h"

#include "core/FullHours.h"
#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "engine/scene/Application.h"
#include "net/Ask.h"
#include "resources/HomeEntry.h"

namespace {

constexpr int64_t kMargin = 10'000;  // milliseconds, so that the server's clock has got there too
constexpr int64_t kFarthest = 1e15;  // a time that can still be counted with
constexpr const char* kWindows[] = {"duration_first", "duration_second"};  // also the names of their timers

const bool isMadeAtHome = HomeEntry::AtArrival([] { DailyGiftManager::Instance(); });

// Skips a window whose gift is already received. A kept window gives way just to one that starts
// after its end, so reading the same window twice doesn't clear its `received` mark.
void MergeWindow(const JsonNode& told, std::optional<DailyGiftObject>& kept) {
  if (told["received"].Count() != 0) return;
  // Clamped before the margin is added, so that a wild time can't overflow.
  const auto moment = [&](const char* key) { return std::clamp<int64_t>(told[key].Long(), 0, kFarthest); };
  const DailyGiftObject window = {moment("start_time") + kMargin, moment("stop_time")};
  if (!kept || kept->stopDate < window.startDate) kept = window;
}

}  // namespace

DailyGiftManager::DailyGiftManager() {
  Application::paused.Add(this, [this](bool isPaused) {
    if (!isPaused) CatchUp();
  });
  AtFullHours(this, [this] { CatchUp(); });  // The game may run for days without a pause.
  ReadAnew(this, [this] { CatchUp(); });
  GetDailyGift();
}

void DailyGiftManager::CatchUp() {
  ScheduleGift();
  GetDailyGift();
}

void DailyGiftManager::GetDailyGift() {
  // Asks nothing while both windows are known and still open to claim.
  if (std::ranges::all_of(gifts, [](const auto& gift) { return gift && !gift->received; })) return;
  AskInBackground(this, "area.pageMiniGameHandler.getGiftsEveryDay", JsonNode::NewObject(),
                  [this](const JsonNode& reply) {
                    for (size_t i = 0; i < gifts.size(); ++i) MergeWindow(reply[kWindows[i]], gifts[i]);
                    ScheduleGift();
                  });
}

void DailyGiftManager::ScheduleGift() {
  const int64_t now = ServerTime::NowMs();
  for (size_t i = 0; i < gifts.size(); ++i) {
    if (!gifts[i]) continue;
    // A missed window counts as received, which makes GetDailyGift ask for the next one.
    if (now > gifts[i]->stopDate) gifts[i]->received = true;
    if (gifts[i]->received) continue;
    // A start 25,000 ms ahead waits 25 seconds, and one already past waits 0.
    const float wait = static_cast<float>(std::max<int64_t>(0, gifts[i]->startDate - now)) / 1000;
    TimeManager::Instance().InvokeMethod([this, i] { ReceiveGift(i); }, wait, kWindows[i], this);
  }
}

// A timer may fire long after its time, when the machine has slept.
void DailyGiftManager::ReceiveGift(size_t window) {
  if (gifts[window]->received || ServerTime::NowMs() > gifts[window]->stopDate) return;
  Ask(this, "area.pageMiniGameHandler.receiveGiftsEveryDay", JsonNode::NewObject(),
      {.result = "result", .inBackground = true}, [this, window](const JsonNode&) { gifts[window]->received = true; });
}
