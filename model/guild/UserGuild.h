#pragma once
// A player's place in a guild: the player's own (`BaseUser::userGuild`), a member's or an applicant's.

#include <memory>
#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/rivals/PKRankItem.h"

class GuildBaseItem;

// The ranks in a guild. A lower number is a higher rank.
namespace Regency {
inline constexpr int kCaptain = 1, kViceCaptain = 2, kTeamLeader = 3, kCrew = 4;
std::string Name(int regency);  // empty for a number that is no rank
}  // namespace Regency

class UserGuild {
 public:
  static constexpr int kNoGuild = -1;

  void ParseData(const JsonNode& data);      // keeps the captain, the applications and the guild where it names none
  void ParseDetail(const JsonNode& member);  // a member's page, with the team
  // Fills in what ParseDetail would, from the player's own team.
  void GetResourceFrombaseUser();

  bool IsInGuild() const { return uguild_id > 0; }
  bool IsOfficer() const { return regency == Regency::kCaptain || regency == Regency::kViceCaptain; }
  bool Outranks(const UserGuild& other) const { return regency < other.regency; }
  bool UserExistAcceding(int uGuildId) const;
  std::string regencyText() const { return Regency::Name(regency); }

  void ThangCapLevel(bool toBangChu);  // one rank up, or to the captaincy
  void HaCaplevel(bool fromBangChu);   // one rank down, or from the captaincy to the crew
  // Resets the record to that of a player without a guild.
  void RoiGuild();

  int uid = 0;
  int uguild_id = kNoGuild;
  std::string name;  // of the player's team
  int level = 1;
  int boss_point = 0;  // what the auction is paid with
  int vip_level = 1;
  double last_time_online = 0;  // seconds since 1970
  int regency = Regency::kCrew;
  int id_captain = 0;              // the hero who leads the team
  int reputation_point = 0;        // all that was earned in the guild
  int reputation_using_point = 0;  // what is left to spend

  // What is left today.
  int turn_donate_in_day = 0;
  int turn_fight_boss_normal_in_day = 0;
  int turn_fight_boss_vip_in_day = 0;
  int turn_rice_donation_in_day = 0;
  int turn_enery_exchange_in_day = 0;

  std::vector<int> collection_acceding;  // the guilds that the player has applied to
  std::shared_ptr<GuildBaseItem> guild;  // only in the player's own record
  // The player stands in the list of applicants, but was invited by the guild and didn't apply.
  bool isInvited = false;

  PKRankItem userTeam;  // empty until the member's page has been read

 private:
  void FollowTeam();
};
