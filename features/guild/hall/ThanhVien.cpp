// The hall's page of members.

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/widgets/MemberFace.h"
#include "model/guild/GuildUtil.h"
#include "resources/ShortCut.h"

class MemberRowItem : public Component {
 public:
  void Bind(Binder& b) override {
    b("btn", btn)("face", face)("rank", rank)("UyTinLabel", UyTinLabel)("OnlineTimeLabel", OnlineTimeLabel);
    b.Click("RowClicked", &MemberRowItem::RowClicked);
  }

  void SetData(const UserGuild& member) {
    uid = member.uid;
    const bool isOwn = uid == GuildUtil::Own().uid;
    btn->SetSprite(isOwn ? "row_selected" : "row");
    face->Show(member);
    rank->Show(member.regency);
    UyTinLabel->SetText(Grouped((isOwn ? GuildUtil::Own() : member).reputation_point));
    OnlineTimeLabel->SetText(OnlineText(member));
  }

 private:
  void RowClicked() { OpenFeature("GuildMemberDetailPopup", uid); }

  int uid = 0;
  Ref<Button> btn;
  Ref<MemberFace> face;
  Ref<RankPill> rank;
  Ref<Label> UyTinLabel, OnlineTimeLabel;
};
REGISTER_LAYOUT(MemberRowItem);

class ThanhVien : public Component {
 public:
  void Bind(Binder& b) override {
    b("memberList", memberList)("memberCount", memberCount).Click("PlusCallback", &ThanhVien::PlusCallback);
  }

 protected:
  void OnStart() override {
    Watch(*this, GuildUtil::Instance().changed, [this] { ReloadList(); });
    ReloadList();
  }

 private:
  void ReloadList() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild) return;
    memberCount->SetText(Text("guild_member_count", guild->num_member, guild->max_member));
    memberList->Fill(guild->collection_member, [](MemberRowItem& row, const UserGuild& one) { row.SetData(one); });
  }

  void PlusCallback() { OpenFeature("InviteFriendToGuildPopup"); }

  Ref<RecycleList> memberList;
  Ref<Label> memberCount;
};
REGISTER_LAYOUT(ThanhVien);
