// Robbery and revenge, with the rankings of day and week. The loot comes out of the world's pocket: whoever is robbed
// gets a letter and a grudge, and loses nothing.

#include "model/tables/BaseConfig.h"
#include "practice/Calendar.h"
#include "practice/Duels.h"
#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"
#include "practice/Rankings.h"

namespace {

constexpr int kDone = 1, kNoTurns = 2, kJustRobbed = 3, kNoTarget = 4, kTooSoon = 5;
constexpr int kRobberyMail = 3;

const JsonNode& Rules(const Account& a) { return a.tables.OfServer("robbery"); }
// Asked of the robber, and also of other players before they are offered as targets.
bool MayRob(const Account& a) { return a.Level() >= a.tables.Rules().LevelFeatureByKey("STEALING"); }
// The day's record counts the robberies begun, won or lost, and a new day starts without a count.
int TurnsLeft(Account& a) { return Rules(a)["turns"].Int() - a.Today("robbery")["count"].Int(); }

// Nobody is robbed twice a day by the same robber, unless they have struck back.
bool IsSpared(Account& a, int uid) {
  // Found for players only. A captain is therefore spared by the robber's own mark of the day
  // alone, while a player also has a time of peace after a robbery, and that holds against every
  // robber.
  Account* player = a.server.Find(std::to_string(uid));
  return a.Today("robbery")["robbed"].Has(std::to_string(uid)) ||
         (player && UtcSeconds() < player->Part("robbery")["peace_until"].Long());
}

// --- Targets ---

// Players come before captains, and of both those near the robber's level. The nearest captain who isn't above it
// always comes, so that somebody can be beaten. The weakest is listed first.
void DrawTargets(Account& a) {
  std::vector<Rival> near = CaptainLevels(a.server, UtcSeconds()), drawn;
  std::erase_if(near, [&](const Rival& one) { return IsSpared(a, one.uid); });
  // Nearest level first, above or below alike. The search for an equal and the cut to "drawn_from"
  // both depend on this order.
  std::ranges::stable_sort(near, {}, [&](const Rival& one) { return std::abs(one.level - a.Level()); });
  const auto wanted = static_cast<size_t>(Rules(a)["targets"].Int());
  // Players get at most half of the places, rounded down: 2 of 5. Captains fill the rest, and also
  // the places for which no player was found.
  for (const Account* other : a.server.Accounts()) {
    if (other != &a && MayRob(*other) && drawn.size() < wanted / 2) drawn.push_back({UidOf(*other), other->Level()});
  }
  // The list is sorted by distance, so the first who isn't above the robber is also the nearest
  // such captain. At level 20, with captains of 21, 18 and 23, it is the one of 18.
  const auto equal = std::ranges::find_if(near, [&](const Rival& one) { return one.level <= a.Level(); });
  if (equal != near.end()) {
    drawn.push_back(*equal);
    // Taken out of the list, or the draw below could bring the same captain a second time.
    near.erase(equal);
  }
  // Chance chooses only among the nearest who are left. A shorter list stays as it is, since
  // resize would otherwise fill it up with blank rivals.
  near.resize(std::min(near.size(), static_cast<size_t>(Rules(a)["drawn_from"].Int())));
  // Each one drawn leaves the list, so nobody comes twice. If the list runs dry first, there are
  // simply fewer targets.
  for (Random dice = a.Dice(); drawn.size() < wanted && !near.empty();) {
    const auto one = near.begin() + dice.Range(0, static_cast<int>(near.size()));
    drawn.push_back(*one);
    near.erase(one);
  }
  std::ranges::stable_sort(drawn, {}, &Rival::level);
  // Only the numbers are kept. StealingOf builds the rows afresh each time, so level, force and
  // "pass" are those of the moment.
  a.Today("robbery")
      .Set("targets", JsonNode::ListOf(drawn,
                                       [](const Rival& one) {
                                         return JsonNode{{"uid", one.uid}};
                                       }))
      .Set("refresh_at", UtcSeconds() + Rules(a)["refresh_seconds"].Int());
}

JsonNode RowOf(PracticeServer& server, int uid) {
  const JsonNode person = PersonOf(server, uid);
  JsonNode row = CardOf(server, uid).Set("team_force", person["team_force"]);
  if (!person.Has("uguild_id")) return row;
  return row.Set("guild", {{"uguild_id", person["uguild_id"]}, {"name", person["name"]}, {"icon", person["icon"]}});
}

JsonNode StealingOf(Account& a) {
  const JsonNode today = a.Today("robbery");
  // The first look of a day draws the targets; later looks show the same ones until they are
  // refreshed.
  if (!today.Has("targets")) DrawTargets(a);
  const auto row = [&](const JsonNode& target) {
    // Somebody who has become spared since the draw stays in the list and is marked with "pass" 1.
    return RowOf(a.server, target["uid"].Int()).Set("pass", IsSpared(a, target["uid"].Int()) ? 1 : 0);
  };
  return {{"stealing_turn", TurnsLeft(a)},
          {"remain_time", std::max<int64_t>(0, today["refresh_at"].Long() - UtcSeconds())},
          {"collection_users", JsonNode::ListOf(today["targets"].Items(), row)}};
}

JsonNode GetStealingEvent(Account& a, const JsonNode&) {
  return MayRob(a) ? JsonNode{{"stealing", StealingOf(a)}} : BadRequest();
}

JsonNode RefreshTargets(Account& a, const JsonNode&) {
  // The button of the client is not enough: too early a request changes nothing. Without a draw
  // today there is no time to wait for, and targets are drawn at once.
  if (!MayRob(a) || UtcSeconds() < a.Today("robbery")["refresh_at"].Long()) return {{"stealing_result", 0}};
  DrawTargets(a);
  return {{"stealing_result", kDone}, {"stealing", StealingOf(a)}};
}

JsonNode GetTeamAndGuild(Account& a, const JsonNode& body) {
  const JsonNode page = PersonOf(a.server, body["uid_other"].Int());
  return page ? JsonNode{{"pageteam_info", page}} : JsonNode{{"code", 404}};
}

// --- Fights ---

void BeRobbed(Account& victim, int robber) {
  // This is how striking back lifts the mark. If A robbed B today and B now robs A, then A is the
  // victim here, and B leaves A's list of those already robbed.
  ObjectIn(victim.Today("robbery"), "robbed").Remove(std::to_string(robber));
  AddGrudge(victim, robber, Wrong::Robbed, UtcSeconds());
  SendLetter(victim, victim.tables.OfServer("captains")["letters"]["robbed"], robber);
}

// Either a grudge or a letter about a robbery is enough, so revenge stays open as long as one of
// the two is there.
bool MayAvenge(Account& a, int uid) {
  return IsFoe(a, uid) || std::ranges::any_of(a.Part("mail")["list"].Items(), [&](const JsonNode& mail) {
           return mail["type_mail"].Int() == kRobberyMail && mail["attachments_data"]["uid"].Int() == uid;
         });
}

// Serves both routes, with the first argument bound in the table below. An ordinary robbery needs
// a target from today's list, revenge needs a reason, and all other conditions are the same.
JsonNode CreateRobbery(bool isRevenge, Account& a, const JsonNode& body) {
  const JsonNode target = OpponentOf(a, body);
  JsonNode today = a.Today("robbery");
  const int uid = target["uid"].Int();
  const bool isOffered = isRevenge ? MayAvenge(a, uid) : static_cast<bool>(RowWith(today["targets"], "uid", uid));
  const int64_t now = UtcSeconds(), rest = today["next"].Long() - now;
  if (!target || !isOffered) return {{"create_stealing", kNoTarget}};
  if (TurnsLeft(a) <= 0) return {{"create_stealing", kNoTurns}};
  if (IsSpared(a, uid)) return {{"create_stealing", kJustRobbed}};
  if (rest > 0) return {{"create_stealing", kTooSoon}, {"remain_time_steal", rest}};
  // The turn is spent and the rest begins when the fight opens, after the last refusal. A fight
  // that is lost or never finished has cost its turn too.
  Increase(today.Set("next", now + Rules(a)["rest_seconds"].Int()), "count");
  // "revenge" travels with the fight, because Plunder needs it and both routes finish in the same
  // handler.
  return {{"create_stealing", kDone}, {"usercombat", OpenDuel(a, "robbery", target, {{"revenge", isRevenge}})}};
}

JsonNode LootOf(Account& a, int level, Random& dice) {
  JsonNode loot = JsonNode::ListOf(Rules(a)["loot_a_level"].Items(), [&](const JsonNode& gift) {
    // Grows with the level of the one who is robbed: 50 a level makes 600 at level 12. The clone
    // keeps the number in the rules as it was.
    return gift.Clone().Set("number", level * gift["number"].Int());
  });
  const JsonNode& rare = Rules(a)["rare_loot"];
  // The dice give 0 to 99, so a percent of 5 is met by the five values 0 to 4.
  if (dice.Range(0, 100) < rare["percent"].Int()) {
    loot.Add(rare["one_of"][dice.Range(0, static_cast<int>(rare["one_of"].Size()))]);
  }
  return loot;
}

void Provoke(Account& a, int captain, Random& dice) {
  const JsonNode& habit = Rules(a)["strike_back"];
  JsonNode robber = a.Part("robbery");
  // The first captain robbed always strikes back. From then on "provoked" is set, and the dice
  // decide with the percent from the rules.
  if (robber["provoked"].Bool() && dice.Range(0, 100) >= habit["percent"].Int()) return;
  robber.Set("provoked", true);
  // Added at the end with the time at which it falls due. StrikeBack looks at the first row only
  // and so counts on the earliest standing there.
  ListIn(robber, "avengers").Add({{"uid", captain}, {"at", UtcSeconds() + habit["seconds"].Int()}});
}

// Runs for a won fight only. Loot, scores and the mark of the day come in every case; after that a
// player gets peace and a letter, while a captain may be provoked.
JsonNode Plunder(Account& a, const JsonNode& fight) {
  const JsonNode& rules = Rules(a);
  const int level = fight["level"].Int();
  Random dice = a.Dice();
  const JsonNode loot = LootOf(a, level, dice);
  a.Give(loot);
  CountMission(a, MissionType::CUOP);
  for (const char* period : {"day", "week"}) {
    // Only levels above the robber's own add to the score. With "score" 10 and "score_a_level" 2,
    // a target three levels higher brings 16, and a weaker one brings 10.
    const int score = rules["score"].Int() + rules["score_a_level"].Int() * std::max(0, level - a.Level());
    // Day and week are kept apart, each with its own sum and the time it last grew, since each is
    // paid out and removed by itself.
    Increase(ObjectIn(a.Part("robbery"), period).Set("since", UtcSeconds()), "score", score);
  }
  ObjectIn(a.Today("robbery"), "robbed").Set(fight["uid"].Text(), true);
  if (Account* victim = a.server.Find(fight["uid"].Text())) {
    victim->Part("robbery").Set("peace_until", UtcSeconds() + rules["peace_seconds"].Int());
    BeRobbed(*victim, UidOf(a));
  } else if (!fight["revenge"].Bool()) {
    Provoke(a, fight["uid"].Int(), dice);
  }
  return loot;
}

JsonNode FinishRobbery(Account& a, const JsonNode& body) {
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    const bool hasWon = fight["won"].Bool();
    // A lost fight is still finished properly: "correct" is 1, "stealing" is 0 and the gifts are
    // an empty list. "correct" 0 is the answer kept for FinishFight to give when it doesn't come
    // to paying.
    return {
        {"correct", kDone}, {"stealing", hasWon ? 1 : 0}, {"gifts", hasWon ? Plunder(a, fight) : JsonNode::NewList()}};
  };
  return FinishFight(a, "robbery", body["ucombat_id"].Text(), pay, {{"correct", 0}});
}

void StrikeBack(PracticeServer& server) {
  for (Account* player : server.Accounts()) {
    const JsonNode avengers = player->state["robbery"]["avengers"], first = avengers[0];
    // No row, or the first not due yet. At most one avenger for each player comes in a tick, and
    // the next waits for a later one.
    if (!first || UtcSeconds() < first["at"].Long()) continue;
    // The row goes before the robbery is carried out, so each avenger comes once.
    DropRow(avengers, first);
    BeRobbed(*player, first["uid"].Int());
  }
}

// --- Rankings. A period is a row of the calendar, and a member of the rules and of the robber's record. ---

Standings RankingOf(PracticeServer& server, const char* period, const Turn& turn, int64_t at) {
  const int best = server.tables.OfServer("robbery")[period]["best"].Int();
  Standings standings = CaptainScores(server, fmt::format("robbery of the {}", period), turn, at, best);
  // Every player is entered, including those who haven't robbed anybody in this period.
  for (const Account* player : server.Accounts()) {
    const JsonNode& own = player->state["robbery"][period];
    standings.push_back({UidOf(*player), own["score"].Int(), own["since"].Long()});
  }
  return Ranked(standings);
}

JsonNode GetTop(const char* period, Account& a, const JsonNode&) {
  const Turn turn = TurnOf(a.server, period);
  Standings top = RankingOf(a.server, period, turn, UtcSeconds());
  // The smaller of the two sizes, as resize would pad a short ranking with blank rows.
  top.resize(std::min(top.size(), static_cast<size_t>(Rules(a)["top"].Int())));
  const auto row = [&](const Standing& one) { return RowOf(a.server, one.uid).Set("score", one.score); };
  return {{"stealing", JsonNode::ListOf(top, row)}, {"remain_time", turn.SecondsLeft()}};
}

void PayPrizes(PracticeServer& server, const char* period, const Turn& turn) {
  std::vector<Account*> robbers = server.Accounts();
  // Who has no record for the period took no part and gets no letter. If nobody has one, the
  // ranking isn't even worked out.
  std::erase_if(robbers, [&](const Account* player) { return !player->state["robbery"].Has(period); });
  if (robbers.empty()) return;
  // Worked out once, before the loop. Each record is removed after its prize, so a ranking made
  // inside the loop would move the later robbers up. Captains are counted as of the end of the
  // turn, not as of now.
  const Standings ranking = RankingOf(server, period, turn, turn.end);
  for (Account* robber : robbers) {
    const JsonNode& rules = Rules(*robber)[period];
    MailRankPrize(*robber, rules["prizes"], RankOf(ranking, UidOf(*robber)), rules["title"].Text(),
                  rules["text"].Text());
    // The next period begins from nothing, and a record already paid isn't paid again.
    robber->Part("robbery").Remove(period);
  }
}

void EndDay(PracticeServer& server, const Turn& day) { PayPrizes(server, "day", day); }
void EndWeek(PracticeServer& server, const Turn& week) { PayPrizes(server, "week", week); }

const Routes routes = {
    {"area.pageStealingEventHandler.getStealingEvent", GetStealingEvent},
    {"area.pageStealingEventHandler.refreshCollectionUser", RefreshTargets},
    {"area.pageStealingEventHandler.getTopStealingDay", std::bind_front(GetTop, "day")},
    {"area.pageStealingEventHandler.getTopStealingWeek", std::bind_front(GetTop, "week")},
    {"area.pageStealingEventHandler.createAutoCombatStealing", std::bind_front(CreateRobbery, false)},
    {"area.pageStealingEventHandler.createAutoCombatStealingEnemy", std::bind_front(CreateRobbery, true)},
    {"area.pageStealingEventHandler.finishAutoCombatStealing", FinishRobbery},
    {"area.pageStealingEventHandler.finishAutoCombatStealingEnemy", FinishRobbery},
    {"area.pageTeamHandler.getPageTeamAndGuildInfor", GetTeamAndGuild},
};
const Endings endings = {{"day", EndDay}, {"week", EndWeek}};
const Ticks ticks = {StrikeBack};

}  // namespace

// Draws fresh targets without asking for level or waiting time, and returns the first, who is the
// weakest because DrawTargets sorts by level.
int ReadyRobbery(Account& a) {
  DrawTargets(a);
  return a.Today("robbery")["targets"][0]["uid"].Int();
}

int ReadyRevenge(Account& a) {
  const int uid = ReadyRobbery(a);
  // Leaves the same kind of grudge as BeRobbed does, but sends no letter.
  AddGrudge(a, uid, Wrong::Robbed, UtcSeconds());
  return uid;
}
