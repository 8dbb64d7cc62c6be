/*
 * Turns ids, stars and names into paths of pictures, and puts those pictures into widgets. Paths
 * come from two helpers: Look for folders that depend on a star, and Png for single files with a
 * number or a name. Both end in ResourceFiles::Path, which settles where the file lies. Nearly
 * everything is then shown through ShowImage, which swaps a missing file for a built-in
 * placeholder, so the Show methods may pass on an empty path. Currencies go around that check,
 * because their pictures are built in. The manager has no fields, so calls don't depend on their
 * order.
 */
#include "resources/TextureManager.h"

#include "engine/files/Files.h"
#include "engine/widgets/Image.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryItem.h"
#include "model/items/AmuletItem.h"
#include "model/items/EquipItem.h"
#include "model/items/GemItem.h"
#include "model/items/GiftItem.h"
#include "model/items/OtherItem.h"
#include "resources/ResourceFiles.h"

namespace {

// The star picks the folder first, and only then is the file name added. A file that the chosen
// folder lacks is therefore not looked for under a lower star. Path sees folder and file together,
// so each file is placed for itself. For id 7, star 4 and "/3.png" the result ends in
// "a/7_3/3.png" when 7_3 is the highest look up to 4. Without a file name the result is the
// folder. The pattern in base is known only at run time, hence fmt::runtime.
std::string Look(const char* base, int id, int star, const char* file = "") {
  return ResourceFiles::Path(ResourceFiles::ByStar(fmt::format(fmt::runtime(base), id), star) + file);
}

// A template, so that numbers and texts share one way: "i/gem" and 4 give "i/gem/4.png" before
// Path places it.
template <class Name>
std::string Png(const char* folder, const Name& name) {
  return ResourceFiles::Path(fmt::format("{}/{}.png", folder, name));
}

// Pictures that belong to the game itself.
std::string BuiltIn(std::string_view name) { return Files::Asset(fmt::format("resources/{}.png", name)); }

// An empty path goes straight to the placeholder. The placeholder itself isn't checked, so its
// file has to be among the game's own pictures.
void ShowOr(Picture& texture, const std::string& filePath, std::string_view placeholder) {
  texture.Show(!filePath.empty() && Files::Exists(filePath) ? filePath : BuiltIn(placeholder));
}

constexpr int kHeroOfExperience = 102;  // whose face stands for experience

}  // namespace

// Built at the first call, which the language makes safe from several threads, and kept until the
// program ends.
TextureManager& TextureManager::Instance() {
  static TextureManager manager;
  return manager;
}

// These three give the folder alone. Heroes, bosses and pets may share an id, and the folders keep
// them apart: 7 becomes "a/7", "a/B7" or "gp/a/7".
std::string TextureManager::HeroFNameByStar(int heroId, int star) const { return Look("a/{}", heroId, star); }
std::string TextureManager::BossFNameByStar(int heroId, int star) const { return Look("a/B{}", heroId, star); }
std::string TextureManager::PetFNameByStar(int petId, int star) const { return Look("gp/a/{}", petId, star); }

// The number of the file stands for the use of the picture: in a hero's folder 1 is the large
// portrait, 3 the small avatar, 4 the one for formations and 5 the gate icon.
std::string TextureManager::HeroBigImgPath(int heroId, int star) const { return Look("a/{}", heroId, star, "/1.png"); }
std::string TextureManager::HeroControlImgPath(int heroId, int star) const {
  return Look("a/{}", heroId, star, "/3.png");
}
std::string TextureManager::HeroSlotImgPath(int heroId, int star) const { return Look("a/{}", heroId, star, "/4.png"); }
std::string TextureManager::GateIconImgPath(int heroId, int star) const { return Look("a/{}", heroId, star, "/5.png"); }
std::string TextureManager::BossBigImgPath(int heroId, int star) const { return Look("a/B{}", heroId, star, "/1.png"); }
// The numbering differs from that of heroes: a boss has its small picture in 5.png, where a hero
// has the gate icon.
std::string TextureManager::BossControlImgPath(int heroId, int star) const {
  return Look("a/B{}", heroId, star, "/5.png");
}
std::string TextureManager::GodPetBigImgPath(int petId, int star) const {
  return Look("gp/a/{}", petId, star, "/1.png");
}
std::string TextureManager::PetControlImgPath(int petId, int star) const {
  return Look("gp/a/{}", petId, star, "/3.png");
}
std::string TextureManager::PetSlotImgPath(int petId, int star) const { return Look("gp/a/{}", petId, star, "/4.png"); }
// The star is fixed at 1, so this picture stays the same however far the pet has risen.
std::string TextureManager::GodPet250ImgPath(int petId) const { return Look("gp/a/{}", petId, 1, "/250x250.png"); }
std::string TextureManager::GodPetSkillImgPath(int skillId) const { return Png("gp/s", skillId); }
std::string TextureManager::GodPetEquipImgPath(int equipId) const { return Png("gp/e", equipId); }

std::string TextureManager::UserBorderImgPath(int border) const { return Png("i/avatar", border); }
std::string TextureManager::UserPKRankImgPath(int border) const { return Png("i/pkrank", border); }
std::string TextureManager::HeroSupport(int gateId) const { return Png("m/s", gateId); }
std::string TextureManager::ClanIconPath(int iconId) const { return Png("b/i", iconId); }
std::string TextureManager::ClanVoCongIconPath(int iconId) const { return Png("b/v", iconId); }
std::string TextureManager::ClanBossPath(int bossId) const { return Png("b/ba", bossId); }
// The name goes into the path as it came. What keeps it inside the folder is the call of
// ResourceFiles::Path within Png, so a path for such a name must not be put together without it.
std::string TextureManager::EventImgPathKey(std::string_view fileName) const { return Png("e/k", fileName); }
std::string TextureManager::EventImgPathType(std::string_view fileName) const { return Png("e/t", fileName); }
std::string TextureManager::GlobalImg(std::string_view name) const { return Png("g", name); }

// A piece shows the same picture as the whole thing, and a hero always the look of star 1.
// Currencies, experience and everything of the god pets end in the default and give no text here;
// ShowItemImage deals with them before it asks for a path.
std::string TextureManager::ItemImgPath(GiftItemType type, int itemId) const {
  switch (type) {
    case GiftItemType::HeroPiece:
    case GiftItemType::Hero:
      return HeroControlImgPath(itemId);
    case GiftItemType::AccessoryPiece:
    case GiftItemType::Accessory:
      return Png("i/accessories", itemId);
    case GiftItemType::Equip:
      return Png("i/equipment", itemId);
    case GiftItemType::Item:
      return Png("i/item", itemId);
    case GiftItemType::Amulet:
      return Png("i/amulet", itemId);
    case GiftItemType::Gem:
      return Png("i/gem", itemId);
    default:
      return {};
  }
}

// Finds the type from the class of the item. The first cast that succeeds decides, so a class
// derived from another one in this chain would have to stand before it. A null item fails every
// cast and ends as None.
std::string TextureManager::ItemImgPath(const IBaseItem* item) const {
  const auto type = dynamic_cast<const EquipItem*>(item)            ? GiftItemType::Equip
                    : dynamic_cast<const OtherItem*>(item)          ? GiftItemType::Item
                    : dynamic_cast<const GemItem*>(item)            ? GiftItemType::Gem
                    : dynamic_cast<const AccessoryItem*>(item)      ? GiftItemType::Accessory
                    : dynamic_cast<const AccessoryItemPiece*>(item) ? GiftItemType::AccessoryPiece
                    : dynamic_cast<const AmuletItem*>(item)         ? GiftItemType::Amulet
                                                                    : GiftItemType::None;
  // None must be ruled out before the item is asked for its id, since the item may be null here.
  return type == GiftItemType::None ? std::string() : ItemImgPath(type, item->ItemIDInt());
}

std::string TextureManager::ItemImgPath(const GiftItem& item) const { return ItemImgPath(item.type, item.itemId); }

void TextureManager::ShowImage(Picture& texture, const std::string& filePath) const {
  ShowOr(texture, filePath, "undefine-item");
}
void TextureManager::ShowEventImg(Picture& texture, const std::string& filePath) const {
  ShowOr(texture, filePath, "sukiendefault");
}

// With an id alone the star is unknown, so the look of star 1 is shown. The overload that takes a
// character uses its own star.
void TextureManager::ShowHeroGridAvatar(Picture& texture, int heroId) const {
  ShowImage(texture, HeroControlImgPath(heroId));
}
void TextureManager::ShowHeroGridAvatar(Picture& texture, const BaseCharacter& hero) const {
  ShowImage(texture, HeroControlImgPath(hero.charID, hero.star));
}
void TextureManager::ShowBigHeroAvatar(Picture& texture, int heroId) const {
  ShowImage(texture, HeroBigImgPath(heroId));
}
void TextureManager::ShowBigHeroAvatar(Picture& texture, const BaseCharacter& hero) const {
  ShowImage(texture, HeroBigImgPath(hero.charID, hero.star));
}
void TextureManager::ShowBigBossAvatar(Picture& texture, const BaseCharacter& hero) const {
  ShowImage(texture, BossBigImgPath(hero.charID, hero.star));
}
void TextureManager::ShowPetGridAvatar(Picture& texture, int petId) const {
  ShowImage(texture, PetControlImgPath(petId));
}
void TextureManager::ShowBigGodPetAvatar(Picture& texture, int petId) const {
  ShowImage(texture, GodPetBigImgPath(petId, 1));
}
void TextureManager::Show250GodPetAvatar(Picture& texture, int petId) const {
  ShowImage(texture, GodPet250ImgPath(petId));
}
void TextureManager::ShowGodPetSkill(Picture& texture, int skillId) const {
  ShowImage(texture, GodPetSkillImgPath(skillId));
}
void TextureManager::ShowGodPetEquip(Picture& texture, int equipId) const {
  ShowImage(texture, GodPetEquipImgPath(equipId));
}
// The type for the whole accessory would do as well, as both lead to the same file.
void TextureManager::ShowAccessoryGridAvatar(Picture& texture, int accessoryId) const {
  ShowImage(texture, ItemImgPath(GiftItemType::AccessoryPiece, accessoryId));
}

// Takes out the types for which ItemImgPath has no text, and leaves the others to it. For
// currencies the id plays no part: Gold with id 0 shows the coin. A type that neither of the two
// knows, such as None, ends with an empty path and so with the placeholder.
void TextureManager::ShowItemImage(Picture& texture, GiftItemType type, int itemId) const {
  switch (type) {
    case GiftItemType::Silver:
      return texture.Show(BuiltIn("silver-item"));
    case GiftItemType::Food:
      return texture.Show(BuiltIn("food-item"));
    case GiftItemType::Gold:
      return texture.Show(BuiltIn("coin-item"));
    case GiftItemType::Heart:
      return texture.Show(BuiltIn("theluc-item"));
    case GiftItemType::Martial:
      return texture.Show(BuiltIn("hon-item"));
    case GiftItemType::Elite:
      return texture.Show(BuiltIn("tinhhoa-item"));
    // The id is ignored here as well, because the face is that of a fixed hero.
    case GiftItemType::EXP:
      return ShowHeroGridAvatar(texture, kHeroOfExperience);
    // Without these cases god pets would fall to the default and show the placeholder.
    case GiftItemType::GodPet:
    case GiftItemType::GodPetPiece:
      return ShowPetGridAvatar(texture, itemId);
    case GiftItemType::GodPetEquip:
      return ShowGodPetEquip(texture, itemId);
    default:
      return ShowImage(texture, ItemImgPath(type, itemId));
  }
}
// Goes by the path and not through the switch above. A null item gives an empty path and shows the
// placeholder.
void TextureManager::ShowItemImage(Picture& texture, const IBaseItem* item) const {
  ShowImage(texture, ItemImgPath(item));
}
// Goes through the switch, so a gift may also be a currency or a god pet.
void TextureManager::ShowItemImage(Picture& texture, const GiftItem& item) const {
  ShowItemImage(texture, item.type, item.itemId);
}

void TextureManager::ShowGlobalImg(Picture& texture, std::string_view name) const {
  ShowImage(texture, GlobalImg(name));
}
void TextureManager::ShowHeroSupport(Picture& texture, int gateId) const { ShowImage(texture, HeroSupport(gateId)); }
void TextureManager::ShowUserBorder(Picture& texture, int borderId) const {
  ShowImage(texture, UserBorderImgPath(borderId));
}
void TextureManager::ShowUserPKRank(Picture& texture, int borderId) const {
  ShowImage(texture, UserPKRankImgPath(borderId));
}

void TextureManager::FixMemoryTexture(Picture& texture) { texture.Clear(); }
