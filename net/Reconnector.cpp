#include "net/Reconnector.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/text/TextTable.h"
#include "net/GameClient.h"
#include "net/SkeletonInternetReachability.h"

namespace {

constexpr double kFirstPause = 3, kLongestPause = 30;  // seconds
constexpr double kSteady = kFirstPause;                // A line that ends sooner counts as one more failure.
constexpr int kQuietFailures = 3;                      // before the player is bothered with a choice
constexpr int kTexts = 4;

// None after the end of a line that held. Each player waits a little differently, so that a server that comes up isn't
// stormed by all at once.
double PauseAfter(int failures) {
  if (failures <= 1) return 0;
  const double pause = std::min(kFirstPause * std::exp2(failures - 2), kLongestPause);
  return pause * Random::ForShow().Range(70, 101) / 100;
}

bool HasNetwork() { return SkeletonInternetReachability::Instance().isNetVerified(); }

}  // namespace

Reconnector::Reconnector(GameClient& newClient) : client(newClient) {
  NotificationCenter::AddObserver(this, NT::INTERNET_OFF, [this](const Notification&) { isLineOld = true; });
  NotificationCenter::AddObserver(this, NT::INTERNET_ON, [this](const Notification&) {
    if (isLineOld) client.Renew();
    Forget();
  });
}

void Reconnector::Update() {
  const double now = Clock::Real();
  if (client.IsAdmitted() && now >= steadyFrom) failures = 0;
  if (!client.IsAway()) return;
  const bool isAwaited = client.IsAwaited();
  if (isAwaited) client.reconnectAction2();
  if (isAwaited && !wasAwaited) retryAt = 0;  // The pauses are for those who don't wait.
  wasAwaited = isAwaited;
  if (client.IsIdle() && !client.IsStuck() && HasNetwork() && now >= retryAt) RetryConnect();
}

void Reconnector::RetryConnect() {
  if (!client.IsIdle()) return;
  if (client.token.value_or("").empty()) {
    if (const auto logOut = client.logOut) logOut(Text("msg_mat_tin_hieu"));
    return;
  }
  if (client.IsStuck()) client.ForgiveFailures();
  lastConnect = Clock::Real();
  client.Connect();
}

void Reconnector::Admitted() {
  steadyFrom = Clock::Real() + kSteady;
  isLineOld = false;
}

void Reconnector::Forget() {
  failures = 0;
  retryAt = 0;
  isLineOld = false;
}

void Reconnector::Failed(const JsonNode& error) {
  lastError = error;
  retryAt = Clock::Real() + PauseAfter(++failures);
}

std::string Reconnector::Reason() const {
  if (client.IsStuck()) return Text("net_no_answer");
  const bool isTold = failures > 0 && (lastError.Has("code") || failures > kQuietFailures);
  return isTold ? GameClient::RefusalText(lastError) : std::string();
}

std::string Reconnector::Status() const {
  if (client.IsStuck()) return {};
  if (!client.IsIdle()) {
    return Text(fmt::format("msg_dang_ket_noi_lai_{}", static_cast<int>(Clock::Real() - lastConnect) % kTexts));
  }
  if (!HasNetwork()) return Text("msg_ko_co_ket_noi_mang");
  const int seconds = static_cast<int>(std::ceil(retryAt - Clock::Real()));
  return seconds > kFirstPause ? Text("net_retry_in", seconds) : Text("msg_chuan_bi_ket_noi_lai");
}
