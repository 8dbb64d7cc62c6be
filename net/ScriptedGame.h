/*
 * Plays the server's side of a LocalTransport and records what the client does. The handshake
 * hands out `handshake`, OnOpen keeps the line, and OnText decodes each request, notes it and
 * answers from `routes`. Tests steer it by changing the public fields between steps, and read the
 * records afterwards.
 */
#pragma once
// A game server for the tests of the link: gate and connector in this process, with a handler for each route.

#include <map>

#include "engine/JsonNode.h"
#include "engine/text/Utf8.h"
#include "net/socket/LocalTransport.h"

class ScriptedGame : public LocalServer {
 public:
  struct Request {
    int id = 0;
    std::string route;
    JsonNode body;
  };
  using Handler = std::function<JsonNode(const Request&)>;  // none stays silent

  // Both routes of the entry are answered from the start, so a client can get in without further
  // setup; a test may replace either handler.
  ScriptedGame() {
    routes["gate.gateHandler.queryEntry"] = [](const Request&) {
      return JsonNode{{"code", 200}, {"host", "connector"}, {"port", 1}};
    };
    routes["connector.entryHandler.entry"] = [](const Request&) { return JsonNode{{"code", 200}, {"uid", 12345}}; };
  }

  std::optional<std::string> OnHandshake(const std::string& url) override {
    urls.push_back(url);
    return handshake;
  }
  void OnOpen(const std::shared_ptr<LocalLine>& opened, const std::string& url) override {
    urls.push_back(url);
    line = opened;
    ++lines;
    if (refuses) line->Drop();
  }
  // A "2::" is counted and gets no answer. Other text is ignored unless it begins with "3:::",
  // whose four characters are cut off before decoding.
  void OnText(const std::shared_ptr<LocalLine>& from, const std::string& text) override {
    if (text == "2::") ++heartbeats;
    if (!text.starts_with("3:::")) return;
    Request request = Read(std::string_view(text).substr(4));
    // Noted before the handler runs, so a handler finds its own request at the end of `asked`.
    asked.push_back(request);
    const auto found = routes.find(request.route);
    // A route without a handler gets a bare code 200, so a test needs to script only the answers
    // it cares about.
    const JsonNode body = found != routes.end() ? found->second(request) : JsonNode{{"code", 200}};
    // Id 0 marks a message that expects no answer: its handler still runs, but the result isn't
    // sent.
    if (request.id != 0 && body) from->Send(Frame({{"id", request.id}, {"body", body}}));
  }
  void OnClose(const std::shared_ptr<LocalLine>&) override { --lines; }

  // Needs a line that has been opened before. The message carries a route in place of an id.
  void Push(std::string_view route, const JsonNode& body) { line->Send(Frame({{"route", route}, {"body", body}})); }
  static std::string Frame(const JsonNode& message) { return "3:::" + message.Write(); }

  // The routes that were asked for, without those of the entry.
  std::vector<std::string> Asked() const {
    std::vector<std::string> names;
    for (const Request& request : asked) {
      // "ntry" without its first letter fits both "queryEntry" and "entryHandler". Any other route
      // with these letters would be left out as well.
      if (request.route.find("ntry") == std::string::npos) names.push_back(request.route);
    }
    return names;
  }

  std::optional<std::string> handshake = "abc:60:60:websocket,xhr-polling";
  bool refuses = false;  // the WebSocket
  std::map<std::string, Handler> routes;
  std::vector<Request> asked;
  std::vector<std::string> urls;
  std::shared_ptr<LocalLine> line;  // the latest
  int lines = 0;                    // open ones
  int heartbeats = 0;

 private:
  // Layout: four code points for the id, highest byte first, one for the route's length in bytes,
  // then the route and the JSON body. Id points 0, 0, 1, 2 give 1 * 256 + 2 = 258; a length of 5
  // then takes "a.b.c", and the rest is the body.
  static Request Read(std::string_view frame) {
    Request request;
    for (int i = 0; i < 4; ++i) request.id = request.id << 8 | static_cast<int>(TakeCodePoint(frame));
    const size_t length = TakeCodePoint(frame);
    request.route = frame.substr(0, length);
    request.body = JsonNode::Parse(frame.substr(length));
    return request;
  }
};
