#include "net/SkeletonInternetReachability.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"

SkeletonInternetReachability& SkeletonInternetReachability::Instance() {
  static SkeletonInternetReachability instance;
  return instance;
}

SkeletonInternetReachability::SkeletonInternetReachability() {
  internetReachabilityVerifier.statusChanged.Add(this, [this](NetStatus status) { netStatusChanged(status); });
}

void SkeletonInternetReachability::netStatusChanged(NetStatus newStatus) {
  const bool isOn = newStatus == NetStatus::NetVerified;
  const bool wasOff = currentStatus == NetStatus::Offline;
  if (isOn && currentStatus == NetStatus::NetVerified) return;
  if (!isOn && wasOff) return;  // Without a network there was none to lose.
  currentStatus = newStatus;
  NotificationCenter::PostNotification(this, isOn ? NT::INTERNET_ON : NT::INTERNET_OFF);
}
