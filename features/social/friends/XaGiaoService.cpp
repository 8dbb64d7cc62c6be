/*
 * Sends friend and enemy actions to the server and keeps the lists behind the four tabs in step
 * with its replies. FriendRequest looks the action up in kDeeds; on success OnCarriedOut drops
 * rows and marks the gaining list as out of date, so that LoadData fetches it again. That
 * freshness mark governs the friend, enemy and request lists, while the search list is filled by
 * suggestions or by a search. Replies that alter a list end in changed(), and SetBadge sets the
 * count and the posted badge together.
 */
#include "features/social/friends/XaGiaoService.h"

#include "combat/rules/records/RecModel.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "net/Ask.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"

namespace {

constexpr int kFoundAtMost = 20;

// An empty `leaves` or `joins` means that the action touches no list on that side, so both must be
// tested before use.
struct Deed {
  const char* method;
  const char* notice;
  std::optional<XaGiao> leaves, joins;  // the lists that lose and gain the other player
};
// In the order of FriendRoute.
constexpr Deed kDeeds[] = {
    {"addFriend", "friend_msg_add_friend", {}, XaGiao::HaoHuu},  // the other may agree at any moment
    {"removeFriend", "friend_msg_remove_friend", XaGiao::HaoHuu},
    {"acceptFriendRequest", "friend_msg_accept_friend", XaGiao::LoiMoi, XaGiao::HaoHuu},
    {"rejectFriendRequest", "friend_msg_refuse_friend", XaGiao::LoiMoi},
    {"addEnemy", "friend_msg_accept_enemy", {}, XaGiao::KeThu},
    {"removeEnemy", "friend_msg_remove_enemy", XaGiao::KeThu},
    {"acceptEnemyRequest", "friend_msg_accept_enemy", XaGiao::LoiMoi, XaGiao::KeThu},
    {"rejectEnemyRequest", "friend_msg_refuse_enemy", XaGiao::LoiMoi},
};
// The enum value is the index: AcceptFriend is 2 and picks "acceptFriendRequest". A route added
// without its row at the same position would pick a wrong deed or read past the table.
const Deed& DeedOf(FriendRoute route) { return kDeeds[static_cast<size_t>(route)]; }
// These two routes carry a request id, both in the message and when OnCarriedOut looks for the row
// to drop.
bool AnswersEnemy(FriendRoute route) { return route == FriendRoute::AcceptEnemy || route == FriendRoute::RefuseEnemy; }

std::string SocialRoute(std::string_view method) { return fmt::format("area.pageSocialHandler.{}", method); }

// The constant exists for its initializer, which registers the badge request during static
// initialization.
const bool isRefreshed = HomeEntry::AtArrival([] { XaGiaoService::Instance().GetXaGiaoBadge(); });

}  // namespace

XaGiaoService::XaGiaoService() {
  ReadAnew(this, [this] { GetXaGiaoBadge(); });
}

// --- Actions ---

void XaGiaoService::FriendRequest(int uid, FriendRoute route, const std::string& reqId) {
  JsonNode body = {{"friend_uid", uid}};
  if (AnswersEnemy(route)) body.Set("req_id", reqId);
  // The lists are out of date: a request was withdrawn or answered elsewhere, or the answer to this one was lost.
  const auto refused = [this, uid, &deed = DeedOf(route)](const JsonNode&) {
    if (deed.joins) Of(*deed.joins).isFresh = false;
    if (deed.leaves) {
      // The mark must be cleared first, since LoadData returns at once for a fresh list. The
      // joined list is not fetched here; it waits for its next LoadData.
      Of(*deed.leaves).isFresh = false;
      LoadData(*deed.leaves);
    }
    UpdateFind(uid);
  };
  Ask(this, SocialRoute(DeedOf(route).method), body,
      {.result = "result",
       .refusals = {{4, "friend_friend"},
                    {5, "friend_are_their_enemy"},
                    {6, "friend_my_enemy"},
                    {7, "friend_max_friend"},
                    {8, "friend_their_max_friend"}},
       .otherwise = "friend_failed",
       .refused = refused},
      [=, this](const JsonNode&) { OnCarriedOut(uid, route, reqId); });
}

// Applies a successful action locally instead of fetching the losing list again. The gaining list
// is merely marked, because the new row's data is not at hand.
void XaGiaoService::OnCarriedOut(int uid, FriendRoute route, const std::string& reqId) {
  const Deed& deed = DeedOf(route);
  // An empty `leaves` compares unequal, so addFriend and addEnemy do not count as answers.
  const bool isAnswer = deed.leaves == XaGiao::LoiMoi;
  // One player may have several requests waiting.
  const auto isMeant = [&](const FriendObject& row) {
    // If player 7 has a friend request and enemy requests "a" and "b", AcceptEnemy with "a" drops
    // just the row of "a", and AcceptFriend drops just the friend request. For other actions the
    // uid alone decides.
    const bool isThatRequest = AnswersEnemy(route) ? row.isEnemy && row.reqId == reqId : !row.isEnemy;
    return row.uid == uid && (!isAnswer || isThatRequest);
  };
  if (deed.leaves) std::erase_if(Of(*deed.leaves).listFriend, isMeant);
  if (deed.joins) Of(*deed.joins).isFresh = false;
  // An answer uses up one waiting request, and the count stops at 0. Other actions take the player
  // out of the search results instead.
  if (isAnswer) SetBadge(std::max(0, countBadge - 1));
  else std::erase_if(Of(XaGiao::TimKiem).listFriend, isMeant);
  ShowNoticePopup(Text(deed.notice));
  changed();
}

void XaGiaoService::Duel(int uid) {
  // The combat screen opens only if RecModel has a PK match when the callback runs.
  ScreenManager::Instance()->PopUp("MakePKCombatScene", std::to_string(uid), {}, [](ScreenController&) {
    if (RecModel::Instance().PKMatch()) OpenFeature("PKCombatScene");
  });
}

void XaGiaoService::GetTeamInfo(int uid, std::function<void(const JsonNode&)> loaded) {
  Ask(this, "area.pageTeamHandler.getPageTeamInfoByUid", {{"uid_other", uid}},
      [loaded](const JsonNode& reply) { loaded(reply["pageteam_info"]); });
}

// --- Lists ---

void XaGiaoService::GetXaGiaoBadge() {
  AskInBackground(this, SocialRoute("getRequestFriendCount"), {},
                  [this](const JsonNode& reply) { SetBadge(reply["count"].Count()); });
}

void XaGiaoService::SetBadge(int count) {
  countBadge = count;
  PostBadge(BadgeType::XaGiao, count);
}

void XaGiaoService::ForgetLists() {
  // Keeps the tab of each list but empties its rows and resets isFresh to false, so the next
  // LoadData asks the server again.
  for (Listed& list : lists) list = {{list.xaGiao}};
}

void XaGiaoService::LoadData(XaGiao tab) {
  if (tab == XaGiao::TimKiem) return GetSuggestFriend();
  if (IsFresh(tab)) return;
  // Indexed by tab. The search tab has no entry here and must have returned above.
  static constexpr const char* methods[] = {"getFriends", "getEnemy", "getRequestFriend"};
  Ask(this, SocialRoute(methods[static_cast<size_t>(tab)]), {}, [this, tab](const JsonNode& reply) {
    // Replaces the rows and marks the list fresh in one step. It has to come before the loop
    // below, whose rows would otherwise be overwritten.
    Of(tab) = {{tab, ParseList<FriendObject>(reply["collection_users"])}, true};
    for (FriendObject& enemy : ParseList<FriendObject>(reply["collection_enemy"])) {
      // OnCarriedOut tells enemy requests from friend requests by this flag.
      enemy.isEnemy = true;
      Of(tab).listFriend.push_back(enemy);
    }
    maxFriend = reply["max_friends"].Count(maxFriend);
    // The full list gives the exact count: 3 friend requests and 2 enemy requests set the badge to
    // 5.
    if (tab == XaGiao::LoiMoi) SetBadge(static_cast<int>(List(tab).size()));
    changed();
  });
}

void XaGiaoService::GetSuggestFriend() {
  Ask(this, "area.settingsHandler.getSuggestFriend", {{"limit", kFoundAtMost}}, [this](const JsonNode& reply) {
    Of(XaGiao::TimKiem).listFriend = ParseList<FriendObject>(reply["collection_userinfo"]);
    for (FriendObject& player : Of(XaGiao::TimKiem).listFriend) {
      // A suggested player without a known status is treated as a stranger; other statuses stay as
      // they came.
      if (player.friendStatus == FriendStatus::Unknown) player.friendStatus = FriendStatus::Stranger;
    }
    changed();
  });
}

void XaGiaoService::FindByName(std::string_view name) {
  FindFriend("area.settingsHandler.searchName", {{"name_search", name}, {"limit", kFoundAtMost}, {"offset", 0}});
}

void XaGiaoService::FindById(std::string_view id) {
  FindFriend("area.settingsHandler.searchUid", {{"uid_search", id}});
}

void XaGiaoService::FindFriend(std::string_view route, JsonNode body) {
  // Clears the old results before asking, so they do not stand under the new search while the
  // reply is awaited.
  ClearSearch();
  Ask(this, route, std::move(body), [this](const JsonNode& reply) {
    Of(XaGiao::TimKiem).listFriend = ParseList<FriendObject>(reply["collection_userinfo"]);
    if (List(XaGiao::TimKiem).empty()) ShowNoticePopup(Text("friend_find_friend_not_found"));
    changed();
  });
}

// Reads anew how a found player stands to this one, if the server tells that.
void XaGiaoService::UpdateFind(int uid) {
  // Without a row for this player in the search results there is nothing to update, so no request
  // is sent.
  if (std::ranges::count(List(XaGiao::TimKiem), uid, &FriendObject::uid) == 0) return;
  const JsonNode wanted = {{"uid_search", std::to_string(uid)}};
  AskInBackground(this, "area.settingsHandler.searchUid", wanted, [this](const JsonNode& reply) {
    for (const JsonNode& player : reply["collection_userinfo"].Items()) {
      const JsonNode& status = player["friend_status"];
      // Looks the rows up again, because the search list may have changed while the request was
      // under way. A reply without friend_status leaves the row's status as it was.
      for (FriendObject& find : Of(XaGiao::TimKiem).listFriend) {
        if (status && find.uid == player["uid"].Int()) find.friendStatus = static_cast<FriendStatus>(status.Int());
      }
    }
    changed();
  });
}

void XaGiaoService::ClearSearch() {
  Of(XaGiao::TimKiem) = {{XaGiao::TimKiem}};
  changed();
}
