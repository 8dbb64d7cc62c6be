// The chat: rooms with their latest lines, private lines, and captains who answer.

#include "engine/text/TextValue.h"
#include "engine/text/Utf8.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// Takes lines from players, keeps the latest of each room and passes them on to those who may read
// them. Chat checks and stamps a line, Spread stores and pushes it, and a captain's answer comes a
// little later through the same Spread. The server's "chat" part holds the rooms, named by type
// and number, and the last time given out. An account's own parts hold the rooms it has joined and
// the private lines it has missed.
constexpr int kWorld = 1, kPrivate = 2, kGuild = 3, kLeague = 4, kBoss = 5;
constexpr size_t kLinesKept = 50, kLongestLine = 300;
constexpr double kCaptainTypes = 2.5;  // seconds

// The list shares its data with the stored one, so a by-value parameter is enough. The 51st line
// pushes out the oldest.
void Keep(JsonNode list, const JsonNode& line) {
  if (list.Size() >= kLinesKept) list.Remove(size_t{0});
  list.Add(line);
}

// No two lines have the same time.
JsonNode Stamped(PracticeServer& server, const JsonNode& speaker, const std::string& content) {
  JsonNode chat = server.Part("chat");
  // One counter serves rooms and private lines alike. When the last line has time 1000 and the
  // clock still says 1000, or has gone back, the new line gets 1001.
  const int64_t time = std::max(UtcMilliseconds(), chat["last_time"].Long() + 1);
  chat.Set("last_time", time);
  return {{"content", content},    {"name", speaker["team_name"]}, {"time", time},
          {"uid", speaker["uid"]}, {"level_vip", speaker["vip"]},  {"server", speaker["server"].Int(1)}};
}

// Any captain; in the room of a guild, one of its members.
JsonNode CaptainIn(PracticeServer& server, int type, int room, size_t pick) {
  std::vector<JsonNode> present;
  for (const JsonNode& captain : server.tables.OfServer("others")["captains"].Items()) {
    if (type != kGuild || Guilds::IdOf(server, captain["uid"].Int()) == room) present.push_back(captain);
  }
  // The remainder makes any number a valid pick, and the test for an empty list must come first,
  // or it would divide by zero. The same number gives the same captain while the list is
  // unchanged, so a room's opening talk keeps its speakers apart.
  return present.empty() ? JsonNode() : present[pick % present.size()];
}

// A room has been talking before the first player comes.
JsonNode History(PracticeServer& server, int type, int room) {
  JsonNode lines = ListIn(server.Part("chat"), fmt::format("{}.{}", type, room));
  // The opening talk is added only to an empty room. It must therefore be asked for before a
  // player's first line is stored, or it would never appear.
  if (lines.Size() > 0) return lines;
  for (const JsonNode& said : server.tables.OfServer("captains")["rooms"][std::to_string(type)].Items()) {
    const JsonNode captain = CaptainIn(server, type, room, static_cast<size_t>(said[0].Int()));
    if (captain) lines.Add(Stamped(server, captain, said[1].Text()));
  }
  return lines;
}

// The world has the single room 0, a guild's room follows from membership, and the other two need
// an earlier JoinRoom. Private lines belong to no room and give false, so callers treat them
// apart.
bool IsIn(Account& a, int type, int room) {
  if (type == kWorld) return room == 0;
  if (type == kGuild) return room > 0 && Guilds::IdOf(a) == room;
  return (type == kLeague || type == kBoss) && a.Part("rooms")[std::to_string(type)].Int(-1) == room;
}

// `line` is what a game sends, and what it gets as a push.
void Spread(PracticeServer& server, const JsonNode& line) {
  const int type = line["room_type"].Int(), room = line["room_id"].Int();
  if (type == kPrivate) {
    Account* other = server.Find(line["other"]["uid"].Text());
    // A game that is offline gets the whole line later, since it needs the type and the other side
    // too. When no account has that uid, nothing is kept.
    if (other) other->online ? other->Push("onchat", line) : Keep(ListIn(other->Part("chat"), "missed"), line);
    return;
  }
  Keep(History(server, type, room), line["message"]);
  for (Account* one : server.Accounts()) {
    // The speaker is left out, as the reply to its own request already confirms the line.
    if (one->Uid() != line["message"]["uid"].Text() && IsIn(*one, type, room)) one->Push("onchat", line);
  }
}

// The table's first topic with a word of the line gives the answer. The last topic fits every line.
std::string AnswerTo(Account& a, const std::string& said) {
  for (const JsonNode& topic : a.tables.OfServer("captains")["answers"].Items()) {
    const auto isSaid = [&](const JsonNode& word) { return ContainsIgnoreCase(said, word.Text()); };
    // A topic without words fits everything, so the order of the table matters: whatever follows
    // such a topic is never reached.
    if (topic["words"] && std::ranges::none_of(topic["words"].Items(), isSaid)) continue;
    const JsonNode& texts = topic["texts"];
    return FillText(texts[a.Dice().Next() % texts.Size()].Text(), {TextValue(a.user["team_name"].Text())});
  }
  return {};
}

void LetCaptainAnswer(Account& a, const JsonNode& line) {
  const int type = line["room_type"].Int();
  const JsonNode captain = type == kPrivate ? CaptainOf(a.server, line["other"]["uid"].Int())
                                            : CaptainIn(a.server, type, line["room_id"].Int(), a.Dice().Next());
  const std::string words = AnswerTo(a, line["message"]["content"].Text());
  if (!captain || words.empty()) return;
  // Captain and words are chosen now, but the time is stamped when the answer is sent, so that it
  // sorts after lines spoken in between. The line is cloned because the original may already be
  // stored or pushed. `a` is held by reference and must outlive the delay.
  a.server.Later(kCaptainTypes, [&a, captain, words, answer = line.Clone()]() mutable {
    answer.Set("message", Stamped(a.server, captain, words));
    // The asker becomes the other side, which sends a private answer back to them. In a room this
    // field doesn't steer anything.
    Spread(a.server, answer.Set("other", {{"uid", a.user["uid"]}, {"name", a.user["team_name"]}}));
  });
}

JsonNode Chat(Account& a, const JsonNode& body) {
  const int type = body["room_type"].Int(), room = body["room_id"].Int();
  const std::string content = body["message"]["content"].Text();
  const bool isHeard = type == kPrivate ? bool(PersonOf(a.server, body["other"]["uid"].Int())) : IsIn(a, type, room);
  if (!isHeard || content.empty() || Utf16Length(content) > kLongestLine) return BadRequest();

  // Built anew from the fields that were checked, so nothing else in the request reaches other
  // players. The plain text in "message" is replaced by the stamped one below.
  JsonNode line = {{"room_type", type}, {"room_id", room}, {"message", content}};
  if (type == kPrivate) line.Set("other", body["other"].Clone());
  JsonNode own = a.Part("chat");

  if (type != kPrivate) History(a.server, type, room);  // its first lines are older than this one
  const JsonNode speaker = {
      {"uid", a.user["uid"]}, {"team_name", a.user["team_name"]}, {"vip", a.Vip()}, {"server", a.state["server"]}};
  line.Set("message", Stamped(a.server, speaker, content));
  own.Set("time", line["message"]["time"]);
  Spread(a.server, line);
  LetCaptainAnswer(a, line);
  if (type == kWorld) CountMission(a, MissionType::CHATTHEGIOI);
  return {{"time", own["time"]}};
}

JsonNode GetLastestMessage(Account& a, const JsonNode& body) {
  const int type = body["room_type"].Int(), room = body["room_id"].Int();
  if (!IsIn(a, type, room)) return BadRequest();
  return {{"messages", History(a.server, type, room)}};
}

JsonNode JoinRoom(Account& a, const JsonNode& body) {
  // One room is remembered for each type, so joining another of the same type leaves the first.
  a.Part("rooms").Set(std::to_string(body["room_type"].Int()), body["room_id"].Int());
  return {};
}

JsonNode LeaveRoom(Account& a, const JsonNode& body) {
  a.Part("rooms").Remove(body["room_type"].Text());
  return {};
}

// Each league has a room, and only the last league, the present one and the next can be looked at.
void CloseOldLeagueRooms(PracticeServer& server) {
  const std::string start = fmt::format("{}.", kLeague);
  // If the present league is 12, rooms from 11 on stay and "4.10" goes. The number is compared as
  // a number, since as text "9" would come after "11".
  const int oldest = TurnOf(server, "league").number - 1;
  std::vector<std::string> old;
  for (const auto& [name, lines] : server.Peek("chat").Members()) {
    const std::string room = name.Text();
    if (room.starts_with(start) && JsonNode(room.substr(start.size())).Int() < oldest) old.push_back(room);
  }
  // Removed in a second pass, so that the members aren't changed while they are being walked
  // through.
  for (const std::string& room : old) server.Part("chat").Remove(room);
}

JsonNode JoinLeagueRoom(Account& a, const JsonNode& body) {
  // Old rooms are cleared whenever somebody joins a league's room, which saves a timer.
  CloseOldLeagueRooms(a.server);
  return JoinRoom(a, {{"room_type", kLeague}, {"room_id", body["league_id"]}});
}

const Routes routes = {
    {"chat.chatHandler.chat", Chat},
    {"chat.chatHandler.getLastestMessage", GetLastestMessage},
    {"chat.chatHandler.joinRoom", JoinRoom},
    {"chat.chatHandler.leaveRoom", LeaveRoom},
    {"chat.chatHandler.joinLeagueRoom", JoinLeagueRoom},
};

}  // namespace

// Sends the private lines kept by Spread while the player was away, oldest first, and then empties
// the list so that they don't arrive twice. The connection must be able to take pushes by then,
// because the lines aren't kept any longer.
void DeliverMissedLines(Account& a) {
  JsonNode missed = ListIn(a.Part("chat"), "missed");
  for (const JsonNode& line : missed.Items()) a.Push("onchat", line);
  missed.Clear();
}
