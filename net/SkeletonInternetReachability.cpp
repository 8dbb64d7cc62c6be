/*
 * Turns the verifier's status changes into INTERNET_ON and INTERNET_OFF notifications, leaving out
 * those that bring no news. The Reconnector listens to both.
 */
#include "net/SkeletonInternetReachability.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/network/Url.h"
#include "net/GameClient.h"

namespace {

// An API address that can't be parsed counts as not being here.
bool IsServerHere() {
  const std::optional<Url> api = Url::Parse(GameClient::Instance()._apidomain);
  return api && api->IsLoopback();
}

}  // namespace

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
  // Without this check, a repeated confirmation would make the Reconnector forget its failures and
  // pauses again.
  if (isOn && currentStatus == NetStatus::NetVerified) return;
  // Without a network there was none to lose, and practice on this machine needs none.
  if (!isOn && (wasOff || IsServerHere())) return;
  // Stored before posting, so that the status is already the new one while the observers run.
  currentStatus = newStatus;
  NotificationCenter::PostNotification(this, isOn ? NT::INTERNET_ON : NT::INTERNET_OFF);
}
