// Shows another player's team before a robbery or a revenge, with the button that attacks.

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "features/pvp/PirateHeroDetailData.h"
#include "features/pvp/robbery/PirateItem.h"
#include "features/pvp/robbery/PirateService.h"
#include "model/rivals/PKRankItem.h"
#include "ui/rivals/PlayerCard.h"

namespace {

class PirateHeroDetail : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnCombat", &PirateHeroDetail::OnCombat); }

  void OnSet(const ScreenData& data) override {
    item = data.ValueOf<PirateHeroDetailData>();
    // The boat needs nothing but the uid, so it can be drawn before the team arrives.
    ShowBoat(item.uid, *sail, *hull);
    attackBtn->SetText(Text(item.revenge ? "pirate_revenge" : "pirate_attack"));
    PirateService::Instance().GetTeamInfo(item.uid,
                                          IfAlive(this, [this](const PKRankItem& enemy) { ReloadData(enemy); }));
  }

 private:
  void ReloadData(const PKRankItem& enemy) {
    // A refused request comes here as an item without members, just like a team that has none.
    // Both show missingLb and leave the card and the team row unfilled.
    missingLb->SetActive(enemy.member.empty());
    if (enemy.member.empty()) return;
    found->SetActive(true);
    card->Show(enemy);
    team->Show(enemy);
  }

  void OnCombat() {
    // Room in the bag is checked before closing, so a player without room stays on this screen.
    if (!BagService::HasRoomForLoot()) return;
    // The robbery starts from the closing callback, so its own screens open after this one has
    // gone. The target is copied into the lambda because the scene's item can't be relied on by
    // then.
    ScreenManager::Instance()->CloseScene(SceneName(), true,
                                          InSession([target = item] { PirateService::Instance().Rob(target); }));
  }

  PirateHeroDetailData item;
  Bound<Object> found{"found"}, missingLb{"missingLb"};
  Bound<Image> sail{"sail"}, hull{"hull"};
  Bound<PlayerCard> card{"card"};
  Bound<TeamRow> team{"team"};
  Bound<Button> attackBtn{"attackBtn"};
};
REGISTER_LAYOUT(PirateHeroDetail);

}  // namespace
