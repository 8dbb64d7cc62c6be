#include "combat/stage/MoveAction.h"

#include "combat/rules/BattleMove.h"
#include "combat/rules/SlotItem.h"
#include "combat/stage/FighterView.h"
#include "combat/stage/Slot.h"
#include "combat/stage/Sparks.h"
#include "combat/stage/Stage.h"
#include "engine/Numbers.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/Split.h"
#include "engine/text/Utf8.h"
#include "model/heroes/BaseCharacter.h"

namespace {

constexpr float kBoltSeconds = 0.2f;
constexpr float kSideBySide = 22;  // between several who strike the same target

// Which of its skills a boss or a beast uses, from 0.
int SkillOf(const SlotItem& fighter) {
  return fighter.info && fighter.info->isGodPet ? fighter.info->godPetSkillIndex : fighter.SkillIndex();
}

int ConfigEntryOf(const BattleMove& move) {
  return move.IsSkill() ? AddClamped(SkillOf(move.hero), HeroAniConfig::kSkill) : HeroAniConfig::kAttack;
}

}  // namespace

MoveAction::MoveAction(Stage& stage, BattleMove& move)
    : stage(stage),
      move(move),
      hero(stage.SlotOf(move.hero)),
      target(stage.SlotOf(move.target)),
      config(hero.Config(ConfigEntryOf(move))) {}

Routine MoveAction::Play(Stage& stage, std::shared_ptr<BattleMove> move) {
  MoveAction action(stage, *move);
  const bool runs = !action.config.IsZeroPos();
  stage.BeginMove(action.hero, move->IsSkill());
  if (runs) co_await action.RunTo(action.StopPoint());
  move->Arrive();
  if (!move->IsOver()) co_await action.Strike();
  move->EndHits();
  if (move->IsSkill()) stage.EndSkill();
  if (runs) co_await action.RunTo(action.hero.Pos());
  stage.EndMove(action.hero);
  move->ComeHome();
}

Vec2 MoveAction::StopPoint() const {
  constexpr float kRanks[kPlaces] = {0, 1.4f, -1.4f, 0.7f, -0.7f, 2};
  const float aside = kRanks[move.hero.index] * kSideBySide;
  const float ahead = config.Pos.x + target.Reach() + hero.Reach() * 0.7f - std::abs(aside) * 0.7f;
  return target.Pos() + Vec2{move.target.isLeft ? ahead : -ahead, config.Pos.y + aside - 1};
}

std::string MoveAction::Animation() const {
  if (!move.IsSkill()) return "Attack";
  return fmt::format("Attack{}", AddClamped(SkillOf(move.hero), 2));
}

Routine MoveAction::Pose(const char* animation) {
  if (hero.Play(animation)) co_await Until([this] { return hero.IsAniOver(); });
}

Routine MoveAction::RunTo(Vec2 place) {
  co_await Pose("BM");
  stage.sparks->Dust(hero.Feet(), 3);
  if (config.NeedMove) {
    hero.Play("M", true);
    hero.heroAni->isDashing = true;
    hero.LookAt(place);
    const Tween run = Animate(*this, 0, 1, config.MTime, [this, from = hero.Feet(), place](float part) {
                        hero.SetFeet(Mix(from, place, part));
                      }).By(Ease::InOutCubic);
    co_await Until([&run] { return !run.IsRunning(); });
    hero.heroAni->isDashing = false;
  }
  hero.SetFeet(place);
  stage.sparks->Dust(place, 2);
  co_await Pose("EM");
}

Routine MoveAction::Strike() {
  shoots = config.IsZeroPos() && !move.Targets().empty();
  if (move.IsSkill()) {
    stage.sparks->Gather(hero.Feet(), Nature::Of(move.hero).Tint());
    Audio::Play("skill");
  }
  if (!hero.Play(Animation())) co_return;
  hero.HeroAni()->event.Add(this, [this](const std::string& name, const std::string& data) { OnAniEvent(name, data); });
  co_await Until([this] { return hero.IsAniOver() && flying == 0; });
}

void MoveAction::OnAniEvent(const std::string& name, const std::string& data) {
  if (FoldCase(name) == "effect") return Deliver([this, data] { ShowEffects(data); });
  if (name != "Hit") return;
  if (shoots) {
    for (const SlotItem* struck : move.Targets()) {
      if (struck->removed) continue;
      stage.sparks->Bolt(hero.Chest(), stage.SlotOf(*struck).Chest(), Nature::Of(move.hero), move.IsSkill() ? 1.6f : 1,
                         kBoltSeconds);
    }
  }
  Deliver([this] { move.Hit(); });
}

void MoveAction::Deliver(std::function<void()> action) {
  if (!shoots) return action();
  ++flying;
  Animate(*this, 0, 1, kBoltSeconds, [](float) {}).Then([this, action = std::move(action)] {
    --flying;
    action();
  });
}

void MoveAction::ShowEffects(std::string_view names) {
  if (move.IsOver() || move.hero.IsDie()) return;
  const Slot& aim = config.EMyTeam ? hero : target;
  const auto& side = stage.Side(config.EMyTeam ? move.hero.isLeft : move.target.isLeft);
  for (const auto& name : Split(names, ',')) {
    if (config.ETarget == EffectTarget::Team) stage.AddEffect(Trim(name), *side.front());
    for (const Ref<Slot>& slot : side) {
      const bool isMeant = config.ETarget == EffectTarget::All || (config.ETarget == EffectTarget::One && slot == &aim);
      if (isMeant && slot->slotItem && !slot->slotItem->IsDie()) stage.AddEffect(Trim(name), *slot);
    }
  }
}
