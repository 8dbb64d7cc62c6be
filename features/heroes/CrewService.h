#pragma once
// The requests that change the battle team, the supporters and the bench, which holds all other heroes.
// The store tells the player of refusals itself. Screens learn of changes from CharacterUtil::changed.

#include <functional>
#include <memory>
#include <vector>

#include "core/PerPlayer.h"

class BaseCharacter;

enum class Formation { Battle, Support };

struct TeamPlace {
  std::shared_ptr<BaseCharacter> Hero() const;  // Null when the place is empty.

  Formation formation = Formation::Battle;
  int index = 0;
};

class CrewService : public PerPlayer<CrewService> {
 public:
  void Place(TeamPlace place, const std::shared_ptr<BaseCharacter>& hero);  // The hero comes from the bench.
  void TakeOut(TeamPlace place);
  void Swap(TeamPlace from, TeamPlace to);  // The place `to` may be empty.
  void SetCaptain(int index);
  void OpenSupportSlot(int index);
  void Sell(const std::vector<std::shared_ptr<BaseCharacter>>& heroes, std::function<void()> sold);
  void Compose(int charId);  // Makes one hero from its pieces, and tells the outcome in an alert.

 private:
  void AskToMove(const BaseCharacter& hero, TeamPlace to, std::function<void()> moved);
};
