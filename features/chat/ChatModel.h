#pragma once
// One line of the chat, as it is sent to the server and pushed by it.

#include <string>

#include "engine/JsonNode.h"
#include "model/player/OtherChat.h"

// There are pictures for the levels 0 to 12; any higher one travels and shows as 1.
inline int ChatVip(int level) { return level > 12 ? 1 : level; }

struct MessageChat {
  std::string content, name;
  double time = 0;  // The server's time stamp. Its unit is unknown; it only orders the lines.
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
  bool isNotify = false;  // The line is a notice of the game, not a player's words.

  void ParseData(const JsonNode& node);
  JsonNode GetData() const;
  bool IsOwn() const;
  static int OwnServer();
  bool operator==(const ChatModel&) const = default;
};
