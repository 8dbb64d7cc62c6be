/*
 * Serves a PracticeServer on two loopback ports from a single thread. A connection starts as HTTP:
 * bytes gather in `incoming` until a head is complete, and the answer goes out through `outgoing`.
 * A handshake hands out an id, and an upgrade with that id turns the connection into a WebSocket
 * whose messages go to a Session. Each round of the loop runs the queued jobs, steps the world,
 * flushes, polls, reads, accepts and then erases the connections marked as gone. World and
 * connections belong to that thread, so other threads queue jobs under a mutex and wake the poll
 * through a pipe.
 */
#include "practice/PracticeHost.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>
#include <list>
#include <mutex>
#include <set>
#include <thread>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/files/Codec.h"
#include "engine/network/WebSocketFrames.h"
#include "practice/Garbled.h"
#include "practice/Session.h"

namespace {

// A client that has sent more than this without completing a head is dropped.
constexpr size_t kLongestHead = 16 << 10;
constexpr size_t kMostWaiting = 512 << 20;  // bytes that a client may leave unread
// The handshake's path is also the start of the socket's path, so a test for kSocket has to come
// before one for kHandshake.
constexpr std::string_view kHandshake = "/socket.io/1/", kSocket = "/socket.io/1/websocket/", kArchive = "/archive/";

// Owns one descriptor, of a socket or of a pipe's end, and closes it when it dies; -1 stands for
// none. It can be moved but not copied, so no descriptor is closed twice.
class Socket {
 public:
  explicit Socket(int handle = -1) : handle(handle) {}
  Socket(Socket&& other) noexcept : handle(std::exchange(other.handle, -1)) {}
  // The old handle moves into `other`, whose destructor closes it.
  Socket& operator=(Socket&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Socket() {
    if (handle >= 0) close(handle);
  }
  operator int() const { return handle; }

 private:
  int handle;
};

// Listens on this machine only. The port is 0 when that failed.
Socket Listen(int& port) {
  Socket socket(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
  const int yes = 1;
  // Lets a restarted server bind its port again while old connections still linger in TIME_WAIT.
  setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  sockaddr_in address{
      .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof address;
  // getsockname comes last and overwrites the address, which tells the port that the system chose
  // when 0 was asked for.
  const bool open = bind(socket, reinterpret_cast<sockaddr*>(&address), size) == 0 && listen(socket, 64) == 0 &&
                    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size) == 0;
  port = open ? ntohs(address.sin_port) : 0;
  return socket;
}

// `more` holds whole header lines, each with its own line break, because the blank line follows it
// directly. The length lets a client find the end of the body on a line that stays open.
std::string HttpAnswer(std::string_view status, std::string_view type, std::string_view body,
                       std::string_view more = {}) {
  return fmt::format("HTTP/1.1 {}\r\nContent-Type: {}\r\nContent-Length: {}\r\n{}\r\n{}", status, type, body.size(),
                     more, body);
}

// "bytes=100-" or "bytes=100-199" of a file.
struct Range {
  size_t from = 0, to = 0;  // `to` excluded
  bool isPart = false, isValid = true;
};
// For a file of 1000 bytes, "bytes=100-199" gives 100 to 200, "bytes=100-" gives 100 to 1000, and
// "bytes=1000-" is invalid because nothing is left. Without such a header the range is the whole
// file and valid, even if the file is empty.
Range ReadRange(std::string_view header, size_t size) {
  Range range{0, size};
  if (!header.starts_with("bytes=")) return range;
  const JsonNode from(header.substr(6, header.find('-') - 6)),
      last(header.substr(std::min(header.find('-') + 1, header.size())));
  range.isPart = true;
  range.from = static_cast<size_t>(std::max<int64_t>(0, from.Long()));
  // The header names the last byte itself, hence the 1 that is added. An end beyond the file is
  // cut to its size.
  if (!last.Text().empty()) range.to = std::min(size, static_cast<size_t>(std::max<int64_t>(0, last.Long())) + 1);
  range.isValid = range.from < range.to;
  return range;
}

// The name by which a trick can be planned for a page. The pages of the game's connection end in an id that nobody
// knows beforehand, so it is left out.
std::string_view KindOfPage(std::string_view path) {
  // The longer start is tried first; otherwise an upgrade would pass for a handshake.
  for (const std::string_view start : {kSocket, kHandshake}) {
    if (path.starts_with(start)) return start;
  }
  return path;
}

// A page in a browser can reach this machine too, even under a name of its own. Browsers tell from where they ask, and
// a game never does.
bool IsFromBrowser(std::string_view head) {
  const std::string_view host = WebSocketHandshake::Header(head, "Host"), name = host.substr(0, host.find(':'));
  const std::string_view site = WebSocketHandshake::Header(head, "Sec-Fetch-Site");
  const bool isTyped = site.empty() || site == "none";  // none: the player has typed the address
  // A foreign name that resolves to this machine still stands in the Host header, so only the two
  // local names pass. The port behind the name doesn't matter.
  return (name != "127.0.0.1" && name != "localhost") || !WebSocketHandshake::Header(head, "Origin").empty() ||
         !isTyped;
}

// One socket of a client: first HTTP, then perhaps a WebSocket.
struct Connection {
  Socket socket;
  std::string incoming, outgoing;
  size_t sent = 0;       // of `outgoing`
  double heldUntil = 0;  // Nothing is sent before this time, when a trick makes an answer late.
  std::unique_ptr<WebSocketFrames> frames;
  // Declared after `frames` and so destroyed before them, since its callback writes through a
  // plain pointer to them.
  std::unique_ptr<Session> session;
  bool closing = false;  // It closes once all of `outgoing` is sent.
  bool gone = false;

  // Also decides whether the poll waits for room to write. A held answer must not ask for that, or
  // the poll would return at once until its time comes.
  bool HasOutput() const { return sent < outgoing.size() && Clock::Real() >= heldUntil; }
  void Write(std::string_view bytes) {
    // Bytes already sent don't count, although they stay in `outgoing` until the rest has
    // followed.
    if (outgoing.size() - sent + bytes.size() > kMostWaiting) gone = true;
    else outgoing += bytes;
  }
  void SendSome() {
    while (HasOutput()) {
      // Without MSG_NOSIGNAL, writing to a line that the client has closed would end the process
      // with SIGPIPE.
      const ssize_t count = send(socket, outgoing.data() + sent, outgoing.size() - sent, MSG_NOSIGNAL);
      if (count < 0) {
        // A full buffer or an interrupted call is no failure; the rest goes out in a later round.
        gone |= errno != EAGAIN && errno != EINTR;
        return;
      }
      sent += static_cast<size_t>(count);
    }
    // Reached with bytes left when an answer is held, so a closing connection waits for its late
    // answer too.
    if (sent < outgoing.size()) return;
    outgoing.clear();
    sent = 0;
    gone |= closing;
  }
};

}  // namespace

struct PracticeHost::Loop {
  explicit Loop(PracticeOptions newOptions) : options(std::move(newOptions)) {}

  void Run();
  void Accept(int listener);
  void Receive(Connection& connection);
  void ReadHttp(Connection& connection);
  void Answer(Connection& connection, std::string_view head);
  std::string Upgrade(Connection& connection, std::string_view head, std::string_view id);
  void SendArchive(Connection& connection, std::string_view head, std::string_view name, Mischief::Kind trick);
  void Flush(Connection& connection);
  // The result doesn't matter: if the pipe is full, the poll wakes up anyway.
  void Wake() { [[maybe_unused]] const ssize_t count = write(wakeUp, "!", 1); }

  PracticeOptions options;
  Socket webAndGate, connector, wake, wakeUp;
  int port = 0, connectorPort = 0;
  // Made and destroyed inside Run, so that its whole life is spent on the loop's thread.
  std::unique_ptr<PracticeServer> server;
  // A list, because sessions keep references to their connection, and these must survive when
  // others come and go.
  std::list<Connection> connections;
  std::set<std::string, std::less<>> greeted;  // ids of handshakes that have no WebSocket yet
  uint64_t lastId = 0;

  std::mutex lock;  // of the next two
  std::vector<std::function<void()>> jobs;
  bool ending = false;
  std::thread thread;
};

PracticeHost::PracticeHost(PracticeOptions options, int wanted) : loop(std::make_unique<Loop>(std::move(options))) {
  loop->port = wanted;
  loop->webAndGate = Listen(loop->port);
  loop->connector = Listen(loop->connectorPort);
  int ends[2];
  // On any failure the host's own port stays 0, so IsOpen is false and no thread is started.
  if (loop->port == 0 || loop->connectorPort == 0 || pipe2(ends, O_NONBLOCK | O_CLOEXEC) != 0) {
    LogError("practice: port {} can't be opened", wanted);
    return;
  }
  loop->wake = Socket(ends[0]);
  loop->wakeUp = Socket(ends[1]);
  port = loop->port;
  // Started last, when everything that the thread reads is in place.
  loop->thread = std::thread([this] { loop->Run(); });
}

PracticeHost::~PracticeHost() {
  if (!loop->thread.joinable()) return;
  {
    const std::lock_guard hold(loop->lock);
    loop->ending = true;
  }
  loop->Wake();
  loop->thread.join();
}

std::string PracticeHost::Address() const { return fmt::format("http://127.0.0.1:{}", port); }

// The job may capture by reference because this call outlives it. It needs an open host, and must
// not be called from the loop's own thread, which would then wait for itself.
void PracticeHost::Do(const std::function<void(PracticeServer&)>& action) {
  std::promise<void> done;
  {
    const std::lock_guard hold(loop->lock);
    loop->jobs.push_back([&] {
      action(*loop->server);
      done.set_value();
    });
  }
  loop->Wake();
  done.get_future().wait();
}

void PracticeHost::DropLines() {
  Do([this](PracticeServer&) {
    // Picks the connections that have become WebSockets; plain HTTP ones go on. No close frame is
    // sent.
    for (Connection& connection : loop->connections) connection.gone |= connection.frames != nullptr;
  });
}

void PracticeHost::Loop::Run() {
  server = std::make_unique<PracticeServer>(options);
  server->connectorPort = connectorPort;
  while (true) {
    std::vector<std::function<void()>> doing;
    {
      const std::lock_guard hold(lock);
      if (ending) break;
      // The jobs are taken out under the lock but run without it, so other threads can queue more
      // in the meantime.
      doing.swap(jobs);
    }
    for (const auto& job : doing) job();
    server->Step();

    std::vector<pollfd> watched = {{wake, POLLIN, 0}, {webAndGate, POLLIN, 0}, {connector, POLLIN, 0}};
    for (Connection& connection : connections) {
      // Jobs and the step may have written to sessions, so this comes before HasOutput is asked.
      Flush(connection);
      watched.push_back({connection.socket, static_cast<short>(connection.HasOutput() ? POLLIN | POLLOUT : POLLIN), 0});
    }
    constexpr int kPatience = 20;  // milliseconds, so that late answers and heartbeats are sent in time
    poll(watched.data(), watched.size(), kPatience);

    char ignored[64];
    // Empties the pipe, however many wakes have piled up; otherwise the next poll would return at
    // once. The read doesn't block.
    while (read(wake, ignored, sizeof ignored) > 0) {
    }
    // The first three entries are the pipe and the two listeners; the connections follow in the
    // order of the list.
    size_t at = 3;
    for (Connection& connection : connections) {
      // Errors and hang-ups count too: recv then reports them.
      if (watched[at++].revents) Receive(connection);
    }
    // New clients are accepted after the reading, because they lengthen the list and have no entry
    // in `watched` yet.
    for (const int listener : {1, 2}) {
      if (watched[static_cast<size_t>(listener)].revents) Accept(watched[static_cast<size_t>(listener)].fd);
    }
    // The one place in a round where connections are erased, so references to them hold until
    // here.
    connections.remove_if([](const Connection& connection) { return connection.gone; });
  }
  // Sessions refer to the server, so they go first. The server's destructor then saves the world.
  connections.clear();
  server.reset();
}

void PracticeHost::Loop::Accept(int listener) {
  Socket socket(accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC));
  if (socket < 0) return;
  const int yes = 1;
  // Small messages leave at once instead of waiting to be joined with later ones.
  setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
  connections.emplace_back().socket = std::move(socket);
}

void PracticeHost::Loop::Receive(Connection& connection) {
  char bytes[64 << 10];
  while (!connection.gone) {
    const ssize_t count = recv(connection.socket, bytes, sizeof bytes, 0);
    if (count < 0 && (errno == EAGAIN || errno == EINTR)) break;
    if (count <= 0) {
      connection.gone = true;
      return;
    }
    const std::string_view arrived(bytes, static_cast<size_t>(count));
    if (!connection.frames) {
      connection.incoming += arrived;
      ReadHttp(connection);
    } else if (!connection.frames->Read(arrived)) {
      connection.closing = true;
      break;
    }
    std::string message;
    // Runs right after an upgrade too, as the first frames may have come along with the head. A
    // session can end its connection in the middle, hence the look at `gone`.
    while (connection.frames && !connection.gone && connection.frames->NextMessage(message))
      connection.session->Receive(message);
    if (connection.frames && connection.frames->IsCloseReceived()) connection.closing = true;
  }
  Flush(connection);
}

void PracticeHost::Loop::Flush(Connection& connection) {
  if (connection.frames) connection.Write(connection.frames->TakeOutput());
  connection.SendSome();
}

void PracticeHost::Loop::ReadHttp(Connection& connection) {
  // Several requests may have arrived together; they are answered in turn until one upgrades or
  // closes the line.
  while (!connection.frames && !connection.closing) {
    const size_t end = connection.incoming.find("\r\n\r\n");
    if (end == std::string::npos) {
      connection.gone |= connection.incoming.size() > kLongestHead;
      return;
    }
    const std::string head = connection.incoming.substr(0, end + 4);
    connection.incoming.erase(0, end + 4);
    Answer(connection, head);
  }
  // What followed the head of the upgrade is already WebSocket data.
  if (connection.frames && !connection.incoming.empty())
    connection.frames->Read(std::exchange(connection.incoming, {}));
}

void PracticeHost::Loop::Answer(Connection& connection, std::string_view head) {
  constexpr std::string_view kGet = "GET ";
  if (!head.starts_with(kGet)) {
    connection.closing = true;
    return connection.Write(HttpAnswer("405 Method Not Allowed", "text/plain", ""));
  }
  if (IsFromBrowser(head)) {
    connection.closing = true;
    return connection.Write(HttpAnswer("403 Forbidden", "text/plain", ""));
  }
  const std::string_view target = head.substr(kGet.size(), head.find(' ', kGet.size()) - kGet.size());
  const std::string_view path = target.substr(0, target.find('?'));

  using Kind = Mischief::Kind;
  // Asked once per request, before the path is looked at. Tricks that concern archives or JSON
  // pass through the switch and take effect further down.
  const Mischief::Trick trick = server->mischief.Next(KindOfPage(path));
  switch (trick.kind) {
    case Kind::StaySilent:
      // The line stays open, so the client has to run into its own time limit.
      return;
    case Kind::CutLine:
    case Kind::DropLine:
      connection.gone = true;
      return;
    case Kind::Refuse:
      return connection.Write(HttpAnswer("500 Internal Server Error", "text/plain", ""));
    case Kind::Nonsense:
      return connection.Write(HttpAnswer("200 OK", "text/html", "<html>502 Bad Gateway</html>"));
    case Kind::AnswerLate:
      // Holds back the whole connection, including answers to later requests on it.
      connection.heldUntil = Clock::Real() + trick.seconds;
      break;
    default:
      break;
  }

  if (path.starts_with(kSocket)) return connection.Write(Upgrade(connection, head, path.substr(kSocket.size())));
  if (path.starts_with(kHandshake)) {
    const std::string id = fmt::format("{:x}-{:x}", ++lastId, Clock::UtcMilliseconds());
    greeted.insert(id);
    // With the id "1-5f" and a timeout of 60, the body reads "1-5f:60:60:websocket".
    return connection.Write(
        HttpAnswer("200 OK", "text/plain", fmt::format("{0}:{1}:{1}:websocket", id, server->heartbeatTimeout)));
  }
  if (path.starts_with(kArchive)) return SendArchive(connection, head, path.substr(kArchive.size()), trick.kind);

  auto text = server->Web(target, fmt::format("http://127.0.0.1:{}", port));
  // Only pages that exist can be garbled; a missing one still gets its 404.
  if (text && trick.kind == Kind::Garble) text = Garbled(JsonNode::Parse(*text), server->mischief.chance).Write();
  connection.Write(text ? HttpAnswer("200 OK", "application/json; charset=utf-8", *text)
                        : HttpAnswer("404 Not Found", "text/plain", ""));
}

std::string PracticeHost::Loop::Upgrade(Connection& connection, std::string_view head, std::string_view id) {
  std::string extension;
  const std::string answer = WebSocketHandshake::Answer(head, extension);
  const auto known = greeted.find(id);
  if (answer.empty() || known == greeted.end()) {
    connection.closing = true;
    return HttpAnswer("400 Bad Request", "text/plain", "");
  }
  // An id admits one WebSocket; a second upgrade with it gets a 400.
  greeted.erase(known);
  connection.frames = std::make_unique<WebSocketFrames>(WebSocketFrames::Role::Server, extension);
  // The session writes into the frames, and Flush moves that to the socket. Its way to hang up
  // only sets a flag, because the session may be in the middle of a call and must not be destroyed
  // there.
  connection.session = std::make_unique<Session>(
      *server, [frames = connection.frames.get()](const std::string& text) { frames->Write(text); },
      [&connection] { connection.gone = true; });
  return answer;
}

void PracticeHost::Loop::SendArchive(Connection& connection, std::string_view head, std::string_view name,
                                     Mischief::Kind trick) {
  const auto archive = server->archives.find(PercentDecode(name));
  if (archive == server->archives.end()) return connection.Write(HttpAnswer("404 Not Found", "text/plain", ""));
  const size_t size = archive->second.size();
  const Range range = ReadRange(WebSocketHandshake::Header(head, "Range"), size);
  if (!range.isValid) return connection.Write(HttpAnswer("416 Range Not Satisfiable", "text/plain", ""));
  std::string bytes = archive->second.substr(range.from, range.to - range.from);
  // Turns over the bits of the middle byte. The length stays right, so only a checksum shows the
  // damage.
  if (trick == Mischief::Kind::DamageArchive) bytes[bytes.size() / 2] = static_cast<char>(~bytes[bytes.size() / 2]);
  // Content-Range names the last byte itself: 100 to 200 of 1000 becomes "100-199/1000".
  std::string answer =
      HttpAnswer(range.isPart ? "206 Partial Content" : "200 OK", "application/zip", bytes,
                 range.isPart ? fmt::format("Content-Range: bytes {}-{}/{}\r\n", range.from, range.to - 1, size) : "");
  if (trick == Mischief::Kind::BreakDownload) {
    // The head still promises the full length. Of 100,000 bytes 50,000 are sent, and then the line
    // closes.
    answer.resize(answer.size() - bytes.size() / 2);
    connection.closing = true;
  }
  connection.Write(answer);
}
