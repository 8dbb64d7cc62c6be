/*
 * Spreads the booth buttons evenly across the strip and slides a marker object to the current one.
 * A tap only raises OnChangeSelectionIndex; current_index changes in SetIndex alone, which also
 * starts the slide. UpdateNotify hands each button its count and lock by child index, so the
 * children must stand in the order of KyNgoEnterEnum.
 */
#include "features/activities/hub/MinigamesTopControl.h"

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/BaseKyNgo.h"

REGISTER_LAYOUT(MinigamesTopControl);

namespace {

class BoothButton : public Component {
 public:
  void Show(KyNgoEnterEnum booth) {
    constexpr int kMostShown = 99;
    const int count = BaseKyNgo::Instance().Count(booth);
    Notify->SetActive(count > 0);
    countLb->SetText(std::to_string(std::min(count, kMostShown)));
    lock->SetActive(!BaseKyNgo::IsOpen(booth));
    levelLb->SetText(std::to_string(BaseKyNgo::LevelToOpen(booth)));
  }

 private:
  Bound<Object> Notify{"Notify"}, lock{"lock"};
  Bound<Label> countLb{"countLb"}, levelLb{"levelLb"};
};
REGISTER_LAYOUT(BoothButton);

}  // namespace

void MinigamesTopControl::Bind(Binder&) {
  for (const auto& booth : ButtonListParent->Children()) {
    booth->Child("btn")->Get<Widget>()->clicked.Add(this, [this, index = booth->Index()] {
      if (index != current_index) OnChangeSelectionIndex(index);
    });
  }
  OnResize();
}

float MinigamesTopControl::PlaceOf(int index) const {
  constexpr float kWidest = 124;
  // Places are centred on zero: with eight booths, index 0 stands 3.5 steps to the left and index
  // 7 as far to the right. A strip 800 wide gives steps of 100; from 992 on they stay at 124.
  return (static_cast<float>(index) - (BaseKyNgo::kBooths - 1) / 2.0f) * std::min(kWidest, size.x / BaseKyNgo::kBooths);
}

void MinigamesTopControl::OnResize() {
  for (const auto& booth : ButtonListParent->Children()) booth->position.x = PlaceOf(booth->Index());
  // A slide still under way would carry on to the place worked out for the old width.
  StopTweens(*CharPos);
  CharPos->position.x = PlaceOf(current_index);
}

void MinigamesTopControl::SetIndex(int index) {
  current_index = index;
  StopTweens(*CharPos);
  MoveXTo(*CharPos, PlaceOf(index), 0.3f).By(Ease::OutSine).InRealTime();
}

void MinigamesTopControl::UpdateNotify() {
  for (const auto& booth : ButtonListParent->Children())
    booth->Get<BoothButton>()->Show(static_cast<KyNgoEnterEnum>(booth->Index()));
}
