/*
 * Reads leagues, matches, fighters and results from the server's JSON, and tells from the server's
 * clock which match is on. A match holds no time of its own: its beginning follows from
 * `timeBeginMatch`, `blockRound` and its position in `listLeagueCombat`, so the order of that list
 * is the order of play. Winners come from the data and not from the clock, which is why a match
 * can be over while its winner is still unknown.
 */
#include "features/league/LeagueMatchObject.h"

#include "core/ServerTime.h"
#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/Lookup.h"

namespace {
double Now() { return static_cast<double>(ServerTime::NowMs()) / 1000; }

// In whole seconds. An operator may write "1700000000.5", also as a text.
double ReadDate(const JsonNode& node) { return static_cast<double>(JsonNode(node.Double()).Long()); }
}  // namespace

void CombatServerObject::ParseData(const JsonNode& data) {
  keyEvent = data["key_event"].Text();
  title = data["title"].Text();
  desc = data["desc"].Text();
  numberGamer = data["num_gamer"].Int();
  // Both names are needed: with a shorter list neither is touched.
  if (data["servers"].Size() >= 2) {
    s1 = data["servers"][0].Text();
    s2 = data["servers"][1].Text();
  }
  startDate = ReadDate(data["start_date"]);
  endDate = ReadDate(data["end_date"]);
  timeBeginMatch = ReadDate(data["time_begin_match"]);
  // At least 1, because the index of the current match is found by dividing by it.
  blockRound = std::max(1, data["block_round"].Int());
  serverWin = data["serverWin"].Int();
  beatLevel = data["beat_level"].Count();
  // The amounts are appended, so without this a second parse into the same object would list them
  // twice.
  listBeatValue.clear();
  for (const JsonNode& amount : data["beat_value"].Items()) listBeatValue.push_back(amount.Int());
  listBet = ParseList<GiftLeagueItem>(data["gift_for_beat"]);
  listAllServer = ParseList<GiftLeagueItem>(data["gift_for_all"]);
  listUserWin = ParseList<GiftLeagueItem>(data["gift_for_win"]);
  listUserLose = ParseList<GiftLeagueItem>(data["gift_for_lose"]);
}

bool CombatServerObject::HasBegun() const { return Now() >= timeBeginMatch; }

bool CombatServerObject::isLeagueFinish() const { return Now() >= EndTime(); }

void UserCombatObject::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  serverID = data["server_id"].Int();
  vip = data["vip_level"].Count();
  name = data["team_name"].Text();
  totalCoin = data["total_coin"].Int();
  team_force = data["team_force"].Int();
  armorial = data["armorial"].Int(-1);
  for (const JsonNode& hero : data["collection_team"].Items()) {
    collectionTeam.emplace_back(std::make_shared<BaseCharacter>())->ParseData(hero);
  }
}

std::string UserCombatObject::GetNameServer() const { return fmt::format("S{} {}", serverID, name); }

void LeagueCombatObject::ParseData(const JsonNode& data) {
  keyEvent = data["key_event"].Text();
  matchID = data["match_id"].Int();
  combatID = data["ucombat_id"].Int();
  totalCoin = data["total_coin"].Int();
  user1.ParseData(data["user1"]);
  user2.ParseData(data["user2"]);
  // Only possible once both fighters are parsed. The colour of a server's pill depends on its
  // rival as well.
  user1.rivalServerID = user2.serverID;
  user2.rivalServerID = user1.serverID;
  uidBet = data["uid_bet"].Int();
  coinBet = data["coin_bet"].Int();
  serverBetWin = data["server_bet_win"].Int();
  allowBet = data["allow_bet"].Bool();
  SetTeamWin(data["team_win"].Int());
}

// Keeps `teamWin` and the results of both fighters in step, so change the winner only through
// here. With 2, `user1` gets Lose and `user2` gets Win; with anything but 1 or 2 both get NA.
void LeagueCombatObject::SetTeamWin(int index) {
  teamWin = index;
  const auto resultOf = [&](int side) {
    return !IsDecided() ? TeamResult::NA : teamWin == side ? TeamResult::Win : TeamResult::Lose;
  };
  user1.teamResult = resultOf(1);
  user2.teamResult = resultOf(2);
}

// With a start at 1000 and 60 seconds a match, index 2 gives 1120. The index isn't checked against
// the list, so this also works before the matches have been read.
double LeagueMatchObject::GetTimeMatch(int index) const {
  return combatServerObject.timeBeginMatch + static_cast<double>(index) * combatServerObject.blockRound;
}

double LeagueMatchObject::GetTimeToMatch(int index) const { return Now() - GetTimeMatch(index); }

int LeagueMatchObject::GetCurrentMatchIndex() const { return std::max(0, GetCurrentMatchIndexNonZero()); }

int LeagueMatchObject::GetCurrentMatchIndexNonZero() const {
  const double passed = GetTimeToMatch(0);
  // Before the start the division is skipped, so the answer is -1 however long the wait is. With
  // 60 seconds a match, 59.9 seconds after the start give 0 and 60 give 1.
  return passed < 0 ? -1 : ToInt(passed / combatServerObject.blockRound);
}

MatchStatus LeagueMatchObject::GetStatusMatch(int matchId) const {
  const auto match = std::ranges::find(listLeagueCombat, matchId, &LeagueCombatObject::matchID);
  const auto index = match - listLeagueCombat.begin();
  const int current = GetCurrentMatchIndexNonZero();
  // An id that isn't in the list counts as still to come. That has to be tested too, since `index`
  // is then the size of the list, which the clock does reach after the end.
  if (match == listLeagueCombat.end() || index > current) return MatchStatus::ToCome;
  return index == current ? MatchStatus::Live : MatchStatus::Over;
}

LeagueCombatObject* LeagueMatchObject::GetLeagueCombatObject(int index) {
  return index >= 0 && index < std::ssize(listLeagueCombat) ? &listLeagueCombat[static_cast<size_t>(index)] : nullptr;
}

LeagueCombatObject* LeagueMatchObject::Find(int matchId) {
  return FindBy(listLeagueCombat, &LeagueCombatObject::matchID, matchId);
}

bool LeagueMatchObject::isDataFinished() const {
  // True for an empty list as well, so `isFinished` says yes for a league whose matches haven't
  // been read.
  return std::ranges::all_of(listLeagueCombat, &LeagueCombatObject::IsDecided);
}

bool LeagueMatchObject::isFinished() const {
  // Either is enough: all winners are known, perhaps before the clock says so, or the clock has
  // passed the last match.
  return isDataFinished() || GetCurrentMatchIndex() >= std::ssize(listLeagueCombat);
}

bool LeagueMatchObject::LacksAWinner() const {
  return std::ranges::any_of(listLeagueCombat, [this](const LeagueCombatObject& match) {
    return !match.IsDecided() && GetStatusMatch(match.matchID) == MatchStatus::Over;
  });
}

// Counts with the announced number of matches and not with the list, so that the lamp at home can
// use it before any match has been read. Five matches of 240 seconds from 1000 on give 1960.
double LeagueMatchObject::LastBetTime() const { return GetTimeMatch(combatServerObject.numberGamer - 1); }

bool LeagueMatchObject::TakesBets() const { return Now() < LastBetTime(); }

void ServerLeagueInfo::ParseData(const JsonNode& data) {
  server_id = data["server_id"].Int();
  number_win = data["number_win"].Count();
  number_loss = data["number_loss"].Count();
  total_damage = data["total_damage"].Int();
}

void LeagueResultObject::ParseData(const JsonNode& data) {
  server_win = data["server_win"].Int();
  listServer = ParseList<ServerLeagueInfo>(data["server_info"]);
  gifts = ParseList<GiftItem>(data["gift_for_win"]);
}
