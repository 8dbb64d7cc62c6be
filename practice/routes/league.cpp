// The league between this server and another. Its fighters are drawn when somebody first looks at it, and each match is
// fought there and then: the record of a replay follows from the kept teams and a seed. Results stay secret until their
// time. A league that nobody has looked at costs nothing and pays nothing.

#include "combat/rules/Duel.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "core/DisplayTables.h"
#include "engine/DateTime.h"
#include "engine/text/TextValue.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Ladder.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

constexpr int kDone = 1;
constexpr int kNoSuchLeague = 4, kNoSuchRecord = 4;
constexpr int kNoSuchMatch = 2, kHasBegun = 3, kBetAlready = 4, kTooPoor = 5, kWrongAmount = 6, kLevelTooLow = 10;
constexpr int kHome = 0, kAway = 1;  // "user1" on the right and "user2" on the left

const JsonNode& Rules(const PracticeServer& server) { return server.tables.OfServer("league"); }

std::string TitleOf(const PracticeServer& server, int key) {
  const JsonNode& titles = Rules(server)["titles"];
  return titles[static_cast<size_t>(key) % titles.Size()].Text();
}

// --- The draw ---

int RivalOf(const PracticeServer& server, int key) {
  const JsonNode& strangers = server.tables.OfServer("others")["strangers"];
  return strangers[static_cast<size_t>(key) % strangers.Size()]["server"].Int();
}

// All players share this world, and each sees it as their own game server. When the rivals come from that very server,
// they are said to come from the first one, which has no strangers of its own.
int ServerId(Account& a, int key, int side) {
  const int own = a.state["server"].Int(1), rival = RivalOf(a.server, key);
  return side == kHome ? own : rival == own ? 1 : rival;
}

JsonNode FighterOf(PracticeServer& server, int uid) {
  const JsonNode page = PersonOf(server, uid);
  JsonNode fighter = {{"vip_level", page["vip"]}, {"total_coin", 0}};
  for (const char* key : {"uid", "team_name", "team_force", "armorial", "collection_team"}) fighter.Set(key, page[key]);
  return fighter.Clone();
}

JsonNode TakeNearest(std::vector<JsonNode>& fighters, int force) {
  const auto nearest = std::ranges::min_element(
      fighters, {}, [&](const JsonNode& one) { return std::abs(one["team_force"].Int() - force); });
  JsonNode fighter = *nearest;
  fighters.erase(nearest);
  return fighter;
}

// The crew as it goes into the match: a good day raises its attack by so many percent.
JsonNode CrewOf(const JsonNode& match, int side) {
  const JsonNode crew = match["fighters"][static_cast<size_t>(side)]["collection_team"].Clone();
  if (side != match["outsider"].Int()) return crew;
  for (const JsonNode& hero : crew.Items()) {
    JsonNode stats = hero["attribute"];
    stats.Set("attack", static_cast<int64_t>(stats["attack"].Double()) * (100 + match["form"].Int()) / 100);
  }
  return crew;
}

DuelResult Fight(const PracticeServer& server, const JsonNode& match) {
  return FightDuel(
      CrewOf(match, kHome), CrewOf(match, kAway),
      {.seed = static_cast<uint64_t>(match["seed"].Long()), .mostActions = Rules(server)["most_actions"].Int()});
}

int VictorOf(const DuelResult& duel) { return duel.team_win == 1 ? kHome : kAway; }

void NoteResult(JsonNode match, const DuelResult& duel) {
  JsonNode damages = ListIn(match, "damage");
  for (const auto& team : {duel.myTeam, duel.enemy}) {
    int damage = 0;
    for (const auto& fighter : team->slots) damage += fighter->totalDamage;
    damages.Add(damage);
  }
  match.Set("winner", VictorOf(duel));
}

// The same two crews nearly always fight to the same end, which a bettor could learn. So the one that would lose may
// have a day that is just good enough to win: the better it has to be, the rarer it is. Returns that chance in percent,
// or 0 when no day would do.
int Decide(const PracticeServer& server, JsonNode match, Random& dice) {
  const DuelResult usual = Fight(server, match);
  match.Set("outsider", 1 - VictorOf(usual));
  for (const JsonNode& day : Rules(server)["good_days"].Items()) {
    const DuelResult upset = Fight(server, match.Set("form", day["form"]));
    if (VictorOf(upset) == VictorOf(usual)) continue;
    const bool hasThatDay = dice.Range(0, 100) < day["chance"].Int();
    if (!hasThatDay) match.Remove("form");
    NoteResult(match, hasThatDay ? upset : usual);
    return day["chance"].Int();
  }
  match.Remove("form");
  NoteResult(match, usual);
  return 0;
}

// The captains know the outsider's chance and share their gold by it, so neither side is a bargain.
void LetCaptainsBet(const PracticeServer& server, const JsonNode& match, int chance, Random& dice) {
  const JsonNode& crowd = Rules(server)["crowd"];
  const int gold = dice.Range(crowd[0].Int(), crowd[1].Int()), onOutsider = gold * chance / 100;
  const auto outsider = static_cast<size_t>(match["outsider"].Int());
  JsonNode(match["fighters"][outsider]).Set("total_coin", onOutsider);
  JsonNode(match["fighters"][1 - outsider]).Set("total_coin", gold - onOutsider);
}

bool TakesBets(const JsonNode& match) { return match["fighters"][kHome]["total_coin"].Int() > 0; }

// Players at the top of the arena meet the guest who is nearest to them in force. The other guests are drawn by lot,
// and each meets the nearest of the arena's captains. So matches are close, and worth a bet.
std::vector<JsonNode> Pairs(PracticeServer& server, int key, size_t count, Random& dice) {
  std::vector<JsonNode> guests, captains, pairs;
  for (const JsonNode& one : server.tables.OfServer("others")["strangers"].Items()) {
    if (one["server"].Int() == RivalOf(server, key)) guests.push_back(FighterOf(server, one["uid"].Int()));
  }
  const Ladder ladder = ArenaLadder(server);
  for (int rank = 1; const int uid : ladder.Order()) {
    const bool isQualified = rank++ <= Rules(server)["qualifying_ranks"].Int() && pairs.size() < count;
    if (!server.Find(std::to_string(uid))) {
      captains.push_back(FighterOf(server, uid));
    } else if (isQualified) {
      const JsonNode player = FighterOf(server, uid);
      pairs.push_back(WithFirst(player, ListWith(TakeNearest(guests, player["team_force"].Int()))));
    }
  }
  while (pairs.size() < count) {
    const JsonNode& lot = guests[static_cast<size_t>(dice.Range(0, static_cast<int>(guests.size())))];
    const JsonNode guest = TakeNearest(guests, lot["team_force"].Int());
    pairs.push_back(WithFirst(TakeNearest(captains, guest["team_force"].Int()), ListWith(guest)));
  }
  std::ranges::stable_sort(pairs, {}, [](const JsonNode& pair) { return pair[kAway]["team_force"].Int(); });
  return pairs;  // the strongest fight last
}

JsonNode Draw(PracticeServer& server, int key, int64_t start, int block, int count) {
  Random dice = DiceFor(server, "league", key);
  JsonNode matches = JsonNode::NewList();
  for (const JsonNode& pair : Pairs(server, key, static_cast<size_t>(count), dice)) {
    const auto before = static_cast<int64_t>(matches.Size());
    const JsonNode match = {{"match_id", before + 1},
                            {"start", start + before * block},
                            {"seed", dice.Range(1, 1 << 30)},
                            {"fighters", pair}};
    if (const int chance = Decide(server, match, dice); chance > 0) LetCaptainsBet(server, match, chance, dice);
    matches.Add(match);
  }
  return {{"key", key}, {"block", block}, {"matches", matches}};
}

JsonNode KeptLeague(PracticeServer& server, int key) { return RowWith(server.Peek("league")["drawn"], "key", key); }

// Only the last league, the present one and the next can be looked at.
JsonNode LeagueOf(PracticeServer& server, int key) {
  if (const JsonNode& trial = server.Peek("league")["trial"]; trial && trial["key"].Int() == key) return trial;
  const int present = TurnOf(server, "league").number;
  if (key < present - 1 || key > present + 1) return {};
  if (const JsonNode kept = KeptLeague(server, key)) return kept;

  JsonNode drawn = JsonNode::NewList();
  for (const JsonNode& league : server.Peek("league")["drawn"].Items()) {
    if (league["key"].Int() >= present - 1) drawn.Add(league);
  }
  const JsonNode league = Draw(server, key, TurnNumber(server, "league", key).start, Rules(server)["block_round"].Int(),
                               Rules(server)["matches"].Int());
  drawn.Add(league);
  server.Part("league").Set("drawn", drawn);
  return league;
}

// --- Results ---

int WinsOf(const JsonNode& league, int side) {
  return static_cast<int>(
      std::ranges::count(league["matches"].Items(), side, [](const JsonNode& match) { return match["winner"].Int(); }));
}

int WinnerOf(const JsonNode& league) { return WinsOf(league, kHome) > WinsOf(league, kAway) ? kHome : kAway; }

// The player's record for a league, with the "bets". It exists once the player has looked at the matches before the
// league's end, and only those who have such a record get a letter.
JsonNode VisitOf(Account& a, int key) { return a.state["league_visits"][std::to_string(key)]; }

JsonNode Visit(Account& a, int key) { return ObjectIn(a.Part("league_visits"), std::to_string(key)); }

// What the player's own fight in the league has earned, and the gift for everybody on the winning server.
JsonNode PrizesOf(Account& a, const JsonNode& league) {
  const JsonNode& rules = Rules(a.server);
  const bool hasWon = WinnerOf(league) == kHome;
  Standings fighters;
  for (const JsonNode& match : league["matches"].Items())
    fighters.push_back({match["fighters"][kHome]["uid"].Int(), 1 + match["damage"][kHome].Long()});
  const int rank = RankOf(Ranked(fighters), UidOf(a));
  const JsonNode tier = rank > 0 ? TierOf(rules[hasWon ? "gift_for_win" : "gift_for_lose"], rank) : JsonNode();
  JsonNode gifts = JsonNode::NewList();
  for (const JsonNode& gift : tier["gifts"].Items()) AddGift(gifts, gift.Clone());
  if (!hasWon) return gifts;
  for (const JsonNode& gift : rules["gift_for_all"][0]["gifts"].Items()) AddGift(gifts, gift.Clone());
  return gifts;
}

int WinningsOf(const PracticeServer& server, const JsonNode& match, const JsonNode& bet) {
  if (!bet || bet["side"].Int() != match["winner"].Int()) return 0;
  const JsonNode& fighters = match["fighters"];
  const int64_t pool = fighters[kHome]["total_coin"].Long() + fighters[kAway]["total_coin"].Long();
  const int64_t percent =
      (100 - Rules(server)["house_percent"].Int()) * pool / fighters[bet["side"].Int()]["total_coin"].Long();
  return static_cast<int>((bet["coin"].Long() * std::max<int64_t>(percent, 101) + 99) / 100);  // more than the stake
}

// Adds the winnings to the gifts of the letter, and returns what it says of them.
std::string PayBets(Account& a, const Turn& turn, const JsonNode& league, const JsonNode& bets, const JsonNode& gifts) {
  const JsonNode& rules = Rules(a.server);
  int gold = 0, right = 0;
  for (const JsonNode& match : league["matches"].Items()) {
    const int won = WinningsOf(a.server, match, bets[match["match_id"].Text()]);
    gold += won;
    right += won > 0;
  }
  if (gold == 0) return rules["letter"]["lost"].Text();

  Standings bettors = CaptainScores(a.server, "league_bets", turn, turn.end, rules["best_bettor"].Int());
  bettors.push_back({UidOf(a), gold});
  const int rank = RankOf(Ranked(bettors), UidOf(a));
  AddGift(gifts, GiftRecord(GiftItemType::Gold, gold));
  for (const JsonNode& gift : TierOf(rules["gift_for_beat"], rank)["gifts"].Items()) AddGift(gifts, gift.Clone());
  return FillText(rules["letter"]["won"].Text(), {TextValue(right), TextValue(static_cast<int>(bets.Size())),
                                                  TextValue(Grouped(gold)), TextValue(rank)});
}

// There is a league every hour, so all that one of them has to tell and to pay comes in one letter.
void WriteLetter(Account& a, const Turn& turn, const JsonNode& bets) {
  const JsonNode league = KeptLeague(a.server, turn.number), gifts = JsonNode::NewList();
  const JsonNode& letter = Rules(a.server)["letter"];
  std::string text =
      FillText(letter["score"].Text(), {TextValue(WinsOf(league, kHome)), TextValue(WinsOf(league, kAway))});
  if (bets.Size() > 0) text += " " + PayBets(a, turn, league, bets, gifts);
  const JsonNode prizes = PrizesOf(a, league);
  for (const JsonNode& gift : prizes.Items()) AddGift(gifts, gift);
  if (bets.Size() == 0 && gifts.Size() == 0) return;
  SendMail(a, FillText(letter["title"].Text(), {TextValue(TitleOf(a.server, turn.number))}), text, gifts);
}

void CloseLeague(Account& a, const Turn& turn) {
  if (a.online && turn.number == TurnOf(a.server, "league").number) a.Push("onleague", JsonNode::NewObject());
  const JsonNode visit = VisitOf(a, turn.number);
  if (!visit) return;
  WriteLetter(a, turn, visit["bets"]);
  JsonNode kept = JsonNode::NewObject();  // for the leagues whose list or result can still be asked for
  for (const int key : {turn.number, turn.number + 1}) {
    if (VisitOf(a, key)) kept.Set(std::to_string(key), VisitOf(a, key));
  }
  a.state.Set("league_visits", kept);
}

// --- Routes ---

JsonNode Announcement(Account& a, const Turn& turn) {
  const JsonNode& rules = Rules(a.server);
  const int key = turn.number;
  const std::string hour = DateTime::Utc(turn.start + kZone).Format("HH:mm");
  JsonNode event = {{"key_event", std::to_string(key)},
                    {"title", TitleOf(a.server, key)},
                    {"desc", FillText(rules["desc"].Text(), {TextValue(hour)})},
                    {"num_gamer", rules["matches"]},
                    {"servers", WithFirst(ServerId(a, key, kHome), ListWith(ServerId(a, key, kAway)))},
                    {"start_date", turn.start},
                    {"end_date", turn.end},
                    {"time_begin_match", turn.start},
                    {"serverWin", turn.end <= UtcSeconds() ? ServerId(a, key, WinnerOf(LeagueOf(a.server, key))) : 0}};
  for (const char* same :
       {"block_round", "beat_level", "beat_value", "gift_for_beat", "gift_for_all", "gift_for_win", "gift_for_lose"})
    event.Set(same, rules[same]);
  return event;
}

// The one that is being fought, the next, and the last that has ended.
JsonNode GetLeagueCombatServer(Account& a, const JsonNode&) {
  const Turn present = TurnOf(a.server, "league");
  JsonNode events = JsonNode::NewList();
  if (present.IsRunning()) events.Add(Announcement(a, present));
  events.Add(Announcement(a, NextTurn(a.server, "league")));
  events.Add(Announcement(a, TurnNumber(a.server, "league", present.number - present.IsRunning())));
  return {{"collection_league_combat_server", events}};
}

JsonNode MatchRow(Account& a, const JsonNode& league, const JsonNode& match) {
  const int key = league["key"].Int();
  const int64_t start = match["start"].Long();
  const JsonNode &fighters = match["fighters"], bet = VisitOf(a, key)["bets"][match["match_id"].Text()];
  const auto user = [&](int side) {
    return Merge({{"server_id", ServerId(a, key, side)}}, fighters[static_cast<size_t>(side)]);
  };
  return {{"key_event", std::to_string(key)},
          {"match_id", match["match_id"]},
          {"ucombat_id", key * 100 + match["match_id"].Int()},
          {"total_coin", fighters[kHome]["total_coin"].Int() + fighters[kAway]["total_coin"].Int()},
          {"user1", user(kHome)},
          {"user2", user(kAway)},
          {"uid_bet", bet ? user(bet["side"].Int())["uid"].Int() : 0},
          {"coin_bet", bet["coin"].Int()},
          {"server_bet_win", bet ? ServerId(a, key, bet["side"].Int()) : 0},
          {"allow_bet", UtcSeconds() < start && TakesBets(match) && KeptLeague(a.server, key)},
          {"team_win", UtcSeconds() >= start + league["block"].Int() ? match["winner"].Int() + 1 : 0}};
}

JsonNode MatchRows(Account& a, const JsonNode& league) {
  JsonNode rows = JsonNode::NewList();
  for (const JsonNode& match : league["matches"].Items()) rows.Add(MatchRow(a, league, match));
  return rows;
}

JsonNode GetListLeagueCombatServer(Account& a, const JsonNode& body) {
  const int key = body["key_event"].Int();
  const JsonNode league = LeagueOf(a.server, key);
  if (!league) return {{"get_list", kNoSuchLeague}};
  if (TurnNumber(a.server, "league", key).SecondsLeft() > 0) Visit(a, key);
  return {{"get_list", kDone}, {"list_league_combat", MatchRows(a, league)}};
}

JsonNode BetLeagueCombatServer(Account& a, const JsonNode& body) {
  const int key = body["key_event"].Int(), coin = body["coin_number"].Int();
  const JsonNode match = RowWith(KeptLeague(a.server, key)["matches"], "match_id", body["match_id"].Int());
  const int side = body["server_bet_win"].Int() == ServerId(a, key, kHome) ? kHome : kAway;
  const JsonNode fighter = match["fighters"][static_cast<size_t>(side)];
  const auto isOffered = [&](const JsonNode& amount) { return amount.Int() == coin; };
  if (!TakesBets(match) || fighter["uid"].Int() != body["uid_bet_win"].Int()) return {{"bet", kNoSuchMatch}};
  if (a.Level() < Rules(a.server)["beat_level"].Int()) return {{"bet", kLevelTooLow}};
  if (UtcSeconds() >= match["start"].Long()) return {{"bet", kHasBegun}};
  if (VisitOf(a, key)["bets"].Has(match["match_id"].Text())) return {{"bet", kBetAlready}};
  if (std::ranges::none_of(Rules(a.server)["beat_value"].Items(), isOffered)) return {{"bet", kWrongAmount}};
  if (!a.Take(GiftItemType::Gold, coin)) return {{"bet", kTooPoor}};
  ObjectIn(Visit(a, key), "bets").Set(match["match_id"].Text(), {{"side", side}, {"coin", coin}});
  Increase(fighter, "total_coin", coin);
  return {{"bet", kDone}};
}

JsonNode GetMatchCombat(Account& a, const JsonNode& body) {
  const int key = body["key_event"].Int();
  const JsonNode match = RowWith(LeagueOf(a.server, key)["matches"], "match_id", body["match_id"].Int());
  if (!match) return {{"get_combat", kNoSuchRecord}};
  if (const int64_t wait = match["start"].Long() - UtcSeconds(); wait > 0) return {{"time_remain", wait}};

  const DuelResult duel = Fight(a.server, match);
  const auto banner = [&](int side) -> JsonNode {
    const JsonNode& fighter = match["fighters"][static_cast<size_t>(side)];
    return {{"uid", fighter["uid"]},
            {"serverGame", ServerId(a, key, side)},
            {"team_name", fighter["team_name"]},
            {"team_force", fighter["team_force"]}};
  };
  const JsonNode fought = {
      {"team_ally", CrewOf(match, kHome)}, {"team_enemy", CrewOf(match, kAway)}, {"data_play", duel.GetDataPlay()}};
  return {{"get_combat", kDone},
          {"usercombat",
           {{"team_win", duel.team_win},
            {"combat_info", {{"user1", banner(kHome)}, {"user2", banner(kAway)}}},
            {"collection_match", ListWith(fought)}}}};
}

// The result is told from the start of the last match on, because nobody can bet any more then.
JsonNode GetFinalResult(Account& a, const JsonNode& body) {
  const int key = body["key_event"].Int();
  const JsonNode league = LeagueOf(a.server, key);
  const JsonNode& matches = league["matches"];
  if (!league || UtcSeconds() < matches[matches.Size() - 1]["start"].Long()) return BadRequest();
  JsonNode servers = JsonNode::NewList();
  for (const int side : {kHome, kAway}) {
    int damage = 0;
    for (const JsonNode& match : matches.Items()) damage += match["damage"][static_cast<size_t>(side)].Int();
    servers.Add({{"server_id", ServerId(a, key, side)},
                 {"number_win", WinsOf(league, side)},
                 {"number_loss", WinsOf(league, 1 - side)},
                 {"total_damage", damage}});
  }
  return {{"result",
           {{"server_win", ServerId(a, key, WinnerOf(league))},
            {"server_info", servers},
            {"gift_for_win", VisitOf(a, key) ? PrizesOf(a, league) : JsonNode::NewList()}}}};
}

const Routes routes = {
    {"serversleague.leagueHandler.getLeagueCombatServer", GetLeagueCombatServer},
    {"serversleague.leagueHandler.getListLeagueCombatServer", GetListLeagueCombatServer},
    {"serversleague.leagueHandler.betLeagueCombatServer", BetLeagueCombatServer},
    {"serversleague.leagueHandler.getMatchCombat", GetMatchCombat},
    {"serversleague.leagueHandler.getFinalResult", GetFinalResult},
};

const Endings endings = {{"league", CloseLeague}};

}  // namespace

JsonNode BeginTrialLeague(Account& a, int inSeconds) {
  constexpr int kMatches = 3, kBlockRound = 300;
  const int key = Increase(a.server.Part("league"), "trials");
  const int64_t start = UtcSeconds() + inSeconds;
  const JsonNode league = Draw(a.server, key, start, kBlockRound, kMatches);
  a.server.Part("league").Set("trial", league);
  return {{"league", {{"key_event", key}, {"time_begin_match", start}, {"block_round", kBlockRound}}},
          {"matches", MatchRows(a, league)}};
}
