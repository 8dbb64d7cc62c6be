#include "engine/network/Reachability.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/Clock.h"

namespace {

constexpr double kPeriod = 1;  // A change of network often takes no longer than two seconds.

// Connecting a datagram socket sends nothing: the system only looks up the route.
template <class Address>
bool HasRoute(int family, const Address& address) {
  const int socket = ::socket(family, SOCK_DGRAM, 0);
  if (socket < 0) return false;
  const bool found = ::connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
  ::close(socket);
  return found;
}

}  // namespace

void Reachability::Update() {
  if (status != NetStatus::PendingVerification && Clock::Real() < nextLook) return;
  nextLook = Clock::Real() + kPeriod;
  SetStatus(HasWay() ? NetStatus::NetVerified : NetStatus::Offline);
}

void Reachability::SetStatus(NetStatus newStatus) {
  if (status == newStatus) return;
  status = newStatus;
  statusChanged(status);
}

// The addresses are reserved for examples, so they belong to nobody.
bool Reachability::HasWay() {
  sockaddr_in v4{};
  v4.sin_family = AF_INET;
  v4.sin_port = htons(443);
  inet_pton(AF_INET, "192.0.2.1", &v4.sin_addr);
  sockaddr_in6 v6{};
  v6.sin6_family = AF_INET6;
  v6.sin6_port = htons(443);
  inet_pton(AF_INET6, "2001:db8::1", &v6.sin6_addr);
  return HasRoute(AF_INET, v4) || HasRoute(AF_INET6, v6);
}
