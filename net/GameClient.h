#pragma once
// The game's one link to the game server: entry through gate and connector, requests that outlive a dropped line, and
// pushes. It belongs to the main thread, and every callback runs there.

#include <atomic>
#include <concepts>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/JsonNode.h"
#include "engine/Ref.h"
#include "engine/Signal.h"
#include "net/socket/Transport.h"

class DuperLogger;
class QuillonClientIO;

// A request from the moment it is made until its reply has come.
struct ReconnectObject {
  std::string route;
  JsonNode msg;
  std::function<void(JsonNode)> defaultCallback;
  bool compress = false;  // the first time only
  bool isAwaited = true;  // by the player. One that isn't is given up when the server won't answer it
  int sentOn = 0;         // number of the admission after which it was sent last
  int timesSent = 0;      // to the socket, where it waits for its turn
  int timesFailed = 0;    // without an answer in time, or with a damaged one
  double due = 0;         // of its answer, in Clock::Real() seconds
  // It has left, may not go again, and its answer is lost. It ends with `unknown` once all that was asked before its
  // place in the list has been answered; without that callback, with an error for `defaultCallback`.
  bool isUnknown = false;
  std::function<void()> unknown;
  std::function<bool(const JsonNode&)> isRefusal;  // to a repeat, a refusal may only mean that the first has worked
  // Set by the socket's thread: from then on the server may have done it.
  std::shared_ptr<std::atomic<bool>> hasLeft = std::make_shared<std::atomic<bool>>(false);

  bool IsStuck() const;
};

class GameClient : public Referable {
 public:
  using Callback = std::function<void(JsonNode)>;

  static GameClient& Instance();
  GameClient();
  ~GameClient();

  static constexpr double kEntryLimit = 10, kReplyLimit = 20;  // seconds
  static constexpr double kOnlyReplyLimit = 30;                // for a request that can't be sent again

  // Features use Ask (Ask.h). The callback gets the reply's body, after its totals have reached the model. While the
  // line is down the request waits, and is sent when the player is back. No answer in time counts as a broken line.
  void request(ReconnectObject asked);
  void request(std::string_view route, JsonNode params, Callback callback = {}, bool compress = false);
  template <std::invocable<JsonNode> Callable>
  void request(std::string_view route, Callable callback) {
    request(route, JsonNode(), Callback(std::move(callback)));
  }
  void notify(std::string_view route, JsonNode params = {});  // no reply; lost while the line is down

  // A push reaches one handler of each owner, as long as the owner lives, on this connection and all later ones.
  void on(std::string_view route, const Referable* owner, Callback handler);

  bool connected() const { return _connected; }  // stays true while a dropped line comes back by itself

  // Entry: gate, connector, admission. Both callbacks stay until they are replaced. An error is the body of a refusal,
  // or {"route":"ERROR","msgErr":code} when there was no answer.
  void Connect();
  void OnConnected(std::function<void(std::string)> callback) { connectedCallback = std::move(callback); }
  void OnConnectError(Callback callback) { connectErrorCallback = std::move(callback); }
  static std::string RefusalText(const JsonNode& error);  // what the player reads of it
  void disconnect();                                      // posts "OnGameLogout" when the player was in
  void slient_disconnect();                               // tells nobody
  void Logout();                                          // runs by itself when the player's session ends
  std::string GetHostUrl() const;

  // Requests without a reply. Those that never left and the harmless ones go out, in their order, after every
  // admission; who has to put the game in order first holds them back until SendPending.
  const std::list<std::shared_ptr<ReconnectObject>>& Pending() const { return reconnectList; }
  void HoldPending() { isHeld = true; }
  void SendPending();
  // The player waits for a request that has had its second chance. It gets no more until somebody says so.
  bool IsStuck() const;
  void ForgiveFailures();

  Signal<> cameBack;      // admitted again after a lost line, with or without the popup: stores use ReadAnew (Ask.h)
  Signal<> endedUnknown;  // for those who wait for the effect of a request that is not their own

  std::optional<std::string> token;  // none after a logout
  std::string areaId = "1";          // the chosen game server
  std::string currentVersion;        // of the app

  // Where the gate listens.
  std::string _host;
  int _port;
  std::string _http;
  std::string _apidomain;  // the operator's web API: "https://host"

  // What lies above this floor registers itself here.
  std::function<void(const JsonNode& body)> onDeltas;            // the model takes a reply's "add" and "subtract"
  std::function<void(const ReconnectObject*)> reconnectAction2;  // opens the reconnect popup; none after a logout
  std::function<void(std::string why)> logOut;                   // back to the start screen, which tells the player why

  TransportMaker makeTransport;  // the real network, unless tests or the practice server put another here
  void Update();                 // once a frame: ends the waits that are over

 private:
  enum class Stage { Idle, Gate, Connector, Admitted };

  void Open(const std::string& host, int port, Stage next);
  void Opened();
  void ReadAdmission(bool isGate, const JsonNode& reply);
  void ReadGate(const JsonNode& reply);
  void Admit();
  void Refuse(const JsonNode& reply);
  void Lost();
  void Closed();
  void ComeBack();
  void Garbled();
  void CheckReplies();
  void Finish(const std::shared_ptr<ReconnectObject>& object, const JsonNode& body);
  void Answered(const std::shared_ptr<ReconnectObject>& object, const JsonNode& body);
  void EndUnknown();
  void Failed(const std::string& code);
  void Deliver(const std::string& route, const JsonNode& body);
  void Send(const std::shared_ptr<ReconnectObject>& object);
  void Drop();

  std::shared_ptr<QuillonClientIO> _client;
  std::shared_ptr<DuperLogger> duper;
  Stage stage = Stage::Idle;
  bool _connected = false;
  bool isHeld = false;
  int admission = 0;         // its number; requests are sent once after each
  bool wasAdmitted = false;  // in this login
  std::optional<double> entryDue;
  int session = -1;  // whose end this client waits for
  std::function<void(std::string)> connectedCallback;
  Callback connectErrorCallback;
  std::list<std::shared_ptr<ReconnectObject>> reconnectList;
  std::map<std::string, double> shunned;  // routes that broke the line each time, and until when they are let be
  std::map<std::string, Signal<const JsonNode&>, std::less<>> pushes;
};
