// Who has robbed most today and this week, and how long each ranking still runs.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/pvp/robbery/PirateService.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/rivals/Ranking.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabBar.h"

namespace {

// The day's tab comes first in the texts given to tabs->Show. Every other index is treated as the
// week.
constexpr int kDay = 0;

RankLine LineOf(const PirateUser& user) {
  return {.rank = user.index,
          .uid = user.uid,
          .name = user.team_name,
          .heroId = user.captain.char_id,
          .star = user.captain.star,
          .armorial = user.armorial,
          .vip = user.vip,
          .detail = Text("pirate_ranking_line", user.level, Grouped(user.team_force)),
          .score = Grouped(user.score),
          .scoreCaption = Text("pirate_score"),
          .isOwn = user.uid == BaseUser::OwnUid()};
}

class TopPirateScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("QuyTac", [](Widget&) { OpenFeature("QuyTacScene", Text("pirate_rules")); });
  }

  // The old rows go first, so that nothing outdated stands there while the day's ranking is being
  // read.
  void OnSet(const ScreenData&) override {
    ranking->Clear();
    tabs->Show({Text("pirate_day"), Text("pirate_week")});
    tabs->asked = [this](int tab) { Load(tab); };
    Load(kDay);
  }

 private:
  void Load(int tab) {
    LoadRanking(tab, [] { ShowNoticePopup(Text("msg_ko_lay_duoc_bang_xep_hang")); });
  }
  // Nobody has asked for it, so nobody hears of a failure.
  void LoadNext(int tab) {
    // Long enough not to press a server that has just refused. Each failure plans the next
    // attempt, until a reading succeeds or another load cancels it.
    constexpr float kRetrySeconds = 60;
    LoadRanking(tab, [this, tab] {
      After(
          kRetrySeconds, [this, tab] { LoadNext(tab); }, "next");
    });
  }
  void LoadRanking(int tab, std::function<void()> failed) {
    // Drops a retry that is still waiting. Otherwise a failed reading of the day could, a minute
    // later, pull the player back from the week's tab that was opened meanwhile.
    Cancel("next");
    // The answer may come after the screen has closed, and IfAlive then keeps it from touching the
    // screen.
    const auto done =
        IfAlive(this, [this, tab, failed = std::move(failed)](bool isRead) { isRead ? ReLoadData(tab) : failed(); });
    tab == kDay ? PirateService::Instance().UpdateTopDay(done) : PirateService::Instance().UpdateTopWeek(done);
  }

  void ReLoadData(int tab) {
    const PirateService::Ranking& top =
        tab == kDay ? PirateService::Instance().topDay : PirateService::Instance().topWeek;
    std::vector<RankLine> lines;
    std::ranges::transform(top.users, std::back_inserter(lines), LineOf);
    // The tab is selected only once its ranking is there, so after a refusal the old tab and its
    // rows still belong together.
    tabs->Select(tab);
    ranking->Show(lines);
    // endTime is in milliseconds and the countdown takes seconds: 90,000 becomes 90. At the end
    // the same tab is read again, and the service doesn't hold that back, since the ranking's day
    // or week is over.
    timeSpanLb->Until(static_cast<double>(top.endTime) / 1000, [this, tab] { LoadNext(tab); });
  }

  Bound<Ranking> ranking{"ranking"};
  Bound<TabBar> tabs{"tabs"};
  Bound<Countdown> timeSpanLb{"timeSpanLb"};
};
REGISTER_LAYOUT(TopPirateScene);

}  // namespace
