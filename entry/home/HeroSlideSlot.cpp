#include "entry/home/HeroSlideSlot.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Vacancy.h"
#include "model/player/BaseUser.h"
#include "resources/AssetBundleManager.h"
#include "resources/ShortCut.h"

REGISTER_LAYOUT(MyTeamSlide);

namespace {

[[maybe_unused]] const bool isRegistered =
    (RegisterElement("HeroSlideSlot",
                     [](const Element& element, Object& object) {
                       object.Add<HeroSlideSlot>().size = element.Pair("size", {110, 170});
                     }),
     true);

constexpr float kVacancyHeight = 60;  // above the deck

}  // namespace

void HeroSlideSlot::Release() {
  if (oldId >= 0) AssetBundleManager::Instance().RemoveMyHero(oldId, oldStar);
  oldId = oldStar = -1;
}

void HeroSlideSlot::Show(std::shared_ptr<BaseCharacter> hero) {
  item = hero;
  if (hero->charID == oldId && hero->star == oldStar) return;
  Release();
  oldId = hero->charID;
  oldStar = hero->star;
  ShowHero(oldId, oldStar, true, false);
}

void HeroSlideSlot::ClearSlot() {
  Release();
  item = nullptr;
  UIHeroSlot::ClearSlot();
}

void HeroSlideSlot::OnClick() {
  if (item) OpenFeature("CharacterDetail", item);
}

void HeroSlideSlot::OnPress(Vec2) {
  if (!item) return;
  Object& own = GetObject();
  if (rest == Vec2{}) rest = own.scale;
  StopTweens(own);
  own.scale = rest * Vec2{1.03f, 0.95f};
}

void HeroSlideSlot::OnRelease(bool) {
  if (!item) return;
  Object& own = GetObject();
  Animate(own, 0, 1, 0.35f, [this, from = own.scale](float part) {
    GetObject().scale = Mix(from, rest, part);
  }).By(Ease::OutBack);
}

void MyTeamSlide::Bind(Binder& b) {
  b("grid", grid)("vacancyBtn", vacancyBtn).Click("ClickSlot", &MyTeamSlide::ClickSlot);
  b.Handle("ClickVacancy", [](Widget&) { OpenFeature(WayToFillPlace()); });
}

void MyTeamSlide::OnStart() {
  NotificationCenter::AddObserver(this, NT::UPDATE_TEAMINFO, [this](const Notification&) { ReloadData(); });
}

void MyTeamSlide::ReloadData() {
  const auto& team = BaseUser::Instance().myteam.items;
  size_t place = 0;
  const std::optional<int> vacant = FirstVacantPlace();
  vacancyBtn->SetActive(vacant.has_value());
  for (const auto& child : grid->Children()) {
    auto* slot = child->Get<HeroSlideSlot>();
    if (!slot) continue;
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
    return !slot || slot->heroId < 0 || slot->GetPuppet();
  });
}

void MyTeamSlide::ClickSlot(Widget& slot) {
  if (auto* hero = slot.Get<HeroSlideSlot>()) hero->OnClick();
}
