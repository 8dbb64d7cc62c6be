#pragma once
// What a player can be given or asked for. The numbers are the wire's, in gifts, prices and totals alike.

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
  EXP,
  GodPet,
  GodPetEquip,
  GodPetPiece
};
