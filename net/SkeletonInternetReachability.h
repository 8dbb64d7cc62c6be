#pragma once
// Tells the screens when the network comes and goes, as "InternetOn" and "InternetOff".

#include "engine/network/Reachability.h"

class SkeletonInternetReachability : public Referable {
 public:
  static SkeletonInternetReachability& Instance();
  SkeletonInternetReachability();

  // This is always true: a caller simply tries the network, and learns of its absence from the failure.
  bool isNetVerified() const { return true; }
  void forceReverification() { internetReachabilityVerifier.SetStatus(NetStatus::PendingVerification); }
  void Update() { internetReachabilityVerifier.Update(); }  // once a frame

  void netStatusChanged(NetStatus newStatus);

 private:
  Reachability internetReachabilityVerifier;
  NetStatus currentStatus = NetStatus::Offline;
};
