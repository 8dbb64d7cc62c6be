/*
 * Shows one hero in a slot and matches what it loads with what it gives back. Show remembers the
 * id and star that it passes to ShowHero, and Release hands the same pair to RemoveMyHero before
 * another hero comes or the slot is cleared.
 */
#include "entry/home/HeroSlideSlot.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/AssetBundleManager.h"
#include "resources/ShortCut.h"

namespace {

[[maybe_unused]] const bool isRegistered =
    (RegisterElement("HeroSlideSlot",
                     [](const Element& element, Object& object) {
                       object.Add<HeroSlideSlot>().size = element.Pair("size", {110, 170});
                     }),
     true);

}  // namespace

void HeroSlideSlot::Release() {
  if (oldId >= 0) AssetBundleManager::Instance().RemoveMyHero(oldId, oldStar);
  oldId = oldStar = -1;
}

void HeroSlideSlot::Show(std::shared_ptr<BaseCharacter> hero) {
  item = hero;
  // The item is replaced even so, because a new object may stand for the same id and star.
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
  // Taken only while it is still zero: a press during the spring back would otherwise keep a
  // half-way scale as the resting one.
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
