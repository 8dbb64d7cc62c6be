#include "features/league/LeagueMatchObject.h"

#include "core/ServerTime.h"
#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"

void CombatServerObject::ParseData(const JsonNode& data) {
  keyEvent = data["key_event"].Text();
  timeBeginMatch = static_cast<double>(data["time_begin_match"].Long());
  blockRound = std::max(1, data["block_round"].Int());
}

void UserCombatObject::ParseData(const JsonNode& data) {
  serverID = data["server_id"].Int();
  name = data["team_name"].Text();
  team_force = data["team_force"].Int();
  for (const JsonNode& hero : data["collection_team"].Items()) {
    collectionTeam.emplace_back(std::make_shared<BaseCharacter>())->ParseData(hero);
  }
}

std::string UserCombatObject::GetNameServer() const { return fmt::format("S{} {}", serverID, name); }

void LeagueCombatObject::ParseData(const JsonNode& data) {
  matchID = data["match_id"].Int();
  user1.ParseData(data["user1"]);
  user2.ParseData(data["user2"]);
  teamWin = data["team_win"].Int();
}

int LeagueMatchObject::GetCurrentMatchIndex() const {
  return ToInt(std::max(0.0, GetTimeToMatch(0)) / combatServerObject.blockRound);
}

double LeagueMatchObject::GetTimeToMatch(int index) const {
  const double begin = combatServerObject.timeBeginMatch + static_cast<double>(index) * combatServerObject.blockRound;
  return static_cast<double>(ServerTime::NowMs()) / 1000 - begin;
}

bool LeagueMatchObject::isFinished() const {
  return std::ranges::all_of(listLeagueCombat, &LeagueCombatObject::IsDecided) ||
         GetCurrentMatchIndex() >= std::ssize(listLeagueCombat);
}

void ServerLeagueInfo::ParseData(const JsonNode& data) {
  server_id = data["server_id"].Int();
  number_win = data["number_win"].Int();
  number_loss = data["number_loss"].Int();
  total_damage = data["total_damage"].Int();
}

void LeagueResultObject::ParseData(const JsonNode& data) {
  server_win = data["server_win"].Int();
  listServer = ParseList<ServerLeagueInfo>(data["server_info"]);
  gifts = ParseList<GiftItem>(data["gift_for_win"]);
}
