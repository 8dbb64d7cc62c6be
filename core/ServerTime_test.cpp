/*
 * Checks the server's clock and its texts against a clock that moves only when stepped. The login
 * values are shared by the whole program, so each test sets its own before it asks for the time.
 */
#include "core/ServerTime.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/text/TextTable.h"

namespace {

class ServerTimeTest : public testing::Test {
 protected:
  ServerTimeTest() { Clock::UseManual(now * 1000, 420); }
  static constexpr int64_t now = 1'798'000'000;
};

TEST_F(ServerTimeTest, GoesOnInTheServersZone) {
  // This is 16:59:59 UTC on 20 January, which zone 7 reads as 23:59:59.
  ServerTime::SetLogin((20 * 86400.0 - 7 * 3600 - 1) * 1000, 7);  // a second before midnight of day 20, a Wednesday
  EXPECT_EQ(ServerTime::TimeServer(), (DateTime{1970, 1, 20, 23, 59, 59}));
  // Two seconds cross midnight in the server's zone but not in UTC, so a missing shift would show
  // in the date.
  Clock::Step(2);
  EXPECT_EQ(ServerTime::TimeServer(), (DateTime{1970, 1, 21, 0, 0, 1}));
  EXPECT_EQ(ServerTime::GetCurrentDay(), 3);
  EXPECT_EQ(ServerTime::dateTimeFromUnixTime(0).hour, 7);
}

TEST_F(ServerTimeTest, WritesTimes) {
  EXPECT_EQ(ServerTime::FormatTime(3725), "01:02:05");
  EXPECT_EQ(ServerTime::FormatTime(90000), "25:00:00");
  EXPECT_EQ(ServerTime::TimeStringFromDateTime({2026, 12, 18, 9, 5, 0}), "9h05 18/12");

  TextTable::Clear();       // keys show themselves
  Clock::UseManual(0, 60);  // a device that is set wrongly
  ServerTime::SetLogin(now * 1000.0, 7);
  // Most pairs sit on either side of a limit, such as 2699 and 2700 seconds. The last one lies in
  // the future.
  const std::pair<int, std::string> cases[] = {{0, "ui_dang_online"},
                                               {59, "59 ui_giay_truoc"},
                                               {60, "1 ui_phut_truoc"},
                                               {2699, "44 ui_phut_truoc"},
                                               {2700, "1 ui_gio_truoc"},
                                               {5399, "1 ui_gio_truoc"},
                                               {86399, "23 ui_gio_truoc"},
                                               {86400, "ui_hom_qua"},
                                               {3 * 86400, "3 ui_ngay_truoc"},
                                               {70 * 86400, "2 ui_thang_truoc"},
                                               {360 * 86400, ""},
                                               {-3000, "ui_dang_online"}};
  // The clock isn't stepped here, so the server's time stays at `now` through all cases.
  for (const auto& [ago, text] : cases) EXPECT_EQ(ServerTime::convertTimeToRelativeTime((now - ago) * 1000), text);
}

}  // namespace
