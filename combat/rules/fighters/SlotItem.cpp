/*
 * Keeps one fighter's state through a battle: hit points, mana, skills and the effects that lie on
 * it. SetInfo or SetStats loads the hero, and Enter then puts it on a side. AddEffect mostly just
 * stores an effect; CalEffect rebuilds the current attributes from the original ones and the
 * stored effects, so it has to run before a new effect shows in them. RunRestoreEffect and
 * RunChangeEffect move hit points and count their own effects down, while EndTurn counts down the
 * rest.
 */
#include "combat/rules/fighters/SlotItem.h"

#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/TeamItem.h"
#include "engine/Numbers.h"

namespace {

// Heals and changes of hit points count down when they run, all others at the end of a turn.
bool CountsDownAtTurnEnd(const SkillItem& effect) {
  return effect.calculation != SkillCal::Change && effect.calculation != SkillCal::Restore;
}

// Relies on the dispelling kinds standing side by side in SkillCal, from DelAttr to DelHPLimit.
bool IsDispel(SkillCal kind) { return kind >= SkillCal::DelAttr && kind <= SkillCal::DelHPLimit; }

bool IsDispelledBy(const SkillItem& effect, const SkillItem& dispel) {
  switch (dispel.calculation) {
    case SkillCal::DelAttr:
      // A product above zero means equal signs: a dispel of -1 removes a change of -0.2 and leaves
      // one of +0.3.
      return effect.calculation == SkillCal::ChangeInTurn && effect.value * dispel.value > 0;
    case SkillCal::DelSlient:
      return effect.calculation == SkillCal::Slient;
    case SkillCal::DelStun:
      return effect.calculation == SkillCal::Stun;
    case SkillCal::DelHPLimit:
      return effect.calculation == SkillCal::HPLimit;
    default:
      return false;
  }
}

}  // namespace

void SlotItem::SetInfo(std::shared_ptr<BaseCharacter> hero, int& skillIndex) {
  info = std::move(hero);
  SetStats(FighterStats::Of(*info), skillIndex);
}

void SlotItem::SetStats(FighterStats value, int& skillIndex) {
  stats = std::move(value);
  originHeroAttr = stats.attribute;
  index = stats.teamPos;
  hp = maxHp = stats.hp;
  // The attribute is a percentage, the rate a share.
  hitCrit.SetRate(originHeroAttr[SkillAttr::Crit] / 100);
  LoadMySkill(skillIndex);
}

void SlotItem::LoadMySkill(int& skillIndex) { mySkill = CopySkills(stats.skills, skillIndex); }

std::vector<SkillItem> SlotItem::CopySkills(std::span<const SkillItem> skills, int& skillIndex) const {
  std::vector<SkillItem> copies;
  copies.reserve(skills.size());
  for (const SkillItem& skill : skills) {
    SkillItem& copy = copies.emplace_back(SkillItem::SkillCopy(skill));
    // The caller's counter runs on from fighter to fighter, so that skills get different ids.
    // AddEffect uses the id to recognise a repeated cast.
    copy.skillId = skillIndex++;
  }
  return copies;
}

// Has to run again whenever mySkill is replaced or the side changes, because GetSkillOwn finds the
// caster by these marks.
void SlotItem::UpdateMySkillOwn() {
  for (SkillItem& skill : mySkill) {
    skill.ownTeam = isLeft ? 2 : 1;
    skill.ownSlot = index;
  }
}

void SlotItem::Enter(Battlefield& field, bool left) {
  // Battlefield and side come first: the skill marks and the starting mana depend on the side.
  battle = &field;
  isLeft = left;
  UpdateMySkillOwn();
  removed = false;
  // The hit points it comes in with are its maximum for now.
  maxHp = hp;
  SetMana(BeginMana());
  ReFullMana();
  CalEffect();
}

// There is a cap but no floor, so hit points can fall below zero; that is why a fall is tested
// with hp < 1.
void SlotItem::SetHp(int value) { hp = std::min(value, maxHp); }
void SlotItem::SetMana(float value) { mana = std::max(value, 0.0f); }
// Half a bar at a time, up to a full one: 0.7 becomes 1.
void SlotItem::ReMana() { SetMana(std::min(mana + 0.5f, 1.0f)); }

void SlotItem::ReFullMana() {
  if (HasFullMana()) SetMana(1);
}

bool SlotItem::HasFullMana() const { return stats.fullMana; }

// On the right side a fighter starts with no mana, whatever its stats say.
float SlotItem::BeginMana() const { return isLeft ? static_cast<float>(stats.begin_mana_normal) / 100 : 0; }

bool SlotItem::NeedSelectTargetSkill() const {
  return std::ranges::find(mySkill, SkillCal::HoiSinh, &SkillItem::calculation) != mySkill.end();
}

bool SlotItem::HaveEffect(SkillCal kind) const {
  return std::ranges::find(effects, kind, &SkillItem::calculation) != effects.end();
}

void SlotItem::CollectDam(std::span<const HitItem> hits) {
  for (const HitItem& hit : hits) totalDamage = AddClamped(totalDamage, hit.damage);
}

void SlotItem::AddEffect(const SkillItem& skill) {
  // A fallen fighter takes no effects.
  if (hp < 1) return;
  // Mana changes at once and is never stored as an effect.
  if (skill.calculation == SkillCal::BuffMana) return RunBuffMana(skill);
  // A new cast takes the place of the old one and lasts its full time.
  const auto old = std::ranges::find(effects, skill.skillId, &SkillItem::skillId);
  if (old != effects.end()) RemoveEffect(static_cast<size_t>(old - effects.begin()));
  effects.push_back(SkillItem::SkillCopy(skill));
  // Set here as well as in CalEffect, so that the effect holds from the moment of the cast.
  if (skill.calculation == SkillCal::Slient) isSlient = true;
  if (skill.calculation == SkillCal::Stun) isStun = true;
}

void SlotItem::RemoveEffect(size_t at) {
  const SkillCal kind = effects[at].calculation;
  effects.erase(effects.begin() + static_cast<std::ptrdiff_t>(at));
  // Another effect of the same kind sets the flag again at the next CalEffect.
  if (kind == SkillCal::Stun) isStun = false;
  if (kind == SkillCal::Slient) isSlient = false;
  // Runs after the erase, because the maximum is summed from the effects that remain.
  if (kind == SkillCal::HPLimit) CalHPLimit();
}

template <class Test>
void SlotItem::RemoveEffects(Test isOver) {
  // After a removal the next effect moves to index i, so i advances only when nothing was removed.
  for (size_t i = 0; i < effects.size();) {
    if (isOver(effects[i])) RemoveEffect(i);
    else ++i;
  }
}

void SlotItem::Dispel() {
  // The dispels are copied first, because removing effects shifts the list. They stay on the
  // fighter themselves and work again at each CalEffect until their turns run out.
  std::vector<SkillItem> dispels;
  std::ranges::copy_if(effects, std::back_inserter(dispels), IsDispel, &SkillItem::calculation);
  for (const SkillItem& dispel : dispels) {
    RemoveEffects([&](const SkillItem& effect) { return IsDispelledBy(effect, dispel); });
  }
}

void SlotItem::CalEffect() {
  if (hp < 1) return;
  // Starting afresh from the original values keeps repeated calls from adding the same effect
  // twice.
  currentHeroAttr.LoadHeroAttr(originHeroAttr);
  Dispel();

  bool stunned = false, silenced = false, limited = false;
  for (SkillItem& effect : effects) {
    const bool isNew = !effect.isRun;
    const float present = currentHeroAttr[effect.property];
    switch (effect.calculation) {
      case SkillCal::ChangeInTurn:
        // The difference is settled once, from the original value, so percentages don't compound:
        // with an attack of 200, two effects of 0.5 add 100 each and give 400.
        if (isNew) {
          effect.valueDiff =
              effect.type == SkillOpe::Add ? effect.value : originHeroAttr[effect.property] * effect.value;
        }
        currentHeroAttr.AddAttr(effect.property, present + effect.valueDiff);
        break;
      case SkillCal::Change:
        if (!isNew) break;
        // Unlike ChangeInTurn, a percentage here is taken from the present value, with earlier
        // effects in the list counted.
        effect.valueDiff = effect.type == SkillOpe::Add ? effect.value : present * effect.value;
        currentHeroAttr.AddAttr(effect.property, present + effect.valueDiff);
        break;
      case SkillCal::Keep:
        currentHeroAttr.SetFreeze(effect.property, true);
        break;
      case SkillCal::Stun:
        stunned = true;
        break;
      case SkillCal::Slient:
        silenced = true;
        break;
      case SkillCal::HPLimit:
        // Only a new limit calls for a recalculation; RemoveEffect sees to one that ends.
        limited |= isNew && effect.type == SkillOpe::Bonus;
        break;
      default:
        break;
    }
    // Restore stays unmarked, because RunRestoreEffect takes the mark to mean that the amount of
    // the heal is settled.
    if (effect.calculation != SkillCal::Restore) effect.isRun = true;
  }
  // Taken from the whole list, so a flag cleared by RemoveEffect comes back while another such
  // effect lasts.
  isStun = stunned;
  isSlient = silenced;
  if (limited) CalHPLimit();
}

// The fighter keeps its share of hit points when their maximum changes.
void SlotItem::CalHPLimit() {
  if (IsDie()) return;
  // The share is taken before maxHp changes. With a base of 1000 and 500 of 1000 left, a bonus of
  // 0.5 gives 750 of 1500.
  const float share = static_cast<float>(hp) / static_cast<float>(maxHp);
  const float base = std::floor(originHeroAttr[SkillAttr::HP]);
  float sum = 0;
  for (const SkillItem& effect : effects) {
    if (effect.calculation == SkillCal::HPLimit && effect.type == SkillOpe::Bonus && effect.num_turn >= 1)
      sum += effect.value;
  }
  if (sum < -1) sum = -0.9f;
  if (sum != 0) {
    const float most = std::ceil(base * (1 + sum));
    maxHp = ToInt(most);
    SetHp(ToInt(std::ceil(share * most)));
  } else if (maxHp != ToInt(base)) {
    // Without a bonus the hit points are only capped, not scaled: 750 of 1500 become 750 of 1000.
    maxHp = ToInt(base);
    SetHp(hp);
  }
}

void SlotItem::RunBuffMana(const SkillItem& skill) {
  // Added mana is given in percent of a bar, so 50 adds 0.5. Otherwise the value is a relative
  // change: -0.5 turns 0.8 into 0.4.
  SetMana(skill.type == SkillOpe::Add ? mana + skill.value / 100 : mana * (skill.value + 1));
}

bool SlotItem::EndTurn() {
  bool rises = false;
  if (hp < 1 && !isRising) {
    const auto revive = std::ranges::find_if(stats.skills_ext, [](const SkillItem& skill) {
      return skill.calculation == SkillCal::HoiSinh && skill.num_effect >= 1;
    });
    if (revive != stats.skills_ext.end()) {
      // Each revive uses up one charge in the fighter's own stats, and Reset doesn't give it back.
      --revive->num_effect;
      battle->Revive(*this);
      rises = true;
    }
  }
  for (SkillItem& effect : effects) {
    if (CountsDownAtTurnEnd(effect)) effect.num_turn = AddClamped(effect.num_turn, -1);
  }
  // Effects are removed after all have counted down, and CalEffect then rebuilds the attributes
  // without them.
  RemoveEffects([](const SkillItem& effect) { return CountsDownAtTurnEnd(effect) && effect.num_turn <= 0; });
  CalEffect();
  return rises;
}

// With a skillId of -1 all heals run, otherwise only those of that skill.
void SlotItem::RunRestoreEffect(int skillId) {
  if (hp == 0 || !HaveEffect(SkillCal::Restore)) return;
  for (size_t i = 0; i < effects.size();) {
    SkillItem& effect = effects[i];
    if (effect.calculation != SkillCal::Restore || (skillId != -1 && effect.skillId != skillId)) {
      ++i;
      continue;
    }
    if (!effect.isRun) {  // the heal is settled once, by what the caster can do now
      const SlotItem* caster = battle->GetSkillOwn(effect);
      const float regen = caster ? caster->currentHeroAttr[SkillAttr::Regen] : 0;
      // With a regeneration of 80, a bonus of 1.5 heals 120, and the same amount again on each
      // later turn.
      effect.valueDiff = effect.type == SkillOpe::Bonus ? RoundHalfEven(regen * effect.value) : effect.value;
      effect.isRun = true;
    }
    if (!IsDie()) {
      const int amount = ToInt(effect.valueDiff);
      SetHp(AddClamped(hp, amount));
      battle->stage->ShowHeal(*this, amount);
    }
    // Counted here because EndTurn leaves heals out.
    effect.num_turn = AddClamped(effect.num_turn, -1);
    if (effect.num_turn <= 0) RemoveEffect(i);
    else ++i;
  }
}

void SlotItem::RunChangeEffect(int skillId) {
  if (hp == 0 || !HaveEffect(SkillCal::Change)) return;
  for (size_t i = 0; i < effects.size();) {
    SkillItem& effect = effects[i];
    if (effect.calculation != SkillCal::Change || (skillId != -1 && effect.skillId != skillId)) {
      ++i;
      continue;
    }
    effect.valueDiff = effect.type == SkillOpe::Add ? effect.value : currentHeroAttr[effect.property] * effect.value;
    effect.isRun = true;
    if (!IsDie() && effect.property == SkillAttr::HP) {
      // A percentage goes by the hit points of the moment, so it shrinks with them: -0.1 takes 50
      // from 500 and then 45 from 450.
      const float change = effect.type == SkillOpe::Add ? effect.value : static_cast<float>(hp) * effect.value;
      const int amount = ToInt(RoundHalfEven(change));
      SetHp(AddClamped(hp, amount));
      battle->stage->ShowChange(*this, amount);
    }
    effect.num_turn = AddClamped(effect.num_turn, -1);
    if (effect.num_turn <= 0) RemoveEffect(i);
    else ++i;
  }
}

void SlotItem::ClearEffects() {
  effects.clear();
  // The flags are cleared by hand, since CalEffect does nothing for a fallen fighter.
  isStun = isSlient = false;
  CalHPLimit();
}

void SlotItem::Reset() {
  originHeroAttr = stats.attribute;
  ClearEffects();
  CalEffect();
}

void SlotItem::DestroyHeroIfNeed() {
  // The removed flag lets a death be shown once only; a fighter that is rising isn't taken away.
  if (hp >= 1 || removed || isRising) return;
  removed = true;
  ClearEffects();
  battle->stage->ShowDeath(*this);
}

void SlotItem::StandUp() {
  isRising = removed = false;
  ClearEffects();
  ResetTurn();  // it may act again, even in the turn of its fall
  // The maximum is set before the hit points, which SetHp caps by it. A fighter with 1000 rises
  // with 500 and full mana.
  maxHp = ToInt(RoundHalfEven(originHeroAttr[SkillAttr::HP]));
  SetHp(ToInt(RoundHalfEven(static_cast<float>(maxHp) * 0.5f)));
  SetMana(1);
  // Comes last, because it would return at once while the hit points are still below 1.
  CalEffect();
}

const SkillItem* SlotItem::GetNextEffectIcon() {
  if (effects.empty()) return nullptr;
  // Effects may have ended since the last call, so the index can lie past the end; the round then
  // starts again.
  if (effectIconIndex >= effects.size()) effectIconIndex = 0;
  return &effects[effectIconIndex++];
}

const SkillItem* SlotItem::GetLastEffectIcon() {
  if (effects.empty()) return nullptr;
  // Moves the round to the newest effect. The pointer holds only until the list of effects
  // changes.
  effectIconIndex = effects.size() - 1;
  return &effects.back();
}
