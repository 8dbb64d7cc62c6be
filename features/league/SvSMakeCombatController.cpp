/*
 * Asks the server for the record of one match and reports through Callback: a record, a time to
 * wait or a problem. ReadRecord sorts the replies into these three. After a success the owner
 * calls LoadResourceForMatch, which loads the assets for both teams and then reports through
 * OnResourceLoaded. Both callbacks must be set beforehand, as they are called without a check.
 */
#include "features/league/SvSMakeCombatController.h"

#include "combat/rules/records/PKMatchItem.h"
#include "combat/stage/BattleAssets.h"
#include "core/DisplayTables.h"
#include "engine/text/TextTable.h"
#include "features/league/LeagueMatchObject.h"
#include "net/Ask.h"

// The names are copied into the reply's handler because `wanted` is only a reference and may be
// gone when the answer comes. user1 stands on the right, user2 on the left.
void SvSMakeCombatController::LoadData(const std::string& keyEvent, const LeagueCombatObject& wanted) {
  Ask(this, "serversleague.leagueHandler.getMatchCombat", {{"key_event", keyEvent}, {"match_id", wanted.matchID}},
      {.isQuiet = true, .inBackground = inBackground, .refused = [this](const JsonNode&) { Fail("make_auto_1"); }},
      [this, right = wanted.user1.GetNameServer(), left = wanted.user2.GetNameServer()](const JsonNode& reply) {
        ReadRecord(reply, right, left);
      });
}

void SvSMakeCombatController::ReadRecord(const JsonNode& reply, const std::string& right, const std::string& left) {
  if (const float seconds = reply["time_remain"].Float(); seconds > 0) return Callback(false, seconds);
  if (reply["get_combat"].Int() != 1 || !reply.Has("usercombat")) {
    // A get_combat of 3 looks for the text "make_svs_3" and falls back on "make_auto_1" if the
    // table lacks it.
    const std::string key = fmt::format("make_svs_{}", reply["get_combat"].Int());
    return Fail(TextTable::Has(key) ? key : "make_auto_1");
  }
  const auto loaded = std::make_shared<PKMatchItem>();
  loaded->ParseData(reply["usercombat"]);
  if (loaded->dataPlay.empty()) return Fail("make_auto_0");
  loaded->teamUser.team_name = right;
  loaded->teamEnemy.team_name = left;
  // `match` changes only here, after every check, so a failed load leaves the previous record in
  // place.
  match = loaded;
  Callback(true, 0);
}

void SvSMakeCombatController::Fail(std::string_view key) {
  // The text is set before the call, so that Callback can read it at once. A wait of 0 tells this
  // case from a match yet to begin.
  problem = Text(key);
  Callback(false, 0);
}

void SvSMakeCombatController::LoadResourceForMatch() { Run(LoadResources()); }

Routine SvSMakeCombatController::LoadResources() {
  const std::vector teams{match->myTeam, match->enemy};
  const std::string ground(needLoadBackground ? GetRandomComBgPK() : "");
  co_await LoadBattleAssets(teams, ground);
  OnResourceLoaded();
}
