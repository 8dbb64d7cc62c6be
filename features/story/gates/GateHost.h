#pragma once
// What the screens with gates share, however they show them: the checks, more plays, the way into the battle.

#include "core/ScreenController.h"
#include "features/story/gates/GateSceneData.h"

class Label;
struct SupportHeroObject;

class GateHost : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 protected:
  using Gate = std::shared_ptr<GateItem>;

  virtual void LoadData() = 0;  // whenever a gate may have changed
  void OnGateItemClicked(const Gate& gate);
  static bool CanPlayGate(const GateItem& gate);  // or tells the player why not

  GateList items;
  Ref<Label> titleLb;
  bool isEnterMatch = false;  // something is opening for a gate: further taps are ignored

 private:
  bool MakeCombat(const Gate& gate, const SupportHeroObject* support = nullptr);  // false when a check has failed
  static void PurchaseTurn(const Gate& gate);
};
