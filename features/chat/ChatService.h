#pragma once
// The chat of one login: sends lines, takes in those of others, and counts what the player hasn't seen.

#include <functional>
#include <optional>
#include <string_view>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/chat/ChatModel.h"

class ChatService : public PerPlayer<ChatService> {
 public:
  using Done = std::function<void(bool isDone)>;  // a screen wraps its own in OnMain

  ChatService();

  void SendChat(ChatModel line, Done done = {});
  // Starts the pause between two lines; or tells the player that the last one, of so many seconds, isn't over.
  bool BeginPause(int seconds);

  // Makes a channel hold the latest lines of that room, unless it does.
  void LoadRoom(TypeGroup type, int room_id);
  // The channel that the player looks at, or OTHER: its lines count as read.
  void Watch(TypeGroup type);

  void JoinRoom(int room_id, TypeGroup room_type, Done done = {});
  void LeaveRoom(int room_id, TypeGroup room_type, Done done = {});
  void JoinLeagueRoom(std::string_view league_id, Done done = {});

  void OnChat(const JsonNode& pushed);

  static std::optional<int> GuildRoom();  // none for a player without a guild

  ManagerChat manager;
  std::optional<OtherChat> privateChat;
  Signal<> onMessage;  // the lines of some channel have changed

  static constexpr int timeDelayChat = 10;  // seconds between two lines to the world
  static constexpr int timeDelayChatLeague = 0;

 private:
  void CatchUp();  // with what was said while the line was down
  void GetLastMessage(TypeGroup type, int room_id, Action loaded = {});
  void CountUnread(TypeGroup type, int lines);
  void OnBossPush(const JsonNode& body);
  void AskRoom(std::string_view route, JsonNode body, Done done);

  TypeGroup currentGroup = TypeGroup::OTHER;
  std::optional<double> timeOnChat;  // of the last line that began a pause, in Clock::Real() seconds
  std::optional<int> bossRoom;       // while the player is in it
};
