/*
 * Gives a poster and its observers one spelling to share, so that both meet at the same entry of
 * NotificationCenter's map. Names are matched there by their exact text, case included: one that
 * nobody listens to is dropped without a warning, and so a mistyped literal would go unnoticed
 * where a mistyped constant fails to compile. Two constants with equal text would be one
 * notification, so a new text has to differ from those below. Being views of literals, the
 * constants stay valid for the whole run, also in queued work.
 */
#pragma once
// Names of the notifications that several features share. Any other non-empty name may be posted too. Many of these are
// only reserved: a store tells its screens by a signal (engine/scene/Watch.h). core/README.md lists those in use.

#include <string_view>

namespace NT {
inline constexpr std::string_view ON_GAME_LOGIN = "OnGameLogin";
inline constexpr std::string_view ON_GAME_LOGOUT = "OnGameLogout";
inline constexpr std::string_view UPDATE_SIRVER = "OnUpdateSilver";
inline constexpr std::string_view UPDATE_FOOD = "OnUpdateFood";
inline constexpr std::string_view UPDATE_USERINFO = "OnUpdateUserInfo";
inline constexpr std::string_view UPDATE_TEAMFORCE = "OnUpdateTeamForce";
// The text is "TeamInfoUpdate", not "OnUpdateTeamInfo" as its neighbours would suggest. Use the
// constant instead of deriving the text from its name.
inline constexpr std::string_view UPDATE_TEAMINFO = "TeamInfoUpdate";
inline constexpr std::string_view UPDATE_HEART = "OnUpdateHeart";
inline constexpr std::string_view UPDATE_ACCESSORY = "OnUpdateAccessory";
inline constexpr std::string_view UPDATE_ACCESSORY_PIECE = "OnUpdateAccessoryPiece";
inline constexpr std::string_view UPDATE_CHARACTER = "OnUpdateCharacter";
inline constexpr std::string_view UPDATE_CHARACTER_PIECE = "OnUpdateCharacterPiece";
inline constexpr std::string_view UPDATE_BAG = "OnUpdateBag";
inline constexpr std::string_view UPDATE_BAG_UI = "OnUpdateBagUI";
inline constexpr std::string_view UPDATE_CHARACTER_DETAIL_UI = "OnUpdateCharacterDetailUI";
inline constexpr std::string_view RELOAD_CHARACTER = "OnReloadCharacter";
inline constexpr std::string_view RELOAD_CHARACTER_PIECE = "OnReloadCharacterPiece";
inline constexpr std::string_view RELOAD_ACCESSORY = "OnReloadAccessory";
inline constexpr std::string_view RELOAD_ACCESSORY_PIECE = "OnReloadAccessoryPiece";
inline constexpr std::string_view RELOAD_BAG = "OnReloadBag";
inline constexpr std::string_view RELOAD_GEM = "OnReloadGem";
inline constexpr std::string_view RELOAD_EVENT = "ReloadEvent";
inline constexpr std::string_view SWIPE_ONDETECTED = "OnSwipeDetected";
inline constexpr std::string_view COMBAT_SKILLUI_FINISHED = "OnCombatSkillUIFinished";
inline constexpr std::string_view UPDATE_SCORE_MISSION = "UpdateScoreMission";
inline constexpr std::string_view UPDATE_GRID_MISSION = "UpdateGrid";
inline constexpr std::string_view ON_USER_LEVELUP = "OnUserLevelUp";
inline constexpr std::string_view UPDATE_BADGE = "OnUpdateBadge";
inline constexpr std::string_view ON_PURCHASE = "OnPurchase";
inline constexpr std::string_view ON_GUILD_ACTION = "OnGuildAction";
// LoadingScene observes this and INTERNET_ON as a pair: this one switches its network notice on,
// and it stays on until the other is posted.
inline constexpr std::string_view INTERNET_OFF = "InternetOff";
inline constexpr std::string_view INTERNET_ON = "InternetOn";
inline constexpr std::string_view ON_LEAGUE = "OnLeague";
inline constexpr std::string_view ON_UPDATELEAGUE = "OnUpdateLeague";
// These two texts are in lower case with underscores, and the comparison doesn't fold case.
inline constexpr std::string_view BOSS_TG_UPDATE_TOP = "update_boss_top";
inline constexpr std::string_view BOSS_TG_UPDATE_HP = "update_boss_hp";
inline constexpr std::string_view UPDATE_RECRUIT = "OnUpdateRecruit";
}  // namespace NT
