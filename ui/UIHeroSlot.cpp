/*
 * Shows a hero's or a beast's model once its bundle is loaded. ShowHero stores what is wanted
 * before it asks for the load, and LoadHero reads those fields again when the load is done.
 */
#include "ui/UIHeroSlot.h"

#include "engine/MainQueue.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "resources/AssetBundleManager.h"

namespace {

[[maybe_unused]] const bool isRegistered =
    (RegisterElement<UIHeroSlot>("HeroSlot",
                                 [](const Element& element, Object& object) {
                                   object.Add<UIHeroSlot>().size = element.Pair("size", {120, 170});
                                 }),
     true);

}  // namespace

void UIHeroSlot::ShowHero(int hero_Id, int _star, bool inMyTeam, bool _isPet) {
  if (hero_Id < 0 || (hero_Id == heroId && _star == star && _isPet == isPet)) return;
  isPet = _isPet;
  heroId = hero_Id;
  star = std::max(1, _star);
  const Ref<UIHeroSlot> self = this;
  AssetBundleManager::Instance().LoadHero(
      heroId, star,
      [self] {
        // The slot may be destroyed while the model loads, hence the check of the Ref.
        if (self) self->LoadHero();
      },
      inMyTeam, isPet);
}

// Runs when a model has been loaded. The slot may want another one by now, so it shows that one, if it is there.
void UIHeroSlot::LoadHero() {
  const AssetBundleManager& bundles = AssetBundleManager::Instance();
  if (auto model = isPet ? bundles.GetPetObject(heroId, star) : bundles.GetHeroObject(heroId, star))
    Show(std::move(model));
}

void UIHeroSlot::ClearSlot() {
  Show(nullptr);
  // Without this, ShowHero would take the same hero for already shown and return early.
  heroId = -1;
}

void UIHeroSlot::SetScale(float newScale) {
  // Multiplies by the ratio, so the object's own scale is kept: going from 2 to 3 makes it 1.5
  // times as large.
  GetObject().scale = GetObject().scale * (newScale / scale);
  scale = newScale;
}
