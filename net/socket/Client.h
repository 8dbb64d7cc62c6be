#pragma once
// The socket.io connection to one server: handshake, line, heartbeats, and one attempt to come back after a drop.
// All of it runs on a thread of its own, "socket"; the owner's thread never waits. A client that was closed stays
// closed.

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "net/socket/Transport.h"

class DuperLogger;

namespace QuillonClient {

// Set when a frame is handed to the line. One that still waited for its turn when the line ended has never left.
using Departure = std::shared_ptr<std::atomic<bool>>;

struct SocketIOHandshake {
  static std::optional<SocketIOHandshake> Parse(std::string_view text);  // "id:heartbeat:close:transports"

  std::string SID;
  int HeartbeatTimeout = 0;  // seconds; three quarters of the server's, 0 for none
  int ConnectionTimeout = 0;
  std::vector<std::string> Transports;
};

// Called on the socket thread. Once the client is closed no call begins, but one that is running still ends.
struct ClientEvents {
  // The line is open. Each opening has a number: what was meant for an earlier one is not sent on a later one.
  std::function<void(int opening)> Opened;
  std::function<void(std::string text)> Message;  // the game's own traffic
  std::function<void()> Lost;                     // dropped; the client tries to come back
  std::function<void()> SocketConnectionClosed;   // given up, or ended by the server
  // "101" the line broke, "102" no heartbeat, "103" no connection. The client is closed then: the next line is its
  // owner's business, so that there are never two.
  std::function<void(std::string code)> Error;
};

class Client {
 public:
  static constexpr double kPace = 0.05;  // seconds between two frames: the server's protection

  // `url` is "https://host:port".
  Client(std::string url, std::unique_ptr<Transport> transport, ClientEvents events,
         std::shared_ptr<DuperLogger> duperClient = nullptr);
  ~Client();

  void Connect();  // once
  void Send(std::string_view text, int opening, Departure departure = {});
  // Notes that the server has let the player in. Only such a connection is opened again when it drops.
  void Admitted();
  void Close();
  // Call it once a frame. A local transport has no thread that would notice a time-out.
  void Update();

 private:
  class Worker;
  class Threads;
  std::shared_ptr<Worker> worker;
};

}  // namespace QuillonClient
