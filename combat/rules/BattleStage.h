#pragma once
// Where a battle is played. The rules decide what happens and ask the stage to play it; they go on when the stage says
// that the moment has come. The stage on the screen takes its time; the empty one answers at once.

#include <functional>
#include <memory>

class BattleMove;
class SlotItem;
class TeamItem;
struct DropItem;
struct HitItem;

class BattleStage {
 public:
  using Step = std::function<void()>;
  virtual ~BattleStage() = default;

  virtual void After(float seconds, Step step) = 0;  // The seconds are game time.

  // An attack or a skill: calls the move's steps as its fighter reaches them.
  virtual void PlayMove(std::shared_ptr<BattleMove> move) = 0;
  virtual void PlayRevive(SlotItem& fighter, Step revived) = 0;
  virtual void PlayPickUp(const DropItem& drop, SlotItem& fighter, Step pickedUp) = 0;

  // Marks the fighter who is about to act in a replay.
  virtual void PlayCue(SlotItem&, Step shown) { shown(); }

  // The banner before a skill. Without banners a skill begins at once.
  virtual bool HasBanners() const { return false; }
  virtual void PlayBanner(SlotItem&, Step shown) { shown(); }
  virtual bool ShowsBanner() const { return false; }  // one is on the screen

  // The curtain between two waves.
  virtual void CloseCurtain(Step closed) { closed(); }
  virtual void OpenCurtain(Step opened) { opened(); }

  // What has happened, for those who watch. The fighters already hold the new values.
  virtual void ShowTeams() {}                       // a wave has been loaded
  virtual void ShowPlayersTurn(bool /*begins*/) {}  // the player may act, or no longer
  virtual void ShowHit(const SlotItem& /*attacker*/, const SlotItem& /*target*/, const HitItem&) {}
  virtual void ShowReflected(const SlotItem& /*attacker*/, int /*damage*/) {}
  virtual void ShowHeal(const SlotItem&, int /*amount*/) {}
  virtual void ShowChange(const SlotItem&, int /*amount*/) {}  // an effect took or gave hit points
  virtual void ShowDrop(const SlotItem& /*from*/, const DropItem&) {}
  virtual void ShowCollected(const DropItem&) {}  // Silver or food was counted, or a drop found no taker.
  virtual void ShowDeath(const SlotItem&) {}
  virtual void ShowEffectIconIfNeed() {}  // time to show the effect icons of both sides
  virtual void ShowClock(int /*secondsLeft*/) {}
  virtual void ShowVictors(const TeamItem&) {}  // the other side has fallen
  virtual void ShowCommandPlayed() {}           // A replay has played one more command.
  virtual void ShowTurnPlayed(int /*turn*/) {}  // A replay begins a round. `turn` is the one before, or 0.
  virtual void ShowPause() {}                   // A replay has run out of commands and waits for more.
  virtual void EndBattle() {}                   // The stage hands the battle in and shows the result.
};
