// Kinds of a reward or a price, as the server and the tables number them.
export const HERO_PIECE = 1,
  TREASURE_PIECE = 2,
  EQUIP = 3,
  ITEM = 4,
  SILVER = 5,
  FOOD = 6,
  GOLD = 7,
  AMULET = 8,
  GEM = 9,
  HERO = 10,
  TREASURE = 11,
  HEART = 12,
  MARTIAL = 13,
  ELITE = 14,
  EXPERIENCE = 15,
  BEAST = 16,
  BEAST_EQUIP = 17,
  BEAST_PIECE = 18;

export const gift = (type, id, number) => ({type, id, number});
