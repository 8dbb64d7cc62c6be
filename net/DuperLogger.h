#pragma once
// Telemetry: records of handshakes and requests, published to the MQTT broker that the gate names. Records wait until
// the gate has answered, and none are made when it names no broker. Failures here are ignored. All of it may be called
// on any thread.

#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>

#include "engine/JsonNode.h"
#include "engine/network/Mqtt.h"
#include "net/ConfigLog.h"

// One handshake of a connection. Times are UTC milliseconds; 0 for what didn't happen.
struct LogConnection {
  std::string method = "init";
  int64_t _startTimeHandShake = 0;
  int64_t _startTimeHandShakeDownload = 0;
  std::string _handshakeRequest;
  int64_t _endTimeHandShakeDownload = 0;
  bool _handShakeDownloadSuccess = false;
  int64_t _startTimeHandShakeSocketIO = 0;
  int64_t _endTimeHandShakeSocketIO = 0;
  bool _handShakeSocketIOSuccess = false;
  std::string websocketConnect;
  int64_t _endTimeHandShake = 0;
  std::string error;

  std::string getLog(const ConfigLog& config) const;
};

// One request and its reply.
struct LogRequest {
  std::string router;
  std::string request;
  std::string response;
  int64_t _startTime = 0;
  int64_t _endTime = 0;
  std::string error;

  std::string getLog(const ConfigLog& config) const;
};

// JSON without the members that hold a token or a password, at any depth.
JsonNode WithoutSecrets(const JsonNode& node);

class DuperLogger {
 public:
  void send(const LogConnection& record);
  void send(const LogRequest& record);

  void ReadGate(const JsonNode& reply);       // the broker and the place: the first that is complete counts
  void ReadConnector(const JsonNode& reply);  // the player

  ConfigLog Config() const;

 private:
  mutable std::mutex lock;
  ConfigLog config;
  Mqtt mqtt;
};

// The open requests of one connection.
class RequestRecords {
 public:
  explicit RequestRecords(std::shared_ptr<DuperLogger> to) : duper(std::move(to)) {}
  void Open(int id, std::string_view route, const JsonNode& body);
  void Close(const JsonNode& message);  // every message that arrives; also reads what the entry replies tell

 private:
  std::shared_ptr<DuperLogger> duper;
  std::mutex lock;
  std::map<int, LogRequest> open;
};
