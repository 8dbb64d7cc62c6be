#pragma once
// Whom the player may rob, and who has robbed most.

#include <string>
#include <vector>

#include "engine/JsonNode.h"

struct CaptainCharacter {
  int uchar_id = 0, char_id = 0, class_type = 0, color = 0, star = 0, level = 0, nature = 0, team_pos = 0, force = 0;

  void ParseData(const JsonNode& data);
};

struct PirateGuild {
  int uguild_id = -1;  // -1 for a player without a guild.
  std::string name;
  int icon = 0;

  void ParseData(const JsonNode& data);
};

// A target, or a row of a ranking.
struct PirateUser {
  int uid = 0;
  std::string team_name;
  int team_force = 0;
  int armorial = -1;  // -1 for none.
  int level = 0;
  CaptainCharacter captain;
  int vip = 0;
  PirateGuild guild;
  int pass = 0;  // Any other value means that the target can't be attacked now.
  int score = 0;
  int index = 0;  // The place in a ranking, from 1.

  void ParseData(const JsonNode& data);
};

struct PirateModel {
  int stealing_turn = 0;     // How many robberies are left today.
  int remain_time = 0;       // Seconds from the reply until the player may ask for other targets.
  int64_t refresh_time = 0;  // The same moment, by ServerTime::NowMs.
  std::vector<PirateUser> listUser;

  void ParseData(const JsonNode& data);
};
