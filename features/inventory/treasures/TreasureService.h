#pragma once
// The requests for treasures: wearing, feeding and composing. The store tells the player of a refusal itself. Screens
// learn of a change from AccessoryUtil::changed.
//
// Other features may open "AccessoryDetailPopup" with a TreasurePtr.

#include <memory>
#include <vector>

#include "core/PerPlayer.h"

class AccessoryItem;
class AccessoryItemPiece;
class BaseCharacter;

using TreasurePtr = std::shared_ptr<AccessoryItem>;

class TreasureService : public PerPlayer<TreasureService> {
 public:
  static int OpenPlaces(const BaseCharacter& hero);  // How many places the hero's stars have opened.
  static int FreePlace(const BaseCharacter& hero);   // The lowest free place, from 1, or 0 if none is free.
  static std::shared_ptr<BaseCharacter> WearerOf(const AccessoryItem& treasure);

  // The player picks a hero of the team who has a free place, or a treasure for that hero; then it is put on.
  void ChooseWearer(const TreasurePtr& treasure);
  void ChooseTreasure(const std::shared_ptr<BaseCharacter>& hero);
  void PutOn(const TreasurePtr& treasure, const BaseCharacter& hero);
  void TakeOff(const TreasurePtr& treasure);
  void UpLevel(const TreasurePtr& treasure, std::vector<TreasurePtr> food, Action done);
  void Compose(const AccessoryItemPiece& piece);

  // AccessoryController sends simpler requests: it offers every hero of the team, and the server chooses the place.
  void ChooseAnyWearer(const TreasurePtr& treasure);
  void ComposeWithoutShow(const AccessoryItemPiece& piece);

 private:
  void PutOnAnywhere(const TreasurePtr& treasure, const BaseCharacter& hero);
};
