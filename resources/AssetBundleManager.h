#pragma once
// Models of heroes, beasts, bosses, effects, amulets and maps: read from their bundles, frame by frame, and shared by
// all who show them.
//
// The player's own team stays until RemoveMyHero; of the rest, a battle keeps what it needs and drops the others.

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Ref.h"

class PuppetModel;
class Texture;

// One bundle to load: by its file, or by what is in it.
struct GOLoaderItem {
  using Model = std::shared_ptr<const PuppetModel>;
  std::string filelPath;
  std::function<void(Model)> callback;  // gets none when there is no such bundle, or a damaged one
  // The key under which the model is cached. A model without a name is only handed to the callback.
  std::string name;
  bool fillsScreen = false;  // as a map does
};
struct GOLoaderHero : GOLoaderItem {
  GOLoaderHero(int heroId, int star, bool isGodPet = false);  // in the look that fits the star
};
struct GOLoaderBoss : GOLoaderItem {
  explicit GOLoaderBoss(int bossId);
};
struct GOLoaderEffect : GOLoaderItem {
  explicit GOLoaderEffect(std::string_view effect);
};

class AssetBundleManager : public Referable {
 public:
  using Model = GOLoaderItem::Model;
  static AssetBundleManager& Instance();

  // What is loaded, or none.
  Model GetHeroObject(int heroId, int star) const;
  Model GetPetObject(int petId, int star) const;
  Model GetBossObject(int bossId) const;
  Model GetGameObject(std::string_view effect) const;

  // Both call back when the model can be drawn or has failed to load. For a model that is loaded already, that is at
  // once.
  void LoadHero(int heroId, int star, std::function<void()> callback, bool inMyTeam, bool isPet);
  void LoadGameObjectByLoader(GOLoaderItem loader);
  void RemoveMyHero(int heroId, int star);
  void ClearHeroCache() { items.clear(); }
  // Drops all models, the team's too, and the ground of the last battle, after their files have changed.
  void Clear();

  // Before a battle: Begin, AddFile for each fighter, DoLoad; then IsAllLoad tells when they and their effects are
  // there.
  void Begin() { loadQueue.clear(); }
  void AddFile(GOLoaderItem loader);
  void DoLoad();
  bool IsAllLoad() const;
  std::shared_ptr<Texture> combatBackground;
  std::string combatBackgroundName;

 private:
  struct Wish {
    GOLoaderItem loader;
    bool inMyTeam = false;
    Model model;                       // none until its bundle is read
    std::function<bool()> canBeDrawn;  // empty until then
  };
  void Load(Wish wish);
  void Schedule();
  void Next();  // reads one bundle, or a few of a battle's
  void Read(GOLoaderItem loader);
  void Fulfil(const std::string& path);
  void ReadForBattle();
  void WakeForBattle(const PuppetModel& model);
  void AddEffects(const PuppetModel& model);
  Model Find(std::string_view name) const;

  std::map<std::string, Model, std::less<>> myteam, items;
  std::vector<Wish> wishes;  // of screens; they go before a battle's fighters
  std::vector<GOLoaderItem> loadQueue;
  std::vector<std::function<bool()>> battlePictures;  // each tells whether its picture can be drawn
  std::weak_ptr<bool> scheduled;                      // lives as long as the next call waits
};
