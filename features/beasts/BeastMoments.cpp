/*
 * Fills in what the celebration shows for a new beast or a grown one, with stats from the beast
 * rules.
 */
#include "features/beasts/BeastMoments.h"

#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "features/beasts/BeastRules.h"
#include "ui/rewards/Moment.h"

void CelebrateNewBeast(const GodPet& kind) {
  constexpr size_t kStatsShown = 3;
  std::vector<StatChange> stats = BeastStats(kind.attribute);
  // BeastStats() lists nine stats in a fixed order, so the cut leaves health, attack and defense.
  stats.resize(kStatsShown);
  Celebrate({.title = Text("msg_ghep_than_thu_thanh_cong"),
             .beastId = kind.godpet_id,
             .text = Text("beast_joined", kind.name),
             .stats = stats,
             .sound = "recruit"});
}

// `before` must be a copy made before the change, as two equal sets of stats would give an empty
// list.
void CelebrateGrowth(std::string title, const char* textKey, const GodPet& before, const GodPet& after) {
  Celebrate({.title = std::move(title),
             .beastId = after.godpet_id,
             .star = after.star,
             .text = Text(textKey, PlayerWords(after.name), after.star),
             .stats = BeastGrowth(before.attribute, after.attribute)});
}
