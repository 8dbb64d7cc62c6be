/*
 * Keeps one socket.io line going from a thread that makes the handshake, opens the WebSocket, and
 * then takes turns between sending at most one queued frame and waiting for the next event. The
 * owner's calls queue frames, set flags or wake that thread; a lock guards the queue, and the
 * state of the line belongs to the thread. A drop leads to an attempt to come back if the player
 * had been admitted, otherwise to the end. With a local transport the same steps run on the
 * caller's thread through Pump.
 */
#include "net/socket/Client.h"

#include <atomic>
#include <charconv>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/network/Http.h"
#include "engine/text/Split.h"
#include "net/DuperLogger.h"
#include "net/socket/Message.h"

namespace QuillonClient {

namespace {

constexpr double kFirstAttempt = 10;  // seconds for each half of a first connection: the handshake, and the WebSocket
constexpr double kReconnect = 4;      // seconds for the whole attempt to come back
constexpr double kSteady = 1;         // A line that drops sooner than this after it came back is given up.
constexpr double kNever = 1e12;

// Anything but a whole number that fits an int counts as 0: "never", "60s", an empty field. A
// heartbeat of 0 then means that no watchdog is set.
int ReadInt(std::string_view text) {
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() ? value : 0;
}

}  // namespace

std::optional<SocketIOHandshake> SocketIOHandshake::Parse(std::string_view text) {
  const auto parts = Split(text, ':');
  if (parts.size() != 4 || parts[0].empty()) return std::nullopt;
  // The id becomes a part of an address.
  const auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_' || c == '.' || c == '~'; };
  if (!std::all_of(parts[0].begin(), parts[0].end(), isPlain)) return std::nullopt;
  const auto transports = Split(parts[3], ',');
  // The product is cut, not rounded: 25 gives 18.75 and so 18 seconds, while 1 gives 0, which
  // turns the watchdog off.
  return SocketIOHandshake{std::string(parts[0]),
                           static_cast<int>(ReadInt(parts[1]) * 0.75),
                           ReadInt(parts[2]),
                           {transports.begin(), transports.end()}};
}

// Lives as long as its thread runs, which may be a little longer than the client.
class Client::Worker : public std::enable_shared_from_this<Worker> {
 public:
  Worker(std::string newUrl, std::unique_ptr<Transport> newTransport, ClientEvents newEvents,
         std::shared_ptr<DuperLogger> duper)
      : url(std::move(newUrl)),
        transport(std::move(newTransport)),
        events(std::move(newEvents)),
        duperClient(std::move(duper)) {}

  void Start();
  void Pump();
  void Send(std::string frame, int opening, Departure departure = {});
  void Close();
  void WaitForEnd();

  std::atomic<bool> isAdmitted{false};

 private:
  enum class Result { Open, NoReply, BadReply, NoLine };
  struct Outbound {
    std::string frame;
    int opening;  // 0 for any
    Departure departure;
  };

  void Run();
  bool Step();
  Result Attempt(double timeout);
  Result Attempt(double timeout, LogConnection& log);
  void Opened();
  void ConnectFirst();
  void Dropped();
  void ReConnect();
  void GiveUp();
  void SendNext();
  bool ReceiveNext();
  void Receive(const std::string& text);
  double TimeToNextFrame();
  void RaiseError(const char* code);

  const std::string url;
  const std::unique_ptr<Transport> transport;
  const ClientEvents events;
  const std::shared_ptr<DuperLogger> duperClient;

  std::atomic<bool> closed{false};
  std::mutex lock;  // for outboundQueue and ended
  std::deque<Outbound> outboundQueue;
  std::condition_variable changed;
  bool ended = false;

  // What follows belongs to the socket thread.
  bool isPumping = false;
  bool isOpen = false;
  // Counts from 1, which leaves 0 free for frames that may go out on any line.
  int opening = 0;
  int heartbeatTimeout = 0;
  double steadyFrom = 0;
  double cycleEnd = kNever;  // The attempt to come back is given up at that time.
  double watchdog = kNever;
  double nextFrame = 0;
};

// The program doesn't end under a running thread.
class Client::Threads {
 public:
  Threads() { Http::Instance(); }  // What is made earlier ends later, and the threads need it to the last.
  // All are told to close before the first is waited for, so that their endings overlap. A worker
  // stuck in its transport holds up the exit for a second at most.
  ~Threads() {
    for (const auto& worker : workers) {
      if (const auto running = worker.lock()) running->Close();
    }
    for (const auto& worker : workers) {
      if (const auto running = worker.lock()) running->WaitForEnd();
    }
  }
  void Add(const std::shared_ptr<Worker>& worker) {
    const std::lock_guard guard(lock);
    std::erase_if(workers, [](const auto& old) { return old.expired(); });
    workers.push_back(worker);
  }

 private:
  std::mutex lock;
  std::vector<std::weak_ptr<Worker>> workers;
};

void Client::Worker::Start() {
  if (!transport->IsLocal()) {
    static Threads threads;
    threads.Add(shared_from_this());
    // The thread holds its own reference, so the worker and its transport survive the client's
    // destructor, which doesn't wait for the thread.
    std::thread([self = shared_from_this()] {
      pthread_setname_np(pthread_self(), "socket");
      self->ConnectFirst();
      self->Run();
    }).detach();
    return;
  }
  transport->WhenReady([this] { Pump(); });
  // While this is set, a Send from the Opened event only queues its frame. The Pump below sends it
  // once the connection is complete.
  isPumping = true;
  ConnectFirst();
  isPumping = false;
  Pump();
}

void Client::Worker::Run() {
  while (!closed) Step();
  transport->Close();
  const std::lock_guard guard(lock);
  ended = true;
  changed.notify_all();
}

// Does the thread's work at once where there is none. A call that comes out of this work leaves its own to the loop
// that is running.
void Client::Worker::Pump() {
  if (!transport->IsLocal() || isPumping) return;
  // An event handler may destroy the client in the middle of a step; this reference keeps the
  // worker alive until the loop is left.
  const auto self = shared_from_this();
  isPumping = true;
  while (!closed && Step()) {
  }
  isPumping = false;
}

// True when something happened.
bool Client::Worker::Step() {
  if (!isOpen) {
    // After a failed attempt to come back, the rest of its four seconds is waited out before 103
    // is told: a failure after 0.5 seconds leaves 3.5. A local transport doesn't wait here; the
    // next Update looks again.
    const double wait = cycleEnd - transport->Now();
    if (wait <= 0) {
      RaiseError("103");
      return true;
    }
    if (!transport->IsLocal()) {
      std::unique_lock guard(lock);
      changed.wait_for(guard, std::chrono::duration<double>(std::min(wait, 60.0)), [this] { return closed.load(); });
    }
    return false;
  }
  SendNext();
  return ReceiveNext();
}

void Client::Worker::ConnectFirst() {
  switch (Attempt(kFirstAttempt)) {
    case Result::Open:
      return Opened();
    case Result::NoReply:
      // No reply at all gets a second attempt, of four seconds. ReConnect works without an open
      // line too, and then tells no Lost. A server that replied wrongly or refused the WebSocket
      // gets no second attempt.
      return ReConnect();
    case Result::BadReply:
      return RaiseError("103");
    case Result::NoLine:
      return RaiseError("101");
  }
}

Client::Worker::Result Client::Worker::Attempt(double timeout) {
  LogConnection log;
  log._startTimeHandShake = Clock::UtcMilliseconds();
  const Result result = Attempt(timeout, log);
  log._endTimeHandShake = Clock::UtcMilliseconds();
  if (duperClient && result != Result::NoReply) duperClient->send(log);
  return result;
}

Client::Worker::Result Client::Worker::Attempt(double timeout, LogConnection& log) {
  log._startTimeHandShakeDownload = Clock::UtcMilliseconds();
  log._handshakeRequest = fmt::format("{}/socket.io/1//?t={}", url, Clock::UtcMilliseconds());
  const auto reply = transport->Get(log._handshakeRequest, timeout, log.error);
  log._endTimeHandShakeDownload = Clock::UtcMilliseconds();
  if (!reply) {
    LogInfo("no handshake with {}: {}", url, log.error);
    return Result::NoReply;
  }

  log._handShakeDownloadSuccess = !reply->empty();
  log._startTimeHandShakeSocketIO = reply->empty() ? 0 : Clock::UtcMilliseconds();
  const auto handshake = SocketIOHandshake::Parse(*reply);
  log._endTimeHandShakeSocketIO = Clock::UtcMilliseconds();
  log._handShakeSocketIOSuccess = handshake.has_value();
  if (!handshake) {
    LogWarning("{} answered the handshake with something else", url);
    return Result::BadReply;
  }

  const std::string host = url.substr(url.find("//") + 2);
  const char* scheme = url.starts_with("https") ? "wss" : "ws";
  log.websocketConnect = host;
  heartbeatTimeout = handshake->HeartbeatTimeout;
  const std::string address = fmt::format("{}://{}/socket.io/1/websocket/{}", scheme, host, handshake->SID);
  // The handshake's time comes off the four seconds to come back: after 3 seconds the WebSocket
  // has 1 left. In a first attempt cycleEnd is still kNever, so the WebSocket gets the full ten.
  const double left = std::clamp(cycleEnd - transport->Now(), 0.0, timeout);
  if (transport->Open(address, left, log.error)) return Result::Open;
  LogInfo("no line to {}: {}", url, log.error);
  return Result::NoLine;
}

void Client::Worker::Opened() {
  isOpen = true;
  cycleEnd = kNever;
  watchdog = heartbeatTimeout > 0 ? transport->Now() + heartbeatTimeout : kNever;
  if (!closed) events.Opened(++opening);
}

void Client::Worker::Dropped() {
  // The admission is used up here, so a reopened line must be admitted anew before it may drop and
  // come back. steadyFrom is counted from the drop: one at 100.0 sets it to 101.0, and another at
  // 100.8 ends the client.
  if (!isAdmitted.exchange(false) || transport->Now() < steadyFrom) return GiveUp();
  steadyFrom = transport->Now() + kSteady;
  ReConnect();
}

// One attempt to come back. What hasn't left yet is dropped: the requests are sent again after the entry.
void Client::Worker::ReConnect() {
  // Set first, because Attempt takes the WebSocket's time from it. A failed attempt raises nothing
  // here: isOpen stays false, and Step raises 103 when the time is up.
  cycleEnd = transport->Now() + kReconnect;
  transport->Close();
  if (std::exchange(isOpen, false)) events.Lost();
  {
    const std::lock_guard guard(lock);
    outboundQueue.clear();
  }
  if (!closed && Attempt(kReconnect) == Result::Open) Opened();
}

void Client::Worker::GiveUp() {
  transport->Close();
  if (!closed.exchange(true)) events.SocketConnectionClosed();
}

// At most one frame. None after the watchdog's time, as when the computer has slept: the line is most likely dead, and
// a request that has left may not be sent again. The reading that follows decides.
void Client::Worker::SendNext() {
  const double now = transport->Now();
  if (now < nextFrame || now >= watchdog) return;
  Outbound next;
  {
    const std::lock_guard guard(lock);
    // Frames meant for another opening are thrown away, those with 0 pass. On opening 2, a queue
    // of 1, 0, 2 loses the first and sends the second.
    while (!outboundQueue.empty() && outboundQueue.front().opening != 0 && outboundQueue.front().opening != opening) {
      outboundQueue.pop_front();
    }
    if (outboundQueue.empty()) return;
    next = std::move(outboundQueue.front());
    outboundQueue.pop_front();
    // Set before the frame is handed over, so a failing Send still counts as departed. Frames
    // dropped above or cleared by ReConnect leave their flag untouched.
    if (next.departure) *next.departure = true;
  }
  if (!transport->IsLocal()) nextFrame = now + kPace;
  transport->Send(next.frame);  // If this fails, the next reading says so.
}

double Client::Worker::TimeToNextFrame() {
  const std::lock_guard guard(lock);
  return outboundQueue.empty() ? kNever : std::max(0.0, nextFrame - transport->Now());
}

bool Client::Worker::ReceiveNext() {
  std::string text;
  // The wait ends at the watchdog, at the next frame's turn or after a minute, whichever comes
  // first. A watchdog already past gives 0, so that what has arrived is still read, and a
  // heartbeat among it can save the line, before 102 is raised.
  const double wait = std::min(watchdog - transport->Now(), 60.0);
  switch (transport->Receive(text, std::max(0.0, std::min(wait, TimeToNextFrame())))) {
    case Transport::Event::Message:
      Receive(text);
      return true;
    case Transport::Event::Closed:
      Dropped();
      return true;
    case Transport::Event::Error:
      RaiseError("101");
      return true;
    case Transport::Event::None:
      break;
  }
  if (transport->Now() >= watchdog) {
    RaiseError("102");
    return true;
  }
  // A frame that may go now keeps the loop in Pump running. Without a pace, a local queue of three
  // is emptied in one call.
  return TimeToNextFrame() == 0;
}

void Client::Worker::Receive(const std::string& text) {
  const Message message = Message::Factory(text);
  switch (message.MessageType) {
    case SocketIOMessageTypes::Message:
      if (!closed) events.Message(message.MessageText);
      return;
    case SocketIOMessageTypes::Heartbeat:
      Send(Message{SocketIOMessageTypes::Heartbeat}.Encoded(), opening);
      // Only a heartbeat moves the watchdog, game messages don't. With 18 seconds, one received at
      // 100 sets it to 118.
      if (heartbeatTimeout > 0) watchdog = transport->Now() + heartbeatTimeout;
      return;
    case SocketIOMessageTypes::Disconnect:
      if (message.Endpoint.empty()) GiveUp();
      return;
    default:
      return;  // the game's server sends nothing by the other kinds
  }
}

void Client::Worker::RaiseError(const char* code) {
  transport->Close();
  if (!closed.exchange(true)) events.Error(code);
}

void Client::Worker::Send(std::string frame, int forOpening, Departure departure) {
  if (closed) return;
  {
    const std::lock_guard guard(lock);
    outboundQueue.push_back({std::move(frame), forOpening, std::move(departure)});
  }
  if (transport->IsLocal()) return Pump();
  transport->Wake();
}

void Client::Worker::Close() {
  {
    const std::lock_guard guard(lock);
    // Set under the lock: otherwise the thread could test it in Step, miss the notification and
    // sleep on. A threaded transport is only aborted here; the thread closes it at the end of Run.
    closed = true;
    outboundQueue.clear();
  }
  changed.notify_all();
  if (transport->IsLocal()) return transport->Close();
  transport->Abort();
}

void Client::Worker::WaitForEnd() {
  std::unique_lock guard(lock);
  changed.wait_for(guard, std::chrono::seconds(1), [this] { return ended; });
}

Client::Client(std::string url, std::unique_ptr<Transport> transport, ClientEvents events,
               std::shared_ptr<DuperLogger> duperClient)
    : worker(
          std::make_shared<Worker>(std::move(url), std::move(transport), std::move(events), std::move(duperClient))) {}

Client::~Client() { Close(); }
void Client::Connect() { worker->Start(); }
void Client::Update() { worker->Pump(); }

void Client::Send(std::string_view text, int opening, Departure departure) {
  Message message;
  message.MessageText = text;
  worker->Send(message.Encoded(), opening, std::move(departure));
}

void Client::Admitted() { worker->isAdmitted = true; }
void Client::Close() { worker->Close(); }

}  // namespace QuillonClient
