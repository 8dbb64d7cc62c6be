// The hall's page of news and, for the captain and the vice-captains, of applications.

#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/GuildService.h"
#include "features/guild/widgets/MemberFace.h"
#include "ui/tooltips/PopupMenu.h"

// Shows one list at a time, news or applicants, chosen by the toggle and the player's rank.
// Reading and painting are kept apart: one method asks the service for news, with a pause between
// requests, and the other fills the lists from the guild model when it changes. Answers to
// applicants leave through callbacks that the page puts into each row as it fills it.
class NewRowItem : public Component {
 public:
  void SetData(const NewsGuild& news) {
    constexpr double kLatest = 1e11;  // seconds, far beyond any real date
    // Clamped before the cast, because converting a double outside the range of int64_t is
    // undefined. A time of -5 becomes 0.
    const auto seconds = static_cast<int64_t>(std::clamp(news.timeCreate, 0.0, kLatest));
    icon->SetSprite(news.typeNews == NewsGuild::kInternal ? "icon_news" : "icon_gift");
    headerLabel->SetText(news.header());
    timeLabel->SetText(ServerTime::dateTimeFromUnixTime(seconds).Format("(HH:mm dd/MM/yyyy)"));
    contentLabel->SetText(news.message);
  }

 private:
  Bound<Image> icon{"icon"};
  Bound<Label> headerLabel{"headerLabel"}, timeLabel{"timeLabel"}, contentLabel{"contentLabel"};
};
REGISTER_LAYOUT(NewRowItem);

class XinVaoRowItem : public Component {
 public:
  void Bind(Binder& b) override {
    // Nothing is sent yet: the button goes along so that the menu of ranks can open by it, and the
    // choice there accepts the applicant.
    b.Handle("AcceptCallback", [this](Widget& button) { accepted(button.GetObject()); });
    b.Handle("RejectCallback", [this](Widget& button) {
      Touch::Rest(button);  // the next applicant moves up into this row
      refused();
    });
  }

  Bound<MemberFace> face{"face"};
  std::function<void(Object& button)> accepted;
  std::function<void()> refused;
};
REGISTER_LAYOUT(XinVaoRowItem);

class GuildNews : public Component {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;
  void OnEnable() override { UpdateData(); }

 private:
  void UpdateData();
  void UpdateTab();
  void OfferRanks(int uid, Object& button);

  // Empty until the first reading, which therefore does not wait.
  std::optional<double> lastUpdate;
  Bound<Toggle> toggleBangTin{"toggleBangTin"}, toggleXinVao{"toggleXinVao"};
  Bound<RecycleList> newsList{"newsList"}, applicantList{"applicantList"};
  Bound<PopupMenu> popupMenu{"popupMenu"};
};
REGISTER_LAYOUT(GuildNews);

void GuildNews::Bind(Binder& b) { b.Click("OnTabChange", &GuildNews::UpdateTab); }

void GuildNews::OnStart() {
  Watch(*this, GuildUtil::Instance().changed, [this] { UpdateTab(); });
  // A hidden page ignores guild events, as OnEnable asks for news when it is shown again.
  GuildUtil::Instance().heard.Add(this, [this](GuildAction, const JsonNode&) {
    if (IsActive()) UpdateData();
  });
  UpdateTab();
}

// What happens during the pause after a reading is read when the pause is over.
void GuildNews::UpdateData() {
  constexpr double kPause = 10;  // seconds
  // Drops a reading already planned, so repeated calls leave at most one waiting. A call 3 seconds
  // after a reading plans the next in 7.
  Cancel("news");
  if (!GuildUtil::isJoinGuild()) return;
  const double wait = lastUpdate ? *lastUpdate + kPause - Clock::Real() : 0;
  if (wait > 0)
    return After(
        static_cast<float>(wait), [this] { UpdateData(); }, "news");
  // Noted before the request goes out, so the pause counts from the asking, whatever the answer.
  lastUpdate = Clock::Real();
  GuildService::Instance().UpdateNews();
}

void GuildNews::UpdateTab() {
  const GuildBaseItem* guild = GuildUtil::Guild();
  if (!guild) return;
  const bool decides = GuildUtil::Own().IsOfficer();
  // News is switched on before the other toggle is hidden, so a player who loses the rank does not
  // stay on a choice that can no longer be seen.
  if (!decides) toggleBangTin->Set(true);
  toggleXinVao->GetObject().SetActive(decides);
  const bool showsApplicants = decides && toggleXinVao->IsOn();
  newsList->GetObject().SetActive(!showsApplicants);
  applicantList->GetObject().SetActive(showsApplicants);
  if (!showsApplicants) {
    // The menu belongs to an applicant's row and must not stay open over the news.
    popupMenu->Hide();
    return newsList->Fill(guild->collection_newsguild,
                          [](NewRowItem& row, const NewsGuild& line) { row.SetData(line); });
  }
  // The badge is cleared only here, where the applicants are in view.
  GuildUtil::Instance().UpdateBadge(BadgeType::ClanNewMem, 0);
  applicantList->Fill(guild->Applicants(), [this](XinVaoRowItem& row, const UserGuild& applicant) {
    row.face->Show(applicant);
    // The uid is copied, so the callbacks do not depend on the applicant's record lasting.
    row.accepted = [this, uid = applicant.uid](Object& button) { OfferRanks(uid, button); };
    row.refused = [uid = applicant.uid] { GuildService::Instance().SetChucVu(uid, GuildService::kRefuse); };
  });
}

// Each of the ranks below the player's own.
void GuildNews::OfferRanks(int uid, Object& button) {
  // The first entry has an empty action and serves as the menu's heading.
  std::vector<PopupMenuButtonData> entries = {{Text("guild_take_in_as"), {}, "text"}};
  // A larger number is a lower rank: a player of regency 1 offers 2 and onwards, kCrew included.
  for (int rank = GuildUtil::Own().regency + 1; rank <= Regency::kCrew; ++rank)
    entries.push_back({Regency::Name(rank), [uid, rank] { GuildService::Instance().SetChucVu(uid, rank); }});
  popupMenu->Show(std::move(entries), button);
}
