/*
 * Fills one table from route to kind and answers look-ups in it. The two lists below are static
 * objects, so their constructors register every route while the program's static objects are being
 * set up. The objects hold nothing themselves; building one is merely the way to run the
 * registration, and KindOf reads the table afterwards. A route can be added from another source
 * file in the same manner, since all go through the same function-local map. Nothing here removes
 * or changes an entry, and nothing here locks the map, so registration has to be over before
 * several threads look routes up.
 */
#include "net/Harmless.h"

#include <map>
#include <string>

namespace {

// The map lives inside the function, so it's built at the first call. Static objects of different
// source files are set up in no fixed order, and a list elsewhere may register before this file's
// own lists do; a map at namespace scope might not exist yet at that moment.
auto& All() {
  // The transparent std::less<> lets find() compare a string_view with the keys directly, without
  // building a std::string for each look-up. The keys own their text.
  static std::map<std::string, Harmless::Kind, std::less<>> routes;
  return routes;
}

// clang-format off
const Harmless readings(Harmless::Reading, {
    "area.activitiesHandler.getAllActivity",
    "area.activitiesHandler.getTopLevelTower",
    "area.mapHandler.getAllMap",
    "area.newsHandler.getNews",
    "area.pageAccessoriesHandler.getSimpleCollectionAaccessories",
    "area.pageBagHandler.getPageBagInfo",
    "area.pageCharacterHandler.getSimpleCollectionCharacter",
    "area.pageCharacterHandler.getSimpleCollectionCharacterPieces",
    "area.pageEventHandler.getEventByKeyEvent",
    "area.pageEventHandler.getSimpleEvent",
    "area.pageEventHandler.getTopEventByKeyEvent",
    "area.pageExchangeHandler.getExchangeByTypeCondition",
    "area.pageFurnaceHandler.getExchangeFurnace",
    "area.pageGodPetHandler.getGodPet",
    "area.pageMiniGameHandler.getBeatAlcohol",
    "area.pageMiniGameHandler.getChessCard",
    "area.pageMiniGameHandler.getGiftsEveryDay",
    "area.pageMiniGameHandler.getPaymentGold",
    "area.pageMiniGameHandler.getSimpleMiniGame",
    "area.pageMiniGameHandler.getTreasureCard",
    "area.pagePKHandler.getPK",
    "area.pagePKHandler.getTop",
    "area.pageSocialHandler.getEnemy",
    "area.pageSocialHandler.getFriends",
    "area.pageSocialHandler.getRequestFriend",
    "area.pageSocialHandler.getRequestFriendCount",
    "area.pageStealingEventHandler.getStealingEvent",
    "area.pageStealingEventHandler.getTopStealingDay",
    "area.pageStealingEventHandler.getTopStealingWeek",
    "area.pageStrangeMettingHandler.getCollectionCoffer",
    "area.pageStrangeMettingHandler.getStrangeMetting",
    "area.pageSupportCombatHandler.getSupportCombat",
    "area.pageTeamHandler.getPageTeamAndGuildInfor",
    "area.pageTeamHandler.getPageTeamInfo",
    "area.pageTeamHandler.getPageTeamInfoByUid",
    "area.pageUserGuildManagerHandler.getCollectionBossGuild",
    "area.pageUserGuildManagerHandler.getCollectionExtraSkillGuild",
    "area.pageUserGuildManagerHandler.getCollectionGuild",
    "area.pageUserGuildManagerHandler.getCollectionGuildCondition",
    "area.pageUserGuildManagerHandler.getCollectionMemberGuild",
    "area.pageUserGuildManagerHandler.getCollectionNewsGuild",
    "area.pageUserGuildManagerHandler.getDetailMember",
    "area.pageUserGuildManagerHandler.getDonationBoxGuild",
    "area.pageUserGuildManagerHandler.getEnergyExchange",
    "area.pageUserGuildManagerHandler.getRiceDonation",
    "area.pageUserGuildManagerHandler.getShopGuild",
    "area.pageUserGuildManagerHandler.getStoreGuild",
    "area.pageUserGuildManagerHandler.getUserGuildManager",
    "area.pageUserGuildManagerHandler.searchGuildByName",
    "area.pageUserMailHandler.getUserMail",
    "area.pageUserMissionHandler.getUserMission",
    "area.pageUserVipHandler.getCollectionVip",
    "area.recruitCharacterHandler.getRecruitInfo",
    "area.resourceHandler.getFeatureGame",
    "area.settingsHandler.getNotify",
    "area.settingsHandler.getSuggestFriend",
    "area.settingsHandler.searchName",
    "area.settingsHandler.searchUid",
    "area.userHandler.getFirstUserCharacter",
    "area.userHandler.getTeamForce",
    "area.userHandler.getUserAsset",
    "area.userHandler.getUserCombat",
    "area.userHandler.getUserInfo",
    "arenaleague.arenaleagueHandler.getArenaLeagueInfo",
    "arenaleague.arenaleagueHandler.getExchangeItems",
    "arenaleague.arenaleagueHandler.getTopArenaLeague",
    "chat.chatHandler.getLastestMessage",
    "globalboss.bossHandler.getCombatGlobalBoss",
    "globalboss.bossHandler.getInfo",
    "globalboss.bossHandler.getItemsGlobalBossExchange",
    "globalboss.bossHandler.getTopGlobalBoss",
    "serversleague.leagueHandler.getFinalResult",
    "serversleague.leagueHandler.getLeagueCombatServer",
    "serversleague.leagueHandler.getListLeagueCombatServer",
    "serversleague.leagueHandler.getMatchCombat",
});

// A battle's hand-in, a purchase's receipt, a newcomer's name and captain, the guide's step, a room of the chat.
const Harmless settlings(Harmless::Settling, {
    "area.activitiesHandler.finishedCombatByActivity",
    "area.mapHandler.finishedCombatByMap",
    "area.pagePKHandler.finishedAutoPlayCombatPK",
    "area.pageStealingEventHandler.finishAutoCombatStealing",
    "area.pageStealingEventHandler.finishAutoCombatStealingEnemy",
    "area.pageUserGuildManagerHandler.finishedCombatByBossGuild",
    "area.userHandler.editTeamName",
    "area.userHandler.getAfterPayment",
    "area.userHandler.selectionUserCharacter",
    "area.userHandler.setStepGuide",
    "arenaleague.arenaleagueHandler.finishCombat",
    "chat.chatHandler.joinLeagueRoom",
    "chat.chatHandler.joinRoom",
    "chat.chatHandler.leaveRoom",
    "globalboss.bossHandler.finishCombatGlobalBoss",
});
// clang-format on

}  // namespace

// Nothing is stored in the object, and the views need to live only for this call, because each key
// is a copy. An empty list registers nothing.
Harmless::Harmless(Kind kind, std::initializer_list<std::string_view> routes) {
  // emplace leaves an existing entry as it is, so the first registration of a route wins: one
  // listed as Reading and later as Settling stays Reading. Between source files the order isn't
  // fixed, so a route should stand under one kind only.
  for (const std::string_view route : routes) All().emplace(route, kind);
}

// Matches the whole route, letter by letter. "area.userHandler.getUserInfo" gives Reading and
// "area.userHandler.editTeamName" gives Settling, while "area.userHandler.getUser" gives nothing,
// though a listed route begins with it.
std::optional<Harmless::Kind> Harmless::KindOf(std::string_view route) {
  const auto found = All().find(route);
  // An unknown route yields an empty optional and not a default kind, so a caller must test the
  // result before using it.
  return found == All().end() ? std::nullopt : std::optional(found->second);
}
