// The ten members who have hurt a guild's boss most. Its data is an ObjectBoss.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/guild/GuildScreen.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "model/rivals/ObjectBoss.h"
#include "ui/popups/Sheet.h"
#include "ui/rivals/Ranking.h"

namespace {

// The boss knows only names; the portraits are those of the guild's list.
RankLine LineOf(const UserFight& fighter, int rank) {
  RankLine line{.rank = rank,
                .uid = fighter.uid,
                .name = fighter.team_name,
                .score = Grouped(fighter.dame),
                .scoreCaption = Text("boss_damage"),
                .isOwn = fighter.uid == BaseUser::OwnUid()};
  GuildBaseItem* guild = GuildUtil::Guild();
  // A fighter who is no longer in the guild's list, or a player without a guild, leaves the line
  // with its name and damage but the default portrait, VIP level and detail.
  if (const UserGuild* member = guild ? guild->getMemberWithID(fighter.uid) : nullptr) {
    line.heroId = member->id_captain;
    line.vip = member->vip_level;
    line.detail = member->regencyText();
  }
  return line;
}

class TopFightBossPopup : public GuildScreen {
 public:
  void OnSet(const ScreenData& data) override {
    constexpr size_t kListed = 10;
    constexpr float kLowest = 270, kHighest = 646;
    const auto boss = data.ValueOf<ObjectBoss>();
    std::vector<RankLine> lines;
    std::optional<RankLine> own;
    // Goes through all fighters and not just those listed, so that the player's own rank is found
    // further down: someone in 14th place gets an own line with rank 14 though the list ends at
    // 10. If the player hasn't fought, own stays empty.
    for (const UserFight& fighter : boss.BestFighters()) {
      lines.push_back(LineOf(fighter, static_cast<int>(lines.size()) + 1));
      if (lines.back().isOwn) own = lines.back();
    }
    // The minimum keeps resize from adding blank lines: 4 fighters stay 4, and 25 are cut to 10.
    lines.resize(std::min(lines.size(), kListed));
    nameGuild->SetText(boss.name);
    grid->Show(lines, own);
    // Measured after Show has filled the list. A length of 120 gives a sheet for 270, and 900
    // gives 646.
    FitSheet(*grid, std::clamp(grid->WholeLength(), kLowest, kHighest));
  }

 private:
  Bound<Label> nameGuild{"nameGuild"};
  Bound<RankingList> grid{"grid"};
};

}  // namespace

REGISTER_LAYOUT(TopFightBossPopup);
