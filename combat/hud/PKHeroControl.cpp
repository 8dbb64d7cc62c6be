/*
 * Extends the shared panel for replays: both ways of filling it, from a fighter in battle or from
 * a plain hero, end in UpdateSpeedLabel, while damage numbers and the bob before a turn are played
 * on request.
 */
#include "combat/hud/PKHeroControl.h"

#include "combat/rules/fighters/PKSlotItem.h"
#include "combat/stage/SHUDText.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"

REGISTER_LAYOUT(PKHeroControl);

void PKHeroControl::AniAttack(float rise, std::function<void()> callback) {
  onTurn->SetActive(true);
  // The callback runs after the way up and the way back, one second in all, and by then the turn
  // mark is off again.
  MoveYTo(*card, rise, 0.5f).By(Ease::InOutBack).Then([this, callback = std::move(callback)] {
    MoveYTo(*card, 0, 0.5f).Then([this, callback] {
      onTurn->SetActive(false);
      callback();
    });
  });
}

void PKHeroControl::ShowNumber(int number, bool isHeal) {
  if (damHub) damHub->Add(number, Theme::GetColor(isHeal ? "healing" : "white"), isHeal ? 0.05f : 0.1f);
}

void PKHeroControl::ShowState(const SlotItem& fighter) {
  HeroControl::ShowState(fighter);
  if (damHub && fighter.removed) damHub->Clear();
  if (const auto* replayed = dynamic_cast<const PKSlotItem*>(&fighter)) UpdateSpeedLabel(replayed->speed);
}

void PKHeroControl::SetHeroData(const BaseCharacter& hero) {
  HeroControl::SetHeroData(hero);
  UpdateSpeedLabel(hero.attribute.attackSpeed);
}

void PKHeroControl::UpdateSpeedLabel(int speed) {
  // The text is set only when the speed changes. shownSpeed starts at -1, so a first speed of 0 is
  // written too.
  if (tocLb && std::exchange(shownSpeed, speed) != speed)
    tocLb->SetText(fmt::format("{} [b]{}[/b]", Text("ui_toc"), speed));
}
