/*
 * Pairs requests with their replies by id, turns each pair into JSON without secrets and publishes
 * it, as it does with handshakes. RequestRecords keeps the unfinished records. A successful gate
 * or entry reply first goes to DuperLogger, which learns the broker, the place and the player from
 * it; only then is the record written, so it already carries them. Each class has a lock of its
 * own, which isn't held while a record is written or published, or while the broker is being
 * connected to.
 */
#include "net/DuperLogger.h"

#include "engine/Clock.h"
#include "net/Routes.h"

namespace {

// Ignores case by setting bit 0x20 in the text's letters, so 'T' (0x54) becomes 't' (0x74). The
// word itself isn't changed and has to be given in small letters.
bool Contains(std::string_view text, std::string_view word) {
  const auto same = [](char a, char b) { return (a | 0x20) == b; };
  return std::search(text.begin(), text.end(), word.begin(), word.end(), same) != text.end();
}

bool IsSecret(std::string_view name) { return Contains(name, "token") || Contains(name, "password"); }

JsonNode TextOrNull(const std::string& text) { return text.empty() ? JsonNode() : JsonNode(text); }

// A port out of range leaves the config as it was. With a valid port all fields are stored even if
// host or router is empty; the result is then false, and a later reply may overwrite them.
bool ReadBroker(const JsonNode& qos, ConfigLog& config) {
  const int port = qos["port"].Int();
  if (port <= 0 || port > 65535) return false;
  config.hostLog = qos["host"].Text();
  config.portLog = port;
  config.routerLog = qos["router"].Text();
  const std::string log = qos["log"].Text();
  // Only the four letters "true", in any case, turn logging on. Anything else, a missing text
  // included, turns it off.
  config.isLog = log.size() == 4 && Contains(log, "true");
  return config.HasBroker();
}

void AddPlace(JsonNode& record, const ConfigLog& config) {
  record.Set("ip", config._ip).Set("city", config._city).Set("country", config._country);
}

}  // namespace

JsonNode WithoutSecrets(const JsonNode& node) {
  if (node.IsList()) {
    JsonNode list = JsonNode::NewList();
    for (const JsonNode& item : node.Items()) list.Add(WithoutSecrets(item));
    return list;
  }
  if (!node.IsObject()) return node;
  JsonNode object = JsonNode::NewObject();
  for (const auto& [key, value] : node.Members()) {
    // A secret member goes with all that is below it, and part of a name is enough: "access_token"
    // is dropped like "token".
    if (!IsSecret(key.View())) object.Set(key.View(), WithoutSecrets(value));
  }
  return object;
}

std::string LogConnection::getLog(const ConfigLog& config) const {
  JsonNode record = JsonNode::NewObject();
  record.Set("name", "log_client_handshake")
      .Set("method", method)
      .Set("action", "")
      .Set("_startTimeHandShake", _startTimeHandShake)
      .Set("_startTimeHandShakeDownload", _startTimeHandShakeDownload)
      .Set("_handshakeRequest", _handshakeRequest)
      .Set("_endTimeHandShakeDownload", _endTimeHandShakeDownload)
      .Set("_handShakeDownloadSuccess", _handShakeDownloadSuccess)
      .Set("_startTimeHandShakeSocketIO", _startTimeHandShakeSocketIO)
      .Set("_endTimeHandShakeSocketIO", _endTimeHandShakeSocketIO)
      .Set("_handShakeSocketIOSuccess", _handShakeSocketIOSuccess)
      .Set("websocketConnect", websocketConnect)
      .Set("_endTimeHandShake", _endTimeHandShake)
      .Set("_timeProcess", _endTimeHandShake - _startTimeHandShake)
      .Set("_time", Clock::UtcMilliseconds())
      .Set("error", error);
  AddPlace(record, config);
  return record.Write();
}

std::string LogRequest::getLog(const ConfigLog& config) const {
  JsonNode record = JsonNode::NewObject();
  record.Set("name", "log_client_request")
      .Set("token", JsonNode())
      .Set("uid", config.uid)
      .Set("action", "sendMessage")
      .Set("router", router)
      .Set("request", request)
      .Set("response", response)
      .Set("_startTime", _startTime)
      .Set("_endTime", _endTime)
      .Set("_processTime", _endTime - _startTime)
      .Set("_time", Clock::UtcMilliseconds())
      .Set("error", TextOrNull(error));
  AddPlace(record, config);
  return record.Write();
}

void DuperLogger::send(const LogConnection& record) {
  // Works on a copy of the config, so the lock is free again before the record is written and
  // published.
  if (const ConfigLog now = Config(); now.IsWanted()) mqtt.Publish(record.getLog(now));
}
void DuperLogger::send(const LogRequest& record) {
  if (const ConfigLog now = Config(); now.IsWanted()) mqtt.Publish(record.getLog(now));
}

ConfigLog DuperLogger::Config() const {
  const std::lock_guard guard(lock);
  return config;
}

void DuperLogger::ReadGate(const JsonNode& reply) {
  const JsonNode& geo = reply["geo_info"];
  bool isNew;
  ConfigLog now;
  {
    const std::lock_guard guard(lock);
    config.hasGateAnswered = true;
    // Once a complete broker is stored, the reply's "qos" isn't read any more. As this is decided
    // under the lock, only one of several threads gets isNew and connects.
    isNew = !config.HasBroker() && ReadBroker(reply["qos"], config);
    // The three are replaced together until none is empty, so they don't mix the places of two
    // replies.
    if (config._ip.empty() || config._city.empty() || config._country.empty()) {
      config._ip = geo["ip"].Text();
      config._city = geo["city"].Text();
      config._country = geo["country"].Text();
    }
    now = config;
  }
  if (isNew && now.isLog) mqtt.Connect(now.hostLog, now.portLog, now.routerLog);
}

void DuperLogger::ReadConnector(const JsonNode& reply) {
  const std::lock_guard guard(lock);
  // A uid of 0 keeps the one known before.
  if (const int uid = reply["uid"].Int()) config.uid = uid;
}

void RequestRecords::Open(int id, std::string_view route, const JsonNode& body) {
  // Asks for isLog alone, not IsWanted: without a broker the record is still needed, because Close
  // recognises a gate reply by its route.
  if (id == 0 || !duper->Config().isLog) return;  // A notify has no reply that would close its record.
  LogRequest record;
  record.router = route;
  record.request = WithoutSecrets(body).WriteForServer();
  record._startTime = Clock::UtcMilliseconds();
  const std::lock_guard guard(lock);
  open[id] = std::move(record);
}

void RequestRecords::Close(const JsonNode& message) {
  // Pushes carry no id and close nothing.
  if (!message.Has("id")) return;
  LogRequest record;
  {
    const std::lock_guard guard(lock);
    const auto found = open.find(message["id"].Int());
    if (found == open.end()) return;
    record = std::move(found->second);
    open.erase(found);
  }
  const JsonNode& body = message["body"];
  // Has to come before IsWanted and send, since this reply may name the broker that its own record
  // goes to.
  if (body["code"].Int() == 200 && record.router == kGateRoute) duper->ReadGate(body);
  if (body["code"].Int() == 200 && record.router == kEntryRoute) duper->ReadConnector(body);
  // Without a broker the record ends here, before the whole reply is copied into it.
  if (!duper->Config().IsWanted()) return;
  record._endTime = Clock::UtcMilliseconds();
  if (message.Has("body")) {
    record.response = WithoutSecrets(body).Write();
  } else {
    record.error = "Not found body response";
  }
  duper->send(record);
}
