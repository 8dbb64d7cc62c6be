/*
 * Fills the deck with the player's team and tells when its heroes can be seen. ReloadData goes
 * through the grid and the team side by side, and IsLoaded looks at the same slots afterwards.
 */
#include "entry/home/MyTeamSlide.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "entry/home/HeroSlideSlot.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Vacancy.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"

REGISTER_LAYOUT(MyTeamSlide);

namespace {
constexpr float kVacancyHeight = 60;  // above the deck
}  // namespace

void MyTeamSlide::Bind(Binder& b) {
  b.Click("ClickSlot", &MyTeamSlide::ClickSlot);
  b.Handle("ClickVacancy", [](Widget&) { OpenFeature(WayToFillPlace()); });
}

void MyTeamSlide::ReloadData() {
  const auto& team = BaseUser::Instance().myteam.items;
  size_t place = 0;
  const std::optional<int> vacant = FirstVacantPlace();
  vacancyBtn->SetActive(vacant.has_value());
  for (const auto& child : grid->Children()) {
    auto* slot = child->Get<HeroSlideSlot>();
    // Children without a slot are passed over and use up no place, so `place` counts slots alone.
    if (!slot) continue;
    // A place beyond the team's end, an empty one, or an item of another type gives null, and the
    // slot is cleared.
    auto hero = place < team.size() ? std::dynamic_pointer_cast<BaseCharacter>(team[place]) : nullptr;
    if (vacant == static_cast<int>(place)) vacancyBtn->position = child->position + Vec2{0, kVacancyHeight};
    if (hero) slot->Show(std::move(hero));
    else slot->ClearSlot();
    ++place;
  }
}

bool MyTeamSlide::IsLoaded() const {
  return std::ranges::all_of(grid->Children(), [](const auto& child) {
    const auto* slot = child->template Get<HeroSlideSlot>();
    // A slot without a hero has nothing to wait for. With an empty grid all_of is true as well.
    return !slot || slot->heroId < 0 || slot->GetPuppet();
  });
}

void MyTeamSlide::ClickSlot(Widget& slot) {
  if (auto* hero = slot.Get<HeroSlideSlot>()) hero->OnClick();
}
