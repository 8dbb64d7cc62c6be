#pragma once
// The server hands out a gift in two windows of each day. They have no screen: this waits for each window, by the
// server's clock, and claims its gift without a word.

#include <array>
#include <cstdint>
#include <optional>

#include "core/PerPlayer.h"

class JsonNode;

struct DailyGiftObject {
  int64_t startDate = 0, stopDate = 0;  // In milliseconds since 1970. The start is a little later than the server's.
  bool received = false;                // Also true when the window is over.
};

class DailyGiftManager : public PerPlayer<DailyGiftManager> {
 public:
  DailyGiftManager();

 private:
  void CatchUp();
  void GetDailyGift();
  void ScheduleGift();
  void ReceiveGift(size_t window);

  std::array<std::optional<DailyGiftObject>, 2> gifts;  // One for each window of the day.
};
