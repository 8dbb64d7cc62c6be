// The hall's first page: the guild's notice, the player's place in it, and the ways to donate, edit and leave.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/GuildService.h"
#include "features/guild/donations/QuyenGopData.h"
#include "features/guild/martial/DienVoTruongService.h"
#include "features/guild/martial/GuildSkill.h"
#include "resources/ShortCut.h"

// Shows the notice, the player's rank and points and the guild's skills, and leads from its
// buttons to other screens. A change in the guild repaints the whole page, while one in the skill
// service refills only the skill grid. Leaving and disbanding share one button and one request;
// whether the player is captain, and alone, decides the button's label and whether the request may
// go ahead.
class ThongTinBang : public Component {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;

 private:
  void UpdateBangInfo();
  void LayoutSkill();
  void GiaiTanBangCallback();
  void SuaBangCallback() { OpenFeature("EditGuildPopup"); }
  // The number 1 asks for browsing only, without the buttons to apply.
  void GetOtherGuilds() { OpenFeature("JoinGuild", 1); }
  void Donate() { OpenFeature("QuyenGopScene", QuyenGopData{QuyenGopType::QuyenGop}); }
  void ExchangeEnergy() { OpenFeature("QuyenGopScene", QuyenGopData{QuyenGopType::CuongThan}); }

  Bound<Label> CongCaoLabel{"CongCaoLabel"}, ChucVuLabel{"ChucVuLabel"}, UyTinLabel{"UyTinLabel"};
  Bound<Button> closeGuildBtn{"closeGuildBtn"};
  Bound<Object> editGuildBtn{"editGuildBtn"};
  Bound<RecycleList> KyNangGrid{"KyNangGrid"};
};
REGISTER_LAYOUT(ThongTinBang);

namespace {

bool IsCaptain() { return GuildUtil::Own().regency == Regency::kCaptain; }
// A list of one member, or of none, counts as alone. Without a guild the answer is false.
bool IsAlone() { return GuildUtil::Guild() && GuildUtil::Guild()->collection_member.size() <= 1; }

}  // namespace

void ThongTinBang::Bind(Binder& b) {
  b.Click("GiaiTanBangCallback", &ThongTinBang::GiaiTanBangCallback)
      .Click("SuaBangCallback", &ThongTinBang::SuaBangCallback)
      .Click("GetOtherGuilds", &ThongTinBang::GetOtherGuilds)
      .Click("Donate", &ThongTinBang::Donate)
      .Click("ExchangeEnergy", &ThongTinBang::ExchangeEnergy);
}

void ThongTinBang::OnStart() {
  DienVoTruongService& skills = DienVoTruongService::Instance();
  Watch(*this, GuildUtil::Instance().changed, [this] { UpdateBangInfo(); });
  Watch(*this, skills.changed, [this] { LayoutSkill(); });
  // Asked for only when no skills are held. The answer reaches the grid through the watch set
  // above.
  if (skills.listSkillObject.empty() && GuildUtil::isJoinGuild()) skills.GetDienVoTruong();
  UpdateBangInfo();
}

void ThongTinBang::UpdateBangInfo() {
  const GuildBaseItem* guild = GuildUtil::Guild();
  if (!guild) return;
  const UserGuild& own = GuildUtil::Own();
  CongCaoLabel->SetText(guild->announcement.empty() ? Text("msg_hien_chua_co_thong_bao_moi") : guild->announcement);
  ChucVuLabel->SetText(own.regencyText());
  // Learning a skill lowers only the first figure: at 300/500, a price of 100 leaves 200/500.
  UyTinLabel->SetText(fmt::format("{}/{}", Grouped(own.reputation_using_point), Grouped(own.reputation_point)));
  // A captain with other members also reads the label for leaving, but is turned away on the
  // click.
  closeGuildBtn->SetText(Text(IsCaptain() && IsAlone() ? "ui_giai_tan" : "ui_roi_bang"));
  editGuildBtn->SetActive(IsCaptain());
  // Refilled on a guild change too, since the guild's level decides which skills are locked.
  LayoutSkill();
}

void ThongTinBang::LayoutSkill() {
  KyNangGrid->Fill(DienVoTruongService::Instance().listSkillObject, [](GuildSkill& cell, const SkillObject& skill) {
    cell.Show(skill);
    cell.callback = [] { OpenFeature("DienVoTruongScene"); };
  });
}

void ThongTinBang::GiaiTanBangCallback() {
  // With two members the captain gets only this alert. Once the other has left, the question
  // follows, with the extra warning that the guild ends.
  if (IsCaptain() && !IsAlone()) return ShowAlertPopup("", Text("msg_ban_dang_là_bang_chu_tu_chuc_roi_bang"));
  const std::string warning = IsCaptain() ? Text("guild_ends_with_you") + "\n" : "";
  Confirm(warning + Text("msg_xac_nhan_roi_bang"), IfAlive(this, [] { GuildService::Instance().LeaveGuild(); }));
}
