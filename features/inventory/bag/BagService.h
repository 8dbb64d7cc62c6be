#pragma once
// What can be done with the things of the bag. Refusals are told here; what has changed is heard from InventoryUtil.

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
  static int SellPrice(const BaseItem& item);  // of one unit, in silver; 0: nobody buys it
  static void OfferSlots();                    // asks whether to buy room for ten more
  // Pieces of a hero who is aboard raise its stars. None: they make a new one.
  static std::shared_ptr<BaseCharacter> HeroToRaise(int charId);

  void Sell(const std::shared_ptr<BaseItem>& item, int number, Action done = {});
  void Use(const std::shared_ptr<BaseItem>& item, int number);  // opens boxes, and shows what they held
  void ComposeGems(const std::shared_ptr<GemItem>& gem, bool isQuick, Action done = {});
  // Asks how many, where several can be made; any other hero is shown by the popup `reveal`.
  void ComposeHero(const std::shared_ptr<CharacterPiece>& piece, const std::string& reveal = "RecruitSuccess");

  // The grid of the screen "Bag" asks with fewer keys, and has refusals in words of its own.
  void SellFromGrid(const std::shared_ptr<BaseItem>& item, int number);
  void ComposeFromGrid(const GemItem& gem);
  void OfferSlotsFromGrid();

 private:
  void SendSale(const std::shared_ptr<BaseItem>& item, int number, JsonNode body, Asking how, Action done);
  void ComposeHeroes(const std::shared_ptr<CharacterPiece>& piece, int number, const std::string& reveal);
};
