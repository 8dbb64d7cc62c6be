/*
 * Collects, for each revive of a skill, the fallen heroes it shall bring back, and hands all
 * choices over together. Show lays one control over the panel of each fallen hero, and
 * ShowUIForNextSkill opens an entry in slotSelected for the next revive. Clicks fill the last
 * entry until it is full, which opens the next one or, after the last, leads to Finish. Hide ends
 * the choice without calling back.
 */
#include "combat/hud/SkillSelectUI.h"

#include "combat/hud/HeroControl.h"
#include "combat/rules/fighters/SlotItem.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(SkillSelectControl);
REGISTER_LAYOUT(SkillSelectUI);

namespace {
constexpr float kShownChosen = 0.5f;  // seconds that the last choice stays in sight
}

void SkillSelectControl::Show(SlotItem& fallen) {
  fighter = &fallen;
  avatarBg->color = fallen.info->charColor();
  TextureManager::Instance().ShowImage(*avatar, HeroControl::GetHeroControlImgPath(*fallen.info));
}

void SkillSelectControl::OnCreate() { MoveBy(*arrowSprite, {0, 16}, 0.4f).By(Ease::InOutSine).BackAndForth(); }

void SkillSelectControl::SetSelected(bool isSelected) { checkSprite->SetActive(isSelected); }

bool SkillSelectUI::IsShown() const { return GetObject().IsActive(); }

void SkillSelectUI::Show(Casting casting, const std::function<const Object&(const SlotItem&)>& panelOf,
                         std::function<void(Choice)> finished) {
  skills = std::move(casting);
  OnFinished = std::move(finished);
  slotSelected.clear();
  controlGrid->DestroyChildren();
  for (SlotItem* fighter : skills.fallen) {
    Object& object = Layout::Create("SkillSelectControl", *controlGrid);
    object.name = fmt::format("revive{}", fighter->index);
    const Object& panel = panelOf(*fighter);
    // The panel lies under another parent, so its place goes through world coordinates, and the
    // scale of its parent is taken over to cover it exactly.
    object.position = controlGrid->LocalPoint(panel.WorldPoint());
    object.scale = panel.Parent()->scale;
    auto* control = object.Get<SkillSelectControl>();
    control->Show(*fighter);
    control->btn->clicked.Add(this, [this, control] { OnSlotClicked(*control); });
  }
  GetObject().SetActive(true);
  ShowUIForNextSkill();
}

void SkillSelectUI::Hide() {
  CancelAll();
  OnFinished = {};
  GetObject().SetActive(false);
}

void SkillSelectUI::ShowUIForNextSkill() {
  // Every revive has its entry, and the last one is full. The wait is named so that OnSlotClicked
  // can tell that the choice is closed.
  if (slotSelected.size() == skills.revives.size())
    return After(
        kShownChosen, [this] { Finish(); }, "finish");
  // The count of entries so far is the index of the next revive: with one entry made, this opens
  // the one for revives[1].
  slotSelected.push_back({skills.revives[slotSelected.size()].skillPlace, {}});
  titleLb->SetText(Text("battle_choose_fallen", NumberToChoose()));
  for (const auto& control : controlGrid->Children()) control->Get<SkillSelectControl>()->SetSelected(false);
}

// The banner of the skill would lie over what was chosen, so the skill begins when this has gone.
void SkillSelectUI::Finish() {
  // Hide clears OnFinished, so it is taken out first. slotSelected outlives Hide and is cleared by
  // the next Show.
  const auto finished = std::exchange(OnFinished, {});
  Hide();
  finished(slotSelected);
}

// Needs an open entry in slotSelected, whose revive it looks up. An allowance of 3 with two fallen
// heroes gives 2, as otherwise the entry could never be filled.
size_t SkillSelectUI::NumberToChoose() const {
  const auto allowance = static_cast<size_t>(skills.revives[slotSelected.size() - 1].allowance);
  return std::min(allowance, skills.fallen.size());
}

void SkillSelectUI::OnSlotClicked(SkillSelectControl& control) {
  if (IsWaiting("finish")) return;
  TeamItem::Fighters& chosen = slotSelected.back().second;
  // A second click on a chosen hero takes the choice back.
  const bool wasChosen = std::erase(chosen, control.fighter) > 0;
  if (!wasChosen) chosen.push_back(control.fighter);
  control.SetSelected(!wasChosen);
  if (chosen.size() >= NumberToChoose()) ShowUIForNextSkill();
}
