#include "resources/AssetBundleManager.h"

#include "engine/Files.h"
#include "engine/JsonNode.h"
#include "engine/MainQueue.h"
#include "engine/Puppet.h"
#include "engine/Utf8.h"
#include "resources/ResourceFiles.h"

using Kind = ModelId::Kind;

std::string ModelId::Key() const {
  const std::string number = star < 2 ? std::to_string(id) : fmt::format("{}_{}", id, star);
  switch (kind) {
    case Kind::Hero: return number;
    case Kind::GodPet: return "pe_" + number;
    case Kind::Boss: return fmt::format("bo_{}", id);
    case Kind::Effect: return FoldCase(name);
  }
  return {};
}

std::string ModelId::File() const {
  switch (kind) {
    case Kind::Hero: return ResourceFiles::Path(ResourceFiles::ByStar(fmt::format("h/{}", id), star));
    case Kind::GodPet: return ResourceFiles::Path(ResourceFiles::ByStar(fmt::format("gp/h/{}", id), star));
    case Kind::Boss: return ResourceFiles::Path(fmt::format("b/b/{}", id));
    case Kind::Effect: return ResourceFiles::Path("h/" + FoldCase(name));
  }
  return {};
}

AssetBundleManager& AssetBundleManager::Instance() {
  static AssetBundleManager manager;
  return manager;
}

AssetBundleManager::Model AssetBundleManager::Get(const ModelId& id) const {
  const std::string key = id.Key();
  if (const auto found = myteam.find(key); found != myteam.end()) return found->second;
  const auto found = items.find(key);
  return found == items.end() ? nullptr : found->second;
}

AssetBundleManager::Model AssetBundleManager::GetGameObject(std::string_view effect) const {
  return Get({Kind::Effect, 0, 1, std::string(effect)});
}

AssetBundleManager::Model AssetBundleManager::Open(const ModelId& id) const {
  const std::string file = id.File();
  return file.empty() || !Files::Exists(file) ? nullptr : PuppetModel::Load(file);
}

void AssetBundleManager::LoadHero(int heroId, int star, std::function<void()> callback, bool inMyTeam, bool isPet) {
  Load({isPet ? Kind::GodPet : Kind::Hero, heroId, star}, [callback = std::move(callback)](Model) { if (callback) callback(); }, inMyTeam);
}

void AssetBundleManager::Load(const ModelId& id, std::function<void(Model)> callback, bool inMyTeam) {
  if (Model model = Get(id)) {
    if (inMyTeam) myteam.emplace(id.Key(), model);
    callback(std::move(model));
    return;
  }
  waiting.push_back({id, std::move(callback), inMyTeam});
  Schedule();
}

void AssetBundleManager::RemoveMyHero(int heroId, int star) { myteam.erase(ModelId{Kind::Hero, heroId, star}.Key()); }

void AssetBundleManager::Begin() { loadQueue.clear(); }

void AssetBundleManager::AddFile(const ModelId& id) {
  const bool isNothing = id.kind == Kind::Effect ? id.name.empty() : id.id < 1;
  if (isNothing || myteam.contains(id.Key()) || std::ranges::find(loadQueue, id) != loadQueue.end()) return;
  loadQueue.push_back(id);
}

void AssetBundleManager::DoLoad() {
  // Fighters of the last battle go, those of this one stay.
  std::erase_if(items, [this](const auto& item) {
    return std::ranges::none_of(loadQueue, [&](const ModelId& id) { return id.Key() == item.first; });
  });
  for (const auto& [key, model] : myteam) AddEffects(*model);
  if (!loadQueue.empty()) Schedule();
}

void AssetBundleManager::AddEffects(const PuppetModel& model) {
  for (const JsonNode& effect : model.Config()["EffectList"].Items()) AddFile({Kind::Effect, 0, 1, effect.Text()});
}

void AssetBundleManager::Schedule() {
  if (std::exchange(isScheduled, true)) return;
  MainQueue::PostNextFrame(this, [this] { Next(); });
}

void AssetBundleManager::Next() {
  isScheduled = false;
  if (!waiting.empty()) {
    const ModelId id = waiting.front().id;
    const Model model = Open(id);
    // All who wait for the same file are told together, in the order in which they asked.
    std::vector<Waiting> told;
    for (Waiting& one : waiting) {
      if (one.id.File() == id.File()) told.push_back(std::move(one));
    }
    std::erase_if(waiting, [](const Waiting& one) { return !one.callback; });
    for (const Waiting& one : told) {
      if (model) (one.inMyTeam ? myteam : items).emplace(one.id.Key(), model);
      one.callback(model);
    }
  } else if (!loadQueue.empty()) {
    const ModelId id = loadQueue.front();
    if (!Get(id)) {
      if (const Model model = Open(id)) items.emplace(id.Key(), model);
    }
    if (const Model model = Get(id)) AddEffects(*model);
    std::erase(loadQueue, id);
  }
  if (!waiting.empty() || !loadQueue.empty()) Schedule();
}
