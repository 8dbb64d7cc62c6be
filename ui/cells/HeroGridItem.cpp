#include "ui/cells/HeroGridItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(HeroGridItem);

void CellIBaseItem::ParseData(const JsonNode& json) {
  type = json["marked"].Int();
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(json["id"].Int());
  item = hero ? hero->Clone() : nullptr;
}

void CellIBaseItem::ParseDataAcces(const JsonNode& json) {
  type = json["marked"].Int();
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(json["id"].Int());
  item = treasure ? std::make_shared<AccessoryItem>(*treasure) : nullptr;
}

void HeroGridItem::Bind(Binder& b) {
  GridItem::Bind(b);
  b("nature", nature)("level", level)("team", team)("teamBox", teamBox)("numberLabel", numberLabel)("order", order);
  b("stars", stars)("maxLevel", maxLevel)("maxStar", maxStar)("myCharSprite", myCharSprite)("warning", warning);
}

BaseCharacter* HeroGridItem::Hero() const { return dynamic_cast<BaseCharacter*>(shown.get()); }

void HeroGridItem::SetData(const ItemPtr& data) {
  Hold(data);
  const BaseCharacter* hero = Hero();
  if (!hero) {
    shown = nullptr;
    return;
  }
  avatar->quality = hero->charColor();
  const TextureManager& pictures = TextureManager::Instance();
  if (hero->isGodPet) pictures.ShowPetGridAvatar(*avatar, hero->charID);
  else pictures.ShowHeroGridAvatar(*avatar, *hero);
  SetOrderNumber(hero->heroNumber);
}

void HeroGridItem::SetCellIBaseItemData(const CellIBaseItem& data) {
  cellIBaseItem = data;
  SetData(data.item);
}

std::string HeroGridItem::NameText() const { return Hero() ? Hero()->fullName() : std::string(); }

void HeroGridItem::EnableNature(bool enable) {
  nature->GetObject().SetActive(enable && Hero());
  if (enable && Hero()) nature->SetSprite(GetNatureIcon(Hero()->nature));
}

void HeroGridItem::EnableStars(bool enable) {
  stars->GetObject().SetActive(enable && Hero());
  if (enable && Hero()) stars->SetStar(Hero()->star, Hero()->maxStar);
}

void HeroGridItem::EnableLevel(bool enable) {
  Switch(level, enable && Hero(), Hero() ? fmt::format("Lv.{}", Hero()->level) : "");
}
void HeroGridItem::EnableLevelUpgrade(bool enable) {
  Switch(level, enable && Hero(), Hero() ? fmt::format("Lv.{}", Hero()->levelUpgrade) : "");
}
void HeroGridItem::EnableLevelSkill(bool enable) {
  Switch(level, enable && Hero(), Hero() ? fmt::format("Lv.{}", Hero()->levelSkill) : "");
}
void HeroGridItem::EnableMaxLevel(bool enable) { maxLevel->SetActive(enable); }
void HeroGridItem::EnableWarning(bool enable) { warning->SetActive(enable); }
void HeroGridItem::EnableMaxStar(bool enable) { maxStar->SetActive(enable); }

void HeroGridItem::EnableTeamLabel(bool enable) {
  const BaseCharacter* hero = Hero();
  if (!enable || !hero) return teamBox->SetActive(false);
  const BaseUser& user = BaseUser::Instance();
  const auto isIn = [&](const CollectionModel& heroes) {
    return hero->teamPos >= 0 && CharacterUtil::CharExistInCollection(heroes, *hero, true);
  };
  const char* key = isIn(user.myteam) ? "ui_team" : isIn(user.supportteam) ? "ui_tro" : nullptr;
  teamBox->SetActive(key);
  if (key) team->SetText(Text(key));
}

void HeroGridItem::EnableCountNumber(bool enable) { order->SetActive(enable); }

void HeroGridItem::SetOrderNumber(int num) {
  if (Hero()) Hero()->heroNumber = num;
  order->SetActive(num != 0);
  if (num != 0) numberLabel->SetText(std::to_string(num));
}
