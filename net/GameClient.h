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
class Reconnector;

// A request from the moment it is made until its reply has come.
struct ReconnectObject {
  std::string route;
  JsonNode msg;
  std::function<void(JsonNode)> defaultCallback;
  bool compress = false;  // the first time only
  // The player waits for it. A request that nobody waits for is given up when the server doesn't answer it.
  bool isAwaited = true;
  int sentOn = 0;       // number of the admission after which it was sent last; 0 while it waits to be sent again
  int timesSent = 0;    // how often it was handed to the socket
  int timesFailed = 0;  // how often its answer was late or damaged
  double due = 0;       // when its answer counts as lost, in Clock::Real() seconds
  // The request was sent, may not be sent again, and its answer is lost. When all requests before it in the list have
  // been answered, `unknown` is called; without that callback, `defaultCallback` gets an error.
  bool isUnknown = false;
  std::function<void()> unknown;
  // Tells whether a reply is a refusal. The refusal of a repeated request may only mean that the first one has worked.
  std::function<bool(const JsonNode&)> isRefusal;
  // Set by the socket's thread: from then on the server may have done it.
  std::shared_ptr<std::atomic<bool>> hasLeft = std::make_shared<std::atomic<bool>>(false);

  // For a reading. Readings with the same question are served by one answer.
  std::string question;
  int order = 0;            // the number with which it was sent last
  bool isOutdated = false;  // Something has happened since it left, which its answer may not know.
  int timesOutdated = 0;    // how many such answers were dropped
  // For any other request: the totals that pushes have brought since it left.
  JsonNode pushedTotals;

  bool IsStuck() const;
  bool IsReading() const { return !question.empty(); }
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
  // A reading whose answer may be older than what has happened meanwhile is asked again before the callback runs.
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

  // Entry: gate, connector, admission. Whoever asks for it hears how it ends, and nothing of what comes later. An error
  // is the body of a refusal, or {"route":"ERROR","msgErr":code} when there was no answer.
  struct Entry {
    std::function<void(std::string)> OnConnected;
    Callback OnConnectError;  // without it, the Reconnector tries again
  };
  void Connect(Entry asked = {});
  static std::string RefusalText(const JsonNode& error);  // what the player reads of it
  void Renew();                                           // for the Reconnector, when the network is back
  void disconnect();                                      // posts "OnGameLogout" when the player was in
  void slient_disconnect();                               // tells nobody
  void Logout();                                          // runs by itself when the player's session ends
  std::string GetHostUrl() const;

  // There should be a line and is none, and no screen cares for it: the player is in, or something was asked for.
  bool IsAway() const;
  bool IsIdle() const { return stage == Stage::Idle; }          // no line, and none on its way
  bool IsAdmitted() const { return stage == Stage::Admitted; }  // the line is open, and the player is in
  Reconnector& WayBack() { return *reconnector; }

  // The requests that have no reply yet. After each admission, those that were never sent and the harmless ones go out
  // in their order. HoldPending keeps them back until SendPending, while the reconnect popup is open.
  const std::list<std::shared_ptr<ReconnectObject>>& Pending() const { return reconnectList; }
  void HoldPending() { isHeld = true; }
  void SendPending();
  bool IsAwaited() const;  // the player waits for one of them
  // The player waits for a request that has failed too often. It isn't sent again until ForgiveFailures is called.
  bool IsStuck() const;
  void ForgiveFailures();

  // The player was admitted again after a lost connection. Stores listen through ReadAnew (Ask.h).
  Signal<> cameBack;
  // A request has ended as unknown. This is for code that waits for the effect of somebody else's request.
  Signal<> endedUnknown;

  std::optional<std::string> token;  // none after a logout
  std::string areaId = "1";          // the chosen game server
  std::string currentVersion;        // of the app

  // Where the gate listens.
  std::string _host;
  int _port;
  std::string _http;
  std::string _apidomain;  // the operator's web API: "https://host"

  // The higher floors set these functions when the game starts.
  std::function<void(const JsonNode& body)> onDeltas;  // the model takes a reply's "add" and "subtract"
  // Opens the reconnect popup, unless there is one; none after a logout. Called each frame while the player waits.
  std::function<void()> reconnectAction2;
  std::function<void(std::string why)> logOut;  // back to the start screen, which tells the player why

  TransportMaker makeTransport;  // the real network, unless tests or the practice server put another here
  void Update();                 // once a frame: ends the waits that are over, and brings a lost line back

 private:
  enum class Stage { Idle, Gate, Connector, Admitted };

  void Open(const std::string& host, int port, Stage next);
  void Opened();
  void ReadAdmission(bool isGate, const JsonNode& reply);
  void ReadGate(const JsonNode& reply);
  void Admit();
  void Lost();
  void Ended(const JsonNode& error);
  void Garbled();
  void CheckReplies();
  void Finish(const std::shared_ptr<ReconnectObject>& object, const JsonNode& body);
  void Answered(const std::shared_ptr<ReconnectObject>& object, const JsonNode& body);
  bool IsUnderWay(const ReconnectObject& object) const;
  bool IsChanging(std::string_view reading) const;
  void Outdate(std::string_view cause);
  void Serve(const ReconnectObject& answered, const JsonNode& body);
  void ReadAgain();
  void EndUnknown();
  void Deliver(const std::string& route, const JsonNode& body);
  void Send(const std::shared_ptr<ReconnectObject>& object);
  void Drop();

  std::shared_ptr<QuillonClientIO> _client;
  std::shared_ptr<DuperLogger> duper;
  Stage stage = Stage::Idle;
  bool _connected = false;
  bool isHeld = false;
  int admission = 0;  // its number; requests are sent once after each
  int sends = 0;
  bool mustReadAgain = false;  // An answer was dropped, and its question waits to be asked again.
  bool wasAdmitted = false;    // in this login
  std::optional<double> entryDue;
  // The login at whose end this client has arranged to log out.
  int session = -1;
  Entry entry;  // the one that is under way, when a screen has asked for it
  const std::unique_ptr<Reconnector> reconnector;
  std::list<std::shared_ptr<ReconnectObject>> reconnectList;
  // Background routes that broke the connection each time, with the time until which they aren't sent.
  std::map<std::string, double> shunned;
  std::map<std::string, Signal<const JsonNode&>, std::less<>> pushes;
};
