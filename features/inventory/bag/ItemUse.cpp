#include "features/inventory/bag/ItemUse.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "features/activities/hub/KyNgoSceneEnterData.h"
#include "features/equipment/EquipSceneEnterData.h"
#include "features/inventory/bag/BagService.h"
#include "model/guild/GuildUtil.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "resources/ShortCut.h"
#include "ui/popups/SelectPopup.h"

namespace {

using enum ItemTypeOther;

struct Way {
  ItemTypeOther kind;
  const char* scene;
  const char* heroChoice = nullptr;  // its title
  const char* tooEarly = nullptr;    // below the level of the scene, which ShortCut knows
};
constexpr Way ways[] = {
    {THANGCAPTRANGBI, "Equipment"},
    {CHIEUMO, "RecruitScene"},
    {TANGSAOVOHIEP, "UpStar", "select_character_up_star"},
    {BOIDUONG, "UpdateCharacter", "select_character_fostering", "using_with_lv_22"},
    {DOTPHA, "UpgradeLevelCharacter", "select_character_break", "using_with_lv_23"},
    {THANGCAPKYNANG, "UpSkillCharacter", "select_character_update_skill", "using_with_lv_25"},
    {DOITENTHANHVIEN, "DoiTenScene"},
    {DOITENBANGHOI, "BangHoiHome"},
    {CHIAVANG, "KyNgoScene"},
    {CHIABAC, "KyNgoScene"},
    {CHIADONG, "KyNgoScene"},
};

EquipSceneEnterData PlaceOf(const BaseItem& item) {
  if (const auto* equipment = dynamic_cast<const EquipItem*>(&item))
    return {.EquipPos = static_cast<int>(equipment->pos)};
  return {.Type = item.type_items == ItemType::Gem ? EquipSceneEnterType::GemUI : EquipSceneEnterType::AmuletUI};
}

void Enter(const char* scene, ScreenData data, Gates gates) {
  if (gates == Gates::Kept) return OpenFeature(scene, std::move(data));
  ScreenManager::Instance()->AddScreen(scene, std::move(data));
}

void ChooseHeroFor(const Way& way, Gates gates) {
  const auto chosen = [&way, gates](const ItemPtr& hero, PopSelectType) {
    Enter(way.scene, std::static_pointer_cast<BaseCharacter>(hero), gates);
  };
  std::vector<ItemPtr> heroes = CharacterUtil::Instance().GetCharOrdered().items;
  std::erase_if(heroes, [](const ItemPtr& hero) { return hero->ItemIDInt() == kExpCardId; });
  ScreenManager::Instance()->PopUp(
      "SelectPopup", SelectPopupData{.title = {Text(way.heroChoice)}, .items = {heroes}, .callback = chosen});
}

}  // namespace

bool HasUse(ItemTypeOther kind) {
  return kind == JSONVALUE || std::ranges::find(ways, kind, &Way::kind) != std::end(ways);
}

bool IsReadyNow(const IBaseItem& entry) {
  const DataManager& tables = DataManager::Instance();
  if (const auto* item = dynamic_cast<const OtherItem*>(&entry)) return item->typeOther == JSONVALUE;
  if (const auto* gem = dynamic_cast<const GemItem*>(&entry)) {
    return gem->quantity >= GemItem::kForNext && !tables.IsGemMaxCompose(gem->type, gem->pos);
  }
  if (const auto* piece = dynamic_cast<const CharacterPiece*>(&entry)) {
    return piece->quantity >= piece->require_quantity && !BagService::HeroToRaise(piece->charID);
  }
  const auto* piece = dynamic_cast<const AccessoryItemPiece*>(&entry);
  const AccessoryItem* treasure = piece ? tables.GetAccessoryById(piece->acessID) : nullptr;
  return treasure && piece->quantity >= treasure->requirePieces;
}

void GoToUse(const BaseItem& item, ItemTypeOther kind, Gates gates) {
  if (item.type_items != ItemType::Item) return OpenFeature("Equipment", PlaceOf(item));
  const Way* way = std::ranges::find(ways, kind, &Way::kind);
  if (way == std::end(ways)) return;
  const int level = FeatureLevel(way->scene);
  if (gates == Gates::Kept && way->tooEarly && BaseUser::Instance().level < level)
    return ShowAlert("", Text(way->tooEarly, item.name, level));
  if (kind == DOITENBANGHOI && !GuildUtil::isJoinGuild()) {
    return ShowAlert("", Text("need_join_guild", item.name));
  }
  if (kind == CHIAVANG || kind == CHIABAC || kind == CHIADONG)
    return OpenFeature(way->scene, KyNgoSceneEnterData{KyNgoEnterEnum::MoRuong});
  way->heroChoice ? ChooseHeroFor(*way, gates) : OpenFeature(way->scene);
}
