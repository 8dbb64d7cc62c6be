#include "features/beasts/BeastStand.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/beasts/BeastRules.h"
#include "model/player/ThanThuManager.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"
#include "ui/rewards/Moment.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(BeastStand);

void BeastStand::Bind(Binder& b) {
  b("model", model)("charStar", charStar)("numbers", numbers);
  b("lbName", lbName)("lbLevel", lbLevel)("lbLucChien", lbLucChien);
}

void BeastStand::Show(const JsonNode& beast) {
  model->ShowBeast(beast["godpet_id"].Int(), beast["star"].Int());
  model->SetLight(CharColor(beast["color"].Int(), false));
  charStar->SetStar(beast["star"].Int(), beast["max_star"].Int());
  lbName->SetText(beast["name"].Text());
  lbLevel->SetText(Text("ui_cap_ngan", beast["level"].Int()));
  CountTo(*lbLucChien, beast["force"].Int());
  numbers->SetActive(beast["godpet_uid"].Int() > 0);
}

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

void CelebrateGrowth(std::string title, std::string text, const JsonNode& beast, const JsonNode& attributeBefore) {
  std::vector<StatChange> grown = BeastStats(attributeBefore, beast["attribute"]);
  std::erase_if(grown, [](const StatChange& stat) { return stat.after == stat.before; });
  Celebrate({.title = std::move(title),
             .beastId = beast["godpet_id"].Int(),
             .star = beast["star"].Int(),
             .text = std::move(text),
             .stats = grown});
}
