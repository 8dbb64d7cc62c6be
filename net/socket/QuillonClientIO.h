#pragma once
// Requests and replies on one connection: ids, frames, and what belongs to which. The socket's thread reads the
// messages; everything else, and every callback, is on the main thread.

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/JsonNode.h"
#include "engine/Ref.h"
#include "net/socket/Client.h"

class DuperLogger;
class RequestRecords;

class QuillonClientIO : public Referable {
 public:
  using Callback = std::function<void(JsonNode body)>;  // none when the reply is damaged

  struct Listener {
    std::function<void()> Opened;
    std::function<void()> Lost;    // the line dropped and tries to come back; replies on their way are lost
    std::function<void()> Closed;  // for good
    std::function<void(std::string code)> Error;
    std::function<void()> Garbled;  // a message that can't be read: it may have been a reply
    std::function<void(std::string route, JsonNode body)> Push;
  };

  QuillonClientIO(std::string url, std::unique_ptr<Transport> transport, std::shared_ptr<DuperLogger> duper,
                  Listener listener);
  ~QuillonClientIO();

  void init();
  // False when it can't be written as a frame. The body gets the member "timestamp".
  bool request(std::string_view route, JsonNode& body, Callback callback, bool compress = false,
               QuillonClient::Departure departure = {});
  void notify(std::string_view route, const JsonNode& body);
  void Admitted() { socket.Admitted(); }
  void disconnect();  // nothing is called any more
  void Update() { socket.Update(); }

 private:
  QuillonClient::ClientEvents Events();
  bool sendMessage(int id, std::string_view route, const JsonNode& body, bool compress,
                   QuillonClient::Departure departure = {});
  void processMessage(const JsonNode& message);
  void InvokeCallBack(int id, const JsonNode& body);

  std::shared_ptr<RequestRecords> records;
  Listener listener;
  QuillonClient::Client socket;
  int opening = 0;
  int reqId = 0;
  std::map<int, Callback> callBackMap;
  bool over = false;
};
