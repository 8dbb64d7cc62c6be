#pragma once
// The requests of the bag: selling, opening boxes, composing gems and heroes. The store tells the player of a refusal
// itself. Screens learn of a change from InventoryUtil::changed.

#include <functional>
#include <memory>

#include "core/PerPlayer.h"

class BaseCharacter;
class BaseItem;
class CharacterPiece;
class GemItem;
class JsonNode;
struct Asking;

class BagService : public PerPlayer<BagService> {
 public:
  static int SellPrice(const BaseItem& item);  // Silver for one unit, or 0 if the item can't be sold.
  static void OfferSlots();                    // Asks the player whether to buy ten more slots.
  // Whether the bag and the hero list can take the loot of a battle. If not, the player is offered more room.
  static bool HasRoomForLoot();
  // The player's hero whose stars these pieces would raise, or null if they compose a new hero instead.
  static std::shared_ptr<BaseCharacter> HeroToRaise(int charId);

  void Sell(const std::shared_ptr<BaseItem>& item, int number, Action done = {});
  void Use(const std::shared_ptr<BaseItem>& item, int number);  // Opens boxes and shows what they held.
  void ComposeGems(const std::shared_ptr<GemItem>& gem, bool isQuick, Action done = {});
  // For a hero of the lowest quality the player chooses how many to make. Any other is made once, and then shown by the
  // popup `reveal`.
  void ComposeHero(const std::shared_ptr<CharacterPiece>& piece, const std::string& reveal = "RecruitSuccess");

  // The screen "Bag" sends the same requests with fewer keys, and has its own texts for their refusals.
  void SellFromGrid(const std::shared_ptr<BaseItem>& item, int number);
  void ComposeFromGrid(const GemItem& gem);
  void OfferSlotsFromGrid();

 private:
  void SendSale(const std::shared_ptr<BaseItem>& item, int number, JsonNode body, Asking how, Action done);
  void ComposeHeroes(const std::shared_ptr<CharacterPiece>& piece, int number, const std::string& reveal);
};
