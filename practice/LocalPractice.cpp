/*
 * Puts the practice server in the network's place within one process: the constructor installs a
 * scripted HTTP handler and a transport maker, and the game's client then works through them. A
 * message from the client reaches its Session by OnText, and the Session's messages go back to the
 * line, both through Travel, which runs them at once or leaves them to `server`. Web requests end
 * in Answer, which asks `server.mischief` for a trick first. Delayed messages move on when Step is
 * called after the clock.
 */
#include "practice/LocalPractice.h"

#include "engine/files/Codec.h"
#include "engine/files/Settings.h"
#include "engine/network/Url.h"
#include "net/GameClient.h"
#include "practice/Garbled.h"

namespace {
constexpr const char* kAddress = "http://127.0.0.1:1";
constexpr std::string_view kArchive = "/archive/";
}  // namespace

void UsePracticeServer(const std::string& address) {
  // An address that doesn't parse yields the fields of a default Url, while the three api settings
  // take the text as it is.
  const Url url = Url::Parse(address).value_or(Url());
  Settings::Set("gate-scheme", url.scheme);
  Settings::Set("gate-host", url.host);
  Settings::Set("gate-port", std::to_string(url.port));
  Settings::Set("practice-events", "on");
  Settings::Set("practice-shop", "on");
  for (const char* api : {"web-api", "account-api", "publisher-api"}) Settings::Set(api, address);

  GameClient& client = GameClient::Instance();  // The client may have read the settings before.
  client._http = url.scheme;
  client._host = url.host;
  client._port = url.port;
  client._apidomain = address;
}

LocalPractice::LocalPractice(PracticeOptions options) : server(std::move(options)) {
  server.connectorPort = 2;
  http.immediate = true;
  http.On(kAddress, [this](const HttpRequest& request) { return Answer(request); });
  Http::Use(&http);
  UsePracticeServer(kAddress);
  network =
      std::exchange(GameClient::Instance().makeTransport, [this] { return std::make_unique<LocalTransport>(*this); });
}

LocalPractice::~LocalPractice() {
  // Comes first, while `sessions` and `server` still exist; the maker then goes back because the
  // local one holds `this`.
  GameClient::Instance().slient_disconnect();
  GameClient::Instance().makeTransport = network;
  Http::Use(nullptr);
}

void LocalPractice::Step() {
  server.Step();
  GameClient::Instance().Update();
}

void LocalPractice::DropLines() {
  std::vector<std::shared_ptr<LocalLine>> lines;  // Each line leaves `sessions` as it drops.
  for (const auto& [line, session] : sessions) lines.push_back(line);
  for (const auto& line : lines) line->Drop();
}

std::optional<std::string> LocalPractice::OnHandshake(const std::string&) {
  return fmt::format("local:{0}:{0}:websocket", server.heartbeatTimeout);
}

void LocalPractice::OnOpen(const std::shared_ptr<LocalLine>& line, const std::string&) {
  // The Session's callbacks hold the line weakly, so they don't keep it alive, and a message that
  // arrives after the line has gone is discarded.
  sessions[line] = std::make_unique<Session>(
      server,
      [this, line = std::weak_ptr(line)](std::string text) {
        Travel([line, text = std::move(text)] {
          if (const auto open = line.lock()) open->Send(text);
        });
      },
      [this, line = std::weak_ptr(line)] {
        Travel([line] {
          if (const auto open = line.lock()) open->Drop();
        });
      });
}

void LocalPractice::OnText(const std::shared_ptr<LocalLine>& line, const std::string& text) {
  // The session is looked up on arrival, since the line may have closed on the way.
  Travel([this, line, text] {
    const auto session = sessions.find(line);
    if (session != sessions.end()) session->second->Receive(text);
  });
}

void LocalPractice::Travel(std::function<void()> arrive) {
  latency > 0 ? server.Later(latency, std::move(arrive)) : arrive();
}

void LocalPractice::OnClose(const std::shared_ptr<LocalLine>& line) { sessions.erase(line); }

HttpReply LocalPractice::Answer(const HttpRequest& request) {
  using Kind = Mischief::Kind;
  // For "/archive/heroes?v=2" behind the address, `target` is all of that and `path` is
  // "/archive/heroes".
  const std::string_view target = std::string_view(request.url).substr(std::string_view(kAddress).size());
  const std::string_view path = target.substr(0, target.find('?'));
  const bool isArchive = path.starts_with(kArchive);
  const Kind trick = server.mischief.Next(path).kind;
  if (trick == Kind::CutLine || trick == Kind::DropLine || trick == Kind::StaySilent)
    return {.problem = "the line was dropped"};
  if (trick == Kind::Refuse) return {500, ""};
  if (trick == Kind::Nonsense) return {200, "<html>502 Bad Gateway</html>"};
  if (!isArchive) {
    auto text = server.Web(target, kAddress);
    if (text && trick == Kind::Garble) text = Garbled(JsonNode::Parse(*text), server.mischief.chance).Write();
    return text ? HttpReply{200, *text} : HttpReply{404, ""};
  }
  const auto archive = server.archives.find(PercentDecode(path.substr(kArchive.size())));
  if (archive == server.archives.end()) return {404, ""};
  HttpReply reply{200, archive->second};
  // One bit flips and the length stays the same, so it takes a check of the contents to notice.
  if (trick == Kind::DamageArchive) reply.text[reply.text.size() / 2] ^= 1;
  if (trick == Kind::BreakDownload) {
    return {.text = reply.text.substr(0, reply.text.size() / 2), .problem = "the line was dropped"};
  }
  return reply;
}
