#pragma once
// The requests to find, found, edit and leave a guild, and to lead its members. The store tells the player of each
// refusal, and writes what was done into the records of GuildUtil, whose `changed` the screens watch.

#include <functional>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "features/social/friends/XaGiaoService.h"
#include "model/guild/GuildUtil.h"

// What the founder or the captain of a guild chooses.
struct GuildChoices {
  std::string name;
  int icon = 0, type = 0, level = 0, vip = 0;
};

class GuildService : public PerPlayer<GuildService> {
 public:
  static constexpr int kFoundingGold = 300, kRenameCard = 67, kRefuse = -1;

  // A callback may come after its screen is gone: a screen wraps its own in IfAlive.
  using Guilds = std::function<void(std::vector<GuildBaseItem>)>;
  using Players = std::function<void(std::vector<FriendObject>)>;

  // Without a guild. Lists begin with the guilds that the player has applied to.
  void GetCollectionGuild(Guilds found);
  void SearchGuildByName(const std::string& keyword, Guilds found);
  void Apply(const GuildBaseItem& guild);
  void Withdraw(int guildId);
  void CreateGuild(const GuildChoices& choices);
  // The player's guild is one that they have founded since the login, even if the answer was lost: whoever applies to a
  // guild never begins as its captain.
  bool HasFounded() const { return hasAskedToFound && GuildUtil::Own().regency == Regency::kCaptain; }

  // In a guild.
  void EditGuild(const GuildChoices& choices, const std::string& announcement, Action saved);
  void LeaveGuild();
  void UpdateMembers(Action answered);  // `answered` is called after a failure too.
  void UpdateNews();

  // Members, applicants and guests are named by their uid.
  void UpdateLevelRecency(int uid, bool upLevel);
  void NhuongChucBangChu(int uid);  // Makes that member the captain.
  void EjectMember(int uid);
  void SetChucVu(int uid, int regency);  // Takes an applicant in with that rank, or refuses with kRefuse.

  void GetSuggestFriend(Players found);
  void FindFriend(bool isByName, const std::string& keyword, Players found);
  void InviteUserVaoBang(const FriendObject& player);

 private:
  void AskForGuilds(std::string_view method, JsonNode body, Guilds found);
  void AskForPlayers(std::string_view route, JsonNode body, Players found);
  void Accede(int guildId, bool applies);

  bool hasAskedToFound = false;
};

// Whether the player meets the guild's conditions.
bool MeetsLevel(const GuildBaseItem& guild);
bool MeetsVip(const GuildBaseItem& guild);
