// From "connect" to "admitted" over real sockets of this machine, beside what one round trip takes there.

#include <benchmark/benchmark.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeHost.h"

namespace {

// Each iteration starts the connection and pumps the main queue until the client is admitted, so
// the time covers the whole entry and not only opening a socket. Host and account are made once,
// before the loop, and aren't measured.
void Entry(benchmark::State& state) {
  Clock::UseManual();
  PracticeHost host;
  UsePracticeServer(host.Address());
  GameClient& client = GameClient::Instance();
  host.Do([&](PracticeServer& server) { client.token = server.Register("an@gullwake.test", "matkhau").token; });
  client.areaId = "5";
  for (auto _ : state) {
    client.Connect();
    while (!client.connected()) MainQueue::Drain();
    // Leaving isn't part of the measure. The queue is emptied here so that work left by the
    // disconnect doesn't run in the next measured round.
    state.PauseTiming();
    client.slient_disconnect();
    MainQueue::Drain();
    state.ResumeTiming();
  }
}
BENCHMARK(Entry)->Unit(benchmark::kMicrosecond)->UseRealTime();

void SocketPingPong(benchmark::State& state) {
  const int listener = socket(AF_INET, SOCK_STREAM, 0), client = socket(AF_INET, SOCK_STREAM, 0), yes = 1;
  // The port stays 0, so the system picks a free one at bind; getsockname then reads it back into
  // the address that the client connects to.
  sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof address;
  bind(listener, reinterpret_cast<sockaddr*>(&address), size);
  getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
  listen(listener, 1);
  std::thread echo([&] {
    const int line = accept(listener, nullptr, nullptr);
    setsockopt(line, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    // Ends when recv returns anything but 1, as it does once the client has closed its end.
    for (char byte; recv(line, &byte, 1, 0) == 1;) send(line, &byte, 1, MSG_NOSIGNAL);
    close(line);
  });
  connect(client, reinterpret_cast<sockaddr*>(&address), size);
  setsockopt(client, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
  for (auto _ : state) {
    char byte = 1;
    send(client, &byte, 1, MSG_NOSIGNAL);
    recv(client, &byte, 1, 0);
  }
  // The client is closed before the join, because the echo thread waits in recv until then.
  close(client);
  echo.join();
  close(listener);
}
BENCHMARK(SocketPingPong)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace
