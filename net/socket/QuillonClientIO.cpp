/*
 * Matches replies to requests over one connection. A request gets the next id, its callback is
 * kept under that id, and the frame goes to the socket. What comes back is parsed, unpacked and
 * closed in the records by Read, then handed to the main thread, where processMessage either finds
 * the callback by id or passes the message to the listener. Both sides share the records, while
 * the callback map belongs to the main thread alone.
 */
#include "net/socket/QuillonClientIO.h"

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/MainQueue.h"
#include "net/DuperLogger.h"
#include "net/socket/Protocol.h"

namespace {

// Opens a compressed reply. False when it is damaged.
bool Unpack(JsonNode& message) {
  const JsonNode& packed = message["body"][Protocol::kCompressed];
  // Only replies are opened here; a message without an id, or with a plain body, goes on as it
  // came.
  if (!message.Has("id") || !packed) return true;
  const auto text = Protocol::UnZip(packed.Text());
  // Bad Base64, bad gzip and bad JSON all end as an empty body, so one check covers them.
  const JsonNode body = text ? JsonNode::Parse(*text) : JsonNode();
  if (!body) {
    // The id stays, so the request still gets its callback, with no body.
    message.Remove("body");
    return false;
  }
  message.Set("body", body);
  return true;
}

// On the socket thread: one message of the server, or a list of them. What is no JSON goes on as none.
template <class Next>
void Read(const std::string& text, RequestRecords& records, const Next& next) {
  std::string problem;
  JsonNode parsed = JsonNode::Parse(text, &problem);
  if (!parsed) {
    LogWarning("a message of the server is no JSON: {}", problem);
    return next(JsonNode());
  }
  const auto read = [&](JsonNode message) {
    const bool isWhole = Unpack(message);
    // After Unpack, so that the record is closed with the opened body.
    records.Close(message);
    // Logged before the message is moved away.
    if (!isWhole) LogWarning("the compressed reply to request {} is damaged", message["id"].Int());
    next(std::move(message));
  };
  if (!parsed.IsList()) return read(std::move(parsed));
  for (const JsonNode& message : parsed.Items()) read(message);
}

}  // namespace

QuillonClientIO::QuillonClientIO(std::string url, std::unique_ptr<Transport> transport,
                                 std::shared_ptr<DuperLogger> duper, Listener newListener)
    : records(std::make_shared<RequestRecords>(duper)),
      listener(std::move(newListener)),
      socket(std::move(url), std::move(transport), Events(), std::move(duper)) {}

QuillonClientIO::~QuillonClientIO() { disconnect(); }

QuillonClient::ClientEvents QuillonClientIO::Events() {
  // A connection that ended tells nothing more, even what already waits for the main thread.
  const auto whileOpen = [this](auto handler) {
    return OnMain(this, [this, handler](auto... args) {
      // Checked when the call runs, not when it is queued, since disconnect may come in between.
      if (!over) handler(args...);
    });
  };
  return {
      .Opened = whileOpen([this](int number) {
        // Goes along with each frame sent from now on, to tell which opening the main thread knew
        // of.
        opening = number;
        listener.Opened();
      }),
      .Message = [records = records, next = whileOpen([this](const JsonNode& message) { processMessage(message); })](
                     const std::string& text) { Read(text, *records, next); },
      .Lost = whileOpen([this] {
        // The waiting callbacks are dropped without a call. The ids go on counting, so a reply
        // from before can't meet a newer request.
        callBackMap.clear();
        listener.Lost();
      }),
      .SocketConnectionClosed = whileOpen([this] { listener.Closed(); }),
      .Error = whileOpen([this](const std::string& code) { listener.Error(code); }),
  };
}

void QuillonClientIO::init() { socket.Connect(); }

bool QuillonClientIO::request(std::string_view route, JsonNode& body, Callback callback, bool compress,
                              QuillonClient::Departure departure) {
  body.Set("timestamp", std::to_string(Clock::UtcMilliseconds()));
  // Ids start at 1, because notify sends with 0.
  const int id = ++reqId;
  // Kept before the send, so that the reply finds it however soon it comes.
  if (callback) callBackMap[id] = std::move(callback);
  if (sendMessage(id, route, body, compress, std::move(departure))) return true;
  callBackMap.erase(id);
  return false;
}

void QuillonClientIO::notify(std::string_view route, const JsonNode& body) { sendMessage(0, route, body, false); }

bool QuillonClientIO::sendMessage(int id, std::string_view route, const JsonNode& body, bool compress,
                                  QuillonClient::Departure departure) {
  // A missing body still travels as an empty object.
  const auto frame = Protocol::encode(id, route, body ? body.WriteForServer() : "{}", compress);
  if (!frame) return false;
  // Opened only once the frame exists, and before the send, so that the reply finds an open
  // record.
  records->Open(id, route, body);
  socket.Send(*frame, opening, std::move(departure));
  return true;
}

void QuillonClientIO::processMessage(const JsonNode& message) {
  if (!message) return listener.Garbled();
  if (message.Has("id")) return InvokeCallBack(message["id"].Int(), message["body"]);
  // A push without a body hands over the whole message; one with neither id nor route is dropped.
  if (message.Has("route")) listener.Push(message["route"].Text(), message.Has("body") ? message["body"] : message);
}

void QuillonClientIO::InvokeCallBack(int id, const JsonNode& body) {
  const auto found = callBackMap.find(id);
  if (found == callBackMap.end()) return;  // late, or twice
  // Moved out and erased before the call, because the callback may send another request or
  // disconnect, and both change the map.
  const Callback callback = std::move(found->second);
  callBackMap.erase(found);
  callback(body);
}

void QuillonClientIO::disconnect() {
  over = true;
  callBackMap.clear();
  socket.Close();
}
