#pragma once
// What the gate and the connector said about telemetry: the broker, and where the player is.

#include <string>

struct ConfigLog {
  bool HasBroker() const { return !hostLog.empty() && portLog != 0 && !routerLog.empty(); }
  // Records are made while there is a broker, or while the gate may still name one.
  bool IsWanted() const { return isLog && (HasBroker() || !hasGateAnswered); }

  bool hasGateAnswered = false;
  std::string hostLog;
  int portLog = 0;
  std::string routerLog;  // the topic
  bool isLog = true;
  std::string _ip, _city, _country;
  int uid = 0;  // the player's, at the server
};
