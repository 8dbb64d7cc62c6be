#include "combat/rules/fighters/TeamItem.h"

#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/BossSlotItem.h"
#include "combat/rules/fighters/DuelSlotItem.h"
#include "combat/rules/fighters/PKSlotItem.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"

namespace {

std::shared_ptr<SlotItem> MakeFighter(TeamUse use, bool isBoss) {
  switch (use) {
    case TeamUse::Replay:
      if (isBoss) return std::make_shared<BossTGSlotItem>();
      return std::make_shared<PKSlotItem>();
    case TeamUse::Duel:
      if (isBoss) return std::make_shared<DuelBossItem>();
      return std::make_shared<DuelSlotItem>();
    default:
      if (isBoss) return std::make_shared<BossSlotItem>();
      return std::make_shared<SlotItem>();
  }
}

// Draws up to `count` different fighters.
TeamItem::Fighters Draw(TeamItem::Fighters from, size_t count, Random& random) {
  TeamItem::Fighters drawn;
  while (!from.empty() && drawn.size() < count) {
    const auto at = from.begin() + random.Range(0, static_cast<int>(from.size()));
    drawn.push_back(*at);
    from.erase(at);
  }
  return drawn;
}

}  // namespace

void TeamItem::ParseData(const JsonNode& heroes, TeamUse use, int& skillIndex) {
  slots.clear();
  member = {};
  for (const JsonNode& data : heroes.Items()) {
    if (!data.Has("team_pos")) continue;
    const bool isBoss = data["char_id"].Int() == 0 && data.Has("boss_id");
    auto fighter = MakeFighter(use, isBoss);
    if (use == TeamUse::Duel) {
      fighter->SetStats(FighterStats::Read(data), skillIndex);
    } else {
      auto hero = std::make_shared<BaseCharacter>();
      hero->ParseData(data);
      hero->uCharID = 1;  // shown as owned heroes are, whoever owns them
      fighter->SetInfo(std::move(hero), skillIndex);
    }
    AddFighter(std::move(fighter));
  }
}

void TeamItem::AddFighter(std::shared_ptr<SlotItem> fighter) {
  if (!IsPlace(fighter->index) || GetSlotItemByPos(fighter->index)) {
    LogWarning("team: hero {} is left out, place {} isn't free", fighter->stats.charID, fighter->index);
    return;
  }
  member[static_cast<size_t>(fighter->index)] = fighter.get();
  slots.push_back(std::move(fighter));
}

std::string TeamItem::Ids(const std::shared_ptr<TeamItem>& team) {
  if (!team || team->slots.empty()) return "nobody";
  std::vector<int> ids;
  for (const auto& fighter : team->slots) ids.push_back(fighter->stats.charID);
  return fmt::format("{}", fmt::join(ids, " "));
}

void TeamItem::Enter(Battlefield& field, bool left) {
  battle = &field;
  for (const auto& fighter : slots) fighter->Enter(field, left);
}

template <class Test>
TeamItem::Fighters TeamItem::Placed(Test test) const {
  Fighters fitting;
  for (SlotItem* fighter : member) {
    if (fighter && test(*fighter)) fitting.push_back(fighter);
  }
  return fitting;
}

template <class Test>
TeamItem::Fighters TeamItem::Listed(Test test) const {
  Fighters fitting;
  for (const auto& fighter : slots) {
    if (test(*fighter)) fitting.push_back(fighter.get());
  }
  return fitting;
}

void TeamItem::AddEffectForTeam(const SkillItem& skill) {
  for (const auto& fighter : slots) fighter->AddEffect(skill);
}

void TeamItem::AddEffectForTeam(const SkillItem& skill, int randomSlot) {
  for (SlotItem* fighter : GetLiveHeroRandom(randomSlot)) fighter->AddEffect(skill);
}

void TeamItem::AddEffectAtPos(int place, const SkillItem& skill) {
  if (SlotItem* fighter = GetSlotItemByPos(place)) fighter->AddEffect(skill);
}

void TeamItem::RunRestoreEffect(int skillId) {
  for (const auto& fighter : slots) fighter->RunRestoreEffect(skillId);
}

void TeamItem::RunChangeEffect(int skillId) {
  for (const auto& fighter : slots) fighter->RunChangeEffect(skillId);
}

void TeamItem::CalEffect() {
  for (const auto& fighter : slots) fighter->CalEffect();
}

void TeamItem::ClearEffects() {
  for (const auto& fighter : slots) fighter->ClearEffects();
}

bool TeamItem::EndTurn() {
  bool rises = false;
  for (const auto& fighter : slots) rises |= fighter->EndTurn();
  return rises;
}

void TeamItem::Reset() {
  for (const auto& fighter : slots) fighter->Reset();
}

int TeamItem::NumOfLiveHero() const {
  return static_cast<int>(std::ranges::count_if(slots, [](const auto& fighter) { return !fighter->IsDie(); }));
}

int TeamItem::NumOfDieHero() const { return static_cast<int>(slots.size()) - NumOfLiveHero(); }

void TeamItem::ClearDieHero() {
  for (const auto& fighter : slots) fighter->DestroyHeroIfNeed();
}

void TeamItem::ResetTurn() {
  for (const auto& fighter : slots) fighter->ResetTurn();
}

bool TeamItem::CanAttack() const {
  return std::ranges::any_of(slots, [](const auto& fighter) { return fighter->CanAttack(); });
}

bool TeamItem::HaveHitting() const {
  return std::ranges::any_of(slots, [](const auto& fighter) { return fighter->isHitting; });
}

SlotItem* TeamItem::ActiveHeroRandom() const {
  int n = battle->random.Range(1, kPlaces);
  const Fighters standing = Placed([](const SlotItem& fighter) { return !fighter.IsDie(); });
  return standing.empty() ? nullptr : standing[static_cast<size_t>(n - 1) % standing.size()];
}

SlotItem* TeamItem::ActiveHeroRandomByMi() const {
  const auto draw = [](const SlotItem& fighter) { return fighter.currentHeroAttr[SkillAttr::Mi]; };
  float most = std::numeric_limits<float>::lowest();
  for (const auto& fighter : slots) {
    if (!fighter->IsDie()) most = std::max(most, draw(*fighter));
  }
  const Fighters drawing = Placed([&](const SlotItem& fighter) { return !fighter.IsDie() && draw(fighter) == most; });
  if (drawing.empty()) return nullptr;
  return drawing[static_cast<size_t>(battle->random.Range(0, static_cast<int>(drawing.size())))];
}

TeamItem::Fighters TeamItem::ListRanHeroNeedHP() const {
  return Draw(Placed([](const SlotItem& fighter) { return !fighter.IsDie() && !fighter.IsFullHp(); }), kPlaces,
              battle->random);
}

TeamItem::Fighters TeamItem::ListRanHeroNeedMP() const {
  return Draw(Placed([](const SlotItem& fighter) { return !fighter.IsDie() && fighter.mana < 1; }), kPlaces,
              battle->random);
}

TeamItem::Fighters TeamItem::GetLiveHeroRandom(int randomSlot) const {
  if (randomSlot < 1) return {};
  Fighters living = Listed([](const SlotItem& fighter) { return fighter.hp >= 1; });
  if (randomSlot >= static_cast<int>(slots.size())) return living;
  return Draw(std::move(living), static_cast<size_t>(randomSlot), battle->random);
}

TeamItem::Fighters TeamItem::GetDieHeroRandom(int randomSlot) const {
  if (randomSlot < 1) return {};
  Fighters fallen = Listed([](const SlotItem& fighter) { return fighter.hp < 1 && !fighter.isRising; });
  if (randomSlot >= static_cast<int>(fallen.size())) return fallen;
  return Draw(std::move(fallen), static_cast<size_t>(randomSlot), battle->random);
}

ByPlace<TeamItem::Fighters> TeamItem::GetSkillSelectTarget(const SlotItem& caster) const {
  ByPlace<Fighters> chosen;
  for (size_t i = 0; i < caster.mySkill.size(); ++i) {
    const SkillItem& skill = caster.mySkill[i];
    if (skill.calculation != SkillCal::HoiSinh || skill.value <= 0) continue;
    Fighters picks = GetDieHeroRandom(ToInt(RoundHalfEven(skill.value)));
    if (!picks.empty()) chosen.emplace_back(static_cast<int>(i), std::move(picks));
  }
  return chosen;
}
