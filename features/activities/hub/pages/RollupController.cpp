// The roll-call: a board of fifteen days, of which the harbour's guard stamps one each morning.

#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/pages/Cells.h"
#include "features/activities/hub/pages/HubPage.h"
#include "features/activities/hub/pages/KyNgoItemUI.h"
#include "ui/effects/Motion.h"
#include "ui/popups/GiftPopup.h"

namespace {

class BaoDanhItemUI : public Component {
 public:
  // Days count from 0 in the store and from 1 on the board, so index 3 reads as day 4.
  void SetContentBaoDanhUI(const KyNgoItem& data, size_t day, bool isDue) {
    dayLb->SetText(Text("hub_day", day + 1));
    item->SetContent(data);
    today->SetActive(isDue);
    SetShining(GetObject(), isDue);
  }

  Bound<KyNgoItemUI> item{"item"};

 private:
  Bound<Label> dayLb{"dayLb"};
  Bound<Object> today{"today"};
};
REGISTER_LAYOUT(BaoDanhItemUI);

// SetBtnBaoDanh asks the store for today's stamp and plays Stamp with the day it answers; a reset
// has no show, only a notice.
class RollupController : public HubPage {
 public:
  void Bind(Binder& b) override {
    b.Click("SetBtnBaoDanh", &RollupController::SetBtnBaoDanh).Click("SetBtnReSet", &RollupController::SetBtnReSet);
  }

 private:
  void Refresh() override {
    const CheckGiftRollup& rollup = Hub().rollup;
    FillCells(*grid, rollup.itemsKyNgo.size(), "BaoDanhItemUI", [&](Object& cell, size_t day) {
      // The due day is the first one not yet taken: with 3 taken it is index 3, and no day is due
      // once today's call is answered.
      const bool isDue = rollup.CanAnswer() && std::cmp_equal(day, rollup.Taken());
      cell.scale = {1, 1};
      cell.Get<BaoDanhItemUI>()->SetContentBaoDanhUI(rollup.itemsKyNgo[day], day, isDue);
    });
    stamp->SetActive(false);
    BtnBaoDanh->SetInteractable(rollup.CanAnswer());
    BtnReSet->SetActive(rollup.CanReset());
    // The empty board is tested first, since 0 taken of 0 would otherwise read as a full one.
    if (rollup.Size() == 0) Say(Text("hub_come_later"));
    else if (rollup.Taken() == rollup.Size()) Say(Text("hub_rollcall_full"));
    else Say(Text(rollup.isCheckGift ? "hub_rollcall_done" : "hub_rollcall_talk", rollup.Taken() + 1));
  }

  void SetBtnBaoDanh() {
    Hub().AnswerRollCall(IfShown([this](size_t day) { Play(Stamp(day, Hub().rollup.itemsKyNgo[day].gift)); }));
  }

  void SetBtnReSet() {
    Hub().ResetRollCall(IfShown([] { ShowAlertPopup("", Text("bc_rollup_resettrue")); }));
  }

  Routine Stamp(size_t day, GiftItem gift) {
    Object& cell = CellOf(*grid, day, "BaoDanhItemUI");
    Object& seal = cell.Get<BaoDanhItemUI>()->item->Seal();
    // The seal and the stamp may have different parents, so the points go through world space into
    // the stamp's own.
    const Vec2 place = stamp->Parent()->LocalPoint(seal.WorldPoint({0, -24})), above = place + Vec2{24, 130};
    const Vec2 rest = stamp->Parent()->LocalPoint(BtnBaoDanh->GetObject().WorldPoint());
    stamp->SetActive(true);
    co_await Glide(0.45f, [&](float part) {
      stamp->position = Mix(rest, above, Eased(Ease::OutCubic, part));
      stamp->angle = -16 * part;
      stamp->alpha = std::min(1.0f, 3 * part);
    });
    // The squared part makes the blow gather speed, and the stamp straightens from -16 to 0
    // degrees as it lands.
    co_await Glide(0.12f, [&](float part) {
      stamp->position = Mix(above, place, part * part);
      stamp->angle = -16 * (1 - part);
    });
    Audio::Play("stamp");
    // Set by hand, because the page does not refresh while the show runs.
    seal.SetActive(true);
    Burst(cell);
    Cheer();
    // The cell gives way under the blow, down to 0.9 of its size at half time, and is back at 1 by
    // the end.
    co_await Glide(0.25f, [&](float part) { cell.scale = Vec2{1, 1} * (1 - 0.1f * Arc(part)); });
    co_await Glide(0.45f, [&](float part) {
      stamp->position = Mix(place, above, Eased(Ease::OutQuad, part));
      stamp->alpha = 1 - part;
    });
    // The popup comes last, when the stamp has faded out and the sealed day can be seen.
    ShowGiftPopup(std::vector<GiftItem>(1, gift));
  }

  Bound<Object> grid{"grid"}, stamp{"stamp"}, BtnReSet{"BtnReSet"};
  Bound<Button> BtnBaoDanh{"BtnBaoDanh"};
};
REGISTER_LAYOUT(RollupController);

}  // namespace
