#pragma once
// The stretch of sea out of which the world's boss rises. The boss flinches at every blow, and sinks when it is gone.

#include <array>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class ParticleView;
class UIBossSlot;

class BossStage : public Component {
 public:
  void Bind(Binder& b) override;
  void Raise(int bossId);    // Does nothing when that boss is up already.
  void Sink(bool isBeaten);  // Does nothing when no boss is up.
  void Strike(int damage);   // Blows that follow each other quickly show as one.

 private:
  void ShowBlow();
  void Threaten();
  void Lightning();

  int shownBoss = 0;
  int64_t unshownDamage = 0;
  size_t blows = 0;
  Bound<UIBossSlot> bossPreview{"bossPreview"};
  Bound<Object> diver{"diver"}, buoy{"buoy"}, surf{"surf"}, flash{"flash"}, spark{"spark"}, whirlpool{"whirlpool"};
  Bound<ParticleView> splash{"splash"};
  BoundRow<Label, 4> numbers{"number{}"};  // used in turn
};
