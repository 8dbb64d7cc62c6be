#pragma once
// From an id or a name to the picture that a screen shows. Pictures that aren't there show a placeholder.

#include <string>
#include <string_view>

enum class GiftItemType;
struct GiftItem;
class IBaseItem;

class TextureManager {
 public:
  static TextureManager& Instance();

  // Folders, by the highest star that has a look of its own.
  std::string HeroFNameByStar(int heroId, int star) const;
  std::string BossFNameByStar(int heroId, int star) const;
  std::string PetFNameByStar(int petId, int star) const;

  std::string HeroBigImgPath(int heroId, int star = 1) const;      // large portrait
  std::string HeroControlImgPath(int heroId, int star = 1) const;  // small avatar
  std::string HeroSlotImgPath(int heroId, int star = 1) const;     // in a formation
  std::string GateIconImgPath(int heroId, int star = 1) const;
  std::string BossBigImgPath(int heroId, int star) const;
  std::string BossControlImgPath(int heroId, int star) const;
  std::string GodPetBigImgPath(int petId, int star) const;
  std::string PetControlImgPath(int petId, int star = 1) const;
  std::string PetSlotImgPath(int petId, int star) const;
  std::string GodPet250ImgPath(int petId) const;
  std::string GodPetSkillImgPath(int skillId) const;
  std::string GodPetEquipImgPath(int equipId) const;

  std::string UserBorderImgPath(int border) const;
  std::string UserPKRankImgPath(int border) const;
  std::string HeroSupport(int gateId) const;
  std::string ClanIconPath(int iconId) const;
  std::string ClanVoCongIconPath(int iconId) const;
  std::string ClanBossPath(int bossId) const;
  // Names from the server: those that lead out of the folder give no text.
  std::string EventImgPathKey(std::string_view fileName) const;
  std::string EventImgPathType(std::string_view fileName) const;
  std::string GlobalImg(std::string_view name) const;

  // No text for what has no picture of its own.
  std::string ItemImgPath(GiftItemType type, int itemId) const;
  std::string ItemImgPath(const IBaseItem* item) const;
  std::string ItemImgPath(const GiftItem& item) const;
};
