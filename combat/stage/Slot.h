#pragma once
// One place on the stage. Its object stays where the layout has put it; the fighter's body goes out and comes back.
// It reads hit points and flags from the fighter, frame by frame, and writes none of them.

#include <memory>
#include <string_view>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class EffectIcon;
class FighterView;
class Puppet;
class PuppetView;
class SHUDText;
class SlotItem;
class VirtualHealthBar;
struct HitItem;

class Slot : public Component {
 public:
  // Bars and numbers go to panels of their own, above all fighters.
  void MoveHudTo(Object& HPPanel, Object& DamPanel);

  void LoadHero(std::shared_ptr<SlotItem> item);
  void ResetSlot();
  void RunIn();  // from beyond its edge of the stage

  // These are in the coordinates of the stage.
  Vec2 Pos() const;  // where it stands between its moves
  Vec2 Feet() const;
  Vec2 Chest() const;
  float Reach() const;  // from its middle to its front
  void SetFeet(Vec2 place);
  void StepForward(float way, float seconds);  // makes room for so long

  // An attack has the puppet to itself from BeginAttack to EndAttack.
  void BeginAttack(bool isSkill, bool isForOwnSide);
  void EndAttack();
  bool IsAttacking() const { return isAttacking; }
  Puppet* HeroAni() const;                                   // none without a model
  bool Play(std::string_view animation, bool loop = false);  // false when the model lacks it
  float GetAniDuration() const;                              // seconds of a plain attack, with the run out and back
  void LookAt(std::optional<Vec2> place) { lookedAt = place; }

  void KeepEffect(Object& newest);   // Replaces the effect that plays on it. Several would hide the fighter.
  bool ShowHit(const HitItem& hit);  // false when it follows the last one too closely for sparks of its own
  void ShowDam(int damage, bool isCrit);
  void ShowHPText(int amount);  // green for a gain
  void ShowDeath();
  void ShowRevive(float seconds);
  void ShowEffectInfo();  // Shows the icon of its next effect. The icons then take turns.
  void ClearTexts();

  std::shared_ptr<SlotItem> slotItem;
  bool hasOwnBar = true;  // False when a panel shows its hit points.
  bool isReady = false;   // a ring says that it may act
  bool cheers = false;
  bool isStriking = false;  // its blows have not all landed yet
  bool isCasting = false;
  bool helpsOwnSide = false;  // The skill that it casts is for its own side.
  Bound<Widget> SelectBtn{"SelectBtn"};
  Bound<FighterView> heroAni{"heroAni"};

 protected:
  void OnCreate() override;
  void OnFrame(float seconds) override;

 private:
  bool IsCreature() const;
  float ScaleAt(float y) const;
  float Facing() const;  // 1 to the right, -1 to the left
  Vec2 TextPlace() const;
  SHUDText& Texts();
  void FadeTexts(float seconds);
  void StandForward(float seconds);
  void ShowTalisman();
  void Rest();
  void FallInView();
  void Turn(float seconds);
  void Follow();

  Bound<Object> body{"body"}, figure{"figure"}, overhead{"overhead"}, readyRing{"readyRing"};
  Bound<PuppetView> phulinhPS{"phulinhPS"};
  Bound<VirtualHealthBar> hpSlider{"hpSlider"};
  Bound<EffectIcon> effectIcon{"effectIcon"};
  Bound<SHUDText> damHub{"damHub"};
  Ref<Object> effect;
  std::optional<Vec2> lookedAt;
  bool isAttacking = false;
  float forward = 0, forwardSeconds = 0;  // how far it has stepped forward, and the time until it is back
  float timerIcon = 0;
  float sinceSparks = 1;  // real seconds
  float swell = 1;        // a caster grows
};
