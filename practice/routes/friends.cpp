// Friends, enemies, the requests between players, and the search for them.

#include "engine/text/Utf8.h"
#include "practice/Duels.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// Keeps what ties a player to others as lists keyed by the other's number, and answers the
// screens, actions and searches built on them. Friendships and requests are written on both sides,
// in the player's own record and in the other's, while enemies and grudges stand on one side only.
// Captains have no account, so the server acts for them: some make themselves known on the first
// visit, and they answer a request after a short wait. Towards checks whom an action is aimed at
// before it runs, and wraps the resulting code into the reply.
constexpr double kCaptainThinks = 3;  // seconds, before a captain agrees to a friendship
constexpr int kDone = 1, kNobody = 2, kNoRequest = 3, kAreFriends = 4, kIsTheirEnemy = 5, kIsOwnEnemy = 6,
              kOwnListFull = 7, kTheirListFull = 8;
constexpr int kStranger = 0, kFriend = 1, kEnemy = 2, kAsked = 3;

// An object with a member for each other player's number: "friends", "enemies", "requests" (to this player), "asked"
// (by this player), "grudges" (what they did to this player).
JsonNode Circle(Account& a, std::string_view name) { return ObjectIn(a.Part("friends"), name); }

int MostFriends(const Account& a) { return VipRights(a.Vip())["friend_num"].Int(); }
// The size is unsigned and the limit signed, so they are compared without a conversion that would
// make a negative limit huge. A list above the limit counts as full as well.
bool IsFull(Account& a) { return std::cmp_greater_equal(Circle(a, "friends").Size(), MostFriends(a)); }

// The same member of the other player's record. Captains keep no such lists, so theirs is an empty object that is
// thrown away.
JsonNode CircleOf(Account& a, const std::string& uid, std::string_view name) {
  Account* other = a.server.Find(uid);
  return other ? Circle(*other, name) : JsonNode::NewObject();
}

// Shows the player's own side only. Somebody who has asked this player for friendship is still a
// stranger here, until the request is accepted.
int StatusOf(Account& a, const std::string& uid) {
  if (Circle(a, "friends").Has(uid)) return kFriend;
  if (Circle(a, "enemies").Has(uid)) return kEnemy;
  return Circle(a, "asked").Has(uid) ? kAsked : kStranger;
}

JsonNode RowOf(Account& a, int uid) {
  JsonNode row = PersonOf(a.server, uid);
  // The team is needed only to find the captain, and is removed from the row further down.
  if (const JsonNode hero = RowWith(row["collection_team"], "team_pos", row["captain_pos"].Int())) {
    const JsonNode& nature = a.tables.Find(GiftItemType::Hero, hero["char_id"].Int())["nature"];
    row.Set("captain_character", {{"char_id", hero["char_id"]}, {"star", hero["star"]}, {"nature", nature}});
  }
  if (row.Has("uguild_id")) row.Set("guild", Guilds::Summary(a.server, row["uguild_id"].Int()));
  row.Remove("collection_team");
  return row.Set("friend_status", StatusOf(a, std::to_string(uid)));
}

JsonNode RowsOf(Account& a, std::string_view circle) {
  JsonNode rows = JsonNode::NewList();
  const JsonNode others = Circle(a, circle);
  // A grudge has details of its own, "type_enemy", "req_id" and "time", which join the row; in the
  // other lists the value is a plain true.
  for (const auto& [uid, more] : others.Members()) rows.Add(Merge(RowOf(a, uid.Int()), more));
  return rows;
}

// On the first visit, some captains ask for friendship, have done the player wrong or have written a letter, so that
// these screens aren't empty for somebody who plays alone. A newcomer meets others than a player past the guide,
// because nobody can have robbed a newcomer yet, and no guild would take one.
void MeetCaptains(Account& a) {
  // A player who has no team name yet isn't marked as met, so the captains come on a later visit.
  if (a.Part("friends")["met"] || a.user["team_name"].Text().empty()) return;
  a.Part("friends").Set("met", true);
  const JsonNode& captains = a.tables.OfServer("captains");
  const JsonNode& first = captains[a.Part("friends")["newcomer"] ? "newcomers_meeting" : "first_meeting"];
  for (const JsonNode& uid : first["requests"].Items()) Circle(a, "requests").Set(uid.Text(), true);
  for (const auto& [uid, deed] : first["grudges"].Members()) {
    // A deed of 30 minutes ago is dated 1800 seconds before now.
    AddGrudge(a, uid.Int(), Wrong{deed["type_enemy"].Int()}, UtcSeconds() - deed["minutes_ago"].Long() * 60);
  }
  for (const auto& [letter, captain] : first["letters"].Members())
    SendLetter(a, captains["letters"][letter.View()], captain.Int());
}

// The game asks this each time it has logged in, which makes it the moment to deliver what came while it was away.
JsonNode GetRequestFriendCount(Account& a, const JsonNode&) {
  // The captains come first, so their requests and grudges are already in the count of this reply.
  MeetCaptains(a);
  DeliverMissedLines(a);
  return {{"count", Circle(a, "requests").Size() + Circle(a, "grudges").Size()}};
}

JsonNode GetFriends(Account& a, const JsonNode&) {
  return {{"collection_users", RowsOf(a, "friends")}, {"max_friends", MostFriends(a)}};
}
JsonNode GetEnemy(Account& a, const JsonNode&) { return {{"collection_users", RowsOf(a, "enemies")}}; }
JsonNode GetRequestFriend(Account& a, const JsonNode&) {
  return {{"collection_users", RowsOf(a, "requests")}, {"collection_enemy", RowsOf(a, "grudges")}};
}

// --- Actions ---

int CheckFriendship(Account& a, const std::string& uid) {
  // The order decides which refusal the player gets to see when several apply.
  if (Circle(a, "friends").Has(uid)) return kAreFriends;
  if (CircleOf(a, uid, "enemies").Has(a.Uid())) return kIsTheirEnemy;
  if (Circle(a, "enemies").Has(uid)) return kIsOwnEnemy;
  if (IsFull(a)) return kOwnListFull;
  Account* other = a.server.Find(uid);
  // A captain has no account and therefore no limit.
  return other && IsFull(*other) ? kTheirListFull : kDone;
}

// The two names differ where one tie has two sides: what is "requests" for one player is "asked"
// for the other.
void Untie(Account& a, const std::string& uid, std::string_view own, std::string_view theirs) {
  Circle(a, own).Remove(uid);
  CircleOf(a, uid, theirs).Remove(a.Uid());
}

int Befriend(Account& a, const std::string& uid) {
  // Checked again, although AddFriend did so, because the lists may have filled or an enmity begun
  // since the request.
  if (const int result = CheckFriendship(a, uid); result != kDone) return result;
  // Both directions are cleared, as the two may have asked each other.
  Untie(a, uid, "requests", "asked");
  Untie(a, uid, "asked", "requests");
  Circle(a, "friends").Set(uid, true);
  CircleOf(a, uid, "friends").Set(a.Uid(), true);
  // A captain's present comes once, however often the friendship begins.
  if (!a.server.Find(uid) && !Circle(a, "greeted").Has(uid)) {
    Circle(a, "greeted").Set(uid, true);
    SendLetter(a, a.tables.OfServer("captains")["letters"]["friendship"], JsonNode(uid).Int());
  }
  return kDone;
}

int AddFriend(Account& a, const std::string& uid) {
  if (const int result = CheckFriendship(a, uid); result != kDone) return result;
  Circle(a, "asked").Set(uid, true);
  CircleOf(a, uid, "requests").Set(a.Uid(), true);
  // Another player answers through AcceptFriend or RejectFriend, so the request is left waiting.
  if (a.server.Find(uid)) return kDone;
  // The number is copied, since the caller's string is gone by the time this runs. The account is
  // held by reference and has to outlive the wait.
  a.server.Later(kCaptainThinks, [&a, uid] {
    // On success Befriend has cleared "asked" itself; a refusal has to do it here, or the captain
    // would seem to be thinking for good.
    if (Befriend(a, uid) != kDone) Circle(a, "asked").Remove(uid);
  });
  return kDone;
}

int RemoveFriend(Account& a, const std::string& uid) {
  Untie(a, uid, "friends", "friends");
  return kDone;
}

int AcceptFriend(Account& a, const std::string& uid) {
  // Befriend doesn't ask for a request, so it is tested here; otherwise anybody could be made a
  // friend without having asked.
  return Circle(a, "requests").Has(uid) ? Befriend(a, uid) : kNoRequest;
}

int RejectFriend(Account& a, const std::string& uid) {
  // The mark goes on the other side too, so the other player no longer sees the request as pending
  // and can be a stranger again.
  Untie(a, uid, "requests", "asked");
  return kDone;
}

// Serves to accept a grudge as well, which then moves to the enemies. A friend has to be removed
// first. The other player's record isn't touched.
int AddEnemy(Account& a, const std::string& uid) {
  if (Circle(a, "friends").Has(uid)) return kAreFriends;
  Circle(a, "grudges").Remove(uid);
  Circle(a, "enemies").Set(uid, true);
  return kDone;
}

int RemoveEnemy(Account& a, const std::string& uid) {
  // A grudge that AddEnemy turned into this enmity doesn't come back.
  Circle(a, "enemies").Remove(uid);
  return kDone;
}

int RejectEnemy(Account& a, const std::string& uid) {
  Circle(a, "grudges").Remove(uid);
  return kDone;
}

RouteHandler Towards(int (*action)(Account&, const std::string& uid)) {
  return [action](Account& a, const JsonNode& body) -> JsonNode {
    const int other = body["friend_uid"].Int();
    // The text is made from the number, so it has the same form as the keys of the lists.
    const std::string uid = std::to_string(other);
    // Neither the player nor a number that belongs to nobody gets through, so the actions can take
    // the other's existence for granted.
    const bool isSomebody = uid != a.Uid() && (a.server.Find(uid) || CaptainOf(a.server, other));
    return {{"result", isSomebody ? action(a, uid) : kNobody}};
  };
}

// --- The search ---

JsonNode Found(Account& a, const JsonNode& body, const std::function<bool(const Named&)>& fits) {
  JsonNode rows = JsonNode::NewList();
  const auto limit = static_cast<size_t>(body["limit"].Int(1));
  for (const Named& one : Everybody(a.server)) {
    // The limit is tested first, so once the list is full no further names are compared and no
    // rows are built.
    if (rows.Size() < limit && std::to_string(one.uid) != a.Uid() && fits(one)) rows.Add(RowOf(a, one.uid));
  }
  return {{"collection_userinfo", rows}};
}

JsonNode GetSuggestFriend(Account& a, const JsonNode& body) {
  // Friends, enemies and those already asked are left out.
  return Found(a, body, [&](const Named& one) { return StatusOf(a, std::to_string(one.uid)) == kStranger; });
}
JsonNode SearchName(Account& a, const JsonNode& body) {
  return Found(a, body,
               [&](const Named& one) { return ContainsIgnoreCase(one.name, Trim(body["name_search"].Text())); });
}
JsonNode SearchUid(Account& a, const JsonNode& body) {
  return Found(a, body, [&](const Named& one) { return one.uid == body["uid_search"].Int(); });
}

JsonNode GetPageTeamInfoByUid(Account& a, const JsonNode& body) {
  const JsonNode page = PersonOf(a.server, body["uid_other"].Int());
  return page ? JsonNode{{"pageteam_info", page}} : JsonNode{{"code", 404}};
}

const Routes routes = {
    {"area.pageSocialHandler.getRequestFriendCount", GetRequestFriendCount},
    {"area.pageSocialHandler.getFriends", GetFriends},
    {"area.pageSocialHandler.getEnemy", GetEnemy},
    {"area.pageSocialHandler.getRequestFriend", GetRequestFriend},
    {"area.pageSocialHandler.addFriend", Towards(AddFriend)},
    {"area.pageSocialHandler.removeFriend", Towards(RemoveFriend)},
    {"area.pageSocialHandler.acceptFriendRequest", Towards(AcceptFriend)},
    {"area.pageSocialHandler.rejectFriendRequest", Towards(RejectFriend)},
    {"area.pageSocialHandler.addEnemy", Towards(AddEnemy)},
    {"area.pageSocialHandler.removeEnemy", Towards(RemoveEnemy)},
    {"area.pageSocialHandler.acceptEnemyRequest", Towards(AddEnemy)},
    {"area.pageSocialHandler.rejectEnemyRequest", Towards(RejectEnemy)},
    {"area.settingsHandler.getSuggestFriend", GetSuggestFriend},
    {"area.settingsHandler.searchName", SearchName},
    {"area.settingsHandler.searchUid", SearchUid},
    {"area.pageTeamHandler.getPageTeamInfoByUid", GetPageTeamInfoByUid},
};

}  // namespace

void AddGrudge(Account& a, int uid, Wrong wrong, int64_t seconds) {
  const std::string key = std::to_string(uid);
  // There is one grudge for each player, so a later wrong replaces the earlier one. Player 42 gets
  // "r42" as "req_id". The time comes in seconds and is kept in milliseconds.
  Circle(a, "grudges")
      .Set(key, {{"type_enemy", static_cast<int>(wrong)}, {"req_id", "r" + key}, {"time", seconds * 1000}});
}

// A wrong that the player hasn't answered yet makes a foe just as an accepted enemy does.
bool IsFoe(Account& a, int uid) {
  return Circle(a, "enemies").Has(std::to_string(uid)) || Circle(a, "grudges").Has(std::to_string(uid));
}
