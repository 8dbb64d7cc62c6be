#pragma once
// A line of the chat as it travels, and the store that keeps the lines of each channel.

#include <array>
#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/player/OtherChat.h"

// There are pictures for the levels 0 to 12; any higher one travels and shows as 1.
inline int ChatVip(int level) { return level > 12 ? 1 : level; }

struct MessageChat {
  std::string content, name;
  double time = 0;  // the server's stamp, in its own unit: only for the order
  int uid = 0;
  int levelVip = 0;
  int server = 0;

  void ParseData(const JsonNode& node);
  JsonNode GetData() const;
  bool operator==(const MessageChat&) const = default;
};

struct ChatModel {
  int room_id = 0;
  TypeGroup room_type = TypeGroup::OTHER;
  MessageChat message;
  OtherChat other;
  bool isNotify = false;  // the game says it, not a player

  void ParseData(const JsonNode& node);
  JsonNode GetData() const;
  bool IsOwn() const;
  bool operator==(const ChatModel&) const = default;
};

struct GroupChat {
  static constexpr int kNoRoom = -1;

  std::vector<ChatModel> list;  // oldest first
  int queue = 0;                // unread lines
  int fetchedRoom = kNoRoom;    // whose history the list holds
  bool hasLostHistory = false;  // the server has refused it, so an empty list says nothing
  double heardUntil = 0;        // the time of the newest line that was stored or counted

  const char* WhyEmpty() const { return hasLostHistory ? "chat_no_history" : "chat_empty"; }  // the key of a text
};

class ManagerChat {
 public:
  // False for a line of no known channel, and for one that is there already.
  bool AddData(const ChatModel& line);
  GroupChat& Group(TypeGroup type) { return group.at(static_cast<size_t>(type)); }

 private:
  std::array<GroupChat, 6> group;
};
