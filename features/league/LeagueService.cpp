/*
 * Keeps the leagues, reads their matches, sends bets and decides whether home's lamp is lit. A
 * push from the server or an arrival at home leads to `GetListLeageSVS`; its reply goes through
 * `ReadLeagues`, which rebuilds the list around the objects that screens already hold, and then
 * fires `changed`. Matches are asked for league by league and end in the same signal. A push also
 * sets `isStale`, which makes the next list fetch again the matches that had been read before.
 */
#include "features/league/LeagueService.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Component.h"
#include "engine/sound/Audio.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"
#include "net/ServerPush.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"

namespace {

const ServerPush onLeague("onleague", [](const JsonNode&) { LeagueService::Instance().OnLeague(); });

// The constant is there so that the registration runs at program start; its value is never read.
// The lamp is told even when nothing has to be fetched.
[[maybe_unused]] const bool isAskedAtHome = HomeEntry::AtArrival([] {
  LeagueService& store = LeagueService::Instance();
  if (IsFeatureOffered("ListSVScene") && store.NeedsReading()) store.GetListLeageSVS();
  store.TellHome();
});

// Of the last player who looked at the leagues on this device: "1001:26095,26094,"
constexpr const char* kSeen = "leaguesSeen";

bool WasSeen(const std::string& keyEvent) {
  const std::string seen = Preferences::GetText(kSeen);
  // A key counts only between its separators: in the example above 26094 is found as ",26094,",
  // but 2609 is not. A text that begins with another player's uid says nothing about this one.
  return seen.starts_with(BaseUser::Instance().uid + ":") &&
         (seen.find(":" + keyEvent + ",") != seen.npos || seen.find("," + keyEvent + ",") != seen.npos);
}

// Who has watched a match to its end knows the winner before the server's list names one.
void ReadMatches(LeagueMatchObject& league, const JsonNode& list) {
  auto matches = ParseList<LeagueCombatObject>(list);
  for (LeagueCombatObject& match : matches) {
    // The bet popup opens with a single match and never sees the league, so each match carries the
    // amounts along.
    match.listBeatValue = league.combatServerObject.listBeatValue;
    const LeagueCombatObject* known = league.Find(match.matchID);
    if (known && !match.IsDecided()) match.SetTeamWin(known->teamWin);
  }
  // Frees the old matches. A pointer from `Find` or `GetLeagueCombatObject` is dead after this, so
  // look the match up again after every reply.
  league.listLeagueCombat = std::move(matches);
}

}  // namespace

LeagueService::LeagueService() {
  // `TellHome` must not fire `changed` itself, or the two would call each other without end.
  changed.Add(this, [this] { TellHome(); });
  HomeEntry::focused.Add(this, [this] { TellHome(); });  // the player may have reached the level for bets
  ReadAnew(this, [this] {
    for (const League& league : cacheListLeagueMatchObject) {
      // Leagues whose matches nobody has asked for are left that way.
      if (!league->listLeagueCombat.empty()) GetMatches(league);
    }
    if (!cacheListLeagueMatchObject.empty()) GetListLeageSVS();
  });
}

void LeagueService::GetListLeageSVS(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) { ReadLeagues(reply["collection_league_combat_server"]); };
  Fetch(this, "serversleague.leagueHandler.getLeagueCombatServer", {}, read, std::move(done));
}

void LeagueService::ReadLeagues(const JsonNode& list) {
  const std::vector<League> before = std::exchange(cacheListLeagueMatchObject, {});
  for (const CombatServerObject& event : ParseList<CombatServerObject>(list)) {
    const auto known = std::ranges::find(before, event.keyEvent,
                                         [](const League& league) { return league->combatServerObject.keyEvent; });
    // The known object is filled again instead of being replaced, so screens that hold it see the
    // new data. A league that the server no longer lists leaves the cache, but lives on while
    // somebody holds it.
    const League league = known == before.end() ? std::make_shared<LeagueMatchObject>() : *known;
    league->combatServerObject = event;
    // Only ever turns true: a look in this session isn't lost when the stored text lacks the key.
    league->isSeen |= WasSeen(event.keyEvent);
    cacheListLeagueMatchObject.push_back(league);
    if (isStale && !league->listLeagueCombat.empty()) GetMatches(league);
  }
  // Not before the loop has ended, as each league in it still tests the flag.
  isStale = false;
  changed();
}

void LeagueService::TellHome() {
  const auto invites = [](const League& league) {
    // The lamp needs all three: not looked at, still open for bets, and a player of sufficient
    // level.
    return !league->isSeen && league->TakesBets() && BaseUser::Instance().level >= league->combatServerObject.beatLevel;
  };
  const auto league = std::ranges::find_if(cacheListLeagueMatchObject, invites);
  const bool isLit = league != cacheListLeagueMatchObject.end();
  NotificationCenter::PostNotification(nullptr, NT::ON_UPDATELEAGUE, {{"lamp", isLit}});
  if (!isLit) return;
  // Subtracted as doubles and only then narrowed: near 1700000000 a float moves in steps of 128
  // seconds.
  const double seconds = (*league)->LastBetTime() - static_cast<double>(ServerTime::NowMs()) / 1000;
  // Nothing else happens at the moment when bets close, so the lamp asks again by itself then. It
  // goes out, or passes to another league that still invites.
  TimeManager::Instance().InvokeMethod([this] { TellHome(); }, static_cast<float>(seconds), "leagueLamp", this);
}

void LeagueService::NoteSeen() {
  // Written from scratch with the keys in the cache, so old leagues drop out and the text can't
  // grow. It also replaces what another player on this device had left.
  std::string seen = BaseUser::Instance().uid + ":";
  for (const League& league : cacheListLeagueMatchObject) {
    league->isSeen = true;
    seen += league->combatServerObject.keyEvent + ",";
  }
  Preferences::SetText(kSeen, seen);
  TellHome();
}

bool LeagueService::NeedsReading() const {
  const auto lacksItsWinner = [](const League& league) {
    return league->combatServerObject.isLeagueFinish() && league->combatServerObject.serverWin == 0;
  };
  return isStale || cacheListLeagueMatchObject.empty() ||
         std::ranges::any_of(cacheListLeagueMatchObject, lacksItsWinner);
}

void LeagueService::OnLeague() {
  // Set before asking, as `ReadLeagues` tests it. If the request fails it stays set, and the next
  // arrival at home asks again.
  isStale = true;
  GetListLeageSVS();
}

void LeagueService::GetMatches(const League& league, std::function<void(int)> refused) {
  const auto tell = [refused](const JsonNode& reply) {
    // Only a reply with code 200 has a reason of its own: "get_list" 3 is passed on as 3, while
    // any other code becomes 0.
    if (refused) refused(reply["code"].Int() == 200 ? reply["get_list"].Int() : 0);
  };
  Ask(this, "serversleague.leagueHandler.getListLeagueCombatServer",
      {{"key_event", league->combatServerObject.keyEvent}},
      {.result = "get_list", .isQuiet = true, .inBackground = !refused, .persists = !refused, .refused = tell},
      [this, league](const JsonNode& reply) {
        ReadMatches(*league, reply["list_league_combat"]);
        changed();
      });
}

void LeagueService::MakeBetLeagueCombat(const League& league, const LeagueBet& bet) {
  Ask(this, "serversleague.leagueHandler.betLeagueCombatServer",
      {{"key_event", league->combatServerObject.keyEvent},
       {"match_id", std::to_string(bet.matchId)},
       {"coin_number", std::to_string(bet.beatValue)},
       {"uid_bet_win", std::to_string(bet.beatPlayer)},
       {"server_bet_win", std::to_string(bet.serverWinId)}},
      {.result = "bet",
       .refusals = {{10, "league_level_too_low"}},
       .numbered = "bet_",
       .otherwise = "msg_da_xay_ra_loi_thu_lai",
       .refused = [this, league](const JsonNode&) { GetMatches(league); }},
      [this, league, bet](const JsonNode& reply) {
        Charge(reply, GiftItemType::Gold, bet.beatValue);
        // Looked up when the reply arrives, since the list may have been replaced while the bet
        // was on its way.
        if (LeagueCombatObject* match = league->Find(bet.matchId)) {
          match->uidBet = bet.beatPlayer;
          match->coinBet = bet.beatValue;
          match->serverBetWin = bet.serverWinId;
        }
        Audio::Play("coin");
        changed();
      });
}

// Both callbacks are called without a test, so neither may be empty, unlike `refused` in
// `GetMatches`.
void LeagueService::GetFinalResult(const Component& asker, const League& league,
                                   std::function<void(const LeagueResultObject&)> done, std::function<void()> failed) {
  Ask(&asker, "serversleague.leagueHandler.getFinalResult", {{"key_event", league->combatServerObject.keyEvent}},
      {.isQuiet = true, .refused = [failed](const JsonNode&) { failed(); }}, [done](const JsonNode& reply) {
        LeagueResultObject result;
        result.ParseData(reply["result"]);
        done(result);
      });
}
