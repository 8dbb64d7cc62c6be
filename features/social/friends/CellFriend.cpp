/*
 * Fills one row with another player and carries out the row's buttons. Layout keeps a copy of the
 * player and chooses texts and buttons by the list that the row stands in; the handlers later act
 * on that copy, so a row has to be laid out before it is tapped. Answers to requests and new
 * friendships go to XaGiaoService, while a robbery opens its own screen. Both run beforeAction
 * first, which lets the owner of the row close itself.
 */
#include "features/social/friends/CellFriend.h"

#include "core/DisplayTables.h"
#include "core/ServerTime.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/pvp/PirateHeroDetailData.h"
#include "features/social/friends/XaGiaoService.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "resources/TextureManager.h"
#include "ui/widgets/AvatarItem.h"

REGISTER_LAYOUT(CellFriend);

namespace {

constexpr int kBeatenInArena = 1;

std::string Ago(double ms) { return ServerTime::convertTimeToRelativeTime(static_cast<int64_t>(ms)); }

// When no relative time can be given, a general text for a long absence stands alone, without a
// time after it.
std::string Presence(const FriendObject& player) {
  if (player.isOnline) return Text("ui_dang_online");
  const std::string ago = Ago(player.lastOnline);
  return ago.empty() ? Text("msg_da_lau_ko_dang_nhap") : Text("msg_dang_nhap_lan_cuoi") + ago;
}

// The time is held at least one second in the past. With the clock at 10,000 ms, an event at 9,700
// is told as if it were at 9,000, while one at 4,000 keeps its time.
std::string Grudge(const FriendObject& player) {
  const bool isArena = player.typeEnemy == kBeatenInArena;
  const double secondAgo = static_cast<double>(ServerTime::NowMs() - 1000);  // what is younger reads "online"
  return player.teamName + Text(isArena ? "msg_vua_danh_ban_tại_dau_truong" : "msg_vua_cuop_vat_pham_cua_ban") +
         Ago(std::min<double>(player.time, secondAgo));
}

}  // namespace

void CellFriend::Bind(Binder& b) {
  b.Click("OnCellClicked", &CellFriend::OnCellClicked)
      .Click("OnAcceptClicked", &CellFriend::OnAcceptClicked)
      .Click("OnRefuseClicked", &CellFriend::OnRefuseClicked)
      .Click("OnAddFriendClicked", &CellFriend::OnAddFriendClicked)
      .Click("OnStealClicked", &CellFriend::OnStealClicked);
}

// Rows are reused for other players, so every part is set both ways, on or off. A part that was
// only ever switched on would stay visible for the next player.
void CellFriend::Layout(const FriendObject& player, XaGiao tab) {
  currentFriend = player;
  script->SetData({player.charID, player.armorial, player.vip});
  script->callback = [this] { OnCellClicked(); };
  labelLevel->SetText(std::to_string(player.level));
  labelName->SetText(player.teamName);
  nature->SetSprite(GetNatureIcon(player.nature));
  online->SetActive(player.isOnline);
  ShowGuild();
  labelRemark->SetText(Remark(tab));

  objSteal->SetActive(tab == XaGiao::KeThu && BaseConfig::Instance().configFeatureGame.robItem == 1);
  // In the list of requests exactly one of these two groups shows, by whether the player asks for
  // friendship or is reported as an enemy.
  objFriend->SetActive(tab == XaGiao::LoiMoi && !player.isEnemy);
  objEnemy->SetActive(tab == XaGiao::LoiMoi && player.isEnemy);
  // Only a stranger can be added. Friends, enemies, players already asked and those of unknown
  // status get no button.
  objSearch->SetActive(tab == XaGiao::TimKiem && player.friendStatus == FriendStatus::Stranger);
}

void CellFriend::ShowGuild() {
  const bool hasGuild = !currentFriend.guildName.empty();
  // The name decides whether there is a guild, not its id.
  labelGroup->SetText(hasGuild ? currentFriend.guildName : Text("ui_chua_vao_bang"));
  notGuild->SetActive(!hasGuild);
  guild->GetObject().SetActive(hasGuild);
  const TextureManager& pictures = TextureManager::Instance();
  if (hasGuild) pictures.ShowImage(*guild, pictures.ClanIconPath(currentFriend.guildIcon));
}

// The third line of the row.
std::string CellFriend::Remark(XaGiao tab) const {
  const FriendObject& player = currentFriend;
  switch (tab) {
    case XaGiao::HaoHuu:
      return Presence(player);
    case XaGiao::KeThu:
      return player.rank < 1 ? "" : Text("msg_hang_ty_vo") + std::to_string(player.rank);
    case XaGiao::LoiMoi:
      return player.isEnemy ? Grudge(player) : Text("friend_asks");
    case XaGiao::TimKiem:
      // Search results leave the switch and get the player's number as their remark.
      break;
  }
  return Text("friend_id", player.uid);
}

void CellFriend::OnCellClicked() {
  if (CellCallback) CellCallback();
}

// Both kinds of request share this handler, and isEnemy picks the route.
void CellFriend::OnAcceptClicked() {
  Request(currentFriend.isEnemy ? FriendRoute::AcceptEnemy : FriendRoute::AcceptFriend);
}
void CellFriend::OnRefuseClicked() {
  Request(currentFriend.isEnemy ? FriendRoute::RefuseEnemy : FriendRoute::RefuseFriend);
}
void CellFriend::OnAddFriendClicked() { Request(FriendRoute::AddFriend); }

void CellFriend::Request(FriendRoute route) {
  // In FriendDetailScene this closes the popup, so the list is in front again when the answer
  // arrives.
  if (beforeAction) beforeAction();
  XaGiaoService::Instance().FriendRequest(currentFriend.uid, route, currentFriend.reqId);
}

void CellFriend::OnStealClicked() {
  if (beforeAction) beforeAction();
  OpenFeature("PirateHeroDetail", PirateHeroDetailData{.uid = currentFriend.uid, .revenge = true});
}
