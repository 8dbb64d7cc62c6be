// The hall's page of members.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/widgets/MemberFace.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"

// Lists the guild's members and refills the list and the count whenever the guild model reports a
// change. Each row keeps the uid of the member it last showed, which a click passes on to the
// details popup. The page itself holds no copy of the members.
class MemberRowItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("RowClicked", &MemberRowItem::RowClicked); }

  void SetData(const UserGuild& member) {
    uid = member.uid;
    const bool isOwn = uid == BaseUser::OwnUid();
    btn->SetSprite(isOwn ? "row_selected" : "row");
    face->Show(member);
    rank->Show(member.regency);
    // The player's own points come from the record that the hall's first page also reads, so the
    // two agree even if the list's entry differs.
    UyTinLabel->SetText(Grouped((isOwn ? GuildUtil::Own() : member).reputation_point));
    OnlineTimeLabel->SetText(OnlineText(member));
  }

 private:
  void RowClicked() { OpenFeature("GuildMemberDetailPopup", uid); }

  int uid = 0;
  Bound<Button> btn{"btn"};
  Bound<MemberFace> face{"face"};
  Bound<RankPill> rank{"rank"};
  Bound<Label> UyTinLabel{"UyTinLabel"}, OnlineTimeLabel{"OnlineTimeLabel"};
};
REGISTER_LAYOUT(MemberRowItem);

class ThanhVien : public Component {
 public:
  void Bind(Binder& b) override { b.Click("PlusCallback", &ThanhVien::PlusCallback); }

 protected:
  void OnStart() override {
    Watch(*this, GuildUtil::Instance().changed, [this] { ReloadList(); });
    ReloadList();
  }

 private:
  void ReloadList() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    // Without a guild, the last list and count stay as they were.
    if (!guild) return;
    // The count comes from num_member, not from the size of the list below it.
    memberCount->SetText(Text("guild_member_count", guild->num_member, guild->max_member));
    memberList->Fill(guild->collection_member, [](MemberRowItem& row, const UserGuild& one) { row.SetData(one); });
  }

  void PlusCallback() { OpenFeature("InviteFriendToGuildPopup"); }

  Bound<RecycleList> memberList{"memberList"};
  Bound<Label> memberCount{"memberCount"};
};
REGISTER_LAYOUT(ThanhVien);
