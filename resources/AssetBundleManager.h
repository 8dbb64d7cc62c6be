#pragma once
// Models of heroes, beasts, bosses and effects: loaded from their bundles one a frame, and shared by all who show them.
//
// The player's own team stays until RemoveMyHero; everything else is dropped when the next battle loads its fighters.

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Ref.h"

class PuppetModel;
class Texture;

// What to load.
struct ModelId {
  enum class Kind { Hero, GodPet, Boss, Effect } kind = Kind::Hero;
  int id = 0;
  int star = 1;
  std::string name;  // of an effect
  std::string Key() const;   // "7_3", "pe_2", "bo_5", "fx_slash"
  std::string File() const;  // the bundle, with the look that fits the star
  bool operator==(const ModelId&) const = default;
};

class AssetBundleManager : public Referable {
 public:
  using Model = std::shared_ptr<const PuppetModel>;
  static AssetBundleManager& Instance();

  // What is loaded, or none.
  Model GetHeroObject(int heroId, int star) const { return Get({ModelId::Kind::Hero, heroId, star}); }
  Model GetPetObject(int petId, int star) const { return Get({ModelId::Kind::GodPet, petId, star}); }
  Model GetBossObject(int bossId) const { return Get({ModelId::Kind::Boss, bossId}); }
  Model GetGameObject(std::string_view effect) const;
  Model Get(const ModelId& id) const;

  // Calls back when it is there, or can't be: at once if it was loaded before.
  void LoadHero(int heroId, int star, std::function<void()> callback, bool inMyTeam, bool isPet);
  void Load(const ModelId& id, std::function<void(Model)> callback, bool inMyTeam = false);
  void RemoveMyHero(int heroId, int star);
  void ClearHeroCache() { items.clear(); }

  // Before a battle: Begin, AddFile for each fighter, DoLoad; then IsAllLoad tells when they and their effects are there.
  void Begin();
  void AddFile(const ModelId& id);
  void DoLoad();
  bool IsAllLoad() const { return loadQueue.empty(); }
  std::shared_ptr<Texture> combatBackground;

 private:
  struct Waiting {
    ModelId id;
    std::function<void(Model)> callback;
    bool inMyTeam;
  };
  void Next();       // one load of each kind of queue, then again in the next frame
  void Schedule();
  void AddEffects(const PuppetModel& model);
  Model Open(const ModelId& id) const;

  std::map<std::string, Model, std::less<>> myteam, items;
  std::vector<Waiting> waiting;
  std::vector<ModelId> loadQueue;
  bool isScheduled = false;
};
