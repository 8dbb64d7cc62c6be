#include "features/beasts/BeastMoments.h"

#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "features/beasts/BeastRules.h"
#include "model/player/ThanThuManager.h"
#include "ui/rewards/Moment.h"

void CelebrateNewBeast(int beastId) {
  constexpr size_t kStatsShown = 3;
  const JsonNode kind = ThanThuManager::GetGodPetById(beastId);
  std::vector<StatChange> stats = BeastStats(kind["attribute"]);
  stats.resize(kStatsShown);
  Celebrate({.title = Text("msg_ghep_than_thu_thanh_cong"),
             .beastId = beastId,
             .text = Text("beast_joined", kind["name"].Text()),
             .stats = stats,
             .sound = "recruit"});
}

void CelebrateGrowth(std::string title, const char* textKey, const JsonNode& beast, const JsonNode& attributeBefore) {
  Celebrate({.title = std::move(title),
             .beastId = beast["godpet_id"].Int(),
             .star = beast["star"].Count(),
             .text = Text(textKey, PlayerWords(beast["name"].Text()), beast["star"].Count()),
             .stats = BeastGrowth(attributeBefore, beast["attribute"])});
}
