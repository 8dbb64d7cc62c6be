// The members of a guild, and what their ranks allow: taking in, inviting, promoting, handing over and expelling.

#include "engine/text/TextValue.h"
#include "practice/Features.h"
#include "practice/GuildLife.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// Answers requests about a guild's members and checks whether the caller's rank allows them. Ranks
// are numbers that grow downwards from the captain to the crew, so "higher" means a smaller number
// in all comparisons. The handlers pass ids to ChangeRank, Decide and Invite, which return the
// result code for the game; the changes themselves are made by Guilds, GuildLife and letters.
// Codes above 3 have their own meaning in each function, and Invite uses 3 differently as well.
constexpr int kDone = 1, kNoRight = 2, kNoMember = 3;

const JsonNode& Rules(const Account& a) { return a.tables.OfServer("guilds"); }

// The rank of somebody without a guild is below all others.
int OwnRank(Account& a) {
  // One beyond the crew fails the rank checks in ChangeRank, Decide and AbdicateRegency without a
  // test of its own.
  return Guilds::IdOf(a) == Guilds::kNone ? Regency::kCrew + 1 : Guilds::RankOf(a.server, UidOf(a));
}

bool IsComrade(Account& a, int uid) {
  // The first test is needed because two people without a guild have the same id and would pass
  // for comrades.
  return Guilds::IdOf(a) != Guilds::kNone && Guilds::IdOf(a.server, uid) == Guilds::IdOf(a);
}

bool IsRankFull(Account& a, int rank) {
  // The list starts with the captain's rank. A rank without an entry has no limit.
  const JsonNode& most = Rules(a)["most_of_rank"][rank - Regency::kCaptain];
  const auto holds = [&](int uid) { return Guilds::RankOf(a.server, uid) == rank; };
  // Asks whether one more would be too many, so having exactly the limit already counts as full.
  return most && std::ranges::count_if(Guilds::Members(a.server, Guilds::IdOf(a)), holds) >= most.Int();
}

JsonNode GetCollectionMemberGuild(Account& a, const JsonNode&) {
  const auto rowOf = [&](int uid) { return Guilds::MemberRow(a.server, uid); };
  return {{"collection_member", JsonNode::ListOf(Guilds::Members(a.server, Guilds::IdOf(a)), rowOf)}};
}

JsonNode GetDetailMember(Account& a, const JsonNode& body) {
  const int uid = body["uid_member"].Int();
  // Checked before use, so an unknown uid is refused and no half-empty page is sent.
  const JsonNode page = PersonOf(a.server, uid);
  if (!page) return BadRequest();
  JsonNode member = {{"regency", Guilds::RankOf(a.server, uid)}};
  for (const char* key : {"vip", "team_name", "level", "team_force", "captain_pos", "collection_team"})
    member.Set(key, page[key]);
  return {{"member", member}};
}

// --- Ranks ---

int ChangeRank(Account& a, int uid, bool isUp) {
  constexpr int kIsHighest = 4, kIsLowest = 5, kRankFull = 6;
  if (!IsComrade(a, uid)) return kNoMember;
  const int from = Guilds::RankOf(a.server, uid), to = from + (isUp ? -1 : 1);
  // Rules out equals and superiors, and also the caller, whose own rank is equal. It also keeps
  // the new rank from rising above the captain's.
  if (from <= OwnRank(a)) return kNoRight;
  // Nobody becomes captain by promotion; that goes through AbdicateRegency.
  if (to == Regency::kCaptain) return kIsHighest;
  if (to > Regency::kCrew) return kIsLowest;
  if (IsRankFull(a, to)) return kRankFull;
  Guilds::SetRank(a.server, uid, to);
  return kDone;
}

JsonNode ChangeRegencyMember(Account& a, const JsonNode& body) {
  return {{"change_regency", ChangeRank(a, body["uid_member"].Int(), body["option_change"].Int() == 1)}};
}

JsonNode AbdicateRegency(Account& a, const JsonNode& body) {
  const int uid = body["uid_member"].Int();
  if (OwnRank(a) != Regency::kCaptain || uid == UidOf(a)) return {{"abdicate", kNoRight}};
  if (!IsComrade(a, uid)) return {{"abdicate", kNoMember}};
  Guilds::SetRank(a.server, uid, Regency::kCaptain);
  return {{"abdicate", kDone}};
}

JsonNode EjectMemberGuild(Account& a, const JsonNode& body) {
  constexpr int kNobody = 4;
  const int uid = body["uid_member"].Int();
  if (!Guilds::Membership(a.server, uid)) return {{"eject", kNobody}};
  if (!IsComrade(a, uid)) return {{"eject", kNoMember}};
  // Covers the caller too, so nobody can expel themselves this way.
  if (Guilds::RankOf(a.server, uid) <= OwnRank(a)) return {{"eject", kNoRight}};
  Guilds::Leave(a.server, uid);
  if (Account* expelled = a.server.Find(std::to_string(uid))) {
    // The name is read through the caller, since the expelled member has already left the guild.
    const std::string name = Guilds::Record(a.server, Guilds::IdOf(a))["name"].Text();
    expelled->Push("onguild", {{"content", FillText(Rules(a)["words"]["expelled"].Text(), {TextValue(name)})}});
  }
  return {{"eject", kDone}};
}

// --- Newcomers ---

int Decide(Account& a, int uid, int rank) {
  constexpr int kRefuse = -1, kInOtherGuild = 4, kRankFull = 5, kFull = 6;
  const int guild = Guilds::IdOf(a);
  if (OwnRank(a) > Regency::kViceCaptain) return kNoRight;
  if (!Guilds::HasApplied(a.server, guild, uid))
    return Guilds::IdOf(a.server, uid) == Guilds::kNone || IsComrade(a, uid) ? kNoMember : kInOtherGuild;
  // Refusing comes before the tests for room, so a full guild can still turn people away.
  if (rank == kRefuse) {
    Guilds::Withdraw(a.server, guild, uid);
    if (Account* refused = a.server.Find(std::to_string(uid))) Guilds::Tell(*refused, GuildAction::Reload);
    return kDone;
  }
  // A newcomer's rank must be below the caller's own, so a vice-captain cannot take in another
  // one. This also keeps ranks outside the list away from IsRankFull.
  if (rank <= OwnRank(a) || rank > Regency::kCrew) return kNoRight;
  if (Guilds::IsFull(a.server, guild)) return kFull;
  if (IsRankFull(a, rank)) return kRankFull;
  Guilds::Accept(a.server, guild, uid, rank);
  return kDone;
}

JsonNode ApprovalUserAccedingGuild(Account& a, const JsonNode& body) {
  return {{"approval", Decide(a, body["uid_approval"].Int(), body["regency"].Int())}};
}

int Invite(Account& a, int uid) {
  constexpr int kTooManyLetters = 3, kInGuild = 4, kIsInvited = 5, kMustWait = 6, kFull = 7;
  const int guild = Guilds::IdOf(a);
  if (guild == Guilds::kNone) return kNoRight;
  if (Guilds::IdOf(a.server, uid) != Guilds::kNone) return kInGuild;
  if (Guilds::MustWait(a.server, uid)) return kMustWait;
  if (Guilds::IsFull(a.server, guild)) return kFull;
  Account* player = a.server.Find(std::to_string(uid));
  // Somebody without an account is a captain and cannot read letters, so GuildLife decides.
  if (!player) return GuildLife::InviteCaptain(a.server, guild, uid) ? kDone : kIsInvited;
  const std::vector<int> inviting = InvitingGuilds(*player);
  // Tested before the number of letters, so a repeated invitation is reported as such even when
  // the player has too many.
  if (std::ranges::count(inviting, guild) > 0) return kIsInvited;
  // The size is unsigned and the limit an int; cmp_greater_equal compares them by value, without
  // turning a negative limit into a huge number.
  if (std::cmp_greater_equal(inviting.size(), Rules(a)["most_invitations"].Int())) return kTooManyLetters;
  SendLetter(*player, Rules(a)["invitation"], UidOf(a));
  return kDone;
}

JsonNode InviteMember(Account& a, const JsonNode& body) {
  const int uid = body["uid_invite"].Int();
  const JsonNode guest = PersonOf(a.server, uid);
  const int firstLevel = a.tables.Rule("REQUIRE_LEVEL_OPEN_GUILD")["OPEN_GUILD"]["level"].Int();
  // Guests must have reached the level at which guilds open, and people marked with a "server"
  // cannot be invited.
  if (guest["level"].Int() < firstLevel || guest.Has("server")) return BadRequest();
  return {{"invite", Invite(a, uid)}};
}

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getCollectionMemberGuild", GetCollectionMemberGuild},
    {"area.pageUserGuildManagerHandler.getDetailMember", GetDetailMember},
    {"area.pageUserGuildManagerHandler.changeRegencyMember", ChangeRegencyMember},
    {"area.pageUserGuildManagerHandler.abdicateRegency", AbdicateRegency},
    {"area.pageUserGuildManagerHandler.ejectMemberGuild", EjectMemberGuild},
    {"area.pageUserGuildManagerHandler.approvalUserAccedingGuild", ApprovalUserAccedingGuild},
    {"area.pageUserGuildManagerHandler.inviteMember", InviteMember},
};

}  // namespace
