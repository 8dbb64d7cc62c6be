#include "resources/TextureManager.h"

#include "model/AccessoryItem.h"
#include "model/AmuletItem.h"
#include "model/EquipItem.h"
#include "model/GemItem.h"
#include "model/GiftItem.h"
#include "model/OtherItem.h"
#include "resources/ResourceFiles.h"

namespace {

std::string Look(const char* base, int id, int star, const char* file = "") {
  return ResourceFiles::Path(ResourceFiles::ByStar(fmt::format(fmt::runtime(base), id), star) + file);
}

template <class Name>
std::string Png(const char* folder, const Name& name) {
  return ResourceFiles::Path(fmt::format("{}/{}.png", folder, name));
}

}  // namespace

TextureManager& TextureManager::Instance() {
  static TextureManager manager;
  return manager;
}

std::string TextureManager::HeroFNameByStar(int heroId, int star) const { return Look("a/{}", heroId, star); }
std::string TextureManager::BossFNameByStar(int heroId, int star) const { return Look("a/B{}", heroId, star); }
std::string TextureManager::PetFNameByStar(int petId, int star) const { return Look("gp/a/{}", petId, star); }

std::string TextureManager::HeroBigImgPath(int heroId, int star) const { return Look("a/{}", heroId, star, "/1.png"); }
std::string TextureManager::HeroControlImgPath(int heroId, int star) const {
  return Look("a/{}", heroId, star, "/3.png");
}
std::string TextureManager::HeroSlotImgPath(int heroId, int star) const { return Look("a/{}", heroId, star, "/4.png"); }
std::string TextureManager::GateIconImgPath(int heroId, int star) const { return Look("a/{}", heroId, star, "/5.png"); }
std::string TextureManager::BossBigImgPath(int heroId, int star) const { return Look("a/B{}", heroId, star, "/1.png"); }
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
std::string TextureManager::GodPet250ImgPath(int petId) const { return Look("gp/a/{}", petId, 1, "/250x250.png"); }
std::string TextureManager::GodPetSkillImgPath(int skillId) const { return Png("gp/s", skillId); }
std::string TextureManager::GodPetEquipImgPath(int equipId) const { return Png("gp/e", equipId); }

std::string TextureManager::UserBorderImgPath(int border) const { return Png("i/avatar", border); }
std::string TextureManager::UserPKRankImgPath(int border) const { return Png("i/pkrank", border); }
std::string TextureManager::HeroSupport(int gateId) const { return Png("m/s", gateId); }
std::string TextureManager::ClanIconPath(int iconId) const { return Png("b/i", iconId); }
std::string TextureManager::ClanVoCongIconPath(int iconId) const { return Png("b/v", iconId); }
std::string TextureManager::ClanBossPath(int bossId) const { return Png("b/ba", bossId); }
std::string TextureManager::EventImgPathKey(std::string_view fileName) const { return Png("e/k", fileName); }
std::string TextureManager::EventImgPathType(std::string_view fileName) const { return Png("e/t", fileName); }
std::string TextureManager::GlobalImg(std::string_view name) const { return Png("g", name); }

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

std::string TextureManager::ItemImgPath(const IBaseItem* item) const {
  const auto type = dynamic_cast<const EquipItem*>(item)            ? GiftItemType::Equip
                    : dynamic_cast<const OtherItem*>(item)          ? GiftItemType::Item
                    : dynamic_cast<const GemItem*>(item)            ? GiftItemType::Gem
                    : dynamic_cast<const AccessoryItem*>(item)      ? GiftItemType::Accessory
                    : dynamic_cast<const AccessoryItemPiece*>(item) ? GiftItemType::AccessoryPiece
                    : dynamic_cast<const AmuletItem*>(item)         ? GiftItemType::Amulet
                                                                    : GiftItemType::None;
  return type == GiftItemType::None ? std::string() : ItemImgPath(type, item->ItemIDInt());
}

std::string TextureManager::ItemImgPath(const GiftItem& item) const { return ItemImgPath(item.type, item.itemId); }
