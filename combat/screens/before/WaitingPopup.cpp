#include "combat/screens/before/WaitingPopup.h"

#include "combat/rules/PKMatchItem.h"
#include "combat/rules/RecModel.h"
#include "combat/rules/SlotItem.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/AssetBundleManager.h"

namespace {

std::vector<std::shared_ptr<TeamItem>> TeamsOf(const RecModel& record) {
  if (const auto replay = record.PKMatch()) return {replay->myTeam, replay->enemy};
  std::vector teams = record.Match()->enemys;
  teams.insert(teams.begin(), record.Match()->myTeam);
  return teams;
}

void AddFighters(AssetBundleManager& bundles, const TeamItem& team) {
  for (const auto& fighter : team.slots) {
    const BaseCharacter& hero = *fighter->info;
    if (fighter->IsBoss()) bundles.AddFile(GOLoaderBoss(hero.charID));
    else bundles.AddFile(GOLoaderHero(hero.charID, hero.star, hero.isGodPet));
  }
}

}  // namespace

void WaitingPopup::OnSet(const ScreenData& data) {
  const auto done = [self = Ref<WaitingPopup>(this)](const std::string& failure) {
    if (!self) return;
    if (failure.empty()) self->Run(self->Preload());
    else self->Leave(failure);
  };
  if (!LoadData(data, done)) Leave();
}

void WaitingPopup::Leave(const std::string& failure) {
  ScreenManager::Instance()->CloseScene(SceneName(), false, [failure] {
    if (!failure.empty()) ShowAlert("", failure);
  });
}

Routine WaitingPopup::Preload() {
  const RecModel& record = RecModel::Instance();
  const std::string ground =
      Files::Asset(fmt::format("resources/CombatBG/{}.png", record.PKMatch() ? GetRandomComBgPK() : GetRandomComBg()));
  Texture::Prefetch(ground);

  AssetBundleManager& bundles = AssetBundleManager::Instance();
  bundles.Begin();
  for (const auto& team : TeamsOf(record)) AddFighters(bundles, *team);
  bundles.DoLoad();
  co_await Until([&bundles] { return bundles.IsAllLoad(); });

  if (auto texture = Texture::Load(ground); !texture->isPlaceholder) bundles.combatBackground = std::move(texture);
  else LogWarning("Cannot load background");
  Leave();
}
