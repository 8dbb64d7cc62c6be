/*
 * Loads a boss's model, fits it into the slot and lets it stand again after an animation, except
 * after Die.
 */
#include "ui/UIBossSlot.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "resources/AssetBundleManager.h"

REGISTER_WIDGET(UIBossSlot);

void UIBossSlot::Read(const Element& element) { size = element.Pair("size", {300, 260}); }

void UIBossSlot::ShowBoss(int bossId) {
  wanted = bossId;
  GOLoaderBoss loader(bossId);
  loader.callback = [self = Ref(this), bossId](std::shared_ptr<const PuppetModel> model) {
    // A model may arrive after the slot is gone or wants another boss; it is then dropped.
    if (self && model && self->wanted == bossId) self->Fit(std::move(model));
  };
  AssetBundleManager::Instance().LoadGameObjectByLoader(std::move(loader));
}

void UIBossSlot::Fit(std::shared_ptr<const PuppetModel> model) {
  const Rect bounds = model->Bounds();
  // The wider side decides: bounds from -50 to 100 in a width of 300 give 150 / 100 = 1.5. The
  // least of 1 prevents division by zero.
  const float reach = std::max({-bounds.left, bounds.right, 1.0f});
  SetScale(std::min(size.x / 2 / reach, size.y / std::max(bounds.top, 1.0f)));
  Show(std::move(model));
}

void UIBossSlot::ClearSlot() {
  // A load still under way no longer matches and can't fill the slot.
  wanted = 0;
  UIHeroSlot::ClearSlot();
}

void UIBossSlot::Play(std::string_view animation) {
  if (Puppet* puppet = GetPuppet()) puppet->Play(animation, false);
}

bool UIBossSlot::IsStanding() const { return GetPuppet() && GetPuppet()->Current() == "Stand"; }

void UIBossSlot::OnFrame(float seconds) {
  UIHeroSlot::OnFrame(seconds);
  Puppet* puppet = GetPuppet();
  if (puppet && puppet->IsOver() && puppet->Current() != "Die") puppet->Play("Stand", true);
}
