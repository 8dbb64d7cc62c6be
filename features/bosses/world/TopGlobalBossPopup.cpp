// The whole ranking by damage. It holds still while the player scrolls through it.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/DateTime.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "ui/rivals/Ranking.h"

class TopGlobalBossPopup : public ScreenController {
 public:
  void OnSet(const ScreenData&) override;

 private:
  void ShowRanking();

  // While this is true a change of the ranking may still be drawn. Once lines are shown it turns
  // false, and later changes leave the popup alone.
  bool isEmpty = true;
  Bound<Label> dateTime{"dateTime"};
  Bound<RankingList> ranking{"ranking"};
};

REGISTER_LAYOUT(TopGlobalBossPopup);

void TopGlobalBossPopup::OnSet(const ScreenData&) {
  BossTGService& service = BossTGService::Instance();
  dateTime->SetText(Text("ui_ngay_thang_nam", DateTime::Now()));
  // This comes first because it sets isEmpty, on which the request below depends: a ranking that
  // the service already holds is shown without asking. The watch is in place before the request,
  // so the answer finds it.
  ShowRanking();
  Watch(*this, service.topChanged, [this] {
    if (isEmpty) ShowRanking();
  });
  if (isEmpty) service.GetTopGobalBoss();
}

void TopGlobalBossPopup::ShowRanking() {
  const BossTGService& service = BossTGService::Instance();
  std::vector<RankLine> lines;
  for (const TopUserDamageObject& user : service.topUsers) {
    // The rank is the place in the list: the first user meets an empty vector and gets 0 + 1.
    lines.push_back({.rank = static_cast<int>(lines.size()) + 1,
                     .uid = user.uid,
                     .name = user.teamName,
                     .heroId = user.charId,
                     .armorial = user.armorial,
                     .vip = user.vip,
                     .score = Grouped(user.damage),
                     .scoreCaption = Text("boss_damage"),
                     .isOwn = user.uid == BaseUser::OwnUid()});
  }
  RankLine own = RankLine::Own(service.currentUser.pos);
  // A player without a rank gets no damage or caption here, and the line stays as RankLine::Own
  // made it.
  if (own.rank > 0) {
    own.score = Grouped(service.currentUser.damage);
    own.scoreCaption = Text("boss_damage");
  }
  ranking->Show(lines, own);
  isEmpty = lines.empty();
}
