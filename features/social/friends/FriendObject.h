#pragma once
// Another player, as the lists of friends, enemies, requests and search results show one.

#include <string>
#include <vector>

#include "engine/JsonNode.h"

enum class XaGiao { HaoHuu, KeThu, LoiMoi, TimKiem };  // friends, enemies, requests, search
enum class FriendStatus { Unknown = -1, Stranger, Friend, Enemy, Asked };

struct FriendObject {
  int uid = 0;
  std::string teamName;
  int level = 0, vip = 0;
  int armorial = -1;                     // the frame of the portrait
  int charID = 0, nature = 0, star = 0;  // of the leading hero
  double lastOnline = 0;                 // ms since 1970
  bool isOnline = false;                 // at the time when the list arrived
  int rank = 0;                          // in the arena; below 1 for none
  FriendStatus friendStatus = FriendStatus::Unknown;
  int uguild_id = 0, guildIcon = 0;
  std::string guildName;

  // A request to count this player as an enemy, after a defeat in the arena (type 1) or a robbery.
  bool isEnemy = false;
  int typeEnemy = 0;
  std::string reqId;
  double time = 0;  // when that happened, in ms since 1970

  void ParseData(const JsonNode& node);
};

// The players of one of the lists.
struct FriendData {
  XaGiao xaGiao = XaGiao::HaoHuu;
  std::vector<FriendObject> listFriend;
};
