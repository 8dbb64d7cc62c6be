/*
 * Keeps the targets of robbery and the two rankings, and leads a robbery from its start to the new
 * list. Readings of the targets end in ReadTargets, which clears needReload, and the background
 * one also fires changed. Rob calls Outdate when it is over, so the scene gets a new list without
 * asking. The rankings are kept for a while and read again when they are too old or their period
 * has ended.
 */
#include "features/pvp/robbery/PirateService.h"

#include "combat/rules/records/RecModel.h"
#include "combat/screens/BattleNews.h"
#include "combat/screens/MakeRobCombatSceneData.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "features/pvp/PirateHeroDetailData.h"
#include "model/rivals/PKRankItem.h"
#include "net/ReadEachHour.h"

namespace {
constexpr const char* kTargets = "area.pageStealingEventHandler.getStealingEvent";
}

PirateService::PirateService() {
  // A robbery changes the scores, so both rankings forget when they were read and the next visit
  // asks the server.
  BattleNews::Instance().robbed.Add(this, [this] { topDay.readAt = topWeek.readAt = std::nullopt; });
  const auto read = [this](const JsonNode& reply) {
    ReadTargets(reply);
    changed();
  };
  readAgain = ReadEachHour(
      this, kTargets, {}, [this] { return pirate.refresh_time > 0; }, read);
}

void PirateService::ReadTargets(const JsonNode& reply) {
  pirate.ParseData(reply["stealing"]);
  needReload = false;
}

void PirateService::Outdate() {
  // The flag is set before the background reading. If that succeeds, ReadTargets clears it; if
  // not, the next opening of the scene asks again.
  needReload = true;
  readAgain();
}

void PirateService::UpdateData(Done done) {
  Fetch(this, kTargets, {}, std::bind_front(&PirateService::ReadTargets, this), std::move(done));
}

void PirateService::RefreshData(Done done) {
  // After a refusal the list held here may not match the server's, so the next opening must read
  // it.
  const auto refused = [this, done](const JsonNode&) {
    needReload = true;
    done(false);
  };
  // If the outcome is unknown, UpdateData reads whatever targets the server now has and calls done
  // itself, so done must not be called here as well.
  Ask(this, "area.pageStealingEventHandler.refreshCollectionUser", {},
      {.result = "stealing_result", .isQuiet = true, .refused = refused, .unknown = [this, done] { UpdateData(done); }},
      [this, done](const JsonNode& reply) {
        ReadTargets(reply);
        done(true);
      });
}

void PirateService::UpdateTopDay(Done done) {
  UpdateTop(topDay, "area.pageStealingEventHandler.getTopStealingDay", std::move(done));
}

void PirateService::UpdateTopWeek(Done done) {
  UpdateTop(topWeek, "area.pageStealingEventHandler.getTopStealingWeek", std::move(done));
}

void PirateService::UpdateTop(Ranking& ranking, std::string_view route, Done done) {
  // A ranking is reused until the earlier of two moments: timeDelay seconds after its reading, or
  // the end of its period. One read 20 seconds before the end is kept for 20 seconds at most.
  if (ranking.readAt && ServerTime::NowMs() < std::min(*ranking.readAt + timeDelay * 1000, ranking.endTime)) {
    return done(true);
  }
  // The ranking is captured by reference, so it has to be a member that lives as long as the
  // service, as topDay and topWeek do.
  const auto read = [&ranking](const JsonNode& reply) {
    ranking.users = ParseList<PirateUser>(reply["stealing"]);
    // Places follow the order of the reply: the first user gets 1.
    for (int place = 0; PirateUser & user : ranking.users) user.index = ++place;
    ranking.readAt = ServerTime::NowMs();
    ranking.endTime = *ranking.readAt + 1000 * reply["remain_time"].Long();
  };
  Fetch(this, route, {}, read, std::move(done));
}

void PirateService::GetTeamInfo(int uid, std::function<void(const PKRankItem&)> done) {
  // A refusal still calls done, with an empty item, so the caller can tell it by the lack of
  // members.
  Ask(this, "area.pageTeamHandler.getPageTeamAndGuildInfor", {{"uid_other", uid}},
      {.isQuiet = true, .refused = [done](const JsonNode&) { done({}); }}, [done](const JsonNode& reply) {
        PKRankItem team;
        team.ParseFriendTeam(reply["pageteam_info"]);
        done(team);
      });
}

void PirateService::Rob(const PirateHeroDetailData& target) {
  // A lost fight costs a turn too, and a refusal may mean that somebody else has robbed the target.
  const auto ended = InSession([this](ScreenController&) { Outdate(); });
  const auto made = [this, ended](ScreenController&) {
    // With a match to play, the targets are outdated only when RobCombatScene ends. Without one
    // there is nothing to wait for, so it happens at once.
    if (RecModel::Instance().PKMatch()) ScreenManager::Instance()->AddScreen("RobCombatScene", {}, {}, ended);
    else Outdate();
  };
  ScreenManager::Instance()->PopUp(
      "MakeRobCombatScene", MakeRobCombatSceneData{std::to_string(target.uid), target.revenge}, {}, InSession(made));
}
