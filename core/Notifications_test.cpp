/*
 * Checks the lifetime rules of notifications, badges and per-player stores. Listeners write down
 * what reaches them, so a call too many shows up as clearly as a missing one. The board is shared
 * by the whole process, and listeners leave it by being destroyed at the end of their scope.
 */
#include <gtest/gtest.h>

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"

namespace {

struct Listener : Referable {
  std::vector<std::string> heard;
  void Listen(std::string_view name) {
    NotificationCenter::AddObserver(this, name,
                                    [this](const Notification& n) { heard.push_back(n.data["data"].Text()); });
  }
};

TEST(NotificationCenter, TellsEachLivingObserverOnce) {
  Listener screen;
  {
    // Destroyed before the first post. If its handler were still called, it would write into a
    // dead object.
    Listener closed;
    closed.Listen(NT::ON_GUILD_ACTION);
    screen.Listen(NT::ON_GUILD_ACTION);
    // Listening twice must count once, or "joined" would be heard twice.
    screen.Listen(NT::ON_GUILD_ACTION);
  }
  NotificationCenter::PostNotification(nullptr, NT::ON_GUILD_ACTION, {{"data", "joined"}});
  // Nobody observes this name, so the post must pass without effect.
  NotificationCenter::PostNotification(nullptr, NT::ON_LEAGUE);
  NotificationCenter::RemoveObserver(&screen, NT::ON_GUILD_ACTION);
  NotificationCenter::PostNotification(nullptr, NT::ON_GUILD_ACTION, {{"data", "left"}});
  EXPECT_EQ(screen.heard, std::vector<std::string>{"joined"});
}

TEST(NotificationCenter, KeepsBadgesUntilLogout) {
  Listener badge;
  NotificationCenter::AddBadgeUI(&badge, BadgeType::Mail,
                                 [&](const std::string& text) { badge.heard.push_back(text); });
  PostBadge(BadgeType::Mail, 0);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Mail), "0");
  // Tells no listener, which is why the expected list below goes from "0" straight to "3", with no
  // empty text between.
  NotificationCenter::ResetBadgeData();
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Mail), "");
  PostBadge(BadgeType::Mail, 3);
  EXPECT_EQ(badge.heard, (std::vector<std::string>{"0", "3"}));
}

struct Purse : PerPlayer<Purse> {
  int coins = 0;
};

TEST(PerPlayer, NothingOfOneAccountReachesTheNext) {
  Purse::Instance().coins = 5;
  int late = 0;
  // The two callbacks are guarded differently: this one by its owner, the store, and the next one
  // by the number of the session.
  auto reply = OnMain(&Purse::Instance(), [&] { ++late; });
  auto free = InSession([&] { ++late; });
  free();
  EXPECT_EQ(late, 1);
  PlayerSession::End();
  reply();
  free();
  // Work that reply may have queued has to run before the count is checked, or the check would
  // prove nothing.
  MainQueue::Drain();
  EXPECT_EQ(late, 1);
  EXPECT_FALSE(Purse::Exists());
  EXPECT_EQ(Purse::Instance().coins, 0);
}

}  // namespace
