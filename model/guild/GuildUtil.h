#pragma once
// Keeps the player's membership (`BaseUser::userGuild`) up to date: it hears the guild's pushes, sums the guild's red
// dots, and tells the guild's other stores when what they hold belongs to a guild that the player has left.
//
// A screen or popup of the guild reports `SceneGroupType::BangHoi`. A player who has lost the guild is sent home from
// it, at once or on coming back to it.

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "core/BadgeType.h"
#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/guild/GuildBaseItem.h"

// The "action" of the push "onguild".
enum class GuildAction {
  Applied = 1,
  Withdrew = 2,
  Left = 3,
  RankChanged = 4,
  Joined = 5,
  Bid = 6,
  Accepted = 7,
  BossWounded = 9,
  BoxFilled = 10,
  Reload = 100,
};

std::string GuildRoute(std::string_view method);  // "leaveGuild" with the handler's name before it
JsonNode GuildBody(JsonNode more = {});           // of a request: with the player's number, which most of them carry

class GuildUtil : public PerPlayer<GuildUtil> {
 public:
  GuildUtil();

  static bool isJoinGuild();
  static UserGuild& Own();
  static GuildBaseItem* Guild();  // none outside a guild; each reload brings a new one, so don't keep it

  // Counts by hand what a reply doesn't tell: most bring no new totals of prestige, boss points or experience. Nothing
  // happens when the player has lost the guild meanwhile.
  static void Book(const std::function<void(UserGuild& own, GuildBaseItem& guild)>& change);

  // The player's record, from any reply that carries "userguild".
  void TakeMembership(const JsonNode& userguild);
  // The same from the answer to a request by which the player has come into a guild. News that are younger than the
  // answer may have come before it, when there was no guild here yet to tell of, so all is read once more.
  void Enter(const JsonNode& userguild);
  void DuoiKhoiBang();  // the player has left, or was expelled
  // Reads the membership after the player's application was accepted.
  void EnterClan();
  // Sends a player without a guild home, if a screen of the guild is on top.
  void CheckScene();

  void UpdateGuildWithData(const JsonNode& data);  // a push

  void UpdateBadge(BadgeType type, int numb);
  void UpdateAllBadge();  // the day's counts, from the membership

  // How often this player has left the guild. An answer that was asked for before must not bring the player back.
  int TimesLeft(int uid) { return left[uid]; }
  // Reads the page of a member or an applicant. `read` gets what ParseDetail takes.
  void GetDetailMember(int uid, bool inBackground, std::function<void(const JsonNode& member)> read);

  // Something in the membership or the guild has changed. Code that changes reputation, points or experience raises it
  // too.
  Signal<> changed;
  // Every action of a push, for the stores that it concerns. Reload comes when the guild has been read anew.
  Signal<GuildAction, const JsonNode&> heard;
  // The player is in another guild now, or in none: stores drop what they have loaded.
  Signal<> cacheRemoved;

 private:
  using Change = std::function<void(GuildBaseItem& guild, UserGuild& person)>;
  void UpdateUserInfoWithNewInfo(const JsonNode& push, Change change);
  void Announce(const JsonNode& push);
  void CountApplicants();
  void RemoveCache();
  void PostSums();

  std::map<BadgeType, int> badgeList;
  // How often each player has left or withdrawn. A member's page that was asked for before is dropped when it arrives.
  std::map<int, int> departures;
  std::map<int, int> left;  // without the withdrawn applications, which an acceptance brings along
};
