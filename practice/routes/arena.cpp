// The arena of this server: its ladder, its fights, and the fame that they bring.

#include <numeric>

#include "model/tables/BaseConfig.h"
#include "practice/Calendar.h"
#include "practice/Duels.h"
#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/Ladder.h"
#include "practice/People.h"
#include "practice/PointExchange.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

constexpr int kDone = 1;
constexpr int kNoFights = 2, kRanksChanged = 3, kIsBusy = 4, kNoOpponent = 5;
// These go under "buy_arena_count", so they may repeat numbers used under "create".
constexpr int kSoldOut = 2, kNoGold = 3;

const JsonNode& Rules(const Account& a) { return a.tables.OfServer("arena"); }
int FameAnHour(const Account& a, int rank) { return TierOf(Rules(a)["fame_by_hour"], rank)["fame"].Int(); }

// `remain_time` counts down to the end of the hour's turn, at which PayFame adds the hourly amount
// for the rank then held.
JsonNode FameOf(Account& a, int rank) {
  return {{"fame_point", a.Part("arena")["fame"].Int()},
          {"fame_point_by_hours", FameAnHour(a, rank)},
          {"remain_time", TurnOf(a.server, "hour").SecondsLeft()}};
}

JsonNode GetPK(Account& a, const JsonNode&) {
  if (a.Level() < a.tables.Rules().LevelFeatureByKey("PK")) return BadRequest();
  Ladder ladder = ArenaLadder(a.server);
  // Joining comes first, so that a newcomer has a rank to look around from.
  ladder.Join(UidOf(a));
  const int rank = ladder.RankOf(UidOf(a));
  // Noted in the arena part, which CreateFight hands to IsInReach when an opponent is picked.
  ladder.NoteShown(a.Part("arena"), rank);
  return {{"userpk",
           {{"rank_pk", rank},
            {"userfame", FameOf(a, rank)},
            {"collection_enemy", LadderRows(a.server, ladder, ladder.Around(rank), "rank_pk")}}}};
}

JsonNode GetTop(Account& a, const JsonNode&) {
  const Ladder ladder = ArenaLadder(a.server);
  std::vector<int> ranks(std::min(ladder.Order().size(), static_cast<size_t>(Rules(a)["top"].Int())));
  // Numbers the ranks from 1, no further than the ladder reaches: with "top" at 10 and 6 on the
  // ladder, 1 to 6.
  std::iota(ranks.begin(), ranks.end(), 1);
  return {{"top_rank", LadderRows(a.server, ladder, ranks, "rank_pk")}};
}

JsonNode CreateFight(Account& a, const JsonNode& body) {
  const JsonNode opponent = OpponentOf(a, body);
  if (!opponent) return {{"create", kNoOpponent}};
  if (a.user["vip"]["arena_count"].Int() <= 0) return {{"create", kNoFights}};
  if (!ArenaLadder(a.server).IsInReach(a.Part("arena"), UidOf(a), opponent["uid"].Int()))
    return {{"create", kRanksChanged}};
  if (IsBusy(a, "arena", opponent["uid"].Int(), Rules(a)["busy_seconds"].Int())) return {{"create", kIsBusy}};
  // The fight is paid for when it opens, after all refusals, so a refused one costs nothing and
  // one that is never finished still counts.
  Increase(a.user["vip"], "arena_count", -1);
  CountMission(a, MissionType::DAUTRUONG);
  return {{"create", kDone}, {"usercombat", OpenDuel(a, "arena", opponent)}};
}

JsonNode FinishArenaFight(Account& a, const JsonNode& body) {
  return FinishFight(a, "arena", body["ucombat_id"].Text(), [&](const JsonNode& fight) -> JsonNode {
    Ladder ladder = ArenaLadder(a.server);
    const bool hasWon = fight["won"].Bool();
    if (hasWon) ladder.Win(UidOf(a), fight["uid"].Int());
    // Only a win over somebody whose account the server finds leaves a grudge.
    if (Account* beaten = hasWon ? a.server.Find(fight["uid"].Text()) : nullptr) {
      AddGrudge(*beaten, UidOf(a), Wrong::BeatenInArena, UtcSeconds());
    }
    // The rank is read after Win, so the reply shows the new one. A loss has a fame figure of its
    // own.
    const int fame = Rules(a)[hasWon ? "fame_of_win" : "fame_of_loss"].Int(), rank = ladder.RankOf(UidOf(a));
    Increase(a.Part("arena"), "fame", fame);
    return {{"userfame", FameOf(a, rank)},
            {"add_fame_point", fame},
            {"rank_pk", rank},
            {"arena_count", a.user["vip"]["arena_count"].Int()}};
  });
}

JsonNode BuyArenaCount(Account& a, const JsonNode&) {
  if (a.user["vip"]["buy_arena_count"].Int() <= 0) return {{"buy_arena_count", kSoldOut}};
  // Take comes before the counters change, so without enough gold no fight is added and no
  // purchase used up.
  if (!a.Take(GiftItemType::Gold, Rules(a)["fight_price"].Int())) return {{"buy_arena_count", kNoGold}};
  Increase(a.user["vip"], "buy_arena_count", -1);
  Increase(a.user["vip"], "arena_count");
  return {{"buy_arena_count", kDone}};
}

void PayFame(Account& a, const Turn& hour) {
  if (a.IsLongGone(hour.start)) return;
  // A rank of 0 means a player who isn't on the ladder, and who gets nothing.
  if (const int rank = ArenaLadder(a.server).RankOf(UidOf(a)); rank > 0) {
    Increase(a.Part("arena"), "fame", FameAnHour(a, rank));
  }
}

void LetCaptainsClimb(PracticeServer& server, const Turn& day) {
  if (!IsAnybodyAbout(server, day.start)) return;
  // The captains' levels are those of the day's start, while the grudges are dated at its end, not
  // at the moment this runs.
  for (const auto& [player, captain] : ArenaLadder(server).LetClimb(server, CaptainLevels(server, day.start), day)) {
    AddGrudge(*player, captain, Wrong::BeatenInArena, day.end);
  }
}

const Routes routes = {
    {"area.pagePKHandler.getPK", GetPK},
    {"area.pagePKHandler.getTop", GetTop},
    {"area.pagePKHandler.createAutoPlayCombatPK", CreateFight},
    {"area.pagePKHandler.finishedAutoPlayCombatPK", FinishArenaFight},
    {"area.pageUserVipHandler.buyArenaCount", BuyArenaCount},
};
const Endings endings = {{"hour", PayFame}, {"day", LetCaptainsClimb}};
// Works on the same "fame" number that finished fights and PayFame add to.
const PointExchange fame(
    27, "arena", [](Account& a) { return a.Part("arena"); }, "fame");

}  // namespace

int ReadyArena(Account& a) {
  // Forgets whom the player was shown before.
  a.Part("arena").Remove("shown");
  Ladder ladder = ArenaLadder(a.server);
  ladder.Join(UidOf(a));
  const int rank = ladder.RankOf(UidOf(a));
  // Whoever stands one rank above, or second when the player leads: from rank 7 it is rank 6, from
  // rank 1 it is rank 2.
  return ladder.At(rank > 1 ? rank - 1 : 2);
}
