/*
 * Plays skill banners one at a time and starts each skill when its banner has gone. ShowEffectUI
 * only queues; ShowNext lets the front entry in, a timer leads from Enter to Exit, and the end of
 * the fade calls End. The entry stays at the front of the queue while it plays, so End and SkipAll
 * both find its action there.
 */
#include "combat/hud/SkillEffectUI.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/stage/Nature.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(SkillEffectUI);

namespace {
constexpr float kHoldSeconds = 1.5f;  // in real time
constexpr float kExitSeconds = 0.5f;
}  // namespace

void SkillEffectUI::ShowEffectUI(std::shared_ptr<SlotItem> caster, std::function<void()> callback) {
  // With banners off the skill begins at once and nothing is queued.
  if (!canShow) return callback();
  showQueue.push_back({std::move(caster), std::move(callback)});
}

void SkillEffectUI::ShowNext() {
  if (!isPlaying && !showQueue.empty()) Enter(*showQueue.front().caster);
}

void SkillEffectUI::SkipAll() {
  if (showQueue.empty()) return;
  // Both the wait for Exit and the fade that ends in End must stop here, because End would take
  // the front of a queue that is now empty.
  Cancel("exit");
  StopTweens(GetObject());
  GetObject().SetActive(false);
  isPlaying = false;
  // The queue is emptied before the actions run, so an action may queue a new banner without
  // disturbing this loop. The banner that was playing is among them, so its skill begins too.
  for (SkillEffectUIData& next : std::exchange(showQueue, {})) next.action();
}

void SkillEffectUI::Enter(const SlotItem& caster) {
  isPlaying = true;
  const BaseCharacter& hero = *caster.info;
  const TextureManager& textures = TextureManager::Instance();
  if (caster.IsBoss()) textures.ShowBigBossAvatar(*bigHero, hero);
  else if (hero.isGodPet) textures.ShowBigGodPetAvatar(*bigHero, hero.charID);
  else textures.ShowBigHeroAvatar(*bigHero, hero);
  skillNameLb->SetText(hero.skillName.empty() ? Text("battle_skill") : hero.skillName);
  casterLb->SetText(hero.name);
  band->color = Nature::Of(caster).Tint();
  Audio::Play("sfx_buff");
  GetObject().SetActive(true);
  GetObject().alpha = 1;

  const float way = caster.isLeft ? 1 : -1;
  bgSprite->alpha = 0;
  FadeTo(*bgSprite, 0.6f, 0.3f);
  strip->angle = 7 * way;
  rain->scale.x = way;
  Animate(*strip, 0, 1, 0.3f, [this](float open) { strip->scale.y = open; }).By(Ease::OutBack);
  strip->scale.y = 0;
  rays->scale = {0, 0};
  ScaleTo(*rays, 1, 0.5f).By(Ease::OutCubic).Wait(0.15f);

  Object& portrait = bigHero->GetObject();
  // After SkipAll the portrait may still have tweens of its own from the banner before.
  StopTweens(portrait);
  portrait.scale.x = way;
  // A caster on the left has way 1: the portrait starts its own width to the left, slides to 0 and
  // later leaves to 400 on the right. For the right side all of it is mirrored.
  portrait.position.x = -way * bigHero->size.x;
  portrait.alpha = 0;
  FadeTo(portrait, 1, 0.3f).Wait(0.1f);
  MoveXTo(portrait, 0, 1).By(Ease::OutExpo).Wait(0.1f);
  plate->scale = {0, 0};
  ScaleTo(*plate, 1, 0.35f).By(Ease::OutBack).Wait(0.3f);
  AfterReal(
      kHoldSeconds, [this, way] { Exit(way); }, "exit");
}

void SkillEffectUI::Exit(float way) {
  MoveXTo(bigHero->GetObject(), way * 400, kExitSeconds).By(Ease::InBack);
  FadeTo(GetObject(), 0, kExitSeconds).By(Ease::InQuad).Then([this] { End(); });
}

void SkillEffectUI::End() {
  GetObject().SetActive(false);
  isPlaying = false;
  // The entry leaves the queue before its action runs, so the action may call ShowNext and get the
  // next banner.
  const SkillEffectUIData shown = std::move(showQueue.front());
  showQueue.pop_front();
  shown.action();
}
