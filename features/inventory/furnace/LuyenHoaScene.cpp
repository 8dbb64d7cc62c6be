// The furnace: a page that melts heroes, one that melts treasures, and rebirth.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/inventory/furnace/FurnacePanel.h"
#include "features/inventory/furnace/FurnaceRules.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "ui/widgets/TabBar.h"

namespace {

// All that sets the hero page apart is in this table: the two sources of things to melt, the
// function for the yield, and the keys of the texts. Designated initializers must keep the order
// in which Recipe declares its fields, or this won't compile.
constexpr FurnacePanel::Recipe kHeroes = {.type = DoiDiemType::Martial,
                                          .whole = HeroesToMelt,
                                          .pieces = HeroPiecesToMelt,
                                          .yield = CharacterUtil::FurnaceCharacterData,
                                          .title = "ui_thuyen_vien",
                                          .noWhole = "msg_khong_co_thuyen_vien_phu_hop",
                                          .noPieces = "msg_khong_co_manh_thuyen_vien_phu_hop",
                                          .nothingChosen = "msg_ban_chua_chon_thuyen_vien!",
                                          .received = "ui_da_nhan_hon"};

// Fills the same fields as kHeroes, so a change to one table usually needs its counterpart in the
// other.
constexpr FurnacePanel::Recipe kTreasures = {.type = DoiDiemType::Elite,
                                             .whole = TreasuresToMelt,
                                             .pieces = TreasurePiecesToMelt,
                                             .yield = AccessoryUtil::FurnaceAccessoryData,
                                             .title = "ui_bao_vat",
                                             .noWhole = "msg_khong_co_bao_vat_phu_hop",
                                             .noPieces = "msg_khong_co_manh_bao_vat_phu_hop",
                                             .nothingChosen = "msg_ban_chua_chon_bao_vat!",
                                             .received = "ui_da_nhan_tinh_hoa"};

}  // namespace

// The page has a type of its own so that it can be registered as a layout under that name. Its
// behaviour comes from FurnacePanel and the recipe given here.
struct LuyenHoaVoHon : FurnacePanel {
  LuyenHoaVoHon() : FurnacePanel(kHeroes) {}
};
REGISTER_LAYOUT(LuyenHoaVoHon);

// The treasure page differs from the hero page in nothing but its recipe.
struct LuyenHoaBaoVat : FurnacePanel {
  LuyenHoaBaoVat() : FurnacePanel(kTreasures) {}
};
REGISTER_LAYOUT(LuyenHoaBaoVat);

class LuyenHoaScene : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    // The titles stand in the order heroes, treasures, rebirth. Nothing here names the page that
    // belongs to a title, so the order of the titles and that of the pages in the layout have to
    // agree.
    tabs->ShowPages({Text("ui_thuyen_vien"), Text("ui_bao_vat"), Text("ui_trung_sinh")}, *pages);
  }

 private:
  Bound<TabBar> tabs{"tabs"};
  Bound<Object> pages{"pages"};
};
REGISTER_LAYOUT(LuyenHoaScene);
