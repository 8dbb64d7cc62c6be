#include "features/chat/ManagerChat.h"

bool ManagerChat::AddData(const ChatModel& line) {
  if (static_cast<size_t>(line.room_type) >= group.size()) return false;
  GroupChat& channel = Group(line.room_type);
  const auto isSame = [&](const ChatModel& one) {
    return one.message.uid == line.message.uid && one.message.content == line.message.content;
  };
  const auto sameTime = std::ranges::equal_range(channel.list, line.message.time, {},
                                                 [](const ChatModel& one) { return one.message.time; });
  // A history can bring the player's own line before the reply to it does, and names the sender's server, which that
  // one doesn't. Lines without a stamp can't be told apart.
  if (line.message.time != 0 && std::ranges::any_of(sameTime, isSame)) return false;
  channel.list.insert(sameTime.end(), line);
  channel.heardUntil = std::max(channel.heardUntil, line.message.time);
  return true;
}
