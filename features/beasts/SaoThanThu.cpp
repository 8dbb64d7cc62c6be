// The active beast beside what its next star makes of it, and what that takes.

#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/beasts/BeastMoments.h"
#include "features/beasts/BeastRules.h"
#include "features/beasts/BeastService.h"
#include "features/beasts/BeastTab.h"
#include "model/player/ThanThuManager.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

// Everything is drawn from NextStar, which gives nothing at the last star. The page then shows a
// single figure, plain stats and the message that no more stars can be had.
class SaoThanThu : public BeastTab {
 public:
  void Bind(Binder& b) override;

 private:
  void ShowData() override;
  void ShowModel(Pedestal& model, UIStarGrid& stars, int star) const;
  void TangSao();

  Bound<Pedestal> thanThuSlot{"thanThuSlot"}, thanThuSlotUpStar{"thanThuSlotUpStar"};
  Bound<UIStarGrid> baseStarGrid{"baseStarGrid"}, upStarGrid{"upStarGrid"};
  Bound<StatList> stats{"stats"};
  Bound<CostRow> itemGrid{"itemGrid"};
  Bound<Label> requireLevel{"requireLevel"};
  Bound<Object> figureNow{"figureNow"}, figureNext{"figureNext"}, lbmsgMax{"lbmsgMax"}, upStarBtn{"upStarBtn"};
};
REGISTER_LAYOUT(SaoThanThu);

void SaoThanThu::Bind(Binder& b) { b.Click("TangSao", &SaoThanThu::TangSao); }

void SaoThanThu::ShowData() {
  const std::optional<BeastStar> next = NextStar(beast);
  // An empty step stands in at the last star, so level and costs can be read below without a
  // check.
  const BeastStar step = next.value_or(BeastStar());
  const bool isOldEnough = beast.level >= step.level;
  ShowModel(*thanThuSlot, *baseStarGrid, beast.star);
  ShowModel(*thanThuSlotUpStar, *upStarGrid, beast.star + (next ? 1 : 0));
  figureNow->SetActive(next.has_value());
  figureNext->position.x = next ? 0 : -thanThuSlotUpStar->GetObject().position.x;  // alone, it stands in the middle
  stats->Show(next ? BeastStats(beast.attribute, next->attribute) : BeastStats(beast.attribute));
  // Must come before the button is drawn, because IsMet answers for the costs that were shown
  // last.
  itemGrid->Show(step.costs);
  lbmsgMax->SetActive(!next);
  requireLevel->GetObject().SetActive(next.has_value());
  requireLevel->SetText(fmt::format("{} {}", Text("msg_than_thu_dat_cap"), step.level));
  requireLevel->SetStyle(Theme::GetText(isOldEnough ? "green" : "red"));
  upStarBtn->Get<Button>()->SetStyle(next ? "green" : "grey");
  // Shines only when a next star exists and both level and costs are met.
  SetShining(*upStarBtn, next && isOldEnough && itemGrid->IsMet());
}

void SaoThanThu::ShowModel(Pedestal& model, UIStarGrid& stars, int star) const {
  model.ShowBeast(beast.godpet_id, beast.star);
  stars.SetStar(star, beast.max_star);
}

// The server checks the beast's level.
void SaoThanThu::TangSao() {
  // At the last star there are no costs to miss, so this check lets the tap through and the next
  // one answers it.
  if (!itemGrid->IsMet()) return ShowAlertPopup("", Text("msg_khong_du_vat_phan_tang_sao"));
  if (beast.star >= beast.max_star) return ShowAlertPopup("", Text("msg_dat_du_gioi_han_sao"));
  // `beast` is overwritten by the redraw before the callback runs, so the old state is copied
  // here. The callback uses nothing of the page and therefore needs no IfAlive.
  BeastService::Instance().RaiseStar(beast, [before = beast] {
    const GodPet* after = ThanThuManager::Instance().GetUsedGodPet();
    if (after) CelebrateGrowth(Text("msg_tang_sao_thanh_cong"), "beast_starred", before, *after);
  });
}
