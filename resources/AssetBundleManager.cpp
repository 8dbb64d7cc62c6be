/*
 * Reads model bundles a few at a time on the main queue and caches them by name in myteam and
 * items, which Find searches in turn. A screen's wish is answered at once from the cache or waits
 * in wishes until its bundle is read and its picture unpacked. A battle fills loadQueue through
 * AddFile, and DoLoad drops the items it doesn't need and has the rest read. Next drives both
 * queues, with unread wishes first, and schedules itself again while either holds something.
 */
#include "resources/AssetBundleManager.h"

#include "engine/Guarded.h"
#include "engine/JsonNode.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Puppet.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/text/Utf8.h"
#include "resources/ResourceFiles.h"

namespace {

// A model keeps the name of the star that was asked for, whichever look was found for it.
std::string StarName(std::string_view kind, int id, int star) {
  // Stars below 2 share the plain name: hero 7 is "7" with star 1 and "7_4" with star 4. The
  // prefixes of pets and bosses keep pet 1 ("pe_1") and boss 1 ("bo_1") apart from hero 1 in the
  // same maps.
  return star < 2 ? fmt::format("{}{}", kind, id) : fmt::format("{}{}_{}", kind, id, star);
}
std::string GetHeroStarId(int heroId, int star) { return StarName("", heroId, star); }
std::string GetPetStarId(int petId, int star) { return StarName("pe_", petId, star); }
std::string BossName(int bossId) { return fmt::format("bo_{}", bossId); }

AssetBundleManager::Model Open(const GOLoaderItem& loader) {
  const std::string& path = loader.filelPath;
  return !path.empty() && Files::Exists(path) ? PuppetModel::Load(path, loader.fillsScreen) : nullptr;
}

}  // namespace

GOLoaderHero::GOLoaderHero(int heroId, int star, bool isGodPet) {
  // Without a name AddFile ignores the loader, and without a path Open finds nothing, so an empty
  // place in a team does no harm.
  if (heroId < 1) return;
  name = isGodPet ? GetPetStarId(heroId, star) : GetHeroStarId(heroId, star);
  filelPath = ResourceFiles::Path(ResourceFiles::ByStar(fmt::format("{}/{}", isGodPet ? "gp/h" : "h", heroId), star));
}

GOLoaderBoss::GOLoaderBoss(int bossId) {
  name = BossName(bossId);
  filelPath = ResourceFiles::Path(fmt::format("b/b/{}", bossId));
}

GOLoaderEffect::GOLoaderEffect(std::string_view effect) {
  if (effect.empty()) return;
  // GetGameObject folds the name in the same way; otherwise an effect written in other case would
  // be cached but not found.
  name = FoldCase(effect);
  filelPath = ResourceFiles::Path("h/" + name);
}

AssetBundleManager& AssetBundleManager::Instance() {
  static AssetBundleManager manager;
  return manager;
}

AssetBundleManager::Model AssetBundleManager::Find(std::string_view name) const {
  for (const auto* models : {&myteam, &items}) {
    if (const auto found = models->find(name); found != models->end()) return found->second;
  }
  return nullptr;
}

AssetBundleManager::Model AssetBundleManager::GetHeroObject(int heroId, int star) const {
  return Find(GetHeroStarId(heroId, star));
}
AssetBundleManager::Model AssetBundleManager::GetPetObject(int petId, int star) const {
  return Find(GetPetStarId(petId, star));
}
AssetBundleManager::Model AssetBundleManager::GetBossObject(int bossId) const { return Find(BossName(bossId)); }
AssetBundleManager::Model AssetBundleManager::GetGameObject(std::string_view effect) const {
  return Find(FoldCase(effect));
}

void AssetBundleManager::LoadHero(int heroId, int star, std::function<void()> callback, bool inMyTeam, bool isPet) {
  // Only the base part is copied, which loses nothing: GOLoaderHero adds no fields of its own.
  GOLoaderItem loader = GOLoaderHero(heroId, star, isPet);
  loader.callback = [callback = std::move(callback)](const Model&) {
    if (callback) callback();
  };
  Load({std::move(loader), inMyTeam});
}

void AssetBundleManager::LoadGameObjectByLoader(GOLoaderItem loader) { Load({std::move(loader)}); }

void AssetBundleManager::Load(Wish wish) {
  if (const Model model = Find(wish.loader.name)) {
    // The model may so far be only in items, where ClearHeroCache or the next battle would drop
    // it; the entry in myteam keeps it.
    if (wish.inMyTeam) myteam.emplace(wish.loader.name, model);
    if (wish.loader.callback) wish.loader.callback(model);
    return;
  }
  wishes.push_back(std::move(wish));
  Schedule();
}

// Takes away only the team's entry. If the same name is in items as well, the model can still be
// found.
void AssetBundleManager::RemoveMyHero(int heroId, int star) { myteam.erase(GetHeroStarId(heroId, star)); }

// Empties the cache but not the queues: wishes still get their answer. Whoever holds a model keeps
// it through the shared pointer.
void AssetBundleManager::Clear() {
  myteam.clear();
  items.clear();
  combatBackground = nullptr;
  combatBackgroundName.clear();
}

void AssetBundleManager::AddFile(GOLoaderItem loader) {
  // A name found in items is queued all the same, because DoLoad keeps only those items whose
  // names are in loadQueue.
  if (loader.name.empty() || myteam.contains(loader.name)) return;
  if (std::ranges::find(loadQueue, loader.name, &GOLoaderItem::name) == loadQueue.end()) {
    loadQueue.push_back(std::move(loader));
  }
}

void AssetBundleManager::DoLoad() {
  for (const auto& [name, model] : myteam) AddEffects(*model);
  // Fighters who are still there from the last battle bring their effects; the queue grows meanwhile.
  for (size_t i = 0; i < loadQueue.size(); ++i) {
    // An index stays good where an iterator would not: AddEffects can append to loadQueue and so
    // move its storage. As the size is read each round, the effects added here have their turn
    // too.
    if (const Model model = Find(loadQueue[i].name)) AddEffects(*model);
  }
  // Has to come before the next step. Were the loaded ones taken out of loadQueue first, their
  // names would be missing here, and the models would be dropped just when the battle needs them.
  std::erase_if(items, [this](const auto& item) {
    return std::ranges::find(loadQueue, item.first, &GOLoaderItem::name) == loadQueue.end();
  });
  std::erase_if(loadQueue, [this](const GOLoaderItem& loader) { return Find(loader.name) != nullptr; });
  // Starts afresh with the models that stayed, the team's included, so IsAllLoad also waits for
  // their pictures.
  battlePictures.clear();
  for (const auto* models : {&myteam, &items}) {
    for (const auto& [name, model] : *models) WakeForBattle(*model);
  }
  if (!loadQueue.empty()) Schedule();
}

void AssetBundleManager::AddEffects(const PuppetModel& model) {
  for (const JsonNode& effect : model.Config()["EffectList"].Items()) AddFile(GOLoaderEffect(effect.Text()));
}

void AssetBundleManager::Schedule() {
  // The queued call owns the mark, so scheduled is alive exactly while that call waits, and no
  // second one is posted. If the main queue throws the call away unrun, the mark dies with it and
  // the next Schedule posts again.
  if (!scheduled.expired()) return;
  const auto mark = std::make_shared<bool>();
  scheduled = mark;
  MainQueue::PostNextFrame(this, [this, mark] { Next(); });
}

void AssetBundleManager::Next() {
  // The running call still owns the mark. Without this reset the Schedule at the end would take it
  // for a waiting call and post nothing, and loading would stop after one frame.
  scheduled.reset();
  // A wish has no canBeDrawn until its bundle was read, even if the reading failed. The battle's
  // queue moves only in frames in which no wish is unread.
  const auto unread = std::ranges::find_if(wishes, [](const Wish& wish) { return !wish.canBeDrawn; });
  if (unread != wishes.end()) Read(unread->loader);
  else ReadForBattle();
  while (!wishes.empty() && wishes.front().canBeDrawn && wishes.front().canBeDrawn()) {
    // A copy of the path, since Fulfil rearranges and erases the wishes it would otherwise point
    // into.
    Fulfil(std::string(wishes.front().loader.filelPath));
  }
  if (!wishes.empty() || !loadQueue.empty()) Schedule();
}

// The model's picture is unpacked on another thread, while the next bundles are read.
void AssetBundleManager::Read(GOLoaderItem loader) {
  const Model model = Open(loader);
  const auto canBeDrawn = Texture::Follow([&] {
    if (model) model->Atlas().Unpack();
  });
  // One reading serves all wishes for this file, also under different names, as when hero 7 looks
  // the same with stars 1 and 4. An earlier wish still waiting gets this model too, so Fulfil may
  // take the first one's for all.
  for (Wish& wish : wishes) {
    if (wish.loader.filelPath != loader.filelPath) continue;
    wish.model = model;
    wish.canBeDrawn = canBeDrawn;
  }
}

// All who wait for the same bundle are told together, in the order in which they asked.
void AssetBundleManager::Fulfil(const std::string& path) {
  const auto others = std::stable_partition(wishes.begin(), wishes.end(),
                                            [&](const Wish& wish) { return wish.loader.filelPath != path; });
  // Moved out of wishes before anyone is told, because a callback may ask for another model and so
  // change the vector.
  const std::vector<Wish> told(std::make_move_iterator(others), std::make_move_iterator(wishes.end()));
  wishes.erase(others, wishes.end());
  const Model& model = told.front().model;
  for (const Wish& wish : told) {
    // A bundle that couldn't be read leaves no entry, so a later wish tries the file again.
    if (model && !wish.loader.name.empty()) (wish.inMyTeam ? myteam : items).emplace(wish.loader.name, model);
    // One that fails doesn't keep the others waiting.
    if (wish.loader.callback) Guarded(wish.loader.name, [&] { wish.loader.callback(model); });
  }
}

void AssetBundleManager::ReadForBattle() {
  constexpr int kAFrame = 4;  // the player waits for a battle, and does nothing else meanwhile
  for (int read = 0; read < kAFrame && !loadQueue.empty(); ++read) {
    // A copy, because AddEffects may append to loadQueue and move its storage.
    const GOLoaderItem loader = loadQueue.front();
    if (const Model model = Open(loader)) {
      items.emplace(loader.name, model);
      AddEffects(*model);
      WakeForBattle(*model);
    }
    // Leaves the queue even if nothing could be opened; otherwise a missing bundle would keep
    // IsAllLoad false for good.
    loadQueue.erase(loadQueue.begin());
  }
}

void AssetBundleManager::WakeForBattle(const PuppetModel& model) {
  battlePictures.push_back(Texture::Follow([&] { model.Atlas().Unpack(); }));
}

bool AssetBundleManager::IsAllLoad() const {
  // An empty queue only means that the files were read; the pictures may still be unpacking. With
  // nothing queued and no pictures noted it is true at once.
  return loadQueue.empty() && std::ranges::all_of(battlePictures, [](const auto& canBeDrawn) { return canBeDrawn(); });
}
