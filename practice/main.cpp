// gullwake-practice: the practice server as a program of its own, with a console on its standard input.

#include <poll.h>
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <iostream>

#include "practice/Console.h"
#include "practice/PracticeHost.h"

namespace {

constexpr const char* kUsage = R"(usage: gullwake-practice [--port N] [--world FILE] [--tables FOLDER] [--seed N]
  --port    of the web API and the gate; the system chooses one when it is left out
  --world   where accounts and players are kept between runs; left out, they end with the program
  --tables  the plain data files; left out, those of the game beside this program
)";

// This type can be written from a signal handler, so the handler just sets it and the loop in main
// does the rest.
volatile std::sig_atomic_t stopped = 0;

// The whole text has to be used up, so "80x" is refused. An empty text also ends where it starts,
// hence the second test.
template <class T>
bool ReadNumber(const std::string& text, T& number) {
  return std::from_chars(text.data(), text.data() + text.size(), number).ptr == text.data() + text.size() &&
         !text.empty();
}

}  // namespace

int main(int count, char** words) {
  PracticeOptions options{.guides = true};
  int port = 0;
  for (int i = 1; i < count; i += 2) {
    // Words come in pairs. A last key without a value gets an empty one, which each of the options
    // refuses.
    const std::string key = words[i], value = i + 1 < count ? words[i + 1] : "";
    const bool understood = key == "--port"     ? ReadNumber(value, port) && port >= 0 && port < 65536
                            : key == "--seed"   ? ReadNumber(value, options.seed)
                            : key == "--world"  ? !(options.file = value).empty()
                            : key == "--tables" ? !(options.tables = value).empty()
                                                : false;
    if (!understood) {
      std::cerr << kUsage;
      return 2;
    }
  }

  struct sigaction onSignal {};
  onSignal.sa_handler = [](int) { stopped = 1; };
  sigaction(SIGINT, &onSignal, nullptr);
  sigaction(SIGTERM, &onSignal, nullptr);
  struct sigaction onHangup {};
  sigaction(SIGHUP, nullptr, &onHangup);
  if (onHangup.sa_handler != SIG_IGN) sigaction(SIGHUP, &onSignal, nullptr);  // "nohup" lets it outlive its terminal

  PracticeHost host(options, port);
  if (!host.IsOpen()) return 1;
  std::cout << "listening at " << host.Address() << std::endl;

  // Without a console (started in the background) it runs until it is told to stop.
  std::string typed;
  bool hasConsole = true;
  while (!stopped) {
    // poll passes over a negative descriptor, so without a console this is just a wait of 500 ms.
    // An input at its end would report itself ready at once, over and over.
    pollfd input{hasConsole ? STDIN_FILENO : -1, POLLIN, 0};
    // A signal interrupts the wait with -1, and the loop then sees `stopped`. One that arrives
    // just before the wait is noticed when the half second is over.
    if (poll(&input, 1, 500) <= 0) continue;
    char bytes[1024];
    const ssize_t size = read(STDIN_FILENO, bytes, sizeof bytes);
    hasConsole = size > 0;
    if (hasConsole) typed.append(bytes, static_cast<size_t>(size));
    // A read may end within a line or bring several: "qu" stays in `typed` until "it" and the
    // line's end arrive.
    for (size_t end; (end = typed.find('\n')) != std::string::npos; typed.erase(0, end + 1)) {
      if (typed.substr(0, end) == "quit") return 0;
      std::cout << RunCommand(host, typed.substr(0, end)).text << std::flush;
    }
  }
}
