#pragma once
// Friends, enemies, the requests that wait, and the search for other players. It tells the player how each action went.

#include <array>
#include <functional>
#include <string_view>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/social/friends/FriendObject.h"

enum class FriendRoute {
  AddFriend,
  RemoveFriend,
  AcceptFriend,
  RefuseFriend,
  AddEnemy,
  RemoveEnemy,
  AcceptEnemy,
  RefuseEnemy
};

class XaGiaoService : public PerPlayer<XaGiaoService> {
 public:
  XaGiaoService();

  // `reqId` names the request that AcceptEnemy and RefuseEnemy answer.
  void FriendRequest(int uid, FriendRoute route, const std::string& reqId = {});
  static void Duel(int uid);  // Starts a friendly duel, which costs nothing and pays nothing.
  // A screen wraps its callback in IfAlive.
  void GetTeamInfo(int uid, std::function<void(const JsonNode& team)> loaded);
  void GetXaGiaoBadge();  // Asks how many requests wait, and posts the badge.

  const std::vector<FriendObject>& List(XaGiao tab) const { return lists[static_cast<size_t>(tab)].listFriend; }
  bool IsFresh(XaGiao tab) const { return lists[static_cast<size_t>(tab)].isFresh; }
  // Fetches a tab's list unless it is fresh. For the search tab it always fetches new suggestions.
  void LoadData(XaGiao tab);
  void ForgetLists();
  void FindByName(std::string_view name);
  void FindById(std::string_view id);
  void ClearSearch();

  int countBadge = 0;  // requests that wait
  int maxFriend = 30;
  Signal<> changed;

 private:
  struct Listed : FriendData {
    bool isFresh = false;
  };
  Listed& Of(XaGiao tab) { return lists[static_cast<size_t>(tab)]; }
  void GetSuggestFriend();
  void FindFriend(std::string_view route, JsonNode body);
  void UpdateFind(int uid);
  void OnCarriedOut(int uid, FriendRoute route, const std::string& reqId);
  void SetBadge(int count);

  std::array<Listed, 4> lists = {{{{XaGiao::HaoHuu}}, {{XaGiao::KeThu}}, {{XaGiao::LoiMoi}}, {{XaGiao::TimKiem}}}};
};
