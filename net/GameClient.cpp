#include "net/GameClient.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"
#include "engine/Log.h"
#include "engine/files/Settings.h"
#include "engine/text/TextTable.h"
#include "net/DuperLogger.h"
#include "net/QuillonClientIO.h"
#include "net/Routes.h"
#include "net/WebTransport.h"

namespace {

const Setting gateHost("gate-host", "", "the game's gate server; none for practice");
const Setting gatePort("gate-port", "443", "its port");
const Setting gateScheme("gate-scheme", "https", "https, or http for a server on this machine");
const Setting webApi("web-api", "", "the operator's web API: https://host");

JsonNode ErrorEvent(std::string_view route, std::string_view code) { return {{"route", route}, {"msgErr", code}}; }

}  // namespace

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
      duper(std::make_shared<DuperLogger>()) {}

GameClient::~GameClient() = default;

std::string GameClient::GetHostUrl() const { return fmt::format("{}://{}:{}", _http, _host, _port); }

void GameClient::Connect() {
  if (_host.empty()) return;
  if (_connected) disconnect();
  if (session != PlayerSession::Number()) {
    session = PlayerSession::Number();
    PlayerSession::AtEnd([client = Ref<GameClient>(this)] {
      if (client) client->Logout();
    });
  }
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
          .Closed = [this] { Closed(); },
          .Error = [this](const std::string& code) { Failed(code); },
          .Push = [this](const std::string& route, const JsonNode& body) { Deliver(route, body); },
      });
  _client->init();
}

// A line that came back by itself has to be admitted again, too.
void GameClient::Opened() {
  const bool isGate = stage == Stage::Gate;
  JsonNode body = {{"token", token.value_or("")}, {"v", currentVersion}};
  if (!isGate) body.Set("serverGame", areaId);
  _client->request(isGate ? kGateRoute : kEntryRoute, body,
                   [this, isGate](const JsonNode& reply) { isGate ? ReadGate(reply) : ReadEntry(reply); });
}

void GameClient::ReadGate(const JsonNode& reply) {
  if (reply["code"].Int() != 200) return Refuse(reply);
  Open(reply["host"].Text(), reply["port"].Int(), Stage::Connector);
}

void GameClient::ReadEntry(const JsonNode& reply) {
  if (reply["code"].Int() != 200) return Refuse(reply);
  stage = Stage::Admitted;
  _connected = true;
  ++admission;
  if (const auto callback = connectedCallback) callback("Connected");
  if (!isHeld) SendPending();
}

void GameClient::Refuse(const JsonNode& reply) {
  Drop();
  if (const auto callback = connectErrorCallback) return callback(reply);
  ComeBack();
}

void GameClient::Lost() {
  if (stage == Stage::Admitted) stage = Stage::Connector;
}

void GameClient::Closed() {
  const bool wasEntering = !_connected;
  Drop();
  if (wasEntering) {
    if (const auto callback = connectErrorCallback) callback(ErrorEvent("CLOSED", ""));
  } else {
    ComeBack();
  }
}

// When somebody waits for a reply. Otherwise the next request starts the way back.
void GameClient::ComeBack() {
  if (!reconnectList.empty() && token && reconnectAction2) reconnectAction2(nullptr);
}

void GameClient::Failed(const std::string& code) {
  Drop();
  if (const auto callback = connectErrorCallback) return callback(ErrorEvent("ERROR", code));
  if (reconnectAction2) reconnectAction2(nullptr);
}

// The connection may be the one that is calling, so it goes a little later.
void GameClient::Drop() {
  stage = Stage::Idle;
  _connected = false;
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

void GameClient::slient_disconnect() { Drop(); }

void GameClient::Logout() {
  token.reset();
  reconnectAction2 = {};
  connectedCallback = {};
  connectErrorCallback = {};
  disconnect();
  Drop();
  reconnectList.clear();
  isHeld = false;
}

void GameClient::request(std::string_view route, JsonNode params, Callback callback, bool compress) {
  if (!params) params = JsonNode::NewObject();
  const auto object =
      std::make_shared<ReconnectObject>(std::string(route), std::move(params), std::move(callback), compress);
  reconnectList.push_back(object);
  if (stage == Stage::Admitted) {
    if (!isHeld) Send(object);
  } else if (stage == Stage::Idle && token && reconnectAction2) {
    reconnectAction2(object.get());
  }
}

void GameClient::SendPending() {
  isHeld = false;
  if (stage == Stage::Idle) return ComeBack();
  // A doubled action of the player would be told here: an entry knows whether it had been sent before.
  for (const auto& object : std::list(reconnectList)) {
    if (stage != Stage::Admitted) return;
    if (object->sentOn != admission) Send(object);
  }
}

void GameClient::Send(const std::shared_ptr<ReconnectObject>& object) {
  object->sentOn = admission;
  const bool isFirst = !std::exchange(object->wasSent, true);
  const auto answered = [this, object](const JsonNode& body) {
    const auto found = std::find(reconnectList.begin(), reconnectList.end(), object);  // mostly the first
    if (found != reconnectList.end()) reconnectList.erase(found);
    if (onDeltas) onDeltas(body);
    if (object->defaultCallback) object->defaultCallback(body);
  };
  if (_client->request(object->route, object->msg, answered, isFirst && object->compress)) return;
  LogError("a request can't be sent, its route is too long: {}", object->route);
  answered(ErrorEvent("ERROR", "105"));
}

void GameClient::notify(std::string_view route, JsonNode params) {
  if (stage == Stage::Admitted) _client->notify(route, params);
}

void GameClient::on(std::string_view route, const Referable* owner, Callback handler) {
  pushes[std::string(route)].Add(owner, std::move(handler), "push");
}

void GameClient::Deliver(const std::string& route, const JsonNode& body) {
  if (route == "onotherlogin") {
    if (logOut) logOut(Text("msg_tai_khoan_da_dang_nhap_tren_thiet_bi_khac"));
    return;
  }
  if (const auto found = pushes.find(route); found != pushes.end()) found->second(body);
  else LogInfo("nobody waits for the push {}", route);
}

void GameClient::Update() {
  if (const auto client = _client) client->Update();
}
