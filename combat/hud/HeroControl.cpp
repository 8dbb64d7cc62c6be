/*
 * Fills a hero's panel and keeps it in step with the fighter it shares with the battle. SetData
 * chooses between an empty and a filled panel, SetHeroData sets what stays the same, and ShowState
 * copies hit points, marks and buttons in each frame. Several widgets are optional, so one class
 * serves panels with and without buttons. Taps change nothing here: they only call pressed, with
 * true for the skill and false for the attack.
 */
#include "combat/hud/HeroControl.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/stage/VirtualHealthBar.h"
#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(HeroControl);

void HeroControl::BindShared(Binder& b) {
  b.Offer("OnAttackBtnClicked", &HeroControl::OnAttackBtnClicked)
      .Offer("OnSkillBtnClicked", &HeroControl::OnSkillBtnClicked);
}

std::string HeroControl::GetHeroControlImgPath(const BaseCharacter& hero) {
  const TextureManager& textures = TextureManager::Instance();
  // A boss is tested first, so one that is also marked as a pet still gets the boss picture.
  if (hero.isBoss) return textures.BossControlImgPath(hero.charID, hero.star);
  return hero.isGodPet ? textures.PetControlImgPath(hero.charID, hero.star)
                       : textures.HeroControlImgPath(hero.charID, hero.star);
}

void HeroControl::OnCreate() {
  EveryFrame();
  SetData(nullptr);
}

void HeroControl::SetData(std::shared_ptr<SlotItem> fighter) {
  item = std::move(fighter);
  // Without a fighter, a panel that has a blank button shows it, and any other panel disappears.
  if (BlankBtn) BlankBtn->SetActive(true);
  else GetObject().SetActive(false);
  card->SetActive(false);
  avatar->Clear();
  if (!item) return;
  SetHeroData(*item->info);
  // Shown hit points are never below 0, so -1 makes the first ShowState write the number without a
  // shake.
  shownHp = -1;
  ShowState(*item);
}

void HeroControl::SetHeroData(const BaseCharacter& hero) {
  if (BlankBtn) BlankBtn->SetActive(false);
  GetObject().SetActive(true);
  card->SetActive(true);
  TextureManager::Instance().ShowImage(*avatar, GetHeroControlImgPath(hero));
  avatarBg->color = hero.isBoss ? Theme::GetColor("card_red") : hero.charColor();
  starGrid->SetStar(hero.isBoss ? 0 : hero.star);
  classSprite->SetSprite(hero.classType > 0 ? hero.classTypeIcon() : "");
  if (nameLb) nameLb->SetText(hero.name);
  hpSlider->Set(1);
  hpSlider->filled = hero.isBoss ? "progress_red" : "progress_green";
  manaSlider->Set(0);
  for (Object* mark : {attackMask.Get(), dieLb.Get(), stunObj.Get(), slientObj.Get()}) mark->SetActive(false);
}

void HeroControl::ShowState(const SlotItem& fighter) {
  const bool stands = !fighter.IsDie();
  hpSlider->Show(fighter);
  // The bar turns red below 30 percent, and a boss has a red one at any height.
  hpSlider->filled = hpSlider->Get() < 0.3f || fighter.IsBoss() ? "progress_red" : "progress_green";
  if (const int hp = std::max(fighter.hp, 0); hp != shownHp) {
    if (hp < shownHp) Shake(avatar->GetObject(), {4, 0}, 0.25f, 5);
    if (hpLb) hpLb->SetText(Grouped(hp));
    shownHp = hp;
  }
  // With an attack button the mask means that the hero can't attack now; without one it means that
  // the hero is dead.
  attackMask->SetActive(attackBtn ? !fighter.CanAttack() : !stands);
  dieLb->SetActive(fighter.removed);
  stunObj->SetActive(stands && fighter.isStun);
  slientObj->SetActive(stands && fighter.isSlient);
  if (attackBtn) attackBtn->SetInteractable(fighter.CanAttack());
  if (!skillBtn) return;
  const bool isFull = stands && fighter.mana >= 1 && fighter.HaveSkill();
  // The button is bright only if the skill can be used at once. The effect below needs just full
  // mana and a skill, so it stays on while the hero waits for a turn.
  skillBtn->GetObject().alpha = isFull && fighter.CanAttack() && fighter.CanSkill() ? 1 : 0.55f;
  ShowSkill(isFull);
}

void HeroControl::ShowSkill(bool isReady) {
  // This is called in each frame, so only a change may start the sparks, the pulse and the sound.
  if (isReady == skillBtnEffect->IsActive()) return;
  skillBtnEffect->SetActive(isReady);
  skillBtn->SetSprite(isReady ? "btn_small_gold" : "btn_small_night");
  if (!isReady) return skillSparks->StopEmitting();
  skillSparks->Play();
  Pulse(*card, 1.06f, 0.3f);
  Audio::Play("star");
}

void HeroControl::OnFrame(float seconds) {
  if (!item) return;
  ShowState(*item);
  const float mana = item->removed ? 0 : item->mana, shown = manaSlider->Get(), step = seconds * 4;
  // The bar moves by at most 4 per second. In a frame of 0.05 seconds that is 0.2, so from 0.5
  // towards 1 it reaches 0.7.
  manaSlider->Set(std::clamp(mana, shown - step, shown + step));
}

void HeroControl::OnAttackBtnClicked() {
  Audio::Play("sfx_action");
  pressed(false);
}

void HeroControl::OnSkillBtnClicked() {
  // ShowState only dims this button and leaves it open to taps, so the turn is checked here.
  if (item->CanAttack()) pressed(true);
}
