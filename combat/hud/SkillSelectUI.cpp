#include "combat/hud/SkillSelectUI.h"

#include "combat/rules/fighters/SlotItem.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"

REGISTER_LAYOUT(SkillSelectControl);
REGISTER_LAYOUT(SkillSelectUI);

void SkillSelectControl::Bind(Binder& b) { b("btn", btn)("checkSprite", checkSprite)("arrowSprite", arrowSprite); }

void SkillSelectControl::OnCreate() { MoveBy(*arrowSprite, {0, 16}, 0.4f).By(Ease::InOutSine).BackAndForth(); }

void SkillSelectControl::SetSelected(bool isSelected) { checkSprite->SetActive(isSelected); }

void SkillSelectUI::Bind(Binder& b) { b("controlGrid", controlGrid)("titleLb", titleLb); }

bool SkillSelectUI::IsShown() const { return GetObject().IsActive(); }

void SkillSelectUI::Show(Casting casting, const std::function<Vec2(const SlotItem&)>& panelOf,
                         std::function<void(Choice)> finished) {
  skills = std::move(casting);
  OnFinished = std::move(finished);
  slotSelected.clear();
  controlGrid->DestroyChildren();
  for (SlotItem* fighter : skills.fallen) {
    Object& object = Layout::Create("SkillSelectControl", *controlGrid);
    object.name = fmt::format("revive{}", fighter->index);
    object.position = controlGrid->LocalPoint(panelOf(*fighter));
    auto* control = object.Get<SkillSelectControl>();
    control->fighter = fighter;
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
  if (slotSelected.size() == skills.revives.size()) {
    After(0.5f, [this] { Hide(); });
    return std::exchange(OnFinished, {})(slotSelected);
  }
  slotSelected.push_back({skills.revives[slotSelected.size()].skillPlace, {}});
  titleLb->SetText(Text("battle_choose_fallen", NumberToChoose()));
  for (const auto& control : controlGrid->Children()) control->Get<SkillSelectControl>()->SetSelected(false);
}

size_t SkillSelectUI::NumberToChoose() const {
  const auto allowance = static_cast<size_t>(skills.revives[slotSelected.size() - 1].allowance);
  return std::min(allowance, skills.fallen.size());
}

void SkillSelectUI::OnSlotClicked(SkillSelectControl& control) {
  if (!OnFinished) return;
  TeamItem::Fighters& chosen = slotSelected.back().second;
  const bool wasChosen = std::erase(chosen, control.fighter) > 0;
  if (!wasChosen) chosen.push_back(control.fighter);
  control.SetSelected(!wasChosen);
  if (chosen.size() >= NumberToChoose()) ShowUIForNextSkill();
}
