/*
 * Turns the keys of features into items ready to be announced, and finds those that a rise in
 * level opens. A fixed table supplies text keys, image, scene and tutorial for the known keys, and
 * OfKey translates the texts when the item is made. OpenedBetween takes the opening levels from
 * BaseConfig and builds its items through OfKey.
 */
#include "features/tutorial/FeatureItem.h"

#include "engine/text/TextTable.h"
#include "features/tutorial/scripts/Scripts.h"
#include "model/tables/BaseConfig.h"

namespace {

struct Feature {
  std::string_view key;
  const char* name;
  // May stay null, as OfKey checks it. Image and scene default to "" instead, because they are
  // turned into std::string, which must not be built from null.
  const char* about = nullptr;
  const char* image = "";
  const char* scene = "";
  int tutoId = -1;
};

constexpr Feature kFeatures[] = {
    {"ACTIVITY", "tuto_activity", "tuto_activity_about", "F_HoatDong", "ActivityScene", ActivityTuto::kId},
    {"PK", "tuto_arena", "tuto_arena_about", "F_DauTruong", "PKScene", PKTuto::kId},
    {"STEALING", "tuto_robbery", "tuto_robbery_about", "F_Cuop", "PirateScene", RobTuto::kId},
    {"UPGRADE_CHARACTER", "tuto_cultivate", "tuto_cultivate_about", "F_BoiDuong", "UpdateCharacter", BoiDuongTuto::kId},
    {"UPGRADE_LEVEL_CHARACTER", "tuto_break", "tuto_break_about", "F_DotPha", "UpgradeLevelCharacter", DotPhaTuto::kId},
    {"UP_LEVEL_SKILL_CHARACTER", "tuto_skill", "tuto_skill_about", "F_KyNang", "UpSkillCharacter", KyNangTuto::kId},
    {"AMULETS", "tuto_amulets", "tuto_amulets_about", "F_PhuLinh", "Equipment", AmuletTuto::kId},
    {"GEMS", "tuto_gems", "tuto_gems_about", "F_KhamNgoc", "Equipment", GemTuto::kId},
    {"STRANGE_METTING_BEST_FAMOUS_BAR", "tuto_bar"},
    {"STRANGE_METTING_LUCKY_DICE", "tuto_dice"},
    {"FURNACE", "tuto_furnace"},
};

}  // namespace

FeatureItem FeatureItem::OfKey(std::string key, int level) {
  const Feature* known = std::ranges::find(kFeatures, key, &Feature::key);
  // An unknown key still gives a usable item, with the key as its name and no tutorial.
  if (known == std::end(kFeatures)) return {.key = key, .level = level, .name = key};
  const std::string about = known->about ? Text(known->about) : std::string();
  // The values are matched by position, so their order must follow the fields of FeatureItem.
  return {std::move(key), level, Text(known->name), about, known->image, known->scene, known->tutoId};
}

std::vector<FeatureItem> FeatureItem::OpenedBetween(int level, int nextLevel) {
  std::vector<FeatureItem> items;
  for (const auto& [key, opensAt] : BaseConfig::Instance().configLevelFeature) {
    // The lower bound is excluded and the upper included: from 10 to 12 gives what opens at 11 and
    // 12. A later call from 12 to 15 then repeats nothing.
    if (opensAt > level && opensAt <= nextLevel) items.push_back(OfKey(key, opensAt));
  }
  std::erase_if(items, [](const FeatureItem& item) { return item.tutoId < 0; });
  // Stable, so features of the same level keep the order in which the configuration lists them.
  std::ranges::stable_sort(items, {}, &FeatureItem::level);
  return items;
}
