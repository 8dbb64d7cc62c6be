/*
 * Turns a tap on a mission into an open screen or a notice. GoTo makes its checks in a fixed order
 * (level, a missing scene, the choice of a hero, the guild) and the first that applies ends the
 * call. Whatever passes reaches OpenFeature, either directly or later from the callback of the
 * hero popup.
 */
#include "features/events/missions/MissionManager.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildUtil.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/missions/MissionModel.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/popups/SelectPopup.h"

namespace {

constexpr std::string_view kScenesOfOneHero[] = {"UpStar", "UpdateCharacter", "UpLevelCharacter",
                                                 "UpgradeLevelCharacter"};

void TellLevel(const MissionObject& mission) {
  using enum MissionType;
  // A type without an entry, such as CUOP, stays silent when the level is too low: nothing opens
  // and nothing is said.
  static const std::map<MissionType, std::string_view> notices = {{DAUTRUONG, "mission_block_pk"},
                                                                  {BOIDUONG, "mission_block_update"},
                                                                  {BOIDUONGCAOCAP, "mission_block_update"},
                                                                  {TAMBAO, "mission_block_activity"},
                                                                  {DAIHAICHIEN, "mission_block_activity"}};
  if (notices.contains(mission.type)) ShowNoticePopup(Text(notices.at(mission.type), mission.levelRequire));
}

void ChooseHeroFor(const std::string& scene) {
  // Asked before the popup opens, so that nobody picks a hero for a screen that then stays closed.
  if (const std::string notice = WhyClosed(scene); !notice.empty()) return ShowNoticePopup(notice);
  std::vector<ItemPtr> heroes = CharacterUtil::Instance().GetCharOrdered().items;
  // The experience card can be among the characters, but it can't be raised on these screens.
  std::erase_if(heroes, [](const ItemPtr& hero) { return hero->ItemIDInt() == kExpCardId; });
  SelectPopupData choice;
  choice.title = {Text("missions_choose_hero")};
  choice.items = {std::move(heroes)};
  // The scene is captured by value because the callback runs after this function has returned. An
  // item that isn't a BaseCharacter fails the cast and opens nothing.
  choice.callback = [scene](const ItemPtr& item, PopSelectType) {
    if (const auto hero = std::dynamic_pointer_cast<BaseCharacter>(item)) OpenFeature(scene, hero);
  };
  ScreenManager::Instance()->PopUp("SelectPopup", choice);
}

}  // namespace

void MissionManager::GoTo(const MissionObject& mission) {
  const BaseUser& user = BaseUser::Instance();
  const std::string& scene = mission.nameScene;
  if (user.level < mission.levelRequire) return TellLevel(mission);
  if (scene.empty()) return;
  if (std::ranges::count(kScenesOfOneHero, scene) > 0) return ChooseHeroFor(scene);
  if (scene == "BangHoiHome" && !GuildUtil::isJoinGuild()) return ShowAlertPopup("", Text("not_join_guild"));
  // KyNgoScene alone is told which view to show; the other scenes open with empty data.
  OpenFeature(scene, scene == "KyNgoScene" ? ScreenData(mission.typeViewInScene) : ScreenData());
}
