#pragma once
// The player's heroes with a cell that buys more room; or, while it sells, those of the bench, to be picked.

#include <memory>

#include "engine/scene/Component.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/cells/Picks.h"

class Label;
class RecycleList;

class CharacterList : public Component {
 public:
  void Bind(Binder& b) override;

  void ReloadData();
  void SetSelling(bool sells);  // drops all picks
  bool IsSelling() const { return sellChar; }

  std::function<void()> cancelled;
  bool offersGold = false;  // to a player who can't pay for more room

 private:
  void CharClicked(const std::shared_ptr<BaseCharacter>& hero);
  void PlusClicked() const;
  void SellCallback();
  void ShowPicks();
  void RemoveSelectChar();

  bool sellChar = false;
  Picks<BaseCharacter, &BaseCharacter::heroNumber> sellCharacters;
  Ref<RecycleList> characterWrapList;
  Ref<Object> sellInfo;
  Ref<Label> riceReceived;
};
