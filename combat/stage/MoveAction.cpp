#include "combat/stage/MoveAction.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/stage/BattleAssets.h"
#include "combat/stage/FighterView.h"
#include "combat/stage/Nature.h"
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
constexpr Vec2 kRoom{92, 84};  // Who stands nearer than this to a striker hides it, or is hidden.
// Several who strike the same target stand around it, by their places: further from it, and higher.
constexpr Vec2 kAround[kPlaces] = {{8, 0}, {-26, 48}, {-22, -52}, {64, 30}, {66, -34}, {70, 62}};

// Which of its skills a boss or a beast uses, from 0.
int SkillOf(const SlotItem& fighter) {
  return fighter.info && fighter.info->isGodPet ? fighter.info->godPetSkillIndex : fighter.SkillIndex();
}

// What a fighter's model makes of a move. Times are seconds from the move's start.
struct Choreography {
  explicit Choreography(const BattleMove& move);
  float Duration(std::string_view name) const { return model ? model->Duration(name) : 0; }

  std::shared_ptr<const PuppetModel> model;
  HeroAniConfig config;
  std::string animation = "Attack";
  float arrive = 0;
  float flight = 0;  // of the blows of one who strikes from its place
  std::vector<PuppetModel::Event> effects;
  BattleMove::Pace pace;
};

Choreography::Choreography(const BattleMove& move) : model(ModelOf(move.hero)) {
  const int skill = SkillOf(move.hero);
  const int entry = move.IsSkill() ? AddClamped(skill, HeroAniConfig::kSkill) : HeroAniConfig::kAttack;
  if (model) config = HeroAniConfig::Read(model->Config(), entry);
  if (move.IsSkill()) animation += std::to_string(AddClamped(skill, 2));
  const float way = config.IsZeroPos() ? 0 : Duration("BM") + config.RunTime() + Duration("EM");
  flight = config.IsZeroPos() ? kBoltSeconds : 0;
  arrive = pace.resolve = way;
  pace.endHits = way + Duration(animation);
  for (PuppetModel::Event event : model ? model->Events(animation) : std::span<const PuppetModel::Event>()) {
    event.time += way + flight;
    pace.endHits = std::max(pace.endHits, event.time);
    if (event.name == "Hit") pace.hits.push_back(event.time);
    else if (FoldCase(event.name) == "effect") effects.push_back(std::move(event));
  }
  if (move.IsSkill() && !pace.hits.empty()) pace.resolve = pace.hits.front() - flight;
  pace.home = pace.endHits + way;
}

}  // namespace

MoveAction::MoveAction(Stage& stage, std::shared_ptr<BattleMove> played)
    : stage(stage), move(std::move(played)), hero(stage.SlotOf(move->hero)), target(stage.SlotOf(move->target)) {}

BattleMove::Pace MoveAction::PaceOf(const BattleMove& move) { return Choreography(move).pace; }

void MoveAction::Play(Stage& stage, const std::shared_ptr<BattleMove>& move) {
  const Choreography dance(*move);
  const BattleMove::Pace& pace = dance.pace;
  const auto action = std::make_shared<MoveAction>(stage, move);
  action->config = dance.config;
  const auto at = [&](float time, auto step) { stage.After(time, [action, step] { step(*action); }); };
  const auto run = [&](float time, Vec2 place) {
    if (dance.config.IsZeroPos()) return;
    at(time, [](MoveAction& a) { a.hero.Play("BM"); });
    at(time + dance.Duration("BM"), [place](MoveAction& a) { a.Dash(place); });
    at(time + dance.Duration("BM") + dance.config.RunTime(), [place](MoveAction& a) { a.Stop(place); });
  };

  stage.BeginMove(action->hero, move->IsSkill(), dance.config.EMyTeam);
  run(0, action->StopPoint());
  if (!dance.config.IsZeroPos() && !action->StrikesSide()) action->ClearPlace(action->StopPoint(), pace.endHits);
  at(dance.arrive, [name = dance.animation](MoveAction& a) { a.Strike(name); });
  for (const auto& effect : dance.effects)
    at(effect.time, [names = effect.text](MoveAction& a) { a.ShowEffects(names); });
  at(pace.endHits, [](MoveAction& a) { a.hero.isStriking = false; });
  if (move->IsSkill()) at(pace.endHits, [](MoveAction& a) { a.stage.EndSkill(a.hero); });
  run(pace.endHits, action->hero.Pos());
  at(pace.home, [](MoveAction& a) { a.stage.EndMove(a.hero); });
  move->PlayAt(pace);  // after all that it plays: as it ends, the same fighter's next move may begin
  for (const float hit : pace.hits) {
    if (dance.flight > 0) at(hit - dance.flight, [](MoveAction& a) { a.Shoot(); });  // at those whom it strikes
  }
}

bool MoveAction::StrikesSide() const {
  return move->IsSkill() && config.ETarget != EffectTarget::One && !move->target.IsBoss();
}

// A skill that strikes a whole side is cast from before its front row, where the caster hides nobody.
Vec2 MoveAction::PointBeforeSide() const {
  const float way = move->target.isLeft ? 1 : -1;
  float front = std::numeric_limits<float>::lowest();
  for (const Slot* slot : stage.Side(move->target.isLeft)) {
    if (slot->slotItem) front = std::max(front, way * slot->Pos().x + slot->Reach());
  }
  return {way * (front + config.Pos.x + hero.Reach()), hero.Pos().y + config.Pos.y};
}

Vec2 MoveAction::StopPoint() const {
  if (StrikesSide()) return PointBeforeSide();
  Vec2 aside = move->IsSkill() || move->hero.IsBoss() ? Vec2() : kAround[move->hero.index];
  if (move->target.IsBoss()) aside = {aside.x * 0.4f - 24, aside.y * 1.3f};
  Vec2 way{config.Pos.x + target.Reach() + hero.Reach() + aside.x, config.Pos.y + aside.y - 1};
  // Below the lowest places lie the panels: there it stands further off instead.
  const float below = LowestGround() - target.Pos().y - way.y;
  if (below > 0) way += Vec2{below * 1.3f, below};
  return target.Pos() + Vec2{move->target.isLeft ? way.x : -way.x, way.y};
}

float MoveAction::LowestGround() const {
  constexpr float kRim = 8;  // the feet may reach so far below a place
  const auto height = [](const Ref<Slot>& slot) { return slot->Pos().y; };
  return height(*std::ranges::min_element(stage.Side(true), {}, height)) - kRim;
}

// Whoever strikes the back row would stand among the front row, which therefore makes room.
void MoveAction::ClearPlace(Vec2 place, float seconds) const {
  for (const Ref<Slot>& slot : stage.Side(move->target.isLeft)) {
    if (slot == &target || slot->IsAttacking() || !slot->slotItem || slot->slotItem->IsDie()) continue;
    const Vec2 way = slot->Pos() - place;
    const float ahead = move->target.isLeft ? way.x : -way.x;
    if (std::abs(way.y) < kRoom.y && std::abs(ahead) < kRoom.x) slot->StepForward(kRoom.x - ahead, seconds);
  }
}

void MoveAction::Dash(Vec2 place) {
  stage.sparks->Dust(hero.Feet(), 3);
  if (!config.NeedMove) return;
  hero.Play("M", true);
  hero.heroAni->isDashing = true;
  hero.LookAt(place);
  Animate(*this, 0, 1, config.MTime, [runner = Ref(&hero), from = hero.Feet(), place](float part) {
    if (runner) runner->SetFeet(Mix(from, place, part));  // the player may leave the battle meanwhile
  }).By(Ease::InOutCubic);
}

void MoveAction::Stop(Vec2 place) {
  StopTweens(*this);
  hero.heroAni->isDashing = false;
  hero.SetFeet(place);
  hero.Play("EM");
  stage.sparks->Dust(place, 2);
}

void MoveAction::Strike(const std::string& animation) {
  if (move->IsOver()) return;
  hero.Play(animation);
  if (!move->IsSkill()) return;
  stage.sparks->Gather(hero.Feet(), hero.Chest(), Nature::Of(move->hero).Tint());
  Audio::Play("skill");
}

void MoveAction::Shoot() {
  if (move->IsOver()) return;
  for (const SlotItem* struck : move->Targets()) {
    if (struck->removed) continue;
    stage.sparks->Bolt(hero.Chest(), stage.SlotOf(*struck).Chest(), Nature::Of(move->hero), move->IsSkill() ? 1.6f : 1,
                       kBoltSeconds);
  }
}

void MoveAction::ShowEffects(std::string_view names) {
  if (move->IsOver() || move->hero.IsDie()) return;
  const Slot& aim = config.EMyTeam ? hero : target;
  const auto& side = stage.Side(config.EMyTeam ? move->hero.isLeft : move->target.isLeft);
  for (const auto& name : Split(names, ',')) {
    if (config.ETarget == EffectTarget::Team) stage.AddEffect(Trim(name), *side.front());
    for (const Ref<Slot>& slot : side) {
      const bool isMeant = config.ETarget == EffectTarget::All || (config.ETarget == EffectTarget::One && slot == &aim);
      if (isMeant && slot->slotItem && !slot->slotItem->IsDie()) stage.AddEffect(Trim(name), *slot);
    }
  }
}
