/*
 * Decides whether a scene is open to the player, and opens it in the way that suits it. The rules
 * stand in kWays, and each question starts with WayTo, which finds the scene's row. WhyClosed puts
 * the switch, the layout and the player's level together into one text, empty when nothing stands
 * in the way. OpenFeature shows that text as a notice or goes on to the ScreenManager.
 */
#include "resources/ShortCut.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Log.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"

namespace {

using Switches = ConfigFeatureGame;

// The rule for one scene. Some rows fill the fields by position, so their order must not change,
// and a new one belongs at the end.
struct Way {
  std::string_view scene;
  std::string_view levelKey;  // in the server's table of levels
  std::string_view notice;    // below that level, which is its {0}
  // Null where no switch applies; otherwise the scene is offered while the server's value is
  // anything but 0.
  int Switches::*isOffered = nullptr;
  int level = 0;        // where the server's table has none
  bool isRoot = false;  // takes the place of all screens
};

// A scene without a row is open to every player.
constexpr Way kWays[] = {
    {"ActivityScene", "ACTIVITY", "equip_notenoughlevel_activity"},

    {.scene = "Characters", .isRoot = true},
    {.scene = "RecruitScene", .isOffered = &Switches::recruitOn},
    {"UpdateCharacter", "UPGRADE_CHARACTER", "mission_block_update"},
    {"UpgradeLevelCharacter", "UPGRADE_LEVEL_CHARACTER", "mission_block_update"},
    {"UpSkillCharacter", "UP_LEVEL_SKILL_CHARACTER", "mission_block_update"},

    {"ListDauTruongScene", "PK", "equip_notenoughlevel_activity"},
    {"PKScene", "PK", "equip_notenoughlevel_pk"},
    {"PirateScene", "STEALING", "pirate_notify", &Switches::robItem},
    {.scene = "ListSVScene", .isOffered = &Switches::svs},
    {.scene = "BossTGScene", .isOffered = &Switches::globalBoss},

    {.scene = "BangHoiHome", .notice = "msg_cap_21_mo_bang_hoi", .level = 21},
    {.scene = "JoinGuild", .notice = "msg_cap_21_mo_bang_hoi", .level = 21},

    {"KyNgoScene", "STRANGE_METTING", "mission_block_update", &Switches::eventOn},
    {.scene = "ShopScene", .isOffered = &Switches::eventOn},
};

const Way& WayTo(std::string_view sceneName) {
  // Stands for scenes without a row: no switch, no level of its own, not a root. It is static
  // because a reference to it is returned.
  static constexpr Way open;
  // Only logged; the search goes on, and WhyClosed turns such a scene away with a notice.
  if (!Layout::Has(sceneName)) LogError("no scene is called '{}'", sceneName);
  const Way* way = std::ranges::find(kWays, sceneName, &Way::scene);
  return way != std::end(kWays) ? *way : open;
}

bool IsOffered(const Way& way) {
  return !way.isOffered || BaseConfig::Instance().configFeatureGame.*way.isOffered != 0;
}
// The higher level counts: with 21 in the row, 0 from the server gives 21 and 25 gives 25.
int LevelOf(const Way& way) { return std::max(way.level, BaseConfig::Instance().LevelFeatureByKey(way.levelKey)); }

}  // namespace

bool IsFeatureOffered(std::string_view sceneName) { return IsOffered(WayTo(sceneName)); }
int FeatureLevel(std::string_view sceneName) { return LevelOf(WayTo(sceneName)); }

std::string WhyClosed(std::string_view sceneName) {
  const Way& way = WayTo(sceneName);
  // A mission of the server may name a scene that the game doesn't have.
  if (!IsOffered(way) || !Layout::Has(sceneName)) return Text("home_not_offered");
  // Reaching the level is enough: where 21 is needed, a player at 21 gets no text, and one at 20
  // gets the notice with 21 in it.
  return BaseUser::Instance().level < LevelOf(way) ? Text(way.notice, LevelOf(way)) : std::string();
}

void OpenFeature(const std::string& sceneName, ScreenData data) {
  if (const std::string notice = WhyClosed(sceneName); !notice.empty()) return ShowNoticePopup(notice);
  ScreenManager& screens = *ScreenManager::Instance();
  // The layout's kind is asked first, so a popup never takes the place of other screens, whatever
  // its row says.
  if (Layout::Kind(sceneName) == "Popup") return screens.PopUp(sceneName, std::move(data));
  if (WayTo(sceneName).isRoot) return screens.Screen(sceneName, std::move(data));
  screens.AddScreen(sceneName, std::move(data));
}
