#pragma once
// Whether this machine has a way to the network. Asks the system only; nothing is sent.

#include "engine/Signal.h"

enum class NetStatus { Offline, PendingVerification, Error, Mismatch, NetVerified };

class Reachability {
 public:
  void Update();  // once a frame; looks once a second
  NetStatus Status() const { return status; }
  void SetStatus(NetStatus newStatus);  // PendingVerification makes it look again at once

  Signal<NetStatus> statusChanged;

  static bool HasWay();  // there is a route to the world

 private:
  NetStatus status = NetStatus::PendingVerification;
  double nextLook = 0;
};
