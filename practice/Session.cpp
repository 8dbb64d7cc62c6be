/*
 * Answers one client's text messages. Receive parses a message into a Request, Answer asks the
 * server's mischief whether to spoil the exchange, and Handle serves the gate, lets a player in,
 * or passes the route on to the server for the account that Enter has set. Replies and notices go
 * through Send into `outgoing`; Flush sends them when the request is done, or at once if none is
 * being answered. An account points back to its session through `online` and `replaced`, which
 * Leave clears before the session lets go of it.
 */
#include "practice/Session.h"

#include "engine/Log.h"
#include "engine/files/Codec.h"
#include "engine/text/Utf8.h"
#include "practice/Account.h"
#include "practice/Features.h"
#include "practice/Garbled.h"
#include "practice/PracticeServer.h"

namespace {

// Frame types of socket.io that matter here, with the three colons that stand before a text.
constexpr std::string_view kDisconnect = "0::", kConnect = "1::", kHeartbeat = "2::", kText = "3:::";
constexpr std::string_view kPacked = "__datacompress__";

}  // namespace

Session::Session(PracticeServer& server, std::function<void(std::string)> send, std::function<void()> drop)
    : server(server), send(std::move(send)), drop(std::move(drop)) {
  // The parameter of the same name has been moved from, so only the member can be called.
  this->send(std::string(kConnect));
  SendHeartbeats();
}

Session::~Session() { Leave(); }

void Session::Leave() {
  if (!account) return;
  account->state.Set("left_at", UtcMilliseconds());
  // Both functions hold this session's address, so they have to go before it does.
  account->online = {};
  account->replaced = {};
  account = nullptr;
}

void Session::SendHeartbeats() {
  // At 0.4 of the timeout two beats fit into it: with 60 seconds, one every 24. The chain ends at
  // the first beat that finds the session gone.
  server.Later(server.heartbeatTimeout * 0.4, [self = Ref<Session>(this)] {
    if (!self) return;
    self->send(std::string(kHeartbeat));
    self->SendHeartbeats();
  });
}

void Session::Receive(std::string_view message) {
  if (message.starts_with(kDisconnect)) return drop();
  if (!message.starts_with(kText)) return;
  Request request;
  if (!Read(message.substr(kText.size()), request)) return LogWarning("practice: a message that is no request");
  answering = true;
  Answer(request);
  answering = false;
  Flush();
}

// Four characters of id and one of length, each worth a byte, then the route, then the body.
bool Session::Read(std::string_view payload, Request& request) {
  for (int i = 0; i < 4; ++i) {
    if (payload.empty()) return false;
    // The first character is the highest byte: 0, 0, 1, 2 make the id 258.
    request.id = request.id << 8 | (TakeCodePoint(payload) & 0xFF);
  }
  if (payload.empty()) return false;
  const size_t length = TakeCodePoint(payload);
  if (length > payload.size()) return false;
  request.route = payload.substr(0, length);
  request.body = JsonNode::Parse(payload.substr(length));
  if (request.body.Has(kPacked)) {
    const auto packed = DecodeBase64(request.body[kPacked].Text());
    const auto text = packed ? Gunzip(*packed) : std::nullopt;
    // A body that can't be unpacked becomes an empty node, which the last line refuses.
    request.body = text ? JsonNode::Parse(*text) : JsonNode();
  }
  return request.body.IsObject();
}

void Session::Answer(const Request& request) {
  using Kind = Mischief::Kind;
  const Mischief::Trick trick = server.mischief.Next(request.route);
  // These two return before Handle, so the request has no effect. DropLine and DropThenRefuse come
  // after it: what was done stays done, and the client gets no reply.
  if (trick.kind == Kind::StaySilent) return;
  if (trick.kind == Kind::CutLine) return drop();
  JsonNode body = trick.kind == Kind::Refuse ? JsonNode::Parse(trick.refusal) : Handle(request);
  if (trick.kind == Kind::Garble) body = Garbled(body, server.mischief.chance);
  if (request.id == 0) return;  // a notice wants no answer
  switch (trick.kind) {
    case Kind::DropLine:
    case Kind::DropThenRefuse:
      return drop();
    case Kind::Nonsense:
      return outgoing.push_back("<html>502 Bad Gateway</html>");
    case Kind::AnswerLate:
      TellTotals(body);
      return server.Later(trick.seconds, [self = Ref<Session>(this), id = request.id, body] {
        if (self) self->Reply(id, body);
      });
    // One reply goes out here and the same again after the switch.
    case Kind::AnswerTwice:
      Reply(request.id, body);
      break;
    default:
      break;
  }
  Reply(request.id, body);
}

// What has changed is told at once, also when the answer is late. In the answer it would undo what comes in between.
void Session::TellTotals(JsonNode& reply) {
  JsonNode totals;
  for (const char* list : {"add", "subtract"}) {
    if (reply.Has(list)) totals.Set(list, reply[list]);
    reply.Remove(list);
  }
  if (totals) Send({{"route", "onsync"}, {"body", totals}});
}

JsonNode Session::Handle(const Request& request) {
  if (request.route == "gate.gateHandler.queryEntry") {
    if (!server.IsValid(request.body["token"].Text())) return {{"code", 401}, {"mess", "Phiên đăng nhập đã hết hạn."}};
    return {{"code", 200}, {"host", server.connectorHost}, {"port", server.connectorPort}};
  }
  if (request.route == "connector.entryHandler.entry") return Enter(request.body);
  if (!account) return {{"code", 401}};
  if (server.mischief.carriedOut) server.mischief.carriedOut(request.route, request.body);
  return server.Handle(*account, request.route, request.body);
}

JsonNode Session::Enter(const JsonNode& body) {
  const int gameServer = body["serverGame"].Int();
  if (server.inRepair.contains(gameServer))
    return {{"code", 503}, {"mess", "Máy chủ đang bảo trì. Mời thuyền trưởng quay lại sau."}};
  Account* player = IsGameServer(gameServer) ? server.Enter(body["token"].Text(), gameServer) : nullptr;
  if (!player) return {{"code", 401}, {"mess", "Không vào được máy chủ này."}};
  // Leaving first clears this session's own `replaced`, so a client that enters the same account
  // twice isn't told of another login.
  Leave();
  // Taken out before the call, because the old session's Leave clears the member and would destroy
  // the function while it runs. It must also come before `online` is set below, which that Leave
  // would clear again.
  if (const auto replaced = std::exchange(player->replaced, {})) replaced();
  account = player;
  account->Part("rooms").Clear();
  account->online = [this](const JsonNode& message) { Send(message); };
  account->replaced = [this] {
    Send({{"route", "onotherlogin"}, {"body", JsonNode::NewObject()}});
    Leave();
  };
  return {{"code", 200}, {"uid", UidOf(*player)}};
}

void Session::Reply(uint32_t id, const JsonNode& body) {
  const std::string text = body.Write();
  const JsonNode sent = text.size() < server.compressFrom ? body : JsonNode{{kPacked, EncodeBase64(Gzip(text))}};
  Send({{"id", id}, {"body", sent}});
}

void Session::Send(const JsonNode& message) {
  outgoing.push_back(message.Write());
  if (!answering) Flush();
}

// All messages that a request has caused, its reply among them, are sent together as one list.
void Session::Flush() {
  const std::vector<std::string> messages = std::exchange(outgoing, {});
  if (messages.empty()) return;
  std::string text(kText);
  if (messages.size() == 1) return send(text + messages.front());
  // Messages a and b become "3:::[a,b]"; a single one goes without brackets.
  for (size_t i = 0; i < messages.size(); ++i) text += (i ? "," : "[") + messages[i];
  send(text + "]");
}
