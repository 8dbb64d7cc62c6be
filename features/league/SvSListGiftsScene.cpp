// What a league pays, and to whom. Opens with a CombatServerObject.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/league/LeagueWidgets.h"
#include "ui/offers/RewardTiers.h"

namespace {

class SvSListGiftsScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    const auto items = data.ValueOf<CombatServerObject>();
    // Each flag gets its own server first and the opponent second, so the two calls mirror each
    // other.
    serverUser->Show(items.s1, items.s2);
    serverEnemy->Show(items.s2, items.s1);
    // Add only appends, so the rows of an earlier opening have to go first.
    table->Clear();
    table->Add(Text("msg_thuong_may_man_dat_cuoc"), items.listBet);
    table->Add(Text("msg_qua_ben_thang_liem_dau"), items.listAllServer);
    table->Add(Text("msg_qua_tham_chien_ben_thua"), items.listUserLose);
    table->Add(Text("msg_qua_tham_chien_ben_thang"), items.listUserWin);
    // This is asked after the last Add, because the notice depends on all four lists together: a
    // single one with gifts is enough to hide it.
    noGifts->SetActive(table->IsEmpty());
  }

 private:
  Bound<ServerFlag> serverUser{"ServerUser"}, serverEnemy{"ServerEnemy"};
  Bound<RewardTiers> table{"table"};
  Bound<Object> noGifts{"noGifts"};
};

}  // namespace

REGISTER_LAYOUT(SvSListGiftsScene);
