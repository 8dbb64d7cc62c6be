// What the player's attack on the world's boss has done. Whoever strikes the last blow sees the boss totter and fall
// first; a tap skips that. Its data is a sentence about how the fight ended.

#include "core/DisplayTables.h"
#include "core/NumberText.h"
#include "core/ScreenController.h"
#include "core/ScreenMotion.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "model/rivals/BossTGService.h"
#include "ui/UIBossSlot.h"
#include "ui/effects/Motion.h"

namespace {

// A rank of 0 or less means that the player has no place yet.
std::string RankText(int rank) { return rank > 0 ? Grouped(rank) : "-"; }

// OnSet fills in the texts and hides the figures. OnShow goes straight to ShowFigures, or runs
// FellBoss first if this attack struck the last blow. FellBoss ends in ShowFigures too, and Skip
// cuts it short and goes there directly.
class BossTGResultScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;

 private:
  Routine FellBoss();
  void Fall();
  void Skip();
  void ShowFigures();
  void ShowHealth();
  void ShowRank();

  // A copy taken in OnSet, so the figures stay those of this attack whatever the service holds
  // later.
  BossAttack attack;
  Bound<UIBossSlot> boss{"boss"};
  Bound<Image> ribbon{"ribbon"}, aura{"aura"}, climb{"climb"};
  Bound<Label> titleLb{"titleLb"}, damageLb{"damageLb"}, shareLb{"shareLb"}, rankBeforeLb{"rankBeforeLb"};
  Bound<Label> rankLb{"rankLb"}, pointsLb{"pointsLb"}, messageLb{"messageLb"};
  Bound<ProgressBar> hpBefore{"hpBefore"}, hpLeft{"hpLeft"};
  Bound<Object> arena{"arena"}, heart{"heart"}, figures{"figures"}, health{"health"}, closeBtn{"closeBtn"};
  Bound<Object> joy{"joy"}, flash{"flash"}, skip{"skip"};
};
REGISTER_LAYOUT(BossTGResultScene);

void BossTGResultScene::Bind(Binder& b) {
  GetRootPanel()->Add<FadeMotion>();  // it fills the window
  b.Click("Skip", &BossTGResultScene::Skip);
}

void BossTGResultScene::OnSet(const ScreenData& data) {
  BossTGService& service = BossTGService::Instance();
  attack = service.lastAttack;
  boss->ShowBoss(service.bossInfo.info.boss.uuid);
  titleLb->SetText(service.bossInfo.info.boss.name);
  // The last blow has a sentence of its own, which takes the place of the one passed in.
  messageLb->SetText(attack.hasFelledBoss ? Text("boss_felled_by_you") : data.Text());
  pointsLb->SetText("+" + Grouped(attack.points));
  Watch(*this, service.topChanged, [this] { ShowRank(); });
  figures->SetActive(false);
  closeBtn->SetActive(false);
}

void BossTGResultScene::OnShow() {
  if (!attack.hasFelledBoss) return ShowFigures();
  skip->SetActive(true);
  Run(FellBoss());
}

// Three blows, each heavier than the one before; then time stands still for a moment.
Routine BossTGResultScene::FellBoss() {
  Audio::PlayJingle("Call_Heroes", this);
  // The weight scales both sparks and shaking: 200, 340 and 520 sparks. Only the last blow is
  // above 2 and sounds as a critical hit.
  for (const float weight : {1.0f, 1.7f, 2.6f}) {
    co_await Seconds(0.55);
    boss->Play("Hurt");
    Burst(*heart, {1, 0.6f, 0.3f, 1}, 200 * weight);
    Shake(*arena, {9 * weight, 5 * weight}, 0.4f);
    Audio::Play(weight > 2 ? "crit" : "hit2", this);
  }
  co_await Seconds(0.3);
  Fall();
  Audio::Play("thunder", this);
  co_await Seconds(0.9);
  ShowFigures();
}

// It falls to its side, and lies in the middle then.
void BossTGResultScene::Fall() {
  boss->Play("Die");
  MoveBy(boss->GetObject(), {140, 0}, 0.5f);
}

void BossTGResultScene::Skip() {
  CancelAll();
  // The routine has to stop before the lines below, or it would go on to Fall and ShowFigures a
  // second time.
  StopRoutines();
  // At x = 0 the boss hasn't begun to fall, so it does so now. Once it has moved, another Fall
  // would push it a further 140 aside.
  if (boss->GetObject().position.x == 0) Fall();
  ShowFigures();
}

void BossTGResultScene::ShowFigures() {
  skip->SetActive(false);
  if (attack.hasFelledBoss) {
    // Ends the jingle and the blows that FellBoss started for this screen, so they don't sound
    // into the victory.
    Audio::StopSoundsOf(this);
    Audio::PlayJingle("Victory", this);
    flash->alpha = 1;
    FadeTo(*flash, 0, 0.5f);
    joy->SetActive(true);
    ribbon->SetSprite("ribbon_gold");
    titleLb->SetText(Text("boss_last_blow"));
    aura->color = {1, 0.85f, 0.4f, 1};
  } else {
    boss->Play("Hurt");
    Audio::Play("upgrade");
  }
  figures->SetActive(true);
  closeBtn->SetActive(true);
  PopIn(*figures);
  PopIn(*closeBtn, 0.3f);
  Touch::Uncovered();
  CountUp(*damageLb, 0, attack.damage);
  ShowHealth();
  ShowRank();
}

// The part of the bar that this attack has taken shines, and goes.
void BossTGResultScene::ShowHealth() {
  // A boss whose full health is 0 or less has no bar, and the shares below would divide by it.
  const int whole = BossTGService::Instance().bossInfo.info.boss.attribute.hp;
  health->SetActive(whole > 0);
  if (whole <= 0) return;
  const auto share = [whole](int hp) { return static_cast<float>(hp) / static_cast<float>(whole); };
  // With 1000 in all, 300 left and 200 dealt, the bars start at 0.3 and 0.5. The cap holds the
  // longer one at full length if the two add up to more than the whole.
  const float left = share(attack.hpLeft), before = std::min(1.0f, left + share(attack.damage));
  hpLeft->Set(left);
  hpBefore->Set(before);
  // Both bars are set at once; after a pause of 0.8 the longer one shrinks until it meets the
  // other.
  Animate(*hpBefore, before, left, 0.9f, [this](float now) { hpBefore->Set(now); }).Wait(0.8f);
  // The percentage is that of the damage alone, without the cap: 200 of 1000 gives 20.
  shareLb->SetText(Text("boss_share_taken", NumberText(share(attack.damage) * 100)));
}

// The ranking may come after the result.
void BossTGResultScene::ShowRank() {
  const int rank = BossTGService::Instance().currentUser.pos;
  // This runs again whenever the ranking changes, so it sets both states of every part and never
  // relies on what an earlier call left.
  const bool hasMoved = attack.rankBefore != rank;
  rankBeforeLb->GetObject().SetActive(hasMoved);
  climb->GetObject().SetActive(hasMoved);
  rankBeforeLb->SetText(RankText(attack.rankBefore));
  // With an old rank to show beside it, the new one moves to the right and is aligned left; alone,
  // it is centred.
  rankLb->align = hasMoved ? TextAlign::Left : TextAlign::Centre;
  rankLb->GetObject().position.x = hasMoved ? -66 : -133;
  rankLb->SetText(RankText(rank));
}

}  // namespace
