// The end of a fight in an arena: who won, what it has brought, and the damage table.

#include "combat/rules/records/PKMatchItem.h"
#include "combat/screens/CombatPKResultData.h"
#include "combat/screens/after/DamageTable.h"
#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/TextureManager.h"

// Fills the result screen of an arena fight in one pass of OnSet, from a single
// CombatPKResultData. The picture, the star, the rank and the damage table are common to both
// kinds of fight, and isLienServer picks ShowArena or ShowAcrossServers for the labels of points
// and turns. Both of these write to labelDanhVongPerHour and labelKhieuChien, but with different
// figures, so ShowAcrossServers also replaces the two captions.
class CombatPKResultScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  void ShowArena(const CombatPKResultData& result);
  void ShowAcrossServers(const CombatPKResultData& result);

  Bound<Picture> spriteResult{"spriteResult"};
  Bound<Object> star{"star"};
  Bound<Label> labelDanh{"labelDanh"}, labelHang{"labelHang"}, labelDanhVongPerHour{"labelDanhVongPerHour"};
  Bound<Label> labelKhieuChien{"labelKhieuChien"}, textDanhVongPerHour{"textDanhVongPerHour"};
  Bound<Label> textKhieuChien{"textKhieuChien"};
  Bound<DamageTable> table{"table"};
};

REGISTER_LAYOUT(CombatPKResultScene);

void CombatPKResultScene::OnSet(const ScreenData& data) {
  const auto* result = data.As<CombatPKResultData>();
  // The data and the match inside it must both be there. Without either, the widgets keep what the
  // layout gave them.
  if (!result || !result->match) return;
  const bool isWin = result->match->team_win == 1;
  TextureManager::Instance().ShowGlobalImg(*spriteResult, isWin ? "pk_result_win" : "pk_result_lose");
  star->SetActive(isWin);
  labelHang->SetText(Grouped(result->rank));
  result->isLienServer ? ShowAcrossServers(*result) : ShowArena(*result);
  table->Show(*result->match);
}

void CombatPKResultScene::ShowArena(const CombatPKResultData& result) {
  labelDanh->SetText(fmt::format("{} +{}", Text("ui_danh"), Grouped(result.add_fame_point)));
  labelDanhVongPerHour->SetText(Grouped(result.fame_point_by_hours));
  labelKhieuChien->SetText(Grouped(result.turn_pk));
}

void CombatPKResultScene::ShowAcrossServers(const CombatPKResultData& result) {
  const auto& arena = DauTruongLienServerManager::Instance();
  textDanhVongPerHour->SetText(Text("ui_diem_truy_na"));
  // The gain is the total in the result less the arenaPoint of the manager, so it is right only
  // while the manager still has the points from before the fight. A total of 1250 against 1200
  // gives "+50"; 1180 gives -20, which gets no plus.
  const int gained = AddClamped(result.fame_point, -arena.arenaPoint);
  labelDanhVongPerHour->SetText((gained > 0 ? "+" : "") + Grouped(gained));
  textKhieuChien->SetText(Text("ui_so_luot_con_lai"));
  labelKhieuChien->SetText(Grouped(arena.freeTurns));
}
