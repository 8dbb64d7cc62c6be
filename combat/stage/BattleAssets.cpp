/*
 * Gathers the models of all teams into one bundle load, unpacks the ground's picture beside it and
 * lets the caller go on when both are there. The results stay in the shared AssetBundleManager,
 * where ModelOf later finds them, so fighters must be loaded before their models are asked for.
 */
#include "combat/stage/BattleAssets.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "combat/stage/Stage.h"
#include "core/ScreenManager.h"
#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/AssetBundleManager.h"

namespace {

constexpr const char* kSounds[] = {"sfx_action", "sfx_buff", "sfx_saint1", "sfx_slash1", "sfx_water1", "crit", "miss",
                                   "heal",       "skill",    "hit1",       "hit2",       "swipe",      "coin", "star"};

std::string PathOf(std::string_view ground) { return Files::Asset(fmt::format("resources/CombatBG/{}.png", ground)); }

void AddFighters(AssetBundleManager& bundles, const TeamItem& team) {
  for (const auto& fighter : team.slots) {
    const BaseCharacter& hero = *fighter->info;
    if (fighter->IsBoss()) bundles.AddFile(GOLoaderBoss(hero.charID));
    else bundles.AddFile(GOLoaderHero(hero.charID, hero.star, hero.isGodPet));
  }
}

}  // namespace

// The parameters are taken by value because the routine is suspended while it loads, and the
// caller's own objects may be gone by then.
Routine LoadBattleAssets(std::vector<std::shared_ptr<TeamItem>> teams, std::string ground) {
  std::shared_ptr<Texture> picture;  // unpacked while the fighters load
  // With an empty ground this loads nothing, and the wait below depends on the bundles alone.
  const auto isGroundThere = Texture::Follow([&] {
    if (!ground.empty()) picture = Texture::Load(PathOf(ground));
  });

  AssetBundleManager& bundles = AssetBundleManager::Instance();
  bundles.Begin();
  for (const auto& team : teams) AddFighters(bundles, *team);
  // The order matters: Begin opens the list, AddFighters fills it, and DoLoad starts on what was
  // added.
  bundles.DoLoad();
  // The mixer reads a sound when it is first played.
  for (const char* sound : kSounds) Audio::Play(sound, &bundles, 0);
  // The sounds were started only to be read, so they are stopped in the same call.
  Audio::StopSoundsOf(&bundles);
  co_await Until([&] { return bundles.IsAllLoad() && isGroundThere(); });
  // This asks for the same path again, while `picture` still holds the texture.
  if (!ground.empty()) LoadBattleGround(ground);
}

void LoadBattleGround(std::string_view ground) {
  auto texture = Texture::Load(PathOf(ground));
  // A failed load leaves the former picture and its name in place, so that the two still belong
  // together.
  if (texture->isPlaceholder) return LogWarning("Cannot load background");
  AssetBundleManager& bundles = AssetBundleManager::Instance();
  bundles.combatBackground = std::move(texture);
  bundles.combatBackgroundName = ground;
}

Routine LoadUnderOverlay(Stage& stage, std::vector<std::shared_ptr<TeamItem>> teams, std::string ground) {
  ScreenManager& screens = *ScreenManager::Instance();
  const int loading = screens.ShowLoading(&stage);
  // The stage stays transparent until everything is loaded, and then fades in as the overlay goes.
  stage.GetObject().alpha = 0;
  co_await LoadBattleAssets(std::move(teams), std::move(ground));
  stage.ShowBackground();
  FadeTo(stage.GetObject(), 1, 0.3f);
  screens.HideLoading(loading);
}

std::shared_ptr<const PuppetModel> ModelOf(const SlotItem& fighter) {
  if (!fighter.info) return nullptr;
  const AssetBundleManager& bundles = AssetBundleManager::Instance();
  const BaseCharacter& hero = *fighter.info;
  // Bosses are told apart first, as in AddFighters, so that the lookup follows the same choice as
  // the load. A boss has no star in its key.
  if (fighter.IsBoss()) return bundles.GetBossObject(hero.charID);
  return hero.isGodPet ? bundles.GetPetObject(hero.charID, hero.star) : bundles.GetHeroObject(hero.charID, hero.star);
}
