// gullwake-practice: the practice server as a program of its own, with a console on its standard input.

#include <poll.h>
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <iostream>
#include <sstream>

#include "engine/Log.h"
#include "practice/Features.h"
#include "practice/PracticeHost.h"

namespace {

constexpr const char* kUsage = R"(usage: gullwake-practice [--port N] [--world FILE] [--tables FOLDER] [--seed N]
  --port    of the web API and the gate; the system chooses one when it is left out
  --world   where accounts and players are kept between runs; left out, they end with the program
  --tables  the plain data files; left out, those of the game beside this program
)";

constexpr const char* kHelp = R"(players                           who there is
push NAME|all ROUTE [JSON]        a push: "push all onkickout {"msg":"Bye"}"
give NAME TYPE ID NUMBER          "give An 7 0 500" is 500 gold
buy NAME GOLD                     as if it had been paid for
mail NAME TITLE                   a letter
trick KIND [ROUTE] [TIMES]        drop, silent, late, twice, nonsense, refuse, break, damage
calm                              no more tricks
cut                               drops every line
quit
)";

volatile std::sig_atomic_t stopped = 0;

// Players go by their team's name or by their number.
std::vector<Account*> PlayersCalled(PracticeServer& server, const std::string& name) {
  if (name == "all") return server.Accounts();
  Account* one = server.Find(name);
  if (!one) one = server.FindByName(name);
  if (!one) std::cout << "nobody is called " << name << std::endl;
  return one ? std::vector{one} : std::vector<Account*>();
}

void Command(PracticeHost& host, const std::string& line) {
  std::istringstream words(line);
  std::string command, name, rest;
  words >> command >> name;
  if (command == "cut") return host.DropLines();
  if (command.empty()) return;
  host.Do([&](PracticeServer& server) {
    if (command == "players") {
      for (const Account* player : server.Accounts()) {
        std::cout << fmt::format("{} {} level {}{}\n", player->Uid(), player->user["team_name"].Text("-"),
                                 player->Level(), player->online ? ", online" : "");
      }
    } else if (command == "push") {
      std::string route;
      words >> route;
      std::getline(words, rest);
      for (Account* player : PlayersCalled(server, name))
        player->Push(route, JsonNode::Parse(rest.empty() ? "{}" : rest));
    } else if (command == "give") {
      int type = 0, id = 0, number = 0;
      words >> type >> id >> number;
      for (Account* player : PlayersCalled(server, name)) player->Give(static_cast<GiftItemType>(type), number, id);
    } else if (command == "buy") {
      int gold = 0;
      words >> gold;
      for (Account* player : PlayersCalled(server, name)) std::cout << Purchase(*player, gold) << std::endl;
    } else if (command == "mail") {
      std::getline(words >> std::ws, rest);
      for (Account* player : PlayersCalled(server, name)) SendMail(*player, rest, rest);
    } else if (command == "trick") {
      std::getline(words, rest);
      if (!server.mischief.Plan(name + rest)) std::cout << kHelp;
    } else if (command == "calm") {
      server.mischief.Stop();
    } else {
      std::cout << kHelp;
    }
    std::cout.flush();
  });
}

template <class T>
bool ReadNumber(const std::string& text, T& number) {
  return std::from_chars(text.data(), text.data() + text.size(), number).ptr == text.data() + text.size() &&
         !text.empty();
}

}  // namespace

int main(int count, char** words) {
  PracticeOptions options;
  int port = 0;
  for (int i = 1; i < count; i += 2) {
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

  PracticeHost host(options, port);
  if (!host.IsOpen()) return 1;
  std::cout << "listening at " << host.Address() << std::endl;

  // Without a console (started in the background) it runs until it is told to stop.
  std::string typed;
  bool hasConsole = true;
  while (!stopped) {
    pollfd input{hasConsole ? STDIN_FILENO : -1, POLLIN, 0};
    if (poll(&input, 1, 500) <= 0) continue;
    char bytes[1024];
    const ssize_t size = read(STDIN_FILENO, bytes, sizeof bytes);
    hasConsole = size > 0;
    if (hasConsole) typed.append(bytes, static_cast<size_t>(size));
    for (size_t end; (end = typed.find('\n')) != std::string::npos; typed.erase(0, end + 1)) {
      if (typed.substr(0, end) == "quit") return 0;
      Command(host, typed.substr(0, end));
    }
  }
}
