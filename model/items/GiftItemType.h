#pragma once
// The kinds of rewards, costs and prices, and of the changes in a reply.

enum class GiftItemType {
  None = 0,
  HeroPiece,
  AccessoryPiece,
  Equip,
  Item,
  Silver,
  Food,
  Gold,
  Amulet,
  Gem,
  Hero,
  Accessory,
  Heart,
  Martial,
  Elite,
  EXP,  // a card that feeds heroes
  GodPet,
  GodPetEquip,
  GodPetPiece
};
