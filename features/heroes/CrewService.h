#pragma once
// Changes of the player's formations and bench. Refusals are told here; what has changed is heard from CharacterUtil.

#include <functional>
#include <memory>
#include <vector>

#include "core/PerPlayer.h"

class BaseCharacter;

enum class Formation { Battle, Support };

struct TeamPlace {
  std::shared_ptr<BaseCharacter> Hero() const;  // none in an empty one

  Formation formation = Formation::Battle;
  int index = 0;
};

class CrewService : public PerPlayer<CrewService> {
 public:
  void Place(TeamPlace place, const std::shared_ptr<BaseCharacter>& hero);  // from the bench
  void TakeOut(TeamPlace place);
  void Swap(TeamPlace from, TeamPlace to);  // `to` may be empty
  void SetCaptain(int index);
  void OpenSupportSlot(int index);
  void Sell(const std::vector<std::shared_ptr<BaseCharacter>>& heroes, std::function<void()> sold);
  void Compose(int charId);  // one hero from its pieces; an alert says what came of it

 private:
  void AskToMove(const BaseCharacter& hero, TeamPlace to, std::function<void()> moved);
};
