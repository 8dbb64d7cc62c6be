// Players whom the server suggests, or who were searched for, to invite into the guild.

#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/TextInput.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/GuildService.h"
#include "features/guild/widgets/MemberFace.h"
#include "resources/ShortCut.h"

// Shows one player in one of four states: invited or asking to join, already a member, without a
// guild, or in another guild. The state is worked out from the guild's lists at each drawing, so a
// refresh is enough to update the row.
class InviteRowItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("InviteCallback", &InviteRowItem::InviteCallback); }

  void SetData(const FriendObject& player) {
    item = player;
    // This list holds both those who were invited and those who asked to join; isInvited tells
    // them apart in Status.
    const UserGuild* waiting = GuildUtil::Guild() ? GuildUtil::Guild()->getApplicantWithID(item.uid) : nullptr;
    face->Show(item.teamName, item.level, item.vip, item.charID);
    inviteBtn->GetObject().SetActive(!waiting);
    inviteBtn->SetText(Text(IsMember() ? "ui_xem_thong_tin" : "ui_moi_vao_bang"));
    // Green marks those without a guild. A player of another guild gets the blue style, yet a
    // press still sends an invitation.
    inviteBtn->SetStyle(IsMember() || !item.guildName.empty() ? "small_blue" : "small_green");
    daInviteLabel->SetText(Status(waiting));
  }

 private:
  bool IsMember() const { return GuildUtil::Guild() && GuildUtil::Guild()->getMemberWithID(item.uid); }

  std::string Status(const UserGuild* waiting) const {
    // Tested first, so an open invitation or request is named even when the player belongs to
    // another guild.
    if (waiting) return Text(waiting->isInvited ? "ui_da_moi" : "guild_wants_to_join");
    if (IsMember()) return Text("ui_da_vao_bang");
    return item.guildName.empty() ? Text("ui_chua_vao_bang") : Text("guild_is_in", PlayerWords(item.guildName));
  }

  void InviteCallback() {
    // Membership is asked for again at the press, so a player who joined since the row was drawn
    // opens the member's page instead of being invited.
    IsMember() ? OpenFeature("GuildMemberDetailPopup", item.uid) : GuildService::Instance().InviteUserVaoBang(item);
  }

  FriendObject item;
  Bound<MemberFace> face{"face"};
  Bound<Button> inviteBtn{"inviteBtn"};
  Bound<Label> daInviteLabel{"daInviteLabel"};
};
REGISTER_LAYOUT(InviteRowItem);

class InviteFriendToGuildPopup : public GuildScreen {
 public:
  void Bind(Binder& b) override { b.Click("SearchCallback", &InviteFriendToGuildPopup::SearchCallback); }

  void OnSet(const ScreenData&) override {
    // Draws the same players again, so that a row follows changes in the guild's lists without a
    // new search.
    Watch(*this, GuildUtil::Instance().changed, [this] { wrapList->Refresh(); });
    SearchCallback();
  }

 private:
  // Serves the opening of the popup and the search button alike: with both fields empty it asks
  // for suggestions instead.
  void SearchCallback() {
    constexpr size_t kShortestName = 2;
    const std::string &name = nameKwInput->GetText(), &id = IDKwInput->GetText();
    const bool isSearch = !name.empty() || !id.empty();
    // Only the name has a shortest length: "A" is refused, while an ID of one digit goes through.
    if (!name.empty() && Utf16Length(name) < kShortestName)
      return ShowAlertPopup(Text("ui_thong_bao"), Text("msg_nhap_it_nhat_2_ki_tu"));
    const auto show = IfAlive(this, [this, isSearch](std::vector<FriendObject> players) {
      // An empty list of suggestions stays silent; only a search that finds nobody says so, and
      // the list is emptied in both cases.
      if (isSearch && players.empty()) ShowAlertPopup(Text("ui_thong_bao"), Text("msg_khong_tim_thay"));
      UpdateList(std::move(players));
    });
    GuildService& service = GuildService::Instance();
    // When both fields are filled the name decides and the ID is ignored.
    isSearch ? service.FindFriend(!name.empty(), name.empty() ? id : name, show) : service.GetSuggestFriend(show);
  }

  // Those who can accept come first.
  void UpdateList(std::vector<FriendObject> players) {
    // Being stable, it keeps the order received within both groups: with A and C in guilds, the
    // list A, B, C, D becomes B, D, A, C.
    std::ranges::stable_partition(players, [](const FriendObject& one) { return one.guildName.empty(); });
    wrapList->Fill(players, [](InviteRowItem& row, const FriendObject& one) { row.SetData(one); });
    wrapList->ScrollToIndex(0);
  }

  Bound<TextInput> nameKwInput{"nameKwInput"}, IDKwInput{"IDKwInput"};
  Bound<RecycleList> wrapList{"wrapList"};
};
REGISTER_LAYOUT(InviteFriendToGuildPopup);
