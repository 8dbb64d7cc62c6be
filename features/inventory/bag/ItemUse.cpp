/*
 * Decides whether an entry can be used or composed, and opens the screen where it is spent. HasUse
 * and GoToUse read the same table, so the button "use" and its destination stay in step. GoToUse
 * first sends off whatever isn't of ItemType::Item, then checks level and guild, and at the end
 * opens the scene directly or after the choice of a hero.
 */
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

// Levels and switches of these scenes stand in the table of resources/ShortCut.cpp.
struct Use {
  ItemTypeOther kind;
  const char* scene;
  const char* heroChoice = nullptr;  // The title of the list of heroes, where one has to be chosen.
  const char* tooEarly = nullptr;    // The alert for a player who is below the scene's level.
};
// A kind without a row gets no button "use", apart from JSONVALUE, which HasUse accepts separately
// and InventoryDetail handles without a scene. The search takes the first row of a kind, while
// several kinds may share a scene.
constexpr Use uses[] = {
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

// Equipment opens at its own position. Of the rest, gems get the gem view and everything else the
// amulet view.
EquipSceneEnterData PlaceOf(const BaseItem& item) {
  if (const auto* equipment = dynamic_cast<const EquipItem*>(&item))
    return {.EquipPos = static_cast<int>(equipment->pos)};
  return {.Type = item.type_items == ItemType::Gem ? EquipSceneEnterType::GemUI : EquipSceneEnterType::AmuletUI};
}

// Off adds the scene directly and so bypasses OpenFeature. Only the choice of a hero comes through
// here; the other ways in GoToUse call OpenFeature whatever the check says.
void Enter(const char* scene, ScreenData data, LevelCheck check) {
  if (check == LevelCheck::On) return OpenFeature(scene, std::move(data));
  ScreenManager::Instance()->AddScreen(scene, std::move(data));
}

void ChooseHeroFor(const Use& use, LevelCheck check) {
  // Holding use by reference is sound because it refers to a row of the static table, which
  // outlives the popup.
  const auto chosen = [&use, check](const ItemPtr& hero, PopSelectType) {
    Enter(use.scene, std::static_pointer_cast<BaseCharacter>(hero), check);
  };
  // This is a copy, so removing the kExpCardId entries from the choice doesn't change the player's
  // own list.
  std::vector<ItemPtr> heroes = CharacterUtil::Instance().GetCharOrdered().items;
  std::erase_if(heroes, [](const ItemPtr& hero) { return hero->ItemIDInt() == kExpCardId; });
  ScreenManager::Instance()->PopUp(
      "SelectPopup", SelectPopupData{.title = {Text(use.heroChoice)}, .items = {heroes}, .callback = chosen});
}

}  // namespace

bool HasUse(ItemTypeOther kind) {
  return kind == JSONVALUE || std::ranges::find(uses, kind, &Use::kind) != std::end(uses);
}

bool IsReadyNow(const IBaseItem& entry) {
  const DataManager& tables = DataManager::Instance();
  // Answers for every OtherItem, so a key, for example, is not ready, whatever its quantity.
  if (const auto* item = dynamic_cast<const OtherItem*>(&entry)) return item->typeOther == JSONVALUE;
  if (const auto* gem = dynamic_cast<const GemItem*>(&entry)) {
    return gem->quantity >= GemItem::kGemsToCompose && !tables.IsGemMaxCompose(gem->type, gem->pos);
  }
  if (const auto* piece = dynamic_cast<const CharacterPiece*>(&entry)) {
    // Enough pieces don't count as ready when HeroToRaise finds a hero, since the panel then
    // offers stars instead of composing.
    return piece->quantity >= piece->require_quantity && !BagService::HeroToRaise(piece->charID);
  }
  // Any remaining class gives a null piece, hence a null treasure and false.
  const auto* piece = dynamic_cast<const AccessoryItemPiece*>(&entry);
  const AccessoryItem* treasure = piece ? tables.GetAccessoryById(piece->acessID) : nullptr;
  return treasure && piece->quantity >= treasure->requirePieces;
}

void GoToUse(const BaseItem& item, ItemTypeOther kind, LevelCheck check) {
  // Decided by the item's type before kind is looked at, because UseOf gives None for these
  // entries.
  if (item.type_items != ItemType::Item) return OpenFeature("Equipment", PlaceOf(item));
  const Use* use = std::ranges::find(uses, kind, &Use::kind);
  if (use == std::end(uses)) return;
  // The alert names this level, not the number in its text key, so the text follows the table if
  // the level changes.
  const int level = FeatureLevel(use->scene);
  if (check == LevelCheck::On && use->tooEarly && BaseUser::Instance().level < level)
    return ShowAlertPopup("", Text(use->tooEarly, item.name, level));
  if (kind == DOITENBANGHOI && !GuildUtil::isJoinGuild()) {
    return ShowAlertPopup("", Text("need_join_guild", item.name));
  }
  // These three kinds share a scene and have to tell it which part to open.
  if (kind == CHIAVANG || kind == CHIABAC || kind == CHIADONG)
    return OpenFeature(use->scene, KyNgoSceneEnterData{KyNgoEnterEnum::MoRuong});
  use->heroChoice ? ChooseHeroFor(*use, check) : OpenFeature(use->scene);
}
