// How a day of the league has ended for its two servers.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/league/LeagueMatchObject.h"
#include "ui/rewards/RewardRow.h"

namespace {

class SvSServerResult : public Component {
 public:
  void Bind(Binder& b) override {
    b("ribbon", ribbon)("verdictLb", verdictLb)("crown", crown);
    b("serverLb", serverLb)("winLb", winLb)("loseLb", loseLb)("dameLb", dameLb);
  }

  void Show(const ServerLeagueInfo& server, bool hasWon) {
    ribbon->SetSprite(hasWon ? "ribbon_red" : "ribbon_night");
    verdictLb->SetText(Text(hasWon ? "winlb" : "loselb"));
    crown->SetActive(hasWon);
    serverLb->SetText(fmt::format("S{}", server.server_id));
    winLb->SetText(Grouped(server.number_win));
    loseLb->SetText(Grouped(server.number_loss));
    dameLb->SetText(Grouped(server.total_damage));
  }

 private:
  Ref<Image> ribbon;
  Ref<Object> crown;
  Ref<Label> verdictLb, serverLb, winLb, loseLb, dameLb;
};

class SvSFinishCombatScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b("left", left)("right", right)("gifts", gifts)("noGiftsLb", noGiftsLb); }

  void OnSet(const ScreenData& data) override {
    LeagueResultObject result = data.As<LeagueResultObject>() ? *data.As<LeagueResultObject>() : LeagueResultObject();
    result.listServer.resize(2);
    const bool leftHasWon = result.listServer[1].server_id == result.server_win;
    left->Show(result.listServer[1], leftHasWon);
    right->Show(result.listServer[0], !leftHasWon);
    gifts->Land(result.gifts);
    noGiftsLb->SetActive(result.gifts.empty());
  }

 private:
  Ref<SvSServerResult> left, right;
  Ref<RewardRow> gifts;
  Ref<Object> noGiftsLb;
};

}  // namespace

REGISTER_LAYOUT(SvSServerResult);
REGISTER_LAYOUT(SvSFinishCombatScene);
