#pragma once
// The game's one link to the game server: entry through gate and connector, requests that outlive a dropped line, and
// pushes. It belongs to the main thread, and every callback runs there.

#include <concepts>
#include <functional>
#include <list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Ref.h"
#include "net/Transport.h"

class DuperLogger;
class QuillonClientIO;

// A request from the moment it is made until its reply has come.
struct ReconnectObject {
  std::string route;
  JsonNode msg;
  std::function<void(JsonNode)> defaultCallback;
  bool wasSent = false;  // the server may have done it already
};

class GameClient : public Referable {
 public:
  using Callback = std::function<void(JsonNode)>;

  static GameClient& Instance();
  GameClient();
  ~GameClient();

  // The callback gets the reply's body, after its totals have reached the model. While the line is down the request
  // waits, and is sent when the player is back.
  void request(std::string_view route, JsonNode params, Callback callback = {}, bool compress = false);
  template <std::invocable<JsonNode> Callable>
  void request(std::string_view route, Callable callback) {
    request(route, JsonNode(), Callback(std::move(callback)));
  }
  void notify(std::string_view route, JsonNode params = {});  // no reply; lost while the line is down

  // A push reaches one handler of each owner, as long as the owner lives. It holds for every later connection too.
  void on(std::string_view route, const Referable* owner, Callback handler);

  bool connected() const { return _connected; }  // admitted; stays true while a dropped line comes back by itself

  // Entry. Both callbacks stay until they are replaced; an error is a refusal's body or {"route":"ERROR","msgErr":code}.
  void OnConnected(std::function<void(std::string)> callback) { connectedCallback = std::move(callback); }
  void OnConnectError(Callback callback) { connectErrorCallback = std::move(callback); }
  void Connect();
  void disconnect();         // tells "OnGameLogout" when the player was in
  void slient_disconnect();  // tells nobody

  std::string GetHostUrl() const;

  void RemoveReconObject(const ReconnectObject* object);
  void ClearRequests();  // at logout: callbacks that are already on their way are dropped too
  void SendPending();    // again, in the order in which they were made
  size_t CountPending() const { return reconnectList.size(); }

  std::optional<std::string> token;  // none after logout
  std::string areaId = "1";          // of the chosen game server
  std::string version;               // of the app

  // Settings.
  std::string _host;
  int _port = 443;
  std::string _http = "https";
  std::string _apidomain;

  // What lies above this floor registers itself here.
  std::function<void(const JsonNode& body)> onDeltas;  // the model: a reply's "add" and "subtract"
  std::function<void(const ReconnectObject*)> reconnectAction2;  // opens the reconnect popup
  std::function<void()> onOtherLogin;  // the account has entered on another device: log out and say so
  std::function<void()> onGameLogout;

  TransportMaker makeTransport;  // the real one unless a test or the practice server puts another here

 private:
  struct Push;

  void EnterConnector(const JsonNode& reply);
  void Admit(const JsonNode& reply);
  void Listen(void (GameClient::*opened)());
  void GateOpened();
  void ConnectorOpened();
  void Lost();
  void Closed();
  void Failed(const JsonNode& event);
  void Refuse(const JsonNode& reply);
  void Drop();
  void Deliver(std::string_view route, const JsonNode& body);
  void Send(ReconnectObject& object, bool compress);

  std::unique_ptr<QuillonClientIO> _client;
  std::unique_ptr<DuperLogger> duper;
  bool _connected = false;
  bool _connecting = false;
  bool admitted = false;  // this line may carry requests
  std::function<void(std::string)> connectedCallback;
  Callback connectErrorCallback;
  std::list<std::shared_ptr<ReconnectObject>> reconnectList;
  std::vector<std::shared_ptr<Push>> pushes;
};
