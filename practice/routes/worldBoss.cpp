// The world's boss. It rises by the calendar, the captains strike it beside the players, and its prizes come by letter.
// Only an appearance that somebody has looked at is kept: the others pass without a trace.

#include "combat/rules/Duel.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "engine/text/TextValue.h"
#include "practice/Bosses.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/Offers.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

// The name of the boss's row in the calendar. It also goes into the dice for a new boss, so
// changing it changes what is rolled.
constexpr const char* kRow = "boss";
// The same name is used in two stores: the server's part holds the appearance, and an account's
// part holds that player's standing.
constexpr const char* kPart = "world_boss";
constexpr int kDone = 1, kNotItsTime = 4, kNoGold = 5;

const JsonNode& Sheet(const PracticeServer& server) { return server.tables.OfServer("bosses")["world"]; }
const JsonNode& Rules(const PracticeServer& server) { return Sheet(server)["rules"]; }
int MostActions(const PracticeServer& server) { return Sheet(server)["most_actions"].Int(); }

// The boss that rose last, with all that has happened to it.
class Appearance {
 public:
  // This only opens what is stored and raises nothing. The timed functions at the end depend on
  // that, while the handlers go through Current.
  explicit Appearance(PracticeServer& server) : server(server), state(server.Part(kPart)) {}

  // The boss of the calendar's present turn, with the captains' blows up to now.
  static Appearance Current(PracticeServer& server) {
    Appearance boss(server);
    // The start time tells one appearance from another. Rise must come before Advance, because the
    // captains' next blows are part of what it writes.
    if (const Turn turn = TurnOf(server, kRow); !boss.IsOf(turn)) boss.Rise(turn);
    boss.Advance(UtcSeconds());
    return boss;
  }

  bool IsOf(const Turn& turn) const { return state["start"].Long() == turn.start; }
  int64_t Start() const { return state["start"].Long(); }
  int Id() const { return state["id"].Int(); }
  int Hp() const { return state["hp"].Int(); }
  // Zero means that nobody has felled the boss yet.
  int FelledBy() const { return state["felled_by"].Int(); }
  bool IsItsTime() const { return UtcSeconds() < state["end"].Long(); }
  int DamageOf(int uid) const { return state["fighters"][std::to_string(uid)]["damage"].Int(); }

  JsonNode Fighter() const {
    JsonNode fighter = BossFighter(server, Id());
    // The fighter gets its full health here. What is left of it travels apart, through Hp. The
    // temporary refers to the same node, so the change reaches the fighter that is returned.
    JsonNode(fighter["attribute"]).Set("hp", state["whole"]);
    return fighter;
  }

  Standings Ranking() const {
    Standings all;
    for (const auto& [uid, fighter] : state["fighters"].Members()) {
      // Captains and players stand in one list, so a captain can hold a rank that then pays
      // nobody.
      all.push_back({uid.Int(), fighter["damage"].Long(), fighter["since"].Long()});
    }
    return Ranked(std::move(all));
  }

  // Returns what the boss has really lost.
  int Strike(int uid, int64_t damage, int64_t at) {
    // The wound comes before the push, so that the players are told the new health.
    const int lost = Wound(uid, damage, at);
    Tell();
    return lost;
  }

  // Replays the captains' blows one by one, in order of time, from where the last call stopped.
  // Calling it seldom or often gives the same fight.
  void Advance(int64_t now) {
    const int before = Hp();
    // The end itself no longer belongs to the appearance. With an end of 3600 and a call at 5000,
    // blows up to 3599 count.
    const int64_t until = std::min(now, state["end"].Long() - 1);
    const auto next = [](const JsonNode& captain) { return captain["next"].Long(); };
    while (Hp() > 0 && state["captains"].Size() > 0) {
      JsonNode captain = std::ranges::min(state["captains"].Items(), {}, next);
      const int64_t at = next(captain);
      if (at > until) break;
      // The dice depend on the captain and the moment of the blow, not on when the blow is worked
      // out, so a late replay rolls the same percent.
      const int uid = captain["uid"].Int(), percent = DiceFor(server, "boss blow", uid, at).Range(85, 116);
      // The next blow is set from the time of this one, not from now, so a late call drops none.
      // Moving it forward is also what brings the loop to its end.
      captain.Set("next", at + captain["rest"].Int());
      // A blow of 200 at 90 percent takes 180. Even the weakest takes 1, which rounding down could
      // otherwise turn into 0.
      Wound(uid, std::max<int64_t>(1, captain["blow"].Long() * percent / 100), at);
    }
    // One push covers all the blows caught up with, and none is sent if the health stayed the
    // same.
    if (Hp() != before) Tell();
    // This holds only once the end is reached, so a boss that survives pays its prizes here. One
    // that falls pays in Wound.
    if (now > until) PayOnce();
  }

 private:
  void Rise(const Turn& turn) {
    // The last appearance is played to its end and paid before its state is cleared below. A start
    // of 0 means there has been none yet.
    if (Start() > 0) Advance(state["end"].Long());
    const JsonNode& sheet = Sheet(server);
    // They take turns, and each day another one begins.
    const int place = turn.number + TurnAt(server, "day", turn.start).number;
    // The remainder keeps the place inside the list: with five bosses, place 12 takes index 2.
    const int id = sheet["bosses"][static_cast<size_t>(place) % sheet["bosses"].Size()]["id"].Int();
    Random dice = DiceFor(server, kRow, turn.number);
    // The table gives minutes, and the result is in seconds after the start.
    const int fallsAfter = dice.Range(sheet["falls_at"][0].Int() * 60, sheet["falls_at"][1].Int() * 60);
    JsonNode captains = JsonNode::NewList();
    int64_t whole = 0;
    for (const Rival& captain : CaptainLevels(server, turn.start)) {
      const int rest = dice.Range(sheet["captain_rest"][0].Int(), sheet["captain_rest"][1].Int());
      const int first = dice.Range(3, rest), blow = CaptainsBlow(server, captain.uid, id, MostActions(server));
      captains.Add({{"uid", captain.uid}, {"blow", blow}, {"rest", rest}, {"next", turn.start + first}});
      // Counts the blows this captain lands by the chosen moment. With a fall after 1800 seconds,
      // a first blow at 30 and a rest of 60, that is 1770 / 60 + 1 = 30. The sum of all captains
      // becomes the boss's health, so they alone would fell it at about that time.
      whole += int64_t{blow} * ((fallsAfter - first) / rest + 1);
    }
    // Health is read back as an int, so the sum must fit into one. The lower bound gives a boss
    // some health even without captains.
    whole = std::clamp<int64_t>(whole, 1, INT32_MAX);
    // Clearing also drops the fighters, the last hit and the paid mark, without which the new boss
    // would never pay.
    state.Clear();
    Merge(state, {{"start", turn.start}, {"end", turn.end}, {"id", id}, {"whole", whole}, {"hp", whole}});
    state.Set("captains", captains);
  }

  int Wound(int uid, int64_t damage, int64_t at) {
    // A blow takes no more than is left: 500 against 120 counts as 120. So the damage of all
    // fighters adds up to the health lost.
    const int lost = static_cast<int>(std::clamp<int64_t>(damage, 0, Hp()));
    // A blow that takes nothing leaves no entry, so its fighter gets no rank and no letter from
    // it.
    if (lost == 0) return 0;
    JsonNode fighter = ObjectIn(ObjectIn(state, "fighters"), std::to_string(uid));
    // "since" is written anew with each wound, so it holds the time of the latest one.
    Increase(fighter.Set("since", at), "damage", lost);
    if (Increase(state, "hp", -lost) == 0) {
      // The last hit must be stored before PayOnce, because the letters depend on it.
      state.Set("felled_by", uid).Set("felled_at", at);
      PayOnce();
    }
    return lost;
  }

  void Tell() const {
    JsonNode push = {{"boss", {{"curr_hp", Hp()}}}};
    if (FelledBy() != 0) {
      // The time is stored in seconds and sent in milliseconds.
      push.Set("user_last_hit", {{"team_name", CardOf(server, FelledBy())["team_name"]},
                                 {"time_kill_boss", state["felled_at"].Long() * 1000}});
    }
    for (Account* player : server.Accounts()) {
      // Only players who are online and whose standing belongs to this appearance are told.
      // StandingOf writes that mark when they open the hall or a fight.
      if (!player->online || player->Part(kPart)["start"].Long() != Start()) continue;
      player->Push("onglobalboss", push);
      player->Push("update_boss_top", JsonNode::NewObject());
    }
  }

  void PayOnce() {
    if (state["is_paid"].Bool()) return;
    // Both the fall and the end of the time lead here. The mark is set before the first letter
    // goes out, so the second visit pays nothing.
    state.Set("is_paid", true);
    const Standings ranked = Ranking();
    for (Account* player : server.Accounts()) {
      // Prizes go to accounts that have a rank. A player who never wounded the boss has none.
      if (const int rank = RankOf(ranked, UidOf(*player)); rank > 0) Pay(*player, rank);
    }
  }

  // There is a boss every hour, so all that one of them pays comes in one letter.
  void Pay(Account& a, int rank) const {
    const JsonNode &rules = Rules(server), &letter = Sheet(server)["letter"];
    std::string text = FillText(letter["rank"].Text(), {TextValue(rank)});
    // The gifts are copied because more are added to them below, which must not reach the rules.
    const JsonNode gifts = TierOf(rules["lists"], rank)["gifts"].Clone();
    // Each extra prize brings its own sentence into the letter and its gifts into the list.
    const auto add = [&](const char* sentence, const char* prize) {
      text += " " + letter[sentence].Text();
      for (const JsonNode& gift : rules[prize].Items()) AddGift(gifts, gift.Clone());
    };
    // Once the boss is felled, everyone with a rank gets the first addition, and the one who
    // struck last gets the second on top.
    if (FelledBy() != 0) add("felled", "server_finish_boss");
    if (FelledBy() == UidOf(a)) add("last_hit", "gift_finish_boss");
    SendMail(a, letter["title"].Text(), text, gifts);
  }

  PracticeServer& server;
  JsonNode state;
};

// What a player keeps. Points stay; cheers and the wait belong to one appearance, whose pushes the player gets.
JsonNode StandingOf(Account& a, const Appearance& boss) {
  JsonNode standing = a.Part(kPart);
  if (standing["start"].Long() != boss.Start()) standing.Set("start", boss.Start()).Set("cheers", 0).Set("next", 0);
  return standing;
}

int WaitOf(const Account& a, const JsonNode& standing) {
  const int longest = Rules(a.server)["second_between_turn"].Int();
  // A moment already past gives 0, and no wait is longer than the rules allow, whatever is stored.
  return static_cast<int>(std::clamp<int64_t>(standing["next"].Long() - UtcSeconds(), 0, longest));
}

void BeginWait(Account& a) { a.Part(kPart).Set("next", UtcSeconds() + Rules(a.server)["second_between_turn"].Int()); }

// --- The hall ---

JsonNode StartHours(const PracticeServer& server) {
  constexpr int kServerZone = 7;  // hours east of Greenwich
  JsonNode hours = JsonNode::NewList();
  const Turn first = TurnOf(server, kRow);
  // Lists the turns that start within a day of the present one, so the hours begin with the
  // current turn and not with midnight.
  for (Turn turn = first; turn.start < first.start + kDay; turn = TurnNumber(server, kRow, turn.number + 1)) {
    // A turn that starts at 20:00 UTC gives (20 + 7) % 24 = 3.
    hours.Add((turn.start / kHour + kServerZone) % 24);
  }
  return hours;
}

JsonNode GetInfo(Account& a, const JsonNode&) {
  const Appearance boss = Appearance::Current(a.server);
  const JsonNode standing = StandingOf(a, boss), fighter = boss.Fighter();
  const Turn turn = TurnOf(a.server, kRow);
  // The rules are shared by all players, so the fields of this answer are added to a copy.
  JsonNode info = Rules(a.server).Clone();
  // The duration is given in minutes and one short: a turn of 60 minutes shows 59.
  info.Set("duration", (turn.end - turn.start) / kMinute - 1).Set("arr_hour_start", StartHours(a.server));
  info.Set("boss", {{"uuid", boss.Id()},
                    {"id", boss.Id()},
                    {"name", fighter["name"]},
                    {"desc", RowWith(Sheet(a.server)["bosses"], "id", boss.Id())["desc"]},
                    {"attribute", fighter["attribute"]},
                    {"curr_hp", boss.Hp()},
                    {"died", boss.Hp() == 0},
                    {"started", boss.IsItsTime()}});
  const JsonNode user = {{"point", standing["boss_point"].Int()},
                         {"total_damage", boss.DamageOf(UidOf(a))},
                         {"encourage", standing["cheers"].Int()},
                         {"next_combat_time", WaitOf(a, standing)}};
  return {{"global_boss", {{"info", info}, {"user", user}}}};
}

JsonNode GetTop(Account& a, const JsonNode&) {
  constexpr size_t kListed = 50;
  const Appearance boss = Appearance::Current(a.server);
  const Standings ranked = boss.Ranking();
  // The list is cut at 50, but the player's own rank below comes from the full ranking and can be
  // lower than that.
  const JsonNode rows = RankingRows(a.server, ranked, kListed);
  for (JsonNode row : rows.Items()) {
    // The score is copied under the name the game reads before the loop below removes it.
    row.Set("damage", row["score"].Long());
    for (const char* unsent : {"score", "rank", "level"}) row.Remove(unsent);
  }
  const int uid = UidOf(a);
  return {{"top_users", rows}, {"user_rank", {{"rank", RankOf(ranked, uid)}, {"damage", boss.DamageOf(uid)}}}};
}

JsonNode Encourage(Account& a, const JsonNode&) {
  constexpr int kLevelTooLow = 2, kAtMost = 3;
  const Appearance boss = Appearance::Current(a.server);
  const JsonNode standing = StandingOf(a, boss), &rules = Rules(a.server), &promote = rules["arr_promote"];
  const int cheers = standing["cheers"].Int(), most = promote["max_promote"].Int();
  if (a.Level() < rules["level"].Int()) return {{"encourage", kLevelTooLow}};
  if (cheers >= most) return {{"encourage", kAtMost}};
  // Cheering is open only for the first minutes after the boss has risen, and only while it lives.
  if (boss.Hp() == 0 || UtcSeconds() >= boss.Start() + rules["pending_time"].Int() * kMinute) {
    return {{"encourage", kNotItsTime}};
  }
  // The price rises with each cheer. If the first costs 10 and the step is 5, the third costs 10 +
  // 2 * 5 = 20.
  const int price = promote["coin_first_promote"].Int() + cheers * promote["coin_one_promote"].Int();
  if (!a.Take(GiftItemType::Gold, price)) return {{"encourage", kNoGold}};
  // Increase returns the new count, so the remainder already includes this cheer.
  return {{"encourage", kDone}, {"remain_encourage", most - Increase(standing, "cheers")}};
}

Stall StallOf(Account& a) {
  // The stall is paid in boss points instead of gold. It holds a reference to the account, so it
  // must not outlive it.
  return {Sheet(a.server)["offers"], a.Today("world_boss_offers"), [&a](const JsonNode& offer, int number) {
            return TakePoints(a.Part(kPart), "boss_point", offer["boss_ticket"].Int() * number);
          }};
}

JsonNode GetOffers(Account& a, const JsonNode&) {
  return {{"exchange_items", StallOf(a).Listed("number_receive_in_day")}};
}

JsonNode Exchange(Account& a, const JsonNode& body) {
  static const std::map<Sale, int> kResults = {
      {Sale::Done, kDone}, {Sale::NoOffer, 2}, {Sale::TooPoor, 3}, {Sale::SoldOut, 4}, {Sale::VipTooLow, 6}};
  // at() throws for a result that has no entry, so a new kind of Sale needs one in the map.
  return {{"exchange_items", kResults.at(StallOf(a).Sell(a, body["id_gift"].Int()))}};
}

// --- A fight: decided here, and replayed by the game ---

JsonNode CheeredCrew(Account& a, int cheers) {
  const JsonNode crew = a.Fighters(), &promote = Rules(a.server)["arr_promote"];
  if (cheers == 0) return crew;
  const std::string stat = promote["type"].Text();
  // The first cheer gives the value and each further one a step. With a value of 10 and a step of
  // 5, three cheers give 120 percent.
  const int64_t percent = 100 + promote["value"].Int() + (cheers - 1) * promote["step"].Int();
  for (const JsonNode& fighter : crew.Items()) {
    JsonNode stats = fighter["attribute"];
    // The stat is cut to a whole number before the percent is applied. The node is shared with the
    // crew, so the crew that is returned has the raised stat.
    stats.Set(stat, static_cast<int64_t>(stats[stat].Double()) * percent / 100);
  }
  return crew;
}

JsonNode TurnsOf(const JsonNode& commands, int from, int to) {
  JsonNode block = JsonNode::NewList();
  for (const JsonNode& cmd : commands.Items()) {
    // Both ends are included, and a range that matches no turn gives an empty list.
    if (cmd["tu"].Int() >= from && cmd["tu"].Int() <= to) block.Add(cmd);
  }
  return block;
}

// The boss takes its wounds at once, so that nobody pays for a fight that comes too late to count.
JsonNode Fight(Account& a, Appearance& boss) {
  constexpr int kAgainstWorldBoss = 5;
  constexpr int kFirstBlock = 2;  // turns that come with the creation; the game fetches the others
  // The health is read before the strike, since the duel starts from it and the game has to replay
  // the fight from the same value.
  const int before = boss.Hp();
  const JsonNode allies = CheeredCrew(a, a.Part(kPart)["cheers"].Int());
  const DuelResult duel = FightDuel(allies, ListWith(boss.Fighter()),
                                    {.seed = static_cast<uint64_t>(a.Dice().Range(1, 1 << 30)),
                                     .mostActions = MostActions(a.server),
                                     .bossHp = before});
  // The damage is the health at the start less what the duel left: 5000 and 4200 make 800. Strike
  // returns what was really taken.
  const int dealt = boss.Strike(UidOf(a), int64_t{before} - duel.enemy->slots.front()->hp, UtcSeconds());
  const JsonNode commands = duel.GetDataPlay();
  const JsonNode match = {{"team_ally", allies},
                          {"team_enemy", ListWith(boss.Fighter())},
                          {"data_play", TurnsOf(commands, 1, kFirstBlock)}};
  // The full list of commands and the damage stay with the open fight, for GetTurns and for the
  // points at the end. The answer itself carries only the first turns.
  return OpenFight(a, kPart, {{"dealt", dealt}, {"commands", commands}})
      .Set("combat_type", kAgainstWorldBoss)
      .Set("team_win", duel.team_win)
      .Set("combat_info",
           {{"bossglobal", {{"hp", before}}}, {"user", {{"uid", a.user["uid"]}, {"team_name", a.user["team_name"]}}}})
      .Set("collection_match", ListWith(match));
}

// All refusals that have nothing to do with money come first, so gold is taken only when the fight
// will really begin.
JsonNode CreateFight(Account& a, const JsonNode& body) {
  constexpr int kNoSuchBoss = 2, kBeaten = 3, kTooSoon = 6, kPaid = 1;
  Appearance boss = Appearance::Current(a.server);
  if (body["boss_id"].Int() != boss.Id()) return {{"create", kNoSuchBoss}};
  if (boss.Hp() == 0) return {{"create", kBeaten}};
  if (!boss.IsItsTime()) return {{"create", kNotItsTime}};
  JsonNode standing = StandingOf(a, boss);
  // A player may buy the rest of the wait away. Without the paid type the answer tells how long it
  // still is.
  if (const int wait = WaitOf(a, standing); wait > 0) {
    if (body["type"].Int() != kPaid) return {{"create", kTooSoon}, {"next_combat_time", wait}};
    if (!a.Take(GiftItemType::Gold, Rules(a.server)["coin_continue_turn"].Int())) return {{"create", kNoGold}};
  }
  a.TellTotal(GiftItemType::Gold);  // The wait may just have ended, and the game still means to have paid.
  BeginWait(a);
  const JsonNode record = Fight(a, boss);
  // The id is kept here because the call that finishes the fight reads it from the standing, not
  // from the request.
  standing.Set("fight", record["ucombat_id"]);
  return {{"create", kDone}, {"bossworldcombat", record}};
}

JsonNode GetTurns(Account& a, const JsonNode& body) {
  const JsonNode fight = OpenFightOf(a, kPart);
  // Only the fight that is open now can be read, so an older id gets 0.
  if (!fight || fight["id"].Text() != body["ucombat_id"].Text()) return {{"combat", 0}};
  const JsonNode block = {{"data_play", TurnsOf(fight["commands"], body["from_turn"].Int(), body["to_turn"].Int())}};
  return {{"combat", 1}, {"bossworldcombat", {{"collection_match", ListWith(block)}}}};
}

// Nothing is left to do here: the fight was decided when it was created, so a plain answer is
// enough.
JsonNode TurnWatched(Account&, const JsonNode&) { return JsonNode::NewObject(); }

JsonNode FinishWorldBossFight(Account& a, const JsonNode&) {
  constexpr int kBeatenMeanwhile = 5;
  return FinishFight(a, kPart, a.Part(kPart)["fight"].Text(), [&](const JsonNode& fight) -> JsonNode {
    const JsonNode& sheet = Sheet(a.server);
    const int felledBy = Appearance::Current(a.server).FelledBy();
    // The fixed points come on top of those for damage, rounded down. With 10 fixed and 1000
    // damage a point, 2500 damage gives 10 + 2 = 12. The damage is the one stored at creation.
    const int points = sheet["points"].Int() + fight["dealt"].Int() / sheet["damage_a_point"].Int();
    CountMission(a, MissionType::BOSSTHEGIOI);
    // The wait began when the fight was created and starts afresh here, so the time spent watching
    // does not shorten it.
    BeginWait(a);
    // If somebody else has felled the boss by now, the result says so, but the points are given
    // all the same.
    return {{"correct", felledBy != 0 && felledBy != UidOf(a) ? kBeatenMeanwhile : kDone},
            {"user_boss_point", Increase(a.Part(kPart), "boss_point", points)}};
  });
}

// --- Time ---

void LetCaptainsStrike(PracticeServer& server) {
  // This moves on only a boss that is already kept for the present turn. Going through Current
  // would raise one that nobody has looked at.
  if (Appearance boss(server); boss.IsOf(TurnOf(server, kRow))) boss.Advance(UtcSeconds());
}

void EndAppearance(PracticeServer& server, const Turn& turn) {
  // Advancing to the very end lands the last blows and pays the prizes, even if no player comes
  // back to look.
  if (Appearance boss(server); boss.IsOf(turn)) boss.Advance(turn.end);
}

const Ticks ticks = {LetCaptainsStrike};
const Endings endings = {{kRow, EndAppearance}};

const Routes routes = {
    {"globalboss.bossHandler.getInfo", GetInfo},
    {"globalboss.bossHandler.getTopGlobalBoss", GetTop},
    {"globalboss.bossHandler.encourageTeam", Encourage},
    {"globalboss.bossHandler.getItemsGlobalBossExchange", GetOffers},
    {"globalboss.bossHandler.exchangeGlobalBossItem", Exchange},
    {"globalboss.bossHandler.createCombatGlobalBoss", CreateFight},
    {"globalboss.bossHandler.getCombatGlobalBoss", GetTurns},
    {"globalboss.bossHandler.fightGlobalBoss", TurnWatched},
    {"globalboss.bossHandler.finishCombatGlobalBoss", FinishWorldBossFight},
};

}  // namespace

int RaiseWorldBoss(PracticeServer& server) {
  // A living boss in its time is used as it is. Only a fallen or finished one makes the calendar
  // jump.
  if (const Appearance boss = Appearance::Current(server); boss.Hp() == 0 || !boss.IsItsTime()) {
    JumpTo(server, kRow, false, 0);
  }
  // The boss is asked for again, because after a jump the one above belongs to a turn that has
  // passed.
  return Appearance::Current(server).Id();
}
