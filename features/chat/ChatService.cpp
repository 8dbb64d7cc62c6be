/*
 * Keeps the channels of the chat in step with the server. Pushed lines enter through OnChat, the
 * player's own through the reply in SendChat, and histories through GetLastMessage, which merges
 * them with what is known; onMessage then tells the screens. currentGroup is the channel being
 * read, and CountUnread works out the badges from it and the channels' queues. rooms remembers
 * what to join again: CatchUp does so before it asks for what was missed.
 */
#include "features/chat/ChatService.h"

#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "net/Ask.h"
#include "net/GameClient.h"
#include "net/ServerPush.h"

namespace {

constexpr int kHistoryLines = 50;

constexpr std::pair<TypeGroup, BadgeType> kCounted[] = {{TypeGroup::WORLD, BadgeType::ChatWolrd},
                                                        {TypeGroup::GUILD, BadgeType::ChatGuild},
                                                        {TypeGroup::PRIVATE, BadgeType::ChatPrivate}};

const ServerPush onChat("onchat", [](const JsonNode& body) { ChatService::Instance().OnChat(body); });

Answer Telling(ChatService::Done done, bool isDone) {
  return [done = std::move(done), isDone](const JsonNode&) {
    if (done) done(isDone);
  };
}

JsonNode RoomBody(int room_id, TypeGroup room_type) {
  return {{"room_id", room_id}, {"room_type", static_cast<int>(room_type)}};
}

}  // namespace

ChatService::ChatService() {
  GameClient& client = GameClient::Instance();
  client.on("onglobalboss", this, [this](const JsonNode& body) { OnBossPush(body); });
  ReadAnew(this, [this] { CatchUp(); });
  GuildUtil::Instance().cacheRemoved.Add(this, [this] {
    manager.Group(TypeGroup::GUILD) = {};
    CountUnread(TypeGroup::GUILD, 0);
    if (const auto room = GuildRoom(); room && currentGroup == TypeGroup::GUILD) LoadRoom(currentGroup, *room);
    onMessage();
  });
}

std::optional<int> ChatService::GuildRoom() {
  const GuildBaseItem* guild = GuildUtil::Guild();
  return guild ? std::optional(guild->chat_room_id) : std::nullopt;
}

// --- Sending ---

bool ChatService::BeginPause(int seconds) {
  // One time stamp serves the world and the panels of rooms. After a world line at second 100,
  // another is refused at 107 and goes at 110. A refusal leaves the stamp alone; a pause of 0
  // still sets it.
  if (timeOnChat && Clock::Real() - *timeOnChat < seconds) {
    ShowNoticePopup(Text("msg_thoi_gian_chat_cach_nhau", seconds));
    return false;
  }
  timeOnChat = Clock::Real();
  return true;
}

void ChatService::SendChat(ChatModel line, Done done) {
  // A room that is known but not entered is asked for again ahead of the line.
  if (const auto room = rooms.find(line.room_type); room != rooms.end() && !room->second.isIn) Join(line.room_type);
  // A callback below keeps this reference, so the manager's channels must stay where they are;
  // they are emptied by assignment.
  const auto& lines = manager.Group(line.room_type).list;
  // The histories have been read anew by then, and tell whether the line has arrived. A private one stays unknown.
  const auto unknown = [&lines, line, done, before = lines.empty() ? 0 : lines.back().message.time] {
    // Only an own line with the same words and a later time counts: if the last line was at 500,
    // one at 503 does, but an equal one from 490 doesn't.
    const bool isThere = std::ranges::any_of(lines, [&](const ChatModel& said) {
      return said.IsOwn() && said.message.time > before && said.message.content == line.message.content;
    });
    if (done) done(isThere);
  };
  const char* unknownText = line.room_type == TypeGroup::PRIVATE ? "chat_private_unknown" : Asking().unknownText;
  Ask(this, "chat.chatHandler.chat", line.GetData(),
      {.otherwise = "chat_send_error", .refused = Telling(done, false), .unknown = unknown, .unknownText = unknownText},
      [this, line, done](const JsonNode& reply) mutable {
        line.message.time = reply["time"].Double();
        manager.AddData(line);
        onMessage();
        if (line.room_type == TypeGroup::WORLD) MissionService::Instance().AddScore(MissionType::CHATTHEGIOI, 1);
        if (done) done(true);
      });
}

// --- Hearing ---

void ChatService::OnChat(const JsonNode& pushed) {
  ChatModel line;
  line.ParseData(pushed);
  const TypeGroup type = line.room_type;
  // An unopened world or guild channel only counts its lines, as LoadRoom will fetch them with the
  // history. heardUntil still moves on, for CatchUp compares with it.
  const bool comesWithHistory = (type == TypeGroup::WORLD || type == TypeGroup::GUILD) && type != currentGroup &&
                                manager.Group(type).fetchedRoom == GroupChat::kNoRoom && !manager.Group(type).isLoading;
  if (comesWithHistory) {
    double& heardUntil = manager.Group(type).heardUntil;
    heardUntil = std::max(heardUntil, line.message.time);
    return CountUnread(type, 1);
  }
  if (!manager.AddData(line)) return;
  CountUnread(type, 1);
  onMessage();
}

void ChatService::OnBossPush(const JsonNode& body) {
  const JsonNode& hit = body["user_last_hit"];
  const auto room = rooms.find(TypeGroup::BOSSWORLD);
  if (room == rooms.end() || !hit) return;
  const ChatModel news = {.room_id = room->second.id,
                          .room_type = TypeGroup::BOSSWORLD,
                          .message = {.content = Text("chat_kill_boss", PlayerWords(hit["team_name"].Text(), 24)),
                                      .time = hit["time_kill_boss"].Double()},
                          .isNotify = true};
  BossTGService::Instance().AfterAttack(IfAlive(this, [this, news] {
    manager.AddData(news);
    onMessage();
  }));
}

void ChatService::Watch(TypeGroup type) {
  // Set first, since CountUnread clears only the queue of the current channel.
  currentGroup = type;
  CountUnread(type, 0);
}

void ChatService::CountUnread(TypeGroup type, int lines) {
  int all = 0;
  for (const auto& [counted, badge] : kCounted) {
    int& queue = manager.Group(counted).queue;
    if (counted == type) {
      // With 3 unread in the world, 2 in the guild and none private, one more guild line gives a
      // guild badge of 3 and a total of 6. For kinds outside kCounted, only the total is posted.
      queue = type == currentGroup ? 0 : queue + lines;
      PostBadge(badge, queue);
    }
    all += queue;
  }
  PostBadge(BadgeType::Chat, all);
}

// --- Histories ---

void ChatService::LoadRoom(TypeGroup type, int room_id) {
  GroupChat& group = manager.Group(type);
  if (group.fetchedRoom == room_id) return;
  // The lines and the count of another room must go. A channel that was never fetched keeps what
  // it has heard so far.
  if (group.fetchedRoom != GroupChat::kNoRoom) group = {};
  GetLastMessage(type, room_id);
}

void ChatService::CatchUp() {
  for (const auto& [type, room] : rooms) Join(type);
  for (const TypeGroup type : {TypeGroup::WORLD, TypeGroup::GUILD, TypeGroup::LEAGUE, TypeGroup::BOSSWORLD}) {
    const GroupChat& group = manager.Group(type);
    const bool isFetched = group.fetchedRoom != GroupChat::kNoRoom;
    if (!isFetched && group.queue == 0) continue;  // no line is known by which to tell the new from the old
    const int room = isFetched ? group.fetchedRoom : type == TypeGroup::GUILD ? GuildRoom().value_or(0) : 0;
    // Lines that are pushed until the history comes are part of it, and count only once.
    GetLastMessage(type, room, [this, type, &group, heardUntil = group.heardUntil, counted = group.queue] {
      const auto missed = std::ranges::count_if(
          group.list, [&](const ChatModel& line) { return line.message.time > heardUntil && !line.IsOwn(); });
      // The queue may have grown while the history was on its way. With 3 counted before and 4
      // missed, 1 of them pushed meanwhile, it stands at 4; 3 + 4 - 4 adds 3, which makes 7.
      CountUnread(type, std::max(0, counted + static_cast<int>(missed) - group.queue));
    });
  }
}

void ChatService::GetLastMessage(TypeGroup type, int room_id, Action loaded) {
  const JsonNode body = {{"room_type", static_cast<int>(type)}, {"number", kHistoryLines}, {"room_id", room_id}};
  GroupChat& asked = manager.Group(type);
  asked.isLoading = true;
  asked.askedRoom = room_id;
  const auto refused = [this, type, room_id](const JsonNode&) {
    GroupChat& group = manager.Group(type);
    // Another room has been asked for since, so this answer no longer concerns the channel.
    if (group.askedRoom != room_id) return;
    group.isLoading = false;
    group.hasLostHistory = true;
    onMessage();
  };
  // Nobody waits for what was missed meanwhile, so it may be asked for again and again.
  Ask(this, "chat.chatHandler.getLastestMessage", body,
      {.inBackground = true, .persists = static_cast<bool>(loaded), .refused = refused},
      [=, this, heardUntil = asked.heardUntil](const JsonNode& reply) {
        GroupChat& group = manager.Group(type);
        if (group.askedRoom != room_id) return;  // the player has left it meanwhile
        const std::vector<ChatModel> known = std::exchange(group.list, {});
        const bool isReadAnew = std::exchange(group.fetchedRoom, room_id) == room_id;
        group.isLoading = group.hasLostHistory = false;
        for (const MessageChat& line : ParseList<MessageChat>(reply["messages"]))
          manager.AddData({room_id, type, line});
        // What was said while the history was on its way may be missing in it. It goes back some lines only, so older
        // ones that it continues stay too.
        const double oldest = group.list.empty() ? 0 : group.list.front().message.time;
        // If the known lines end at 60 and the history starts at 40, they overlap, and those
        // before 40 stay. If it starts at 70, lines may be missing in between, so the older ones
        // go.
        const bool continues = isReadAnew && !known.empty() && oldest <= known.back().message.time;
        for (const ChatModel& line : known) {
          const double time = line.message.time;
          if (time > heardUntil || (continues && time < oldest)) manager.AddData(line);
        }
        // CatchUp counts over the merged list here, before the screens hear of the change.
        if (loaded) loaded();
        onMessage();
      });
}

// --- Rooms ---

void ChatService::JoinRoom(int room_id, TypeGroup room_type, Done done) {
  // There is one room for each type: a new one replaces the old and starts as not entered.
  rooms[room_type] = {room_id, "chat.chatHandler.joinRoom", RoomBody(room_id, room_type)};
  Join(room_type, std::move(done));
}

void ChatService::JoinLeagueRoom(std::string_view league_id, Done done) {
  const JsonNode id = league_id;
  rooms[TypeGroup::LEAGUE] = {id.Int(), "chat.chatHandler.joinLeagueRoom", {{"league_id", id}}};
  Join(TypeGroup::LEAGUE, std::move(done));
}

void ChatService::Join(TypeGroup type, Done done) {
  // The type must be in rooms, or at() throws.
  const Room& room = rooms.at(type);
  const auto answered = [this, type, id = room.id, done = std::move(done)](bool isIn) {
    // By now the player may have left, or gone to another room of this type. Then only done hears
    // the answer.
    if (const auto joined = rooms.find(type); joined != rooms.end() && joined->second.id == id) {
      joined->second.isIn = isIn;
      // A history that was refused earlier is tried again once the player is in.
      if (isIn && manager.Group(type).hasLostHistory) GetLastMessage(type, id);
    }
    if (done) done(isIn);
  };
  Ask(this, room.route, room.body, {.inBackground = true, .refused = Telling(answered, false)},
      Telling(answered, true));
}

void ChatService::LeaveRoom(int room_id, TypeGroup room_type, Done done) {
  // Without the entry, a late answer to Join changes nothing here, and CatchUp doesn't join the
  // room again.
  rooms.erase(room_type);
  manager.Group(room_type) = {};  // what is said from now on doesn't come here
  Ask(this, "chat.chatHandler.leaveRoom", RoomBody(room_id, room_type),
      {.inBackground = true, .refused = Telling(done, false)}, Telling(done, true));
}
