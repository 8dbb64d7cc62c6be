#include "resources/HomeEntry.h"

#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "resources/AssetBundleManager.h"

namespace {

auto& Preparations() {
  static std::vector<HomeEntry::Preparation> preparations;
  return preparations;
}

auto& Refreshes() {
  static std::vector<std::function<void()>> refreshes;
  return refreshes;
}

void OpenHome() {
  ScreenManager* manager = ScreenManager::Instance();
  if (!manager) return;
  manager->HideLoading();
  const std::string other = std::exchange(HomeEntry::FakeHomeScene, {});
  manager->Screen(other.empty() ? manager->m_HomeSceneName : other);
}

}  // namespace

bool HomeEntry::Prepare(Preparation preparation) {
  Preparations().push_back(std::move(preparation));
  return true;
}

bool HomeEntry::AtArrival(std::function<void()> refresh) {
  Refreshes().push_back(std::move(refresh));
  return true;
}

void HomeEntry::Arrive() {
  for (const auto& refresh : Refreshes()) refresh();
}

void HomeEntry::ReadCrewAhead() {
  for (const auto& member : BaseUser::Instance().myteam.items) {
    const auto hero = std::dynamic_pointer_cast<BaseCharacter>(member);
    if (hero) AssetBundleManager::Instance().LoadHero(hero->charID, hero->star, {}, false, false);
  }
}

void HomeEntry::Open() {
  ScreenManager* manager = ScreenManager::Instance();
  manager->LoadMenu("MenuScene");
  manager->ShowLoading(1, 0, {}, 0);
  // One more than there are, so that the screen opens after the last of them, and also without any.
  const auto left = std::make_shared<size_t>(Preparations().size() + 1);
  const std::function<void()> done = InSession([left] {
    if (--*left == 0) OpenHome();
  });
  for (const Preparation& preparation : Preparations()) preparation(done);
  done();
}
