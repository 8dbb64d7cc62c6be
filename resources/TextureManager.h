#pragma once
// From an id or a name to the picture that a screen shows. Pictures that aren't there show a placeholder.

#include <string>
#include <string_view>

class BaseCharacter;
enum class GiftItemType;
struct GiftItem;
class IBaseItem;
class Picture;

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

  // A missing picture shows a placeholder; events have one of their own.
  void ShowImage(Picture& texture, const std::string& filePath) const;
  void ShowEventImg(Picture& texture, const std::string& filePath) const;

  void ShowHeroGridAvatar(Picture& texture, int heroId) const;
  void ShowHeroGridAvatar(Picture& texture, const BaseCharacter& hero) const;
  void ShowBigHeroAvatar(Picture& texture, int heroId) const;
  void ShowBigHeroAvatar(Picture& texture, const BaseCharacter& hero) const;
  void ShowBigBossAvatar(Picture& texture, const BaseCharacter& hero) const;
  void ShowPetGridAvatar(Picture& texture, int petId) const;
  void ShowBigGodPetAvatar(Picture& texture, int petId) const;
  void Show250GodPetAvatar(Picture& texture, int petId) const;
  void ShowGodPetSkill(Picture& texture, int skillId) const;
  void ShowGodPetEquip(Picture& texture, int equipId) const;
  void ShowAccessoryGridAvatar(Picture& texture, int accessoryId) const;
  void ShowItemImage(Picture& texture, GiftItemType type, int itemId) const;  // currencies too
  void ShowItemImage(Picture& texture, const IBaseItem* item) const;
  void ShowItemImage(Picture& texture, const GiftItem& item) const;
  void ShowGlobalImg(Picture& texture, std::string_view name) const;
  void ShowHeroSupport(Picture& texture, int gateId) const;
  void ShowUserBorder(Picture& texture, int borderId) const;
  void ShowUserPKRank(Picture& texture, int borderId) const;

  // Empties the widget and lets go of its picture.
  static void FixMemoryTexture(Picture& texture);
};
