#pragma once
// The base of the screens that show gates. It checks whether a gate can be played, offers to buy more plays, and leads
// into the battle.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/story/gates/GateSceneData.h"

class Label;
struct SupportHeroObject;

class GateHost : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 protected:
  using Gate = std::shared_ptr<GateItem>;

  virtual void LoadData() = 0;  // Shows the gates. It is called whenever one may have changed.
  void OnGateItemClicked(const Gate& gate);
  static bool CanPlayGate(const GateItem& gate);  // Tells the player why when it returns false.

  GateList items;
  Bound<Label> titleLb{"titleLb"};

 private:
  // Has the server create the battle. Returns false when the gate can't be played.
  bool MakeCombat(const Gate& gate, const SupportHeroObject* support = nullptr);
  static void PurchaseTurn(const Gate& gate);
};
