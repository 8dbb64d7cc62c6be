#pragma once
// A stand-in for the operator: a small world with its accounts, players and rules, without any socket. Tests and the
// game call it directly; PracticeHost puts it behind real ones. A feature's routes stand in one file, as a table:
//   const Routes routes = {{"area.newsHandler.getNews", GetNews}, ...};
// All of it belongs to the thread that made it.

#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/JsonNode.h"
#include "practice/Account.h"
#include "practice/Mischief.h"
#include "practice/Tables.h"

// A reply without "code" gets 200. The totals of all that was given and taken are added to it.
using RouteHandler = std::function<JsonNode(Account&, const JsonNode& body)>;

class Routes {
 public:
  Routes(std::initializer_list<std::pair<const char*, RouteHandler>> rows);
  static const RouteHandler* Find(std::string_view route);
};

// What the web API is asked: the values of the query, and where the server was reached.
struct WebQuery {
  JsonNode values;
  std::string address;  // "http://127.0.0.1:7010"
};
using WebHandler = std::function<JsonNode(PracticeServer&, const WebQuery&)>;

class WebRoutes {
 public:
  WebRoutes(std::initializer_list<std::pair<const char*, WebHandler>> rows);
  static const WebHandler* Find(std::string_view path);
};

struct PracticeOptions {
  std::string tables;  // the folder of the plain data files; empty: the one that the game brings along
  std::string file;    // where the world is kept between runs; empty: it ends with the server
  uint64_t seed = 1;
  bool guides = false;  // New players get the intro, the guide and two heroes. Otherwise they begin with five.
};

class PracticeServer {
 public:
  explicit PracticeServer(PracticeOptions options = {});
  ~PracticeServer();

  const Tables tables;
  const uint64_t seed;
  bool guides;
  Mischief mischief;

  JsonNode Handle(Account& account, std::string_view route, const JsonNode& body = {});
  // The text that the web API answers to a path with its query; none when it has no such page.
  std::optional<std::string> Web(std::string_view pathAndQuery, std::string_view address = "http://127.0.0.1");

  // Logins. A token stands for one; each has a player on every game server that it entered.
  struct Login {
    std::string token;
    std::string problem;  // why there is no token, in the player's words
  };
  Login Register(std::string_view email, std::string_view password);
  Login LogIn(std::string_view email, std::string_view password);
  bool IsValid(std::string_view token) const;
  std::vector<int> PlayedOn(std::string_view token) const;  // ids of game servers, the last one first
  Account* Enter(std::string_view token, int gameServer);   // none for a foreign token

  Account* Find(std::string_view uid);
  Account* FindByName(std::string_view teamName);  // whatever the case
  std::vector<Account*> Accounts() const;
  Account& NewPlayer(int gameServer = 1);  // Makes a player without a login.

  void TellChanges();  // Pushes the new totals to players whose things changed without a request.

  JsonNode Part(std::string_view feature);  // what belongs to the world, not to a player
  const JsonNode& Peek(std::string_view feature) const { return world["features"][feature]; }  // only to read it

  // Archives that the start-up check offers, by name. A new version is one more than the last.
  std::map<std::string, std::string> archives;
  void Offer(std::string_view folders);  // Offers folders of the game's data ("g,h") as an archive each.
  int resourceVersion = 1;
  JsonNode startupReply;  // members that the start-up check answers instead of its own: "gv", "fg", "sk"

  std::string connectorHost = "127.0.0.1";  // the address that the gate sends a client to
  int connectorPort = 0;
  std::set<int> inRepair;          // game servers that let nobody in
  int heartbeatTimeout = 60;       // seconds
  size_t compressFrom = 16 << 10;  // A reply's body of this many bytes is compressed.

  // What letters and news bear, in UTC seconds: the present time, or when that was over which the calendar is ending.
  int64_t Date() const { return endingAt > 0 ? endingAt : UtcSeconds(); }
  int64_t endingAt = 0;  // set by the calendar

  std::string damagedWorld;  // where the world of the last run was put aside, because it is damaged

  void Save();
  void Later(double seconds, std::function<void()> action);
  void Step();  // Does what is due: late answers, the calendar, saving. Whoever runs the server calls it often.

 private:
  JsonNode LoginOf(std::string_view token) const;
  std::string NewToken(JsonNode login);
  void Load();
  void PutAside(const std::string& error);

  std::string file;
  JsonNode world;
  std::map<std::string, std::unique_ptr<Account>, std::less<>> accounts;
  std::multimap<double, std::function<void()>> due;
  bool changed = false;
  double savedAt = 0;
  int64_t tickAt = 0;
};
