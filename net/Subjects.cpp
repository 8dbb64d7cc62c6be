#include "net/Subjects.h"

#include <utility>

namespace {

// The readings that a push or a request may change, by the beginnings of their routes. What isn't named here may change
// any.
constexpr std::pair<std::string_view, std::string_view> kSubjects[] = {
    {"chat.", "chat."},
    {"chat.chatHandler.chat", "area.pageUserMissionHandler."},  // talking to the world is a mission
    {"area.userHandler.setStepGuide", "area.userHandler.getUserInfo"},
    {"onchat", "chat."},
    {"onglobalboss", "globalboss.bossHandler.getInfo"},
    {"globalboss.bossHandler.fightGlobalBoss", "globalboss.bossHandler.getInfo"},  // tells which turn is watched
    {"update_boss_top", "globalboss.bossHandler.getTopGlobalBoss"},
    {"onguild", "area.pageUserGuildManagerHandler.getUserGuildManager"},
    {"onguild", "area.pageUserGuildManagerHandler.getCollection"},
    {"onguild", "area.pageUserGuildManagerHandler.getDonationBoxGuild"},
    {"onguild", "area.pageUserGuildManagerHandler.getStoreGuild"},
    {"onleague", "serversleague."},
    {"onpushmail", "area.pageUserMailHandler."},
};

}  // namespace

bool MayChange(std::string_view cause, std::string_view reading) {
  bool isNamed = false;
  for (const auto& [what, begin] : kSubjects) {
    if (!cause.starts_with(what)) continue;
    if (reading.starts_with(begin)) return true;
    isNamed = true;
  }
  return !isNamed;
}
