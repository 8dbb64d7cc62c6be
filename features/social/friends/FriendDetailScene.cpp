/*
 * Opens over a list with the player who was tapped there, reuses the list's row as its heading and
 * reads the team from the server. The list, or for a search result the player's status, decides
 * whether the player can be removed and by which route. Removal and duel go through one
 * confirmation that closes the screen before it acts.
 */
#include "features/social/friends/FriendDetailScene.h"

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/social/friends/CellFriend.h"
#include "features/social/friends/FriendDetailSceneData.h"
#include "features/social/friends/XaGiaoService.h"
#include "model/player/OtherChat.h"
#include "model/rivals/PKRankItem.h"
#include "resources/ShortCut.h"
#include "ui/growth/Pedestal.h"
#include "ui/rivals/CellPKHeroItem.h"

REGISTER_LAYOUT(FriendDetailScene);

namespace {

// The status counts only for search results. A player with status Friend can be removed when found
// by search, but not when opened from the requests, where the answer is still to be given.
std::optional<FriendRoute> RemovalOf(const FriendDetailSceneData& data) {
  const FriendStatus found = data.xagiao == XaGiao::TimKiem ? data.friendObject.friendStatus : FriendStatus::Unknown;
  if (data.xagiao == XaGiao::HaoHuu || found == FriendStatus::Friend) return FriendRoute::RemoveFriend;
  if (data.xagiao == XaGiao::KeThu || found == FriendStatus::Enemy) return FriendRoute::RemoveEnemy;
  return std::nullopt;
}

}  // namespace

void FriendDetailScene::Bind(Binder& b) {
  b.Click("OnBtnUnFriendClicked", &FriendDetailScene::OnBtnUnFriendClicked)
      .Click("OnBtnPrivateClicked", &FriendDetailScene::OnBtnPrivateClicked)
      .Click("OnBtnPKClicked", &FriendDetailScene::OnBtnPKClicked);
}

void FriendDetailScene::OnSet(const ScreenData& data) {
  const auto* opened = data.As<FriendDetailSceneData>();
  // Without data of the right type the screen stays as it is, since there is no player to show.
  if (!opened) return;
  friendObject = opened->friendObject;
  removal = RemovalOf(*opened);
  btnRemove->SetActive(removal.has_value());
  cellFriend->Layout(friendObject, opened->xagiao);
  // The row's own buttons, such as accepting a request, close this screen before they act.
  cellFriend->beforeAction = [this] { OnCloseBtnTapped(); };
  if (friendObject.charID != 0) captain->ShowHero(friendObject.charID, friendObject.star);
  // Empties the five places and hides the force until the team arrives, so nothing is shown that
  // hasn't been read.
  LayoutEnemy({});
  XaGiaoService::Instance().GetTeamInfo(friendObject.uid,
                                        IfAlive(this, [this](const JsonNode& team) { LayoutEnemy(team); }));
}

void FriendDetailScene::LayoutEnemy(const JsonNode& team) {
  PKRankItem enemy;
  enemy.ParseFriendTeam(team);
  force->SetText(team ? Grouped(enemy.teamforce) : "");
  forceChip->SetActive(static_cast<bool>(team));
  int place = 0;
  // Places count from 1: the first cell gets member 1 and the last gets member 5.
  for (CellPKHeroItem* cell : gridEnemy) cell->Layout(enemy.MemberAt(++place));
}

// The action runs after the screen has closed, so the callers give it copies of the uid and the
// route and not the screen itself.
void FriendDetailScene::CloseIfConfirmed(std::string_view question, NoParamCallback action) {
  Confirm(Text(question), IfAlive(this, [this, action] {
            OnCloseBtnTapped();
            action();
          }));
}

void FriendDetailScene::OnBtnUnFriendClicked() {
  // Reading removal needs a value in it. OnSet keeps to that by hiding the button when there is
  // none.
  CloseIfConfirmed(removal == FriendRoute::RemoveEnemy ? "friend_confirm_remove_enemy" : "friend_comfirm_remove_friend",
                   [uid = friendObject.uid, route = *removal] { XaGiaoService::Instance().FriendRequest(uid, route); });
}

void FriendDetailScene::OnBtnPrivateClicked() {
  OnCloseBtnTapped();
  OpenFeature("ChatScene", OtherChat{friendObject.uid, friendObject.teamName, TypeGroup::PRIVATE});
}

void FriendDetailScene::OnBtnPKClicked() {
  CloseIfConfirmed("friend_pk_note", [uid = friendObject.uid] { XaGiaoService::Duel(uid); });
}
