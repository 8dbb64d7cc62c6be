#pragma once
// Lists the player's heroes, followed by a cell that buys room for more. While it sells, it lists only the heroes of
// the bench, and a tap picks one for the sale.

#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/cells/Picks.h"

class Label;
class RecycleList;

class CharacterList : public Component {
 public:
  void Bind(Binder& b) override;

  void ReloadData();
  void SetSelling(bool sells);  // Either way, all picks are dropped.
  bool IsSelling() const { return sellChar; }

  std::function<void()> cancelled;  // The player has left the sale.
  bool offersGold = false;          // Whether a player who can't pay for more room is led to the top-up.

 private:
  void CharClicked(const std::shared_ptr<BaseCharacter>& hero);
  void PlusClicked() const;
  void SellCallback();
  void ShowPicks();
  void RemoveSelectChar();

  bool sellChar = false;
  Picks<BaseCharacter, &BaseCharacter::heroNumber> sellCharacters;
  Bound<RecycleList> characterWrapList{"characterWrapList"};
  Bound<Object> sellInfo{"sellInfo"};
  Bound<Label> riceReceived{"riceReceived"};
};
