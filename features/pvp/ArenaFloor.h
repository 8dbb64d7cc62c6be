#pragma once
// The opponents who stand on the sand of either arena, and the way from a press on one of them into the fight.

#include <array>
#include <functional>
#include <vector>

#include "combat/screens/before/CombatPKInfoScene.h"
#include "engine/scene/Bound.h"

class PKRankInfo;

class ArenaFloor : public Component {
 public:
  void Bind(Binder& b) override;
  // `standing` says in which arena, and how the player stands there. A rank that was won here is celebrated.
  void Show(const std::vector<PKRankItem>& opponents, const CombatPKInfoObject& standing);
  void HideAllSlot();
  bool HasOpponents() const;  // Whether anybody but the player stands there.

  std::function<bool()> mayFight;  // Asked before a fight. If it returns false, it has told the player why.
  std::function<void()> fought;    // Called when a fight has ended or was refused: the shown ranks are out of date.

 private:
  void CelebrateClimb(const PKRankItem& beaten);
  void OnRankBtnClicked(const PKRankItem& opponent);
  void Fight(const PKRankItem& opponent);

  CombatPKInfoObject info;
  std::optional<PKRankItem> challenged;  // The opponent of this fight, if a win takes over that rank.
  BoundRow<PKRankInfo, 6> rankSlot{"slot{}"};
  Bound<Object> ownMark{"ownMark"};
};
