#include "features/chat/ChatModel.h"

#include "model/player/BaseUser.h"

void MessageChat::ParseData(const JsonNode& node) {
  content = node["content"].Text();
  name = node["name"].Text();
  time = node["time"].Double();
  uid = node["uid"].Int();
  levelVip = ChatVip(node["level_vip"].Int());
  server = node["server"].Int();
}

JsonNode MessageChat::GetData() const {
  return {{"content", content}, {"name", name},          {"time", time},
          {"uid", uid},         {"level_vip", levelVip}, {"server", server}};
}

void ChatModel::ParseData(const JsonNode& node) {
  room_id = node["room_id"].Int();
  room_type = static_cast<TypeGroup>(node["room_type"].Int());
  message.ParseData(node["message"]);
  other.ParseData(node["other"]);
}

JsonNode ChatModel::GetData() const {
  JsonNode body;
  if (room_type >= TypeGroup::GUILD) body.Set("room_id", room_id);
  if (room_type != TypeGroup::OTHER) body.Set("room_type", static_cast<int>(room_type));
  body.Set("message", message.GetData());
  if (room_type == TypeGroup::PRIVATE) body.Set("other", other.GetData());
  return body;
}

bool ChatModel::IsOwn() const { return !isNotify && std::to_string(message.uid) == BaseUser::Instance().uid; }

bool ManagerChat::AddData(const ChatModel& line) {
  if (static_cast<size_t>(line.room_type) >= group.size()) return false;
  GroupChat& channel = Group(line.room_type);
  const auto sameTime = std::ranges::equal_range(channel.list, line.message.time, {},
                                                 [](const ChatModel& one) { return one.message.time; });
  // A history can bring the player's own line before the reply to it does. Lines without a stamp can't be told apart.
  const bool isKnown = std::ranges::find(sameTime, line.message, &ChatModel::message) != sameTime.end();
  if (isKnown && line.message.time != 0) return false;
  channel.list.insert(sameTime.end(), line);
  channel.heardUntil = std::max(channel.heardUntil, line.message.time);
  return true;
}
