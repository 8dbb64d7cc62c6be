#include "practice/Console.h"

#include <sstream>

#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/PracticeHost.h"

namespace {

constexpr const char* kHelp = R"(players                           who there is
push NAME|all ROUTE [JSON]        a push: "push all onkickout {"msg":"Bye"}"
give NAME TYPE ID NUMBER          "give An 7 0 500" is 500 gold
level NAME LEVEL                  the game learns of it when it next loads the player
hero NAME PLACE LEVEL STARS       the hero at a place of the team, 1 to 5; likewise
win NAME ACTIVITY COUNT [STARS]   its first gates; activity 0 is the story
buy NAME GOLD                     as if it had been paid for
mail NAME TITLE                   a letter
fight NAME KIND [SECONDS]         story (its next gate), guildBoss, arena, acrossServers, friend, robbery,
                                  revenge, worldBoss, league; "fight An league -40": its first match began 40 s ago
trick KIND [ROUTE] [TIMES]        cut, drop, silent, late, twice, nonsense, refuse, break, damage
calm                              no more tricks
cut                               drops every line
quit
)";

// Players go by their team's name or by their number.
std::vector<Account*> PlayersCalled(PracticeServer& server, const std::string& name, std::string& answer) {
  if (name == "all") return server.Accounts();
  Account* one = server.Find(name);
  if (!one) one = server.FindByName(name);
  if (!one) answer += fmt::format("nobody is called {}\n", name);
  return one ? std::vector{one} : std::vector<Account*>();
}

}  // namespace

std::string RunCommand(PracticeHost& host, const std::string& line) {
  std::string answer;
  if (line.starts_with("cut")) host.DropLines();
  else host.Do([&](PracticeServer& server) { answer = RunCommand(server, line); });
  return answer;
}

std::string RunCommand(PracticeServer& server, const std::string& line) {
  std::string answer;
  std::istringstream words(line);
  std::string command, name, rest;
  words >> command >> name;
  if (command.empty()) return answer;
  if (command == "players") {
    for (const Account* player : server.Accounts()) {
      answer += fmt::format("{} {} level {}{}\n", player->Uid(), player->user["team_name"].Text("-"), player->Level(),
                            player->online ? ", online" : "");
    }
  } else if (command == "push") {
    std::string route;
    words >> route;
    std::getline(words, rest);
    for (Account* player : PlayersCalled(server, name, answer))
      player->Push(route, JsonNode::Parse(rest.empty() ? "{}" : rest));
  } else if (command == "give") {
    int type = 0, id = 0, number = 0;
    words >> type >> id >> number;
    for (Account* player : PlayersCalled(server, name, answer))
      player->Give(static_cast<GiftItemType>(type), number, id);
  } else if (command == "level") {
    int level = 1;
    words >> level;
    for (Account* player : PlayersCalled(server, name, answer)) player->user.Set("level", level).Set("current_exp", 0);
  } else if (command == "hero") {
    int place = 1, level = 1, stars = 1;
    words >> place >> level >> stars;
    for (Account* player : PlayersCalled(server, name, answer)) {
      if (JsonNode hero = RowWith(player->user["collection_team"], "team_pos", place))
        hero.Set("level", level).Set("star", stars);
      player->Recount();
    }
  } else if (command == "win") {
    int activity = 0, count = 0, stars = 3;
    words >> activity >> count >> stars;
    for (Account* player : PlayersCalled(server, name, answer)) WinFirstGates(*player, activity, count, stars);
  } else if (command == "buy") {
    int gold = 0;
    words >> gold;
    for (Account* player : PlayersCalled(server, name, answer)) answer += fmt::format("{}\n", Purchase(*player, gold));
  } else if (command == "mail") {
    std::getline(words >> std::ws, rest);
    for (Account* player : PlayersCalled(server, name, answer)) SendMail(*player, rest, rest);
  } else if (command == "fight") {
    JsonNode wish;
    if (words >> rest) wish.Set("kind", rest);
    if (int seconds = 0; words >> seconds) wish.Set("seconds", seconds);
    for (Account* player : PlayersCalled(server, name, answer)) player->Push("ontrial", wish);
  } else if (command == "trick") {
    std::getline(words, rest);
    if (!server.mischief.Plan(name + rest)) answer += kHelp;
  } else if (command == "calm") {
    server.mischief.Stop();
  } else {
    answer += kHelp;
  }
  return answer;
}
