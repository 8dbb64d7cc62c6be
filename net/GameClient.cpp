#include "net/GameClient.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/Log.h"
#include "engine/files/Settings.h"
#include "engine/text/TextTable.h"
#include "net/Ask.h"
#include "net/DuperLogger.h"
#include "net/Harmless.h"
#include "net/Reconnector.h"
#include "net/Routes.h"
#include "net/Subjects.h"
#include "net/socket/QuillonClientIO.h"
#include "net/socket/WebTransport.h"

namespace {

const Setting gateHost("gate-host", "", "the game's gate server; none for practice");
const Setting gatePort("gate-port", "443", "its port");
const Setting gateScheme("gate-scheme", "https", "https, or http for a server on this machine");
const Setting webApi("web-api", "", "the operator's web API: https://host");

constexpr int kAgreed = 200, kLoginOver = 401;
constexpr int kMostFailures = 2;
constexpr int kMostSends = 5;       // A line may drop by chance, but not five times under the same request.
constexpr double kAfterGarble = 2;  // seconds in which the reply can still show that it wasn't the damaged one
constexpr double kShunned = 60;     // seconds
// Errors of our own, after those of the socket.
constexpr const char *kNoAnswer = "104", *kTooLong = "105";

constexpr int kMostOutdated = 3;  // After so many answers a reading takes the next one, or steady pushes would stop it.

void NoteTotals(const JsonNode& push, JsonNode& totals) {
  for (const char* list : {"add", "subtract"}) {
    for (const JsonNode& total : push[list].Items()) {
      if (!totals) totals = JsonNode::NewList();
      totals.Add(total);
    }
  }
}

JsonNode ErrorEvent(std::string_view route, std::string_view code) { return {{"route", route}, {"msgErr", code}}; }

}  // namespace

bool ReconnectObject::IsStuck() const {
  return !isUnknown && (timesFailed >= kMostFailures || timesSent >= kMostSends);
}

GameClient& GameClient::Instance() {
  static GameClient client;
  return client;
}

GameClient::GameClient()
    : _host(gateHost()),
      _port(gatePort.Int()),
      _http(gateScheme()),
      _apidomain(webApi()),
      makeTransport([] { return std::make_unique<WebTransport>(); }),
      duper(std::make_shared<DuperLogger>()),
      reconnector(std::make_unique<Reconnector>(*this)) {}

GameClient::~GameClient() = default;

std::string GameClient::GetHostUrl() const { return fmt::format("{}://{}:{}", _http, _host, _port); }

void GameClient::Connect(Entry asked) {
  if (_host.empty()) return;
  if (_connected) disconnect();
  if (session != PlayerSession::Number()) {
    session = PlayerSession::Number();
    PlayerSession::AtEnd([client = Ref<GameClient>(this)] {
      if (client) client->Logout();
    });
  }
  entry = std::move(asked);
  Open(_host, _port, Stage::Gate);
}

void GameClient::Open(const std::string& host, int port, Stage next) {
  Drop();
  stage = next;
  _client = std::make_shared<QuillonClientIO>(
      fmt::format("{}://{}:{}", _http, host, port), makeTransport(), duper,
      QuillonClientIO::Listener{
          .Opened = [this] { Opened(); },
          .Lost = [this] { Lost(); },
          .Closed = [this] { Ended(ErrorEvent("CLOSED", "")); },
          .Error = [this](const std::string& code) { Ended(ErrorEvent("ERROR", code)); },
          .Garbled = [this] { Garbled(); },
          .Push = [this](const std::string& route, const JsonNode& body) { Deliver(route, body); },
      });
  _client->init();
}

// A line that came back by itself has to be admitted again, too.
void GameClient::Opened() {
  const bool isGate = stage == Stage::Gate;
  JsonNode body = {{"token", token.value_or("")}, {"v", currentVersion}};
  if (!isGate) body.Set("serverGame", areaId);
  entryDue = Clock::Real() + kEntryLimit;
  _client->request(isGate ? kGateRoute : kEntryRoute, body,
                   [this, isGate](const JsonNode& reply) { ReadAdmission(isGate, reply); });
}

void GameClient::ReadAdmission(bool isGate, const JsonNode& reply) {
  entryDue.reset();
  if (!reply) return Ended(ErrorEvent("ERROR", kNoAnswer));
  if (isGate) return ReadGate(reply);
  reply["code"].Int() == kAgreed ? Admit() : Ended(reply);
}

void GameClient::ReadGate(const JsonNode& reply) {
  const int code = reply["code"].Int();
  if (code == kAgreed) return Open(reply["host"].Text(), reply["port"].Int(), Stage::Connector);
  if (code != kLoginOver || !logOut) return Ended(reply);
  Drop();
  logOut(RefusalText(reply));
}

void GameClient::Admit() {
  stage = Stage::Admitted;
  _connected = true;
  ++admission;
  _client->Admitted();
  reconnector->Admitted();
  const bool isBack = std::exchange(wasAdmitted, true);
  // What has lost its only answer goes to the end of the list, behind all that the stores now read anew.
  std::list<std::shared_ptr<ReconnectObject>> lost;
  for (const auto& object : std::list(reconnectList)) {
    if (!*object->hasLeft || object->isUnknown || Harmless::KindOf(object->route)) continue;
    object->isUnknown = true;
    reconnectList.remove(object);
    lost.push_back(object);
  }
  if (!lost.empty()) shunned.clear();  // Only a reading can tell what has become of the lost ones.
  const auto tell = std::exchange(entry, {}).OnConnected;
  if (tell) Guarded("an entry", [&] { tell("Connected"); });
  if (isBack) NotificationCenter::PostNotification(this, NT::ON_GAME_LOGIN);
  if (!isHeld) SendPending();
  if (isBack) Guarded("reading anew", [this] { cameBack(); });
  if (wasAdmitted) reconnectList.splice(reconnectList.end(), lost);  // A callback above may have logged the player out.
  EndUnknown();
}

std::string GameClient::RefusalText(const JsonNode& error) {
  if (std::string words = error["mess"].Text(); !words.empty()) return words;
  const std::string key = fmt::format("login_error_{}", error["code"].Int());
  return Text(TextTable::Has(key) ? key : "msg_ko_ket_noi_duoc_may_chu");
}

void GameClient::Lost() { stage = Stage::Connector; }

// Each line and each attempt that ends by itself ends here, and one of the two hears of it.
void GameClient::Ended(const JsonNode& error) {
  Drop();
  if (const auto tell = std::exchange(entry, {}).OnConnectError) tell(error);
  else reconnector->Failed(error);
}

bool GameClient::IsAway() const {
  return !_connected && !entry.OnConnectError && token && reconnectAction2 && (wasAdmitted || !reconnectList.empty());
}

// The connection may be the one that is calling, so it goes a little later.
void GameClient::Drop() {
  stage = Stage::Idle;
  _connected = false;
  entryDue.reset();
  const auto old = std::exchange(_client, nullptr);
  if (!old) return;
  old->disconnect();
  MainQueue::Post([old] {});
}

void GameClient::disconnect() {
  if (!_connected) return;
  Drop();
  NotificationCenter::PostNotification(this, NT::ON_GAME_LOGOUT);
}

// What began before the network came back may lead nowhere, so it begins anew. But a request that may not be sent again
// keeps its line, which may still bring the answer.
void GameClient::Renew() {
  const auto isSentOnce = [this](const auto& object) {
    return IsUnderWay(*object) && !Harmless::KindOf(object->route);
  };
  if (entry.OnConnectError || (IsAdmitted() && std::ranges::any_of(reconnectList, isSentOnce))) return;
  Drop();
}

void GameClient::slient_disconnect() {
  entry = {};
  Drop();
}

void GameClient::Logout() {
  token.reset();
  reconnectAction2 = {};
  disconnect();
  slient_disconnect();
  reconnectList.clear();
  shunned.clear();
  isHeld = wasAdmitted = false;
  reconnector->Forget();
}

void GameClient::request(std::string_view route, JsonNode params, Callback callback, bool compress) {
  request({std::string(route), std::move(params), std::move(callback), compress});
}

void GameClient::request(ReconnectObject asked) {
  if (!asked.msg) asked.msg = JsonNode::NewObject();
  if (Harmless::KindOf(asked.route) == Harmless::Reading) asked.question = asked.route + asked.msg.Write();
  const auto object = std::make_shared<ReconnectObject>(std::move(asked));
  reconnectList.push_back(object);
  if (stage == Stage::Admitted && !isHeld) Send(object);
}

void GameClient::SendPending() {
  isHeld = false;
  for (const auto& object : std::list(reconnectList)) {
    if (stage != Stage::Admitted) return;
    if (object->sentOn == admission || object->isUnknown) continue;
    if (!object->IsStuck()) {
      Send(object);
    } else if (object->isAwaited) {
      Ended(ErrorEvent("ERROR", kNoAnswer));
    } else {
      shunned[object->route] = Clock::Real() + kShunned;
      Finish(object, ErrorEvent("ERROR", kNoAnswer));
    }
  }
  EndUnknown();
}

void GameClient::Send(const std::shared_ptr<ReconnectObject>& object) {
  // Stores read anew after each broken line, so a reading that breaks it would do so for ever.
  const auto until = shunned.find(object->route);
  if (!object->isAwaited && until != shunned.end() && Clock::Real() < until->second)
    return Finish(object, ErrorEvent("ERROR", kNoAnswer));
  object->sentOn = admission;
  object->order = ++sends;
  object->isOutdated = false;
  if (object->IsReading()) object->hasLeft = std::make_shared<std::atomic<bool>>(false);
  // The time that it stands in line behind the others doesn't count.
  const double limit = Harmless::KindOf(object->route) ? kReplyLimit : kOnlyReplyLimit;
  object->due = Clock::Real() + limit + QuillonClient::Client::kPace * static_cast<double>(reconnectList.size());
  const bool isFirst = ++object->timesSent == 1;
  const auto answered = [this, object](const JsonNode& body) {
    if (body) Answered(object, body);
    else object->due = Clock::Real();
  };
  if (_client->request(object->route, object->msg, answered, isFirst && object->compress, object->hasLeft)) return;
  LogError("a request can't be sent, its route is too long: {}", object->route);
  Finish(object, ErrorEvent("ERROR", kTooLong));
}

void GameClient::Answered(const std::shared_ptr<ReconnectObject>& object, const JsonNode& body) {
  if (onDeltas) Guarded(object->route, [&] { onDeltas(body); });
  // The oldest is mostly the first. One that is gone was served by a newer answer.
  if (std::ranges::find(reconnectList, object) == reconnectList.end()) return;
  const bool isRefusal = object->isRefusal && object->isRefusal(body);
  const bool isRepeat = object->timesSent > 1 && Harmless::KindOf(object->route) == Harmless::Settling;
  if (isRepeat && isRefusal) {
    object->isUnknown = true;
    reconnectList.remove(object);
    reconnectList.push_back(object);
  } else if (!object->IsReading()) {
    Outdate(object->route);
    const bool wasPushed = object->pushedTotals && body.IsObject();
    Finish(object, wasPushed ? body.Clone().Set(kPushedTotals, object->pushedTotals) : body);
  } else if (isRefusal) {
    Finish(object, body);
  } else if (IsChanging(object->route) || (object->isOutdated && object->timesOutdated < kMostOutdated)) {
    ++object->timesOutdated;
    object->timesSent = object->timesFailed = object->sentOn = 0;
    mustReadAgain = true;
  } else {
    Serve(*object, body);
  }
  ReadAgain();
  EndUnknown();
}

// --- An answer to a reading never undoes what has happened since the question was asked ---
//
// Each change reaches the game by an answer or a push. A reading whose way crosses it may or may not know of it, so its
// answer is dropped, and the question is asked again once no change is under way.

bool GameClient::IsUnderWay(const ReconnectObject& object) const {
  return !object.isUnknown && object.sentOn == admission && *object.hasLeft;
}

bool GameClient::IsChanging(std::string_view reading) const {
  return std::ranges::any_of(reconnectList, [&](const auto& object) {
    return !object->IsReading() && IsUnderWay(*object) && MayChange(object->route, reading);
  });
}

void GameClient::Outdate(std::string_view cause) {
  for (const auto& object : reconnectList) {
    if (object->IsReading() && IsUnderWay(*object)) object->isOutdated |= MayChange(cause, object->route);
  }
}

// The answer also serves those who have asked the same before. Their own answers can only be older.
void GameClient::Serve(const ReconnectObject& answered, const JsonNode& body) {
  for (const auto& object : std::list(reconnectList)) {
    const bool isServed = object->question == answered.question && object->order > 0 && object->order <= answered.order;
    if (!isServed || !std::ranges::count(reconnectList, object)) continue;
    Finish(object, object.get() == &answered ? body : body.Clone());  // who asked may keep it, and change it
  }
}

void GameClient::ReadAgain() {
  const auto waits = [](const auto& object) { return object->timesOutdated > 0 && object->sentOn == 0; };
  if (!mustReadAgain) return;
  mustReadAgain = std::ranges::any_of(reconnectList, waits);
  for (const auto& object : std::list(reconnectList)) {
    if (stage != Stage::Admitted || isHeld) return;
    if (!waits(object) || IsChanging(object->route)) continue;
    const bool isAsked = std::ranges::any_of(reconnectList, [&](const auto& other) {
      return other->question == object->question && other->sentOn == admission && !other->isOutdated;
    });
    if (!isAsked) Send(object);
  }
}

void GameClient::EndUnknown() {
  while (!isHeld && !reconnectList.empty() && reconnectList.front()->isUnknown) {
    const auto object = reconnectList.front();
    reconnectList.pop_front();
    if (object->unknown) Guarded(object->route, object->unknown);
    else if (object->defaultCallback)
      Guarded(object->route, [&] { object->defaultCallback(ErrorEvent("ERROR", kNoAnswer)); });
    endedUnknown();
  }
}

void GameClient::Finish(const std::shared_ptr<ReconnectObject>& object, const JsonNode& body) {
  const auto found = std::ranges::find(reconnectList, object);  // mostly the first
  if (found != reconnectList.end()) reconnectList.erase(found);
  if (object->defaultCallback) Guarded(object->route, [&] { object->defaultCallback(body); });
}

// Replies mostly come in the order of their requests, so the damaged one probably belonged to the oldest.
void GameClient::Garbled() {
  const double soon = Clock::Real() + kAfterGarble;
  if (entryDue) entryDue = std::min(*entryDue, soon);
  else if (!reconnectList.empty()) reconnectList.front()->due = std::min(reconnectList.front()->due, soon);
}

void GameClient::CheckReplies() {
  const double now = Clock::Real();
  bool isBroken = entryDue && now >= *entryDue;
  for (const auto& object : reconnectList) {
    if (stage != Stage::Admitted || object->isUnknown || object->sentOn != admission || now < object->due) continue;
    LogWarning("no answer to {}", object->route);
    ++object->timesFailed;
    isBroken = true;
  }
  if (isBroken) Ended(ErrorEvent("ERROR", kNoAnswer));
}

bool GameClient::IsAwaited() const { return std::ranges::any_of(reconnectList, &ReconnectObject::isAwaited); }

bool GameClient::IsStuck() const {
  return std::ranges::any_of(reconnectList, [](const auto& object) { return object->isAwaited && object->IsStuck(); });
}

void GameClient::ForgiveFailures() {
  for (const auto& object : reconnectList) {
    object->timesFailed = 0;
    object->timesSent = std::min(object->timesSent, 1);
  }
}

void GameClient::notify(std::string_view route, JsonNode params) {
  if (stage == Stage::Admitted) _client->notify(route, params);
}

void GameClient::on(std::string_view route, const Referable* owner, Callback handler) {
  const auto guarded = [name = std::string(route), handler = std::move(handler)](const JsonNode& body) {
    Guarded(name, [&] { handler(body); });
  };
  pushes[std::string(route)].Add(owner, guarded, "push");
}

void GameClient::Deliver(const std::string& route, const JsonNode& body) {
  if (route == "onotherlogin") {
    if (logOut) logOut(Text("msg_tai_khoan_da_dang_nhap_tren_thiet_bi_khac"));
    return;
  }
  Outdate(route);
  for (const auto& object : reconnectList) {
    if (!object->IsReading() && IsUnderWay(*object)) NoteTotals(body, object->pushedTotals);
  }
  if (const auto found = pushes.find(route); found != pushes.end()) found->second(body);
  else LogInfo("nobody waits for the push {}", route);
}

void GameClient::Update() {
  if (const auto client = _client) client->Update();
  CheckReplies();
  reconnector->Update();
}
