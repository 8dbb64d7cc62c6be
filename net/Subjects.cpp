#include "net/Subjects.h"

#include <algorithm>
#include <utility>

namespace {

// Readings that nothing outdates: battles that have been fought, other people, and what a store joins with the news.
constexpr std::string_view kLasting[] = {
    "area.newsHandler.getNews",
    "area.pageTeamHandler.getPageTeamAndGuildInfor",
    "area.pageTeamHandler.getPageTeamInfoByUid",
    "area.settingsHandler.search",
    "area.userHandler.getUserCombat",
    "chat.chatHandler.getLastestMessage",
    "globalboss.bossHandler.getCombatGlobalBoss",
    "serversleague.leagueHandler.getMatchCombat",
};

constexpr std::string_view kNone = "-";  // no route begins so

// The readings that a push or a request may change, by the beginnings of their routes. What isn't named here may change
// any. A push whose handler reads anew, or takes the news into what is read later, outdates none: some come all the
// time, and the screens would wait for them.
constexpr std::pair<std::string_view, std::string_view> kSubjects[] = {
    {"area.userHandler.setStepGuide", "area.userHandler.getUserInfo"},
    {"chat.", kNone},
    {"chat.chatHandler.chat", "area.pageUserMissionHandler."},                     // talking to the world is a mission
    {"globalboss.bossHandler.fightGlobalBoss", "globalboss.bossHandler.getInfo"},  // tells which turn is watched
    {"onchangecache", "area.pageEventHandler."},
    {"onchangecache", "area.pageExchangeHandler."},
    {"onchat", kNone},
    {"onglobalboss", kNone},
    {"onguild", "area.pageUserGuildManagerHandler.getUserGuildManager"},
    {"onguild", "area.pageUserGuildManagerHandler.getCollection"},
    {"onguild", "area.pageUserGuildManagerHandler.getDonationBoxGuild"},
    {"onguild", "area.pageUserGuildManagerHandler.getStoreGuild"},
    {"onleague", "serversleague."},
    {"onpushmail", kNone},
    {"update_boss_top", kNone},
};

}  // namespace

bool MayChange(std::string_view cause, std::string_view reading) {
  if (std::ranges::any_of(kLasting, [&](std::string_view begin) { return reading.starts_with(begin); })) return false;
  bool isNamed = false;
  for (const auto& [what, begin] : kSubjects) {
    if (!cause.starts_with(what)) continue;
    if (reading.starts_with(begin)) return true;
    isNamed = true;
  }
  return !isNamed;
}
