#pragma once
// Wearing, feeding and making treasures. Refusals are told here; what has changed is heard from AccessoryUtil.
//
// Popups for other features: "AccessoryDetailPopup" opens with a std::shared_ptr<AccessoryItem>, owned or a copy of a
// template.

#include <memory>
#include <vector>

#include "core/PerPlayer.h"

class AccessoryItem;
class AccessoryItemPiece;
class BaseCharacter;

using TreasurePtr = std::shared_ptr<AccessoryItem>;

class TreasureService : public PerPlayer<TreasureService> {
 public:
  static int OpenPlaces(const BaseCharacter& hero);  // that its stars have opened
  static int FreePlace(const BaseCharacter& hero);   // the lowest, from 1; 0: none
  static std::shared_ptr<BaseCharacter> WearerOf(const AccessoryItem& treasure);

  void ChooseWearer(const TreasurePtr& treasure);  // lets the player pick among the team's heroes who have room
  void ChooseTreasure(const std::shared_ptr<BaseCharacter>& hero);  // the same from the other end
  void PutOn(const TreasurePtr& treasure, const BaseCharacter& hero);
  void TakeOff(const TreasurePtr& treasure);
  void UpLevel(const TreasurePtr& treasure, std::vector<TreasurePtr> food, Action done);
  void Compose(const AccessoryItemPiece& piece);

  // The screen with tabs asks in a plainer form: it offers every hero of the team, and the server chooses the place.
  void ChooseAnyWearer(const TreasurePtr& treasure);
  void ComposeWithoutShow(const AccessoryItemPiece& piece);

 private:
  void PutOnAnywhere(const TreasurePtr& treasure, const BaseCharacter& hero);
};
