/*
 * Turns one typed line into an action on the server and a text that says what came of it. The
 * overload for a host keeps "cut" for itself and hands other lines to the one for a server, which
 * takes the first word as the command. Commands for the whole world are answered there; the rest
 * are looked up in kForPlayers and run once for each player that the second word calls. The words
 * are read from a stream from left to right, so each handler must read its own in the order that
 * kHelp gives.
 */
#include "practice/Console.h"

#include <sstream>

#include "core/ServerTime.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/Guilds.h"
#include "practice/PracticeHost.h"

namespace {

// Reads one word, or returns `missing` at the end of the line or when the word doesn't fit the
// type. A failed stream stays failed, so the words after it are missing too: "give An x 0 500"
// reads as 0, 0, 0.
template <class T>
T Next(std::istream& words, T missing = {}) {
  T value;
  return words >> value ? value : missing;
}

// Everything that is left, with its inner spaces but without those in front. Empty when nothing is
// left.
std::string Rest(std::istream& words) {
  std::string rest;
  std::getline(words >> std::ws, rest);
  return rest;
}

std::string NameOf(const Account& player) { return player.user["team_name"].Text(player.Uid()); }

// --- What can be done to a player. Each gets the words after the name. ---

ConsoleAnswer Push(Account& player, std::istream& words) {
  // Declarators of one declaration are evaluated in their order, so the route is read before the
  // body. As arguments of one call, the two could be read in either order.
  const auto route = Next<std::string>(words), body = Rest(words);
  player.Push(route, JsonNode::Parse(body.empty() ? "{}" : body));
  return {"was sent " + route};
}

ConsoleAnswer Kick(Account& player, std::istream& words) {
  player.Push("onkickout", {{"msg", Rest(words)}});
  return {"was thrown out"};
}

ConsoleAnswer AccountType(Account& player, std::istream& words) {
  const int type = Next(words, 0), gold = Next(words, 0);
  player.user.Set("type_user", type);
  // Given before the push, so that "coin" already includes the gift.
  if (gold > 0) player.Give(GiftItemType::Gold, gold);
  player.Push("onauth", {{"type_user", type}, {"coin", player.Count(GiftItemType::Gold)}});
  return {fmt::format("has an account of type {}", type)};
}

ConsoleAnswer Give(Account& player, std::istream& words) {
  const auto type = static_cast<GiftItemType>(Next(words, 0));
  const int id = Next(words, 0), number = Next(words, 0);
  // The number goes before the id here, while the console takes the id first: "give An 7 0 500" is
  // type 7, id 0, number 500.
  player.Give(type, number, id);
  return {fmt::format("got {}, and has {} of it now", number, player.Count(type, id))};
}

// Without EXP the player's experience goes back to 0.
ConsoleAnswer Level(Account& player, std::istream& words) {
  const int level = Next(words, 1), exp = Next(words, 0);
  player.user.Set("level", level).Set("current_exp", exp);
  return {fmt::format("is at level {}", level)};
}

ConsoleAnswer Hero(Account& player, std::istream& words) {
  const int place = Next(words, 1), level = Next(words, 1), stars = Next(words, 1);
  // `hero` refers to the row inside the player's team, so setting its values changes the player.
  // Recount has to come after that, when the new level and stars are in place.
  JsonNode hero = RowWith(player.user["collection_team"], "team_pos", place);
  if (!hero) return {fmt::format("has nobody at place {}", place), false};
  hero.Set("level", level).Set("star", stars);
  player.Recount();
  return {fmt::format("has a hero of level {} with {} stars at place {}", level, stars, place)};
}

ConsoleAnswer Win(Account& player, std::istream& words) {
  const int activity = Next(words, 0), count = Next(words, 0), stars = Next(words, 3);
  WinFirstGates(player, activity, count, stars);
  return {fmt::format("has won the first {} gates with {} stars", count, stars)};
}

ConsoleAnswer Buy(Account& player, std::istream& words) {
  const int gold = Next(words, 0);
  return {fmt::format("bought {} gold, order {}", gold, Purchase(player, gold))};
}

ConsoleAnswer Mail(Account& player, std::istream& words) {
  const std::string title = Rest(words);
  SendMail(player, title, title);
  return {"got a letter"};
}

ConsoleAnswer Fight(Account& player, std::istream& words) {
  JsonNode wish = {{"kind", Next<std::string>(words)}};
  // "seconds" is left out unless it was typed, so that the receiver can tell none from 0.
  if (int seconds = 0; words >> seconds) wish.Set("seconds", seconds);
  player.Push("ontrial", wish);
  return {"was sent into a battle"};
}

// Number 0, or none, leaves the guild. A guild that doesn't exist changes nothing, and one that
// the player is already in isn't joined again, so "guild An 1 2" for a member of guild 1 only sets
// the rank. Without RANK a member becomes kCrew, whatever the rank was.
ConsoleAnswer Guild(Account& player, std::istream& words) {
  const int guild = Next(words, 0), rank = Next(words, Regency::kCrew), uid = UidOf(player);
  PracticeServer& server = player.server;
  if (guild == 0) Guilds::Leave(server, uid);
  else if (!Guilds::Record(server, guild)) return {fmt::format("can't join: there is no guild {}", guild), false};
  else if (Guilds::IdOf(player) != guild) Guilds::Join(server, guild, uid);
  // Compared after joining, so that it is the rank in the new guild.
  if (guild != 0 && rank != Guilds::RankOf(server, uid)) Guilds::SetRank(server, uid, rank);
  Guilds::Tell(player, GuildAction::Reload);
  return {guild == 0 ? "is in no guild" : fmt::format("is in guild {} with rank {}", guild, rank)};
}

ConsoleAnswer GuildPoints(Account& player, std::istream& words) {
  const int prestige = Next(words, 0), boss = Next(words, 0);
  Guilds::AddReputation(player.server, UidOf(player), prestige);
  Increase(player.Part("guild"), "boss_point", boss);
  Guilds::Tell(player, GuildAction::Reload);
  return {fmt::format("got {} prestige and {} boss points", prestige, boss)};
}

struct Command {
  std::string_view name;
  ConsoleAnswer (*run)(Account& player, std::istream& words);
};

// A new command for players needs a row here and a line in kHelp. Its name must not begin with
// "cut", which the host's RunCommand takes by its first letters, nor be one that the server's
// RunCommand answers before it looks here.
constexpr Command kForPlayers[] = {{"push", Push},          {"give", Give},   {"level", Level},
                                   {"hero", Hero},          {"win", Win},     {"buy", Buy},
                                   {"mail", Mail},          {"fight", Fight}, {"guild", Guild},
                                   {"points", GuildPoints}, {"kick", Kick},   {"account", AccountType}};

constexpr const char* kHelp = R"(NAME is a team's name, a player's number, or "all".
players                           who there is
push NAME ROUTE [JSON]            any push: "push all onguild {"action":100}"
kick NAME [REASON]                throws the player out to the start screen, which shows the reason
account NAME TYPE [GOLD]          sets its type, with a gift: 1 not connected yet, 2 newly connected, 3 settled
give NAME TYPE ID NUMBER          TYPE is a number of GiftItemType: "give An 7 0 500" is 500 gold
level NAME LEVEL [EXP]            the game learns of it when it next loads the player
hero NAME PLACE LEVEL STARS       the hero at a place of the team, 1 to 5; likewise
win NAME ACTIVITY COUNT [STARS]   its first gates; activity 0 is the story, 22 the tower, 23 the great sea battle
buy NAME GOLD                     as if it had been paid for
mail NAME TITLE                   a letter
fight NAME KIND [SECONDS]         story (its next gate), guildBoss, arena, acrossServers, friend, robbery,
                                  revenge, worldBoss, league; "fight An league -40": its first match began 40 s ago
guild NAME NUMBER [RANK]          into a guild (1 to 6 are the captains', 0 is none), with a rank from 1 to 4
points NAME PRESTIGE [BOSS]       more prestige, and more boss points for the guild's auction
jump ROW [end] [SECONDS]          to the next start or end of a row of the calendar; "jump" lists them.
                                  "jump boss -10": ten seconds before the next boss
trick KIND [ROUTE [TIMES]]        cut (before the request is heard), drop (before its answer), silent, late, twice,
                                  nonsense, garble (some members absurd), refuse, spent (drop, then refuse); of
                                  archives: break, damage.
                                  TIMES -1: until "calm". Then how: "late ROUTE 1 21", "refuse ROUTE 1 sell=2"
calm                              no more tricks
cut                               drops every line
quit                              ends gullwake-practice
)";

// A player's number is tried before the team names. The list is empty, and never holds a null,
// when nobody fits.
std::vector<Account*> PlayersCalled(PracticeServer& server, const std::string& name) {
  if (name == "all") return server.Accounts();
  Account* one = server.Find(name);
  if (!one) one = server.FindByName(name);
  return one ? std::vector{one} : std::vector<Account*>();
}

ConsoleAnswer RunForPlayers(PracticeServer& server, const Command& command, std::istream& words) {
  const auto name = Next<std::string>(words), rest = Rest(words);
  const std::vector<Account*> players = PlayersCalled(server, name);
  if (players.empty()) return {fmt::format("nobody is called {}\n", name), false};
  ConsoleAnswer all;
  for (Account* player : players) {
    // Handlers use up their stream, so each player gets a fresh one with the same words.
    std::istringstream own(rest);
    const ConsoleAnswer one = command.run(*player, own);
    all.text += fmt::format("{} {}\n", NameOf(*player), one.text);
    // One failure marks the whole answer as failed, but the other players still get theirs.
    all.isDone &= one.isDone;
  }
  return all;
}

std::string ListPlayers(PracticeServer& server) {
  std::string list;
  for (const Account* player : server.Accounts()) {
    list += fmt::format("{} {} level {}{}\n", player->Uid(), player->user["team_name"].Text("-"), player->Level(),
                        player->online ? ", online" : "");
  }
  return list.empty() ? "nobody yet\n" : list;
}

ConsoleAnswer Jump(PracticeServer& server, std::istream& words) {
  const auto row = Next<std::string>(words);
  // Looks at the next letter before taking the word, since a number must stay in the stream for
  // the seconds. "jump boss -10" shows '-' and leaves it; "jump week end 5" takes "end" and leaves
  // 5.
  const bool toEnd = (words >> std::ws).peek() == 'e' && Next<std::string>(words) == "end";
  const std::string failure = JumpTo(server, row, toEnd, Next(words, 0));
  if (!failure.empty()) return {failure, false};
  // Shifted so that the text shows the server's own time: 22:00 UTC is printed as 05:00.
  const DateTime now = DateTime::Utc(UtcSeconds() + kZone);
  return {fmt::format("it is {} now\n", ServerTime::TimeStringFromDateTime(now))};
}

}  // namespace

ConsoleAnswer RunCommand(PracticeHost& host, const std::string& line) {
  if (line.starts_with("cut")) {
    host.DropLines();
    return {"every line was dropped\n"};
  }
  ConsoleAnswer answer;
  // `answer` is filled through a reference and returned at once, so this relies on Do having run
  // the function before it returns.
  host.Do([&](PracticeServer& server) { answer = RunCommand(server, line); });
  return answer;
}

ConsoleAnswer RunCommand(PracticeServer& server, const std::string& line) {
  std::istringstream words(line);
  const auto name = Next<std::string>(words);
  if (name.empty()) return {};
  if (name == "players") return {ListPlayers(server)};
  if (name == "jump") return Jump(server, words);
  // A trick that Plan refuses falls through to the lookup below. No row has that name, so the
  // answer is the help, marked as not done.
  if (name == "trick" && server.mischief.Plan(Rest(words))) return {"that is what will go wrong\n"};
  if (name == "calm") {
    server.mischief.Stop();
    return {"nothing goes wrong any more\n"};
  }
  const Command* command = std::ranges::find(kForPlayers, name, &Command::name);
  return command == std::end(kForPlayers) ? ConsoleAnswer{kHelp, name == "help"}
                                          : RunForPlayers(server, *command, words);
}
