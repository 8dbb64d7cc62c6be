#include "net/Reconnector.h"

#include <limits>

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/text/TextTable.h"
#include "net/GameClient.h"
#include "net/SkeletonInternetReachability.h"

namespace {

constexpr double kTextPeriod = 1;
constexpr double kAfterFailure = 3;  // seconds to the next attempt
constexpr double kIdle = 6;          // between two attempts at most
constexpr double kNever = std::numeric_limits<double>::infinity();
constexpr int kTexts = 4;

}  // namespace

Reconnector::Reconnector(GameClient& newClient, Close newClose)
    : client(newClient), close(std::move(newClose)), lastUpdateText(Clock::Real() - kTextPeriod), retryAt(kNever) {
  NotificationCenter::AddObserver(this, NT::INTERNET_ON, [this](const Notification&) { InternetOn(); });
}

Reconnector::~Reconnector() {
  client.OnConnected({});
  client.OnConnectError({});
  if (!isConnected) MainQueue::Post(&client, [&client = client] { client.SendPending(); });  // closed by somebody else
}

void Reconnector::RetryConnect() {
  client.slient_disconnect();
  retryAt = kNever;
  lastConnect = Clock::Real();
  if (client.token.value_or("").empty()) {
    if (const auto logOut = client.logOut) logOut(::Text("msg_mat_tin_hieu"));
    return;
  }
  isConnecting = true;
  client.HoldPending();
  client.OnConnectError([this](const JsonNode&) { OnConnectError(); });
  client.OnConnected([this](const std::string&) { OnConnected(); });
  client.Connect();
}

void Reconnector::InternetOn() {
  if (!isConnected) RetryConnect();
}

void Reconnector::OnConnectError() {
  isConnecting = false;
  retryAt = Clock::Real() + kAfterFailure;
}

// Screens and stores hear that the player is back before the old requests go out again.
void Reconnector::OnConnected() {
  isConnected = true;
  isConnecting = false;
  NotificationCenter::PostNotification(this, NT::ON_GAME_LOGIN);
  close([client = Ref<GameClient>(&client)] {
    if (client) client->SendPending();
  });
}

void Reconnector::Update() {
  UpdateText();
  if (isConnected || isConnecting || !SkeletonInternetReachability::Instance().isNetVerified()) return;
  if (Clock::Real() >= std::min(retryAt, lastConnect + kIdle)) RetryConnect();
}

void Reconnector::UpdateText() {
  if (Clock::Real() - lastUpdateText < kTextPeriod) return;
  lastUpdateText = Clock::Real();
  if (isConnecting) {
    text = ::Text(fmt::format("msg_dang_ket_noi_lai_{}", index));
    index = (index + 1) % kTexts;
  } else {
    const bool isVerified = SkeletonInternetReachability::Instance().isNetVerified();
    text = ::Text(isVerified ? "msg_chuan_bi_ket_noi_lai" : "msg_ko_co_ket_noi_mang");
  }
}
