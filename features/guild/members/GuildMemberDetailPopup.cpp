// A member's page, opened with the member's number: the team, and what the player's rank allows towards that member.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/GuildService.h"
#include "features/guild/widgets/MemberFace.h"
#include "features/social/friends/XaGiaoService.h"
#include "model/player/BaseUser.h"
#include "model/player/OtherChat.h"
#include "resources/ShortCut.h"
#include "ui/growth/Pedestal.h"
#include "ui/rivals/PlayerCard.h"
#include "ui/tooltips/PopupMenu.h"

// Keeps the member's number rather than a pointer to the record, because the guild's list can
// change while the page is open. UpdateData draws what any change of the guild may touch, while
// ShowTeam draws the team, once from the listed record and once more when the details arrive.
class GuildMemberDetailPopup : public GuildScreen {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  // Null when the player has no guild or the number is not in its list, so each caller checks
  // before it draws.
  UserGuild* Member() const { return GuildUtil::Guild() ? GuildUtil::Guild()->getMemberWithID(uid) : nullptr; }
  bool IsOwn() const { return uid == BaseUser::OwnUid(); }
  void UpdateData();
  void ShowTeam(const UserGuild& member);
  void ShowActions(Widget& button);
  void Duel();
  void Eject();
  void CloseThen(NoParamCallback next) { ScreenManager::Instance()->CloseScene(SceneName(), false, std::move(next)); }

  // Set to 0 once the page has started to close because the member is gone.
  int uid = 0;
  Bound<MemberFace> face{"face"};
  Bound<RankPill> rank{"rank"};
  Bound<Pedestal> captain{"captain"};
  Bound<Label> userUyTin{"userUyTin"}, userOnline{"userOnline"}, userChienLuc{"userChienLuc"};
  Bound<TeamRow> userCharacters{"userCharacters"};
  Bound<Object> popupButton{"popupButton"}, ejectBtn{"ejectBtn"}, ownPage{"ownPage"};
  Bound<PopupMenu> popupMenu{"popupMenu"};
};
REGISTER_LAYOUT(GuildMemberDetailPopup);

void GuildMemberDetailPopup::Bind(Binder& b) {
  b.Click("Duel", &GuildMemberDetailPopup::Duel)
      .Click("ShowActions", &GuildMemberDetailPopup::ShowActions)
      .Click("Eject", &GuildMemberDetailPopup::Eject);
}

void GuildMemberDetailPopup::OnSet(const ScreenData& data) {
  uid = data.Int();
  UserGuild* member = Member();
  if (!member) {  // has left since the player saw the name in a list
    return CloseThen([] { ShowNoticePopup(Text("msg_thanh_vien_khong_nam_trong_bang")); });
  }
  if (IsOwn()) member->GetResourceFrombaseUser();
  // Registered before the details are asked for, since their reply relies on this watch to redraw
  // everything but the team.
  Watch(*this, GuildUtil::Instance().changed, [this] { UpdateData(); });
  UpdateData();
  ShowTeam(*member);
  // The player's own record was filled from BaseUser above, so only another member's details are
  // asked for.
  if (IsOwn()) return;
  GuildUtil::Instance().GetDetailMember(uid, false, IfAlive(this, [this](const JsonNode& page) {
                                          // Looked up again, as the member may have left while the
                                          // request was under way and the earlier pointer may no
                                          // longer be valid.
                                          UserGuild* listed = Member();
                                          if (!listed) return;
                                          listed->ParseDetail(page);
                                          ShowTeam(*listed);
                                          // Reaches this page's UpdateData as well as every other
                                          // watcher, which is why only ShowTeam is called directly
                                          // here.
                                          GuildUtil::Instance().changed();
                                        }));
}

void GuildMemberDetailPopup::UpdateData() {
  const UserGuild* member = Member();
  if (!member) {  // has left, or was expelled
    // The exchange lets the page close once: a second signal that arrives before it is gone finds
    // 0 and does nothing.
    if (std::exchange(uid, 0) != 0) CloseThen({});
    return;
  }
  face->Show(*member);
  rank->Show(member->regency);
  // On the player's own page the prestige comes from the player's own record instead of the entry
  // in the list.
  userUyTin->SetText(Grouped((IsOwn() ? GuildUtil::Own() : *member).reputation_point));
  userOnline->SetText(OnlineText(*member));
  // Hiding the button on one's own page keeps the menu's actions, such as befriending or handing
  // over, from being aimed at oneself.
  popupButton->SetActive(!IsOwn());
  ownPage->SetActive(IsOwn());
  ejectBtn->SetActive(GuildUtil::Own().Outranks(*member));
}

void GuildMemberDetailPopup::ShowTeam(const UserGuild& member) {
  userChienLuc->SetText(Grouped(member.userTeam.teamforce));
  userCharacters->Show(member.userTeam);
  // A record without a captain leaves the pedestal as it is, so the details can still fill it
  // later.
  if (member.id_captain != 0) captain->ShowHero(member.id_captain);
}

void GuildMemberDetailPopup::ShowActions(Widget& button) {
  const UserGuild* member = Member();
  if (!member) return;
  const UserGuild& own = GuildUtil::Own();
  const bool isCaptain = own.regency == Regency::kCaptain;
  // Builds the action for a menu entry. It copies the number and the direction, so the entry does
  // not depend on this function's locals once the menu is open.
  const auto changeRank = [uid = uid](bool isUp) {
    return [=] { GuildService::Instance().UpdateLevelRecency(uid, isUp); };
  };
  // The name is copied into the chat's data now, because the member pointer may be stale by the
  // time the entry is pressed.
  const auto chat = [this, other = OtherChat{uid, member->name, TypeGroup::PRIVATE}] {
    CloseThen([other] { OpenFeature("ChatScene", other); });
  };
  const auto handOver = [this] {
    Confirm(Text("msg_ban_co_chac_muon_nhuong_chuc"),
            IfAlive(this, [this] { GuildService::Instance().NhuongChucBangChu(uid); }));
  };

  std::vector<PopupMenuButtonData> entries = {
      {Text("guild_befriend"), [this] { XaGiaoService::Instance().FriendRequest(uid, FriendRoute::AddFriend); }},
      {Text("guild_whisper"), chat}};
  // The captaincy is only handed over, and nobody falls below the crew.
  if (own.Outranks(*member) && member->regency > Regency::kViceCaptain)
    entries.push_back({Text("guild_promote"), changeRank(true)});
  // Lower values of the rank stand higher. A captain on a vice captain's page is therefore offered
  // the demotion but not the promotion, and on a crew member's page the reverse.
  if (own.Outranks(*member) && member->regency < Regency::kCrew)
    entries.push_back({Text("guild_demote"), changeRank(false)});
  if (isCaptain) entries.push_back({Text("guild_hand_over"), handOver});
  popupMenu->Show(std::move(entries), button.GetObject());
}

void GuildMemberDetailPopup::Duel() {
  // The number is copied because the page is closed before the duel starts, so the callback must
  // not reach back into it.
  CloseThen([uid = uid] { XaGiaoService::Duel(uid); });
}

void GuildMemberDetailPopup::Eject() {
  Confirm(Text("msg_ban_co_chac_muon_moi_thanh_vien_nay_ra_khoi_bang"),
          IfAlive(this, [this] { GuildService::Instance().EjectMember(uid); }));
}
