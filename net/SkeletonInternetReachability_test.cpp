/*
 * Feeds a row of statuses to one reachability object and gathers what it tells, "+" for the
 * network coming and "-" for its going. Each row starts from the status the row before it left, so
 * their order matters. A second run repeats the check with a server on this machine, where the
 * loss of the network isn't told.
 */
#include "net/SkeletonInternetReachability.h"

#include <gtest/gtest.h>

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "net/GameClient.h"

TEST(SkeletonInternetReachability, TellsWhenTheNetworkComesAndGoes) {
  using enum NetStatus;
  SkeletonInternetReachability reachability;
  std::string told;
  NotificationCenter::AddObserver(&reachability, NT::INTERNET_ON, [&](const Notification&) { told += '+'; });
  NotificationCenter::AddObserver(&reachability, NT::INTERNET_OFF, [&](const Notification&) { told += '-'; });
  const std::pair<NetStatus, const char*> steps[] = {
      {PendingVerification, ""},
      {NetVerified, "+"},
      {NetVerified, ""},
      {PendingVerification, "-"},
      {NetVerified, "+"},
      {Error, "-"},
      {Mismatch, "-"},
      {Offline, "-"},
      {Error, ""},
  };
  for (const auto& [status, expected] : steps) {
    told.clear();
    reachability.netStatusChanged(status);
    EXPECT_EQ(told, expected) << static_cast<int>(status);
  }
  EXPECT_TRUE(reachability.isNetVerified());

  // Practice on this machine goes on without a network.
  const std::string operators = std::exchange(GameClient::Instance()._apidomain, "http://127.0.0.1:7010");
  told.clear();
  // The first status brings the only sign: Offline goes untold, so the last one is no return.
  for (const NetStatus status : {NetVerified, Offline, NetVerified}) reachability.netStatusChanged(status);
  EXPECT_EQ(told, "+");
  GameClient::Instance()._apidomain = operators;
}
