#pragma once
// Keeps the lines of each channel of the chat in the order of their time.

#include <array>
#include <vector>

#include "features/chat/ChatModel.h"

// One channel.
struct GroupChat {
  static constexpr int kNoRoom = -1;

  std::vector<ChatModel> list;  // oldest first
  int queue = 0;                // unread lines
  int fetchedRoom = kNoRoom;    // the room whose history the list holds
  int askedRoom = kNoRoom;      // the room whose history was asked for last
  bool isLoading = false;       // The history is on its way.
  bool hasLostHistory = false;  // The server refused the history, so the list may lack lines.
  double heardUntil = 0;        // the time of the newest line that was stored or counted

  bool IsEmpty() const { return list.empty() && !isLoading; }
  // The key of the text that stands in the place of an empty list.
  const char* WhyEmpty() const { return hasLostHistory ? "chat_no_history" : "chat_empty"; }
};

class ManagerChat {
 public:
  // Returns false, and keeps nothing, when the channel is unknown or the line is there already.
  bool AddData(const ChatModel& line);
  GroupChat& Group(TypeGroup type) { return group.at(static_cast<size_t>(type)); }

 private:
  std::array<GroupChat, 6> group;
};
