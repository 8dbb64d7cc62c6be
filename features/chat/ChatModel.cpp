/*
 * Turns chat lines into JSON and back, and tells whether a line is the player's own. isNotify
 * takes no part in the JSON, so parsing leaves it unchanged.
 */
#include "features/chat/ChatModel.h"

#include "model/player/BaseUser.h"
#include "net/GameClient.h"

void MessageChat::ParseData(const JsonNode& node) {
  content = node["content"].Text();
  name = node["name"].Text();
  time = node["time"].Double();
  uid = node["uid"].Int();
  levelVip = ChatVip(node["level_vip"].Count());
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
  // The order of TypeGroup counts here: kinds that come before GUILD go without a room id.
  if (room_type >= TypeGroup::GUILD) body.Set("room_id", room_id);
  if (room_type != TypeGroup::OTHER) body.Set("room_type", static_cast<int>(room_type));
  body.Set("message", message.GetData());
  if (room_type == TypeGroup::PRIVATE) body.Set("other", other.GetData());
  return body;
}

// A notice is never the player's own, whatever its uid. Outside the league the server isn't
// compared, so a line may leave it at 0 there.
bool ChatModel::IsOwn() const {
  // In the league, players of two servers talk, and may have the same uid.
  const bool isFromHere = room_type != TypeGroup::LEAGUE || message.server == OwnServer();
  return !isNotify && isFromHere && message.uid == BaseUser::OwnUid();
}

int ChatModel::OwnServer() { return JsonNode(GameClient::Instance().areaId).Int(); }
