#include "net/Reconnector.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/Random.h"
#include "engine/text/TextTable.h"
#include "net/GameClient.h"
#include "net/SkeletonInternetReachability.h"

namespace {

constexpr double kFirstPause = 3, kLongestPause = 30;  // seconds
constexpr int kQuietFailures = 2;                      // before the player is bothered with a choice
constexpr int kTexts = 4;

// Each player waits a little differently, so that a server that comes up isn't stormed by all at once.
double PauseAfter(int failures) {
  const double pause = std::min(kFirstPause * std::exp2(failures - 1), kLongestPause);
  return pause * Random::ForShow().Range(70, 101) / 100;
}

bool HasNetwork() { return SkeletonInternetReachability::Instance().isNetVerified(); }

}  // namespace

Reconnector::Reconnector(GameClient& newClient, Close newClose) : client(newClient), close(std::move(newClose)) {
  NotificationCenter::AddObserver(this, NT::INTERNET_ON, [this](const Notification&) { InternetOn(); });
}

// When somebody else closes the popup, the requests are no longer held back.
Reconnector::~Reconnector() {
  if (state == State::Connected) return;
  StopListening();
  MainQueue::Post(&client, [&client = client] { client.SendPending(); });
}

void Reconnector::StopListening() {
  client.OnConnected({});
  client.OnConnectError({});
}

void Reconnector::Start() {
  if (client.IsStuck()) reason = Text("net_no_answer");
  else Connect();
}

void Reconnector::RetryConnect() {
  if (state != State::Connecting) Connect();
}

void Reconnector::Connect() {
  if (state == State::Connected) return;  // the popup is closing
  if (state == State::Asking && client.IsStuck()) client.ForgiveFailures();
  client.slient_disconnect();
  lastConnect = Clock::Real();
  if (client.token.value_or("").empty()) {
    if (const auto logOut = client.logOut) logOut(Text("msg_mat_tin_hieu"));
    return;
  }
  state = State::Connecting;
  client.HoldPending();
  client.OnConnectError([this](const JsonNode& error) { OnConnectError(error); });
  client.OnConnected([this](const std::string&) { OnConnected(); });
  client.Connect();
}

void Reconnector::InternetOn() {
  if (state != State::Asking) Connect();
}

void Reconnector::OnConnectError(const JsonNode& error) {
  state = State::Pausing;
  retryAt = Clock::Real() + PauseAfter(++failures);
  if (error.Has("code") || failures > kQuietFailures) reason = GameClient::RefusalText(error);
}

// Screens and stores hear that the player is back before the old requests go out again.
void Reconnector::OnConnected() {
  state = State::Connected;
  StopListening();
  NotificationCenter::PostNotification(this, NT::ON_GAME_LOGIN);
  close([client = Ref<GameClient>(&client)] {
    if (client) client->SendPending();
  });
}

void Reconnector::Update() {
  if (state == State::Pausing && HasNetwork() && Clock::Real() >= retryAt) Connect();
}

std::string Reconnector::Status() const {
  if (state == State::Asking) return {};
  if (state != State::Pausing) {
    return Text(fmt::format("msg_dang_ket_noi_lai_{}", static_cast<int>(Clock::Real() - lastConnect) % kTexts));
  }
  if (!HasNetwork()) return Text("msg_ko_co_ket_noi_mang");
  const int seconds = static_cast<int>(std::ceil(retryAt - Clock::Real()));
  return seconds > kFirstPause ? Text("net_retry_in", seconds) : Text("msg_chuan_bi_ket_noi_lai");
}
