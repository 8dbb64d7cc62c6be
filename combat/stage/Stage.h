#pragma once
// The stage on the screen: ground, fighters, blows and banners. The managers derive from it; each adds the rules of its
// kind of battle and what the player can press. Its layout is the frame "stage".

#include <array>
#include <memory>
#include <string_view>

#include "combat/rules/BattleStage.h"
#include "combat/rules/Timeline.h"
#include "combat/rules/records/BaseCmd.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Battlefield;
class Button;
class DropLand;
class Ground;
class Label;
class SkillEffectUI;
class Slot;
class Sparks;
class StageCamera;

class Stage : public Component, public BattleStage {
 public:
  using BaseTeam = std::array<Ref<Slot>, kPlaces>;
  // What the rules wait for, besides the moves.
  static constexpr float kReviveSeconds = 0.5f, kPickUpSeconds = 1, kCurtainSeconds = 0.25f;

  void BindShared(Binder& b) override;
  void ShowBackground();  // Shows the ground that was loaded for this battle.

  const BaseTeam& Side(bool isLeft) const { return isLeft ? Team1 : Team2; }
  Slot& SlotOf(const SlotItem& fighter) const;

  // For the moves that play on it.
  void BeginMove(Slot& slot, bool isSkill, bool isForOwnSide);
  void EndSkill(Slot& slot);
  void EndMove(Slot& slot);
  void AddEffect(std::string_view name, Slot& slot);
  Bound<Sparks> sparks{"sparks"};

  void After(float seconds, Step step) override { timeline.After(seconds, std::move(step)); }
  void PlayMove(std::shared_ptr<BattleMove> move) override;
  void PlayRevive(SlotItem& fighter, Step revived) override;
  void PlayPickUp(const DropItem& drop, SlotItem& fighter, Step pickedUp) override;
  bool HasBanners() const override;
  bool ShowsBanner() const override;
  void PlayBanner(SlotItem& fighter, Step shown) override;
  void ShowTeams() override;
  void ShowHit(const SlotItem& attacker, const SlotItem& target, const HitItem& hit) override;
  void ShowReflected(const SlotItem& attacker, int damage) override;
  void ShowHeal(const SlotItem& fighter, int amount) override;
  void ShowChange(const SlotItem& fighter, int amount) override;
  void ShowDrop(const SlotItem& from, const DropItem& drop) override;
  void ShowDeath(const SlotItem& fighter) override;
  void ShowEffectIconIfNeed() override;
  void ShowVictors(const TeamItem& team) override;

 protected:
  void OnCreate() override;
  void OnFrame(float seconds) override;

  virtual Battlefield* Field() const { return nullptr; }  // Null while no battle runs.
  virtual void OnX10BtnClicked();
  void SetX10(bool isOn);
  void ClearStage();
  void EndShow();                        // Restores the usual speed and clears the numbers.
  void Announce(std::string_view text);  // Shows it in large letters for a moment.
  void ChangeMusic(std::string name);    // Replaces its screen's music.

  // These close the screen. LeaveAndSay shows its alert afterwards, SayAndLeave before.
  void Leave(bool immediate = false, std::function<void()> left = {});
  void LeaveAndSay(std::string_view textKey);
  void SayAndLeave(std::string_view textKey);

  BoundRow<Slot, kPlaces> Team1{"enemy{}"}, Team2{"ally{}"};
  Bound<StageCamera> camera{"camera"};
  Bound<DropLand> dropLand{"DropLand"};
  Bound<SkillEffectUI> skillEffectUI{"skillEffectUI"};
  bool enableX10 = false;

 private:
  void ShowSpeed();
  void Spotlight();
  void ShowNextBanner();
  void LoadTeam(const BaseTeam& side, const TeamItem& team);
  int Casters() const;

  Timeline timeline;
  Bound<Ground> background{"background"};
  Bound<Object> EffectPanel{"EffectPanel"}, HPPanel{"HPPanel"}, DamPanel{"DamPanel"}, announcement{"announcement"};
  Bound<Object> speedLight{"speedLight", kIfThere};
  Bound<Label> announcementLb{"announcementLb"};
  Ref<Slot> onTurn;
  std::vector<std::shared_ptr<BattleMove>> behindBanner;  // moves that begin when the banner has gone
  Bound<Button> speedBtn{"speedBtn", kIfThere};
};
