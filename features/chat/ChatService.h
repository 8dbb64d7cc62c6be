#pragma once
// The chat of one login: sends lines, takes in those of others, and counts what the player hasn't seen.

#include <functional>
#include <map>
#include <optional>
#include <string_view>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/chat/ManagerChat.h"

class ChatService : public PerPlayer<ChatService> {
 public:
  using Done = std::function<void(bool isDone)>;  // A screen wraps its callback in IfAlive.

  ChatService();

  void SendChat(ChatModel line, Done done = {});
  // Call it before sending. If the last line went less than `seconds` ago, it tells the player and returns false.
  // Otherwise the next pause begins now.
  bool BeginPause(int seconds);

  // Fetches the latest lines of a room into its channel, unless the channel holds that room already.
  void LoadRoom(TypeGroup type, int room_id);
  // Sets the channel that the player looks at, whose lines count as read. OTHER means none.
  void Watch(TypeGroup type);

  void JoinRoom(int room_id, TypeGroup room_type, Done done = {});
  void LeaveRoom(int room_id, TypeGroup room_type, Done done = {});
  void JoinLeagueRoom(std::string_view league_id, Done done = {});

  void OnChat(const JsonNode& pushed);

  static std::optional<int> GuildRoom();  // none for a player without a guild

  ManagerChat manager;
  std::optional<OtherChat> privateChat;
  Signal<> onMessage;  // the lines of some channel have changed

  static constexpr int timeDelayChat = 10;       // seconds between two lines to the world
  static constexpr int timeDelayChatLeague = 0;  // the same in the panel of a room

 private:
  void CatchUp();  // Fetches what was said while the connection was down.
  void GetLastMessage(TypeGroup type, int room_id, Action loaded = {});
  void CountUnread(TypeGroup type, int lines);
  void OnBossPush(const JsonNode& body);
  void Join(TypeGroup type, Done done = {});

  TypeGroup currentGroup = TypeGroup::OTHER;
  std::optional<double> timeOnChat;  // When the last pause began, in Clock::Real() seconds.

  // The rooms that the player has come to. The server forgets them with each connection, and may refuse to let the
  // player in, so they are joined again after a lost connection and before a line is sent to them.
  struct Room {
    int id = 0;
    std::string_view route;
    JsonNode body;
    bool isIn = false;
  };
  std::map<TypeGroup, Room> rooms;
};
