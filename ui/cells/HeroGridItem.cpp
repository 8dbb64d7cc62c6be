/*
 * Draws a hero or pet and the many switches of its cell. SetData holds the hero and draws the
 * portrait and order number; the switches then read the held hero, and those that change the plate
 * end in Arrange. Arrange looks at which labels and marks are active, so each switch sets its
 * object first. The order number is stored on the hero, which lets a refilled cell show it again.
 */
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
  // An unknown id gives an empty item, which SetData takes as no hero.
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(json["id"].Int());
  item = hero ? hero->Clone() : nullptr;
}

void CellIBaseItem::ParseDataAcces(const JsonNode& json) {
  type = json["marked"].Int();
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(json["id"].Int());
  // A copy, so that a selection marked on it doesn't reach the table's own treasure.
  item = treasure ? std::make_shared<AccessoryItem>(*treasure) : nullptr;
}

// Null both when nothing is held and when the held thing is no hero; the switches rely on this.
BaseCharacter* HeroGridItem::Hero() const { return dynamic_cast<BaseCharacter*>(shown.get()); }

void HeroGridItem::SetData(const ItemPtr& data) {
  Hold(data);
  const BaseCharacter* hero = Hero();
  // A thing of another kind is let go again, so later switches find no hero.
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

// The plate holds the name, and below it a line with the level and one mark at most. It is as high as they need.
void HeroGridItem::Arrange() {
  // Heights are measured from the cell's middle, upwards. With name and level there are 2 lines,
  // so the bottom is -33 - 36 - 6 = -75 and the plate is 150 high around 0. With a level alone the
  // bottom is -57, the height 132 and the middle 9.
  constexpr float kLevelBesideMark = -29, kMarkBesideLevel = 22, kTop = 75, kFrameBottom = -33, kLine = 18, kEdge = 6,
                  kWidthOfName = 104.8f;
  const bool hasName = nameLabel->GetObject().IsActive(), hasLevel = level->GetObject().IsActive();
  const bool hasMark = teamBox->IsActive() || maxLevel->IsActive() || warning->IsActive();
  level->GetObject().position.x = hasMark ? kLevelBesideMark : 0;
  for (const Ref<Object>& mark : {teamBox, maxLevel}) mark->position.x = hasLevel ? kMarkBesideLevel : 0;

  // A name that has the plate to itself may take two lines.
  const int lines = hasName ? 2 : hasLevel || hasMark ? 1 : 0, linesOfName = hasLevel || hasMark ? 1 : 2;
  const float bottom = kFrameBottom - kLine * static_cast<float>(lines) - (lines > 0 ? kEdge : 0);
  nameLabel->fit = linesOfName > 1 ? TextFit::Wrap : TextFit::Shrink;
  // The vertical scale is the reference, as the loop below changes only the horizontal one.
  // Repeated calls therefore don't narrow the name further and further.
  const float nameScale = nameLabel->GetObject().scale.y;
  nameLabel->size.y = kLine * static_cast<float>(linesOfName) / nameScale;
  // The letters are slightly narrow, and narrower for the longest names with a "+1" behind them.
  for (const float narrow : {0.94f, 0.86f, 0.8f}) {
    // The box grows as the letters shrink, so the name keeps a drawn width of 104.8. The first
    // step at which nothing is cut wins; the last one stays even if the name is still cut. This
    // measures the present text, so the text must be set before Arrange.
    nameLabel->GetObject().scale.x = nameScale * narrow;
    nameLabel->size.x = kWidthOfName / nameScale / narrow;
    if (!nameLabel->IsCut()) break;
  }
  nameLabel->GetObject().position.y = kFrameBottom - 3 - kLine * static_cast<float>(linesOfName) / 2;
  status->position.y = bottom + kEdge / 2 + kLine / 2;

  plate->GetObject().SetActive(lines > 0);
  for (const auto& [image, rim] : {std::pair{plate, 0.0f}, {ring, 2.0f}}) {
    // The rim widens the ring by 2 at top and bottom around the same middle. Without any line the
    // plate is hidden, and the ring is 112 high.
    image->size.y = kTop - bottom + 2 * rim;
    image->GetObject().position.y = (kTop + bottom) / 2;
  }
}

void HeroGridItem::EnableNature(bool enable) {
  nature->GetObject().SetActive(enable && Hero());
  if (enable && Hero()) nature->SetSprite(GetNatureIcon(Hero()->nature));
}

void HeroGridItem::EnableStars(bool enable) {
  stars->GetObject().SetActive(enable && Hero());
  if (enable && Hero()) stars->SetStar(Hero()->star, Hero()->maxStar);
}

void HeroGridItem::ShowLevel(bool enable, int BaseCharacter::*number) {
  // The text is built even when the label is switched off, hence the second test for a hero.
  Switch(level, enable && Hero(), Hero() ? fmt::format("Lv.{}", Hero()->*number) : "");
  Arrange();
}
void HeroGridItem::EnableLevel(bool enable) { ShowLevel(enable, &BaseCharacter::level); }
void HeroGridItem::EnableLevelUpgrade(bool enable) { ShowLevel(enable, &BaseCharacter::levelUpgrade); }
void HeroGridItem::EnableLevelSkill(bool enable) { ShowLevel(enable, &BaseCharacter::levelSkill); }

void HeroGridItem::EnableMaxLevel(bool enable) {
  maxLevel->SetActive(enable);
  Arrange();
}
void HeroGridItem::EnableWarning(bool enable) {
  warning->SetActive(enable);
  Arrange();
}
void HeroGridItem::EnableMaxStar(bool enable) { maxStar->SetActive(enable); }

void HeroGridItem::EnableTeamLabel(bool enable) {
  const BaseCharacter* hero = Hero();
  const BaseUser& user = BaseUser::Instance();
  const auto isIn = [&](const CollectionModel& heroes) {
    return enable && hero && hero->teamPos >= 0 && CharacterUtil::CharExistInCollection(heroes, *hero, true);
  };
  // The player's own team goes before the supporting one. Without a key the box is hidden and its
  // old text stays.
  const char* key = isIn(user.myteam) ? "ui_team" : isIn(user.supportteam) ? "ui_tro" : nullptr;
  teamBox->SetActive(key);
  if (key) team->SetText(Text(key));
  Arrange();
}

void HeroGridItem::EnableCountNumber(bool enable) { order->SetActive(enable); }

void HeroGridItem::SetOrderNumber(int num) {
  // Written back to the hero, since SetData reads it from there when the cell is filled again.
  if (Hero()) Hero()->heroNumber = num;
  order->SetActive(num != 0);
  tick->SetActive(num == 0);  // both have the same corner
  if (num != 0) numberLabel->SetText(std::to_string(num));
}
