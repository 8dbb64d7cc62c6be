// The season, which is the arena across servers: a ladder of strangers that begins anew each time, and points that
// stay. Its routes say "arenaleague", but it has nothing to do with the league of league.cpp.

#include "practice/Calendar.h"
#include "practice/Duels.h"
#include "practice/Fights.h"
#include "practice/Ladder.h"
#include "practice/Offers.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

// One name for several things: the row of the calendar, the world's record with the ladder, the
// player's record of the day and the kind of duel. They have to change together.
constexpr const char* kRow = "arena_season";
constexpr int kDone = 1;
// Three groups of answers, for registering, for fighting, and for buying or finishing. The same
// number means something else in each: 3 is too late, no turns or no gold.
constexpr int kIsRegistered = 2, kTooLate = 3, kNoPasses = 4, kLevelTooLow = 5;
constexpr int kIsOver = 2, kNoTurns = 3, kNobodyThere = 4, kMustRest = 5, kRanksChanged = 6, kIsBusy = 7;
constexpr int kNoGold = 3, kWrongFight = 4;

const JsonNode& Rules(const PracticeServer& server) { return server.tables.OfServer("season"); }
// The player's "points", and in "next" the time from which the next fight is allowed.
JsonNode StandingOf(Account& a) { return a.Part("season"); }
// "turns" is the day's balance and may be negative: a fight takes one, a purchase adds one. With 5
// free turns, 3 fights and 1 purchase, 5 - 2 leaves 3.
int TurnsLeft(Account& a) { return Rules(a.server)["free_turns"].Int() + a.Today(kRow)["turns"].Int(); }
// Registration closes some time before the season itself does, so the last to join can still
// fight.
int64_t EndOfRegistration(Account& a) { return TurnOf(a.server, kRow).end - Rules(a.server)["closed_seconds"].Int(); }

// Made anew for each request. What lasts is the world's record it works on, so a change made
// through one such ladder is seen by the next.
Ladder SeasonLadder(PracticeServer& server) {
  return {server.Part(kRow), server.tables.OfServer("others")["strangers"], Rules(server)};
}

JsonNode UserOf(Account& a) {
  // Rank 0 means that the player isn't registered for this season.
  return {{"rank", SeasonLadder(a.server).RankOf(UidOf(a))},
          {"arena_point", StandingOf(a)["points"].Int()},
          {"free_turn", TurnsLeft(a)}};
}

// A stranger's record names the server; a player's is that of the account.
int ServerOf(PracticeServer& server, const JsonNode& person) {
  const Account* player = server.Find(person["uid"].Text());
  return (player ? player->state : person)["server"].Int();
}

JsonNode GetInfo(Account& a, const JsonNode&) {
  const Turn season = TurnOf(a.server, kRow);
  JsonNode arena = {{"start_date", season.start},
                    {"end_date", season.end},
                    {"time_begin_join", season.start},
                    {"time_end_join", EndOfRegistration(a)},
                    {"time_send_award", season.end}};
  for (const char* key : {"register_cost", "beat_cost", "gift_for_top", "win", "lose", "condition"}) {
    arena.Set(key, Rules(a.server)[key]);
  }
  const Ladder ladder = SeasonLadder(a.server);
  const int rank = ladder.RankOf(UidOf(a));
  // Notes in the player's standing which rank the list was made for. CreateFight hands the same
  // standing to IsInReach, when others may have moved in the meantime.
  if (rank > 0) ladder.NoteShown(StandingOf(a), rank);
  // Somebody without a rank has no neighbours and gets an empty list.
  const JsonNode rows = LadderRows(a.server, ladder, rank ? ladder.Around(rank) : std::vector<int>(), "arena_rank");
  for (JsonNode row : rows.Items()) row.Set("server", ServerOf(a.server, row));
  return {{"user", UserOf(a)}, {"arena", arena}, {"collection_users", rows}};
}

JsonNode Register(Account& a, const JsonNode&) {
  Ladder ladder = SeasonLadder(a.server);
  if (ladder.RankOf(UidOf(a)) > 0) return {{"register", kIsRegistered}};
  if (UtcSeconds() >= EndOfRegistration(a)) return {{"register", kTooLate}};
  if (a.Level() < Rules(a.server)["level"].Int()) return {{"register", kLevelTooLow}};
  // The price is asked for last, so no other refusal costs anything. Only after it is paid does
  // the player join the ladder.
  if (!a.Take(Rules(a.server)["register_cost"]["lists"][0]["gifts"])) return {{"register", kNoPasses}};
  ladder.Join(UidOf(a));
  return {{"register", kDone}};
}

// "skip" counts pages.
JsonNode GetTop(Account& a, const JsonNode& body) {
  const Ladder ladder = SeasonLadder(a.server);
  // Ranks begin at 1: with a limit of 20, "skip" 2 starts at 41 and ends at 60. The 64 bits hold
  // the product of two large numbers from the request, and zero or negative results are refused
  // below.
  const int64_t limit = body["limit"].Int(), first = limit * body["skip"].Int() + 1;
  if (limit < 1 || first < 1) return BadRequest();
  JsonNode rows = JsonNode::NewList();
  // Past the end of the ladder the page is shorter, or empty.
  for (int64_t rank = first; rank < first + limit && rank <= std::ssize(ladder.Order()); ++rank) {
    JsonNode card = CardOf(a.server, ladder.At(static_cast<int>(rank)));
    // The number is needed to find the server, so "uid" can go only after that.
    card.Set("arena_rank", rank).Set("server", ServerOf(a.server, card)).Remove("uid");
    rows.Add(card);
  }
  return {{"collection_users", rows}};
}

JsonNode CreateFight(Account& a, const JsonNode& body) {
  const JsonNode opponent = OpponentOf(a, body);
  const Ladder ladder = SeasonLadder(a.server);
  // The client must name the opponent's server as well, and a mismatch counts as nobody being
  // there.
  if (!opponent || ServerOf(a.server, opponent) != body["server_enemy"].Int()) return {{"create", kNobodyThere}};
  // Without a rank the player isn't part of this season, perhaps because a new one has begun since
  // the list was shown.
  if (ladder.RankOf(UidOf(a)) == 0) return {{"create", kIsOver}};
  if (!ladder.IsInReach(StandingOf(a), UidOf(a), opponent["uid"].Int())) return {{"create", kRanksChanged}};
  if (TurnsLeft(a) <= 0) return {{"create", kNoTurns}};
  if (UtcSeconds() < StandingOf(a)["next"].Long()) return {{"create", kMustRest}};
  if (IsBusy(a, kRow, opponent["uid"].Int(), Rules(a.server)["busy_seconds"].Int())) return {{"create", kIsBusy}};
  // Spent when the fight opens, after every refusal, so an unfinished fight costs its turn too.
  Increase(a.Today(kRow), "turns", -1);
  return {{"create", kDone}, {"usercombat", OpenDuel(a, kRow, opponent)}};
}

JsonNode FinishSeasonFight(Account& a, const JsonNode& body) {
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    // A fight opened before this season began belongs to the last one. It brings no points and no
    // rest, and leaves the new ladder alone.
    if (fight["at"].Long() < TurnOf(a.server, kRow).start) return {{"finish", kIsOver}};
    const JsonNode& rules = Rules(a.server);
    if (fight["won"].Bool()) SeasonLadder(a.server).Win(UidOf(a), fight["uid"].Int());
    // Both outcomes have their own points in the rules, but only a win touches the ladder.
    Increase(StandingOf(a), "points", rules[fight["won"].Bool() ? "win" : "lose"].Int());
    // The rest counts from the end of the fight; CreateFight refuses until then.
    StandingOf(a).Set("next", UtcSeconds() + rules["rest_seconds"].Int());
    // UserOf is asked after the changes, so the reply carries the new rank and points.
    return {{"finish", kDone}, {"user", UserOf(a)}, {"next_combat_time", rules["rest_seconds"]}};
  };
  return FinishFight(a, kRow, body["ucombat_id"].Text(), pay, {{"finish", kWrongFight}});
}

JsonNode BuyNewTurn(Account& a, const JsonNode&) {
  // Asked before the gold is taken, as a turn is of no use to somebody outside the season.
  if (SeasonLadder(a.server).RankOf(UidOf(a)) == 0) return {{"buy", kIsOver}};
  if (!a.Take(GiftItemType::Gold, Rules(a.server)["beat_cost"].Int())) return {{"buy", kNoGold}};
  Increase(a.Today(kRow), "turns");
  return {{"buy", kDone}, {"free_turn", TurnsLeft(a)}};
}

Stall StallOf(Account& a) {
  // The stall is paid in season points through this function: 3 pieces at 40 points ask for 120.
  // It holds the account by reference, so a stall must not outlive the request. The day's record
  // goes along with the offers and starts anew each day.
  return {Rules(a.server)["offers"], a.Today("arena_offers"), [&a](const JsonNode& offer, int number) {
            return TakePoints(StandingOf(a), "points", number * offer["point"].Int());
          }};
}

JsonNode GetExchangeItems(Account& a, const JsonNode&) { return {{"exchange", StallOf(a).Listed("number_received")}}; }

JsonNode ExchangeItems(Account& a, const JsonNode& body) {
  if (StallOf(a).Sell(a, body["gift_id"].Int()) != Sale::Done) return {{"exchange", 0}};
  return {{"exchange", kDone}, {"user", {{"arena_point", StandingOf(a)["points"]}}}};
}

// The order is kept only for a season in which a player has registered.
void LetStrangersClimb(PracticeServer& server, const Turn& day) {
  if (server.Peek(kRow).Has("order")) SeasonLadder(server).LetClimb(server, StrangerLevels(server, day.start), day);
}

void EndSeason(PracticeServer& server, const Turn&) {
  const Ladder ladder = SeasonLadder(server);
  for (Account* player : server.Accounts()) {
    // Goes to every player of the world, whatever the rank, with 0 for those who never registered.
    MailRankPrize(*player, Rules(server)["gift_for_top"]["lists"], ladder.RankOf(UidOf(*player)),
                  "Thưởng mùa giải liên máy chủ", "Mùa giải đã khép lại, bạn đứng hạng {0}. Mùa mới đang mở báo danh!");
  }
  // Removed only after the loop, which still reads the ranks from it. The points are in the
  // players' own records and stay, while everyone has to register again.
  server.Part(kRow).Remove("order");
}

const Routes routes = {
    {"arenaleague.arenaleagueHandler.getArenaLeagueInfo", GetInfo},
    {"arenaleague.arenaleagueHandler.registerArena", Register},
    {"arenaleague.arenaleagueHandler.getTopArenaLeague", GetTop},
    {"arenaleague.arenaleagueHandler.createCombat", CreateFight},
    {"arenaleague.arenaleagueHandler.finishCombat", FinishSeasonFight},
    {"arenaleague.arenaleagueHandler.buyNewTurn", BuyNewTurn},
    {"arenaleague.arenaleagueHandler.getExchangeItems", GetExchangeItems},
    {"arenaleague.arenaleagueHandler.exchangeItems", ExchangeItems},
};
// The ladder moves at the end of each day and closes at the end of the season.
const Endings endings = {{"day", LetStrangersClimb}, {kRow, EndSeason}};

}  // namespace

int ReadySeason(Account& a) {
  Ladder ladder = SeasonLadder(a.server);
  // Joins directly, without the level, the price and the closing time that Register asks for.
  ladder.Join(UidOf(a));
  // Clears the rest and the note of an earlier list, so that neither stands in the way of the next
  // fight.
  StandingOf(a).Remove("next");
  StandingOf(a).Remove("shown");
  const int rank = ladder.RankOf(UidOf(a));
  // The one just above: rank 40 gets the holder of 39. The first has nobody above and gets the
  // second instead.
  return ladder.At(rank > 1 ? rank - 1 : 2);
}
