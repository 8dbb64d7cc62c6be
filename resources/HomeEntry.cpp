/*
 * Leads the player home and tells features when they have arrived. Open loads the menu and then a
 * scene, while Arrive runs the refreshes that AtArrival has collected. That list is never emptied,
 * so each arrival runs them again, in the order of their registration.
 */
#include "resources/HomeEntry.h"

#include "core/ScreenManager.h"
#include "engine/Guarded.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "resources/AssetBundleManager.h"

namespace {

auto& Refreshes() {
  // Made at first use, because features register while the static variables of other files are
  // being set up, in no fixed order.
  static std::vector<std::function<void()>> refreshes;
  return refreshes;
}

}  // namespace

bool HomeEntry::AtArrival(std::function<void()> refresh) {
  Refreshes().push_back(std::move(refresh));
  // The value only lets the initialiser of a constant make this call.
  return true;
}

void HomeEntry::Arrive() {
  for (const auto& refresh : Refreshes()) Guarded("a refresh at home", refresh);
}

void HomeEntry::ReadCrewAhead() {
  for (const auto& member : BaseUser::Instance().myteam.items) {
    const auto hero = std::dynamic_pointer_cast<BaseCharacter>(member);
    if (hero) AssetBundleManager::Instance().LoadHero(hero->charID, hero->star, {}, false, false);
  }
}

// The guided battle moves the guide on when it ends.
bool HomeEntry::HasBeenHome() {
  const BaseUser& user = BaseUser::Instance();
  return user.stepIndexServer > 0 || user.level > 1;
}

void HomeEntry::Open() {
  ScreenManager* manager = ScreenManager::Instance();
  manager->LoadMenu("MenuScene");
  // Emptied as it is read, so that the next Open leads to the real home screen.
  const std::string other = std::exchange(FakeHomeScene, {});
  manager->Screen(other.empty() ? manager->m_HomeSceneName : other);
}
