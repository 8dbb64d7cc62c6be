// What the sailor does besides the story: all that is free, and what the missions of the day ask for.

#include "combat/rules/BossBattle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "practice/Calendar.h"
#include "practice/Gates.h"
#include "practice/Guilds.h"
#include "tests/sailor/Sailor.h"

namespace {

using enum GiftItemType;

// The routes of one handler.
struct Counter {
  // The route is simply appended, so the handler's name has to end with a dot.
  JsonNode Ask(std::string_view route, const JsonNode& body = {}) const {
    return s.Ask(handler + std::string(route), body);
  }
  JsonNode Try(std::string_view route, std::string_view result, const JsonNode& body = {}) const {
    return s.Try(handler + std::string(route), result, body);
  }
  // The whole row is sent as the body, with the extra keys merged in. Cloning keeps them out of
  // the rows, which callers may still use.
  void TryEach(const JsonNode& rows, std::string_view route, std::string_view result, const JsonNode& more = {}) const {
    for (const JsonNode& row : rows.Items()) Try(route, result, Merge(row.Clone(), more));
  }
  // Ends at the first refusal, so it suits only what the server lets run out.
  void Repeat(std::string_view route, std::string_view result, const JsonNode& body = {}) const {
    while (Try(route, result, body)) continue;
  }
  // A reference, so a counter must not outlive its sailor. The order of the two members matters,
  // as counters are filled by position.
  Sailor& s;
  std::string handler;
};

// Another offer comes first each day, so that the cheapest don't take all points.
JsonNode InTurn(Sailor& s, const JsonNode& offers) {
  std::vector<JsonNode> rows(offers.Items().begin(), offers.Items().end());
  // With turn 20 and 6 offers, the row starts at index 2 and runs 2, 3, 4, 5, 0, 1. The list must
  // not be empty, since its size is the divisor.
  std::ranges::rotate(rows, rows.begin() + TurnOf(s.a.server, "day").number % std::ssize(rows));
  return JsonNode::ListOf(rows);
}

void SpendPoints(Sailor& s, int kind) {
  const Counter exchange{s, "area.pageExchangeHandler."};
  const JsonNode stall = exchange.Ask("getExchangeByTypeCondition", {{"type_condition", kind}})["exchange"][0];
  const JsonNode offers = InTurn(s, stall["lists"]);
  for (const JsonNode& offer : offers.Items()) {
    const JsonNode sold =
        exchange.Try("receiveGiftsExchange", "exchange", offer.Clone().Set("key_event", stall["key_event"]));
    // Adds 1 for a sale and 0 for a refusal. Even a refusal creates the entry, so a stall that was
    // tried without success stands at 0 and is noticed by the test that goes through all deeds.
    s.deeds[stall["title"].Text()] += !sold.IsNone();  // all these stalls share one route
  }
}

// --- The harbour ---

void VisitFair(Sailor& s) {
  const Counter fair{s, "area.pageStrangeMettingHandler."};
  const JsonNode booths = fair.Ask("getStrangeMetting")["strangemetting"];
  const JsonNode& days = booths["rollup"]["collection_gifts"];
  // Once the last day has been received the row of days is used up, and a reset lets it begin
  // again. It has to come before the claims.
  if (days.Items().back()["has_receive"].Bool()) fair.Try("resetCollectionRollup", "reset");
  // All days are tried, and the server accepts those that are due. The same goes for the tiers
  // below.
  fair.TryEach(days, "rollUpReceiveGifts", "receive_gifts");
  for (const JsonNode& tier : booths["enroll"]["collection_gifts"].Items())
    fair.Try("enrollUsergame", "enroll", {{"level_receive", tier["level"]}});
  fair.Try("hobNobReceive", "drink");
  fair.Try("openFreeCoffer", "open");
  for (int kind = 1; kind <= 3; ++kind) fair.Try("openMaxCoffer", "open", {{"type", kind}});
  // The count is from the start of the visit: the exchange is made when none has been made today,
  // so a second visit on the same day leaves it alone.
  if (booths["exchange"]["daily_exchange_count_rice"].Int() == 0)
    fair.Try("exchangeOne", "exchange", {{"type_exchange", 2}});
  if (s.IsOpen("STRANGE_METTING_LUCKY_DICE")) fair.Repeat("luckydiceSpinning", "dice");
  if (s.IsOpen("STRANGE_METTING_BEST_FAMOUS_BAR") && booths["bestfamourbar"]["daily_num_receive"].Int() == 0)
    fair.Try("bestfamourbarReceiveGifts", "receive_gifts", {{"pos", 0}});
}

void GuessShip(Sailor& s) { s.Try("area.pageStrangeMettingHandler.knifeAndSwordFight", "win", {{"type_fight", 1}}); }

void ClaimEvents(Sailor& s) {
  const Counter events{s, "area.pageEventHandler."};
  const JsonNode running = events.Ask("getSimpleEvent");
  for (const char* list : {"event", "event_new_gamer", "event_seven_day"}) {
    for (const JsonNode& event : running[list].Items()) {
      const JsonNode key = {{"key_event", event["key_event"]}};
      // The short list of events doesn't hold the gifts used here, so they are asked for event by
      // event. The key goes along with each claim, as the row alone is not sent.
      events.TryEach(events.Ask("getEventByKeyEvent", key)["event"]["lists"], "receiveGiftsEvent", "exchange", key);
    }
  }
}

void PlayGames(Sailor& s) {
  constexpr int kChessPoints = 20, kJars = 9;
  const Counter games{s, "area.pageMiniGameHandler."};
  games.Try("receiveGiftsEveryDay", "result");
  const JsonNode running = games.Ask("getSimpleMiniGame")["games"];
  // A std::string rather than a plain literal, because the route is built with +.
  for (const std::string game : {"treasurecard", "chesscard"}) {
    for (int free = running[game]["free_turn"].Int(); free > 0; --free)
      games.Try(game + "ReceiveGifts", "card", {{"type", 1}});
  }
  // After the chess cards, so that points won a moment ago can be spent in the same visit.
  SpendPoints(s, kChessPoints);
  for (int jar = 0; jar < kJars; ++jar) games.Try("beatalcoholReceiveGifts", "alcohol", {{"pos", jar}});
  games.Try("paymentgoldRegister", "payment");
  games.TryEach(games.Ask("getPaymentGold")["paymentgold"]["lists"], "paymentgoldReceiveGift", "payment");
}

// --- Against others ---

// Chooses the first opponent in the list who is weaker than the player, or the weakest when there is none.
JsonNode Opponent(Sailor& s, const JsonNode& rows) {
  const auto forceOf = [](const JsonNode& row) { return row["team_force"].Int(); };
  JsonNode chosen;
  for (const JsonNode& row : rows.Items()) {
    if (row["uid"].Text() == s.a.Uid() || row["pass"].Bool()) continue;
    // For a player of 650 and opponents of 900, 700, 400 and 300, the choice moves from 900 to 700
    // to 400 and stops there, though 300 would be easier. With 900 and 700 alone, it ends at 700.
    // Equal force isn't weaker.
    if (!chosen || forceOf(row) < forceOf(chosen)) chosen = row;
    if (forceOf(chosen) < forceOf(s.a.user)) break;
  }
  // Without any candidate the ids are empty, and it is left to the server to refuse the duel.
  return {{"uid_enemy", chosen["uid"]}, {"server_enemy", chosen["server"]}};
}

// A fight takes two requests. The second needs the id given by the first, so it is skipped when no
// fight was created.
void Duel(const Counter& counter, const JsonNode& rows, const char* create, const char* result, const char* finish) {
  if (const JsonNode created = counter.Try(create, result, Opponent(counter.s, rows)))
    counter.Ask(finish, {{"ucombat_id", created["usercombat"]["ucombat_id"]}});
}

void FightInArena(Sailor& s) {
  const Counter arena{s, "area.pagePKHandler."};
  Duel(arena, arena.Ask("getPK")["userpk"]["collection_enemy"], "createAutoPlayCombatPK", "create",
       "finishedAutoPlayCombatPK");
}

void FightInSeason(Sailor& s) {
  const Counter season{s, "arenaleague.arenaleagueHandler."};
  season.Try("registerArena", "register");
  Duel(season, season.Ask("getArenaLeagueInfo")["collection_users"], "createCombat", "create", "finishCombat");
}

void Rob(Sailor& s) {
  const Counter sea{s, "area.pageStealingEventHandler."};
  // Asked before the list is read, so that a granted refresh already shows in the opponents.
  sea.Try("refreshCollectionUser", "stealing_result");
  Duel(sea, sea.Ask("getStealingEvent")["stealing"]["collection_users"], "createAutoCombatStealing", "create_stealing",
       "finishAutoCombatStealing");
}

void StrikeBoss(Sailor& s) {
  const Counter hall{s, "globalboss.bossHandler."};
  const JsonNode boss = hall.Ask("getInfo")["global_boss"]["info"]["boss"];
  if (hall.Try("createCombatGlobalBoss", "create", {{"boss_id", boss["id"]}, {"type", 0}}))
    hall.Try("finishCombatGlobalBoss", "correct");
}

void BetOnLeague(Sailor& s) {
  const Counter league{s, "serversleague.leagueHandler."};
  // The key is that of the coming turn of the league, not of the running one. The bet is a fixed
  // 10 on the first user of the first match.
  const JsonNode next = {{"key_event", NextTurn(s.a.server, "league").number}};
  const JsonNode match = league.Ask("getListLeagueCombatServer", next)["list_league_combat"][0];
  league.Try("betLeagueCombatServer", "bet",
             Merge(next, {{"match_id", match["match_id"]},
                          {"server_bet_win", match["user1"]["server_id"]},
                          {"uid_bet_win", match["user1"]["uid"]},
                          {"coin_number", 10}}));
}

void SpendWinnings(Sailor& s) {
  constexpr int kFame = 27;
  SpendPoints(s, kFame);
  const Counter season{s, "arenaleague.arenaleagueHandler."}, hall{s, "globalboss.bossHandler."};
  const JsonNode offers = InTurn(s, season.Ask("getExchangeItems")["exchange"]);
  // This route wants the id under another name than the offer has, so the row can't be sent as it
  // is.
  for (const JsonNode& offer : offers.Items()) season.Try("exchangeItems", "exchange", {{"gift_id", offer["id_gift"]}});
  hall.TryEach(InTurn(s, hall.Ask("getItemsGlobalBossExchange")["exchange_items"]), "exchangeGlobalBossItem",
               "exchange_items");
}

// --- The guild ---

void FightGuildBosses(const Counter& guild) {
  const JsonNode ground = guild.Ask("getCollectionBossGuild")["collection_boosguild"];
  for (const char* list : {"collection_boss_normal", "collection_boss_vip"}) {
    for (const JsonNode& boss : ground[list].Items()) {
      // Fights the same boss until the server creates no further combat. Each result has to be
      // sent before the next one is requested.
      while (const JsonNode created = guild.Try("createCombatByBossGuild", "create_ok", boss)) {
        auto match = std::make_shared<BossMatchItem>();
        match->combat_type = 4;
        match->ParseData(created["usercombat"]);
        RecModel record;
        record.SetMatch(match);
        EmptyStage stage;
        // The count is raised before its use, so no two battles of this loop get the same number.
        BossBattle battle(record, stage, static_cast<uint64_t>(++guild.s.battles));
        stage.Play(battle);
        // The battle itself names the route for its result and writes the body, which is parsed
        // back into a node for the request.
        guild.s.Try(battle.FinishRoute(), "correct", JsonNode::Parse(battle.FinishBody().WriteForServer()));
      }
    }
  }
}

void VisitGuild(Sailor& s) {
  constexpr int kGuildOfNewcomers = 5;
  const Counter guild{s, "area.pageUserGuildManagerHandler."};
  // Tried on each visit and refused to members. Being accepted as a request doesn't prove
  // membership, which is why the guild is asked for again before anything else is done.
  if (guild.Try("accedingIntoGuild", "acceding", {{"uguild_id", kGuildOfNewcomers}, {"option_acceding", 1}}))
    s.Wait(10);
  if (guild.Ask("getUserGuildManager")["userguild"]["uguild_id"].Int() == Guilds::kNone) return;
  FightGuildBosses(guild);

  for (int option = 3; option >= 1; --option) {  // never more than half of the purse
    // Read again for each option, because donations change what the box holds and which gifts are
    // due.
    const JsonNode box = guild.Ask("getDonationBoxGuild")["donationbox"];
    const JsonNode gift = RowWith(box["collection_donation_silver"], "id_gift", option);
    // With 50,000 silver and a gift of 20,000, the first is given, as 40,000 is covered. The
    // 30,000 left are too few for a second, so the next lower option follows. The purse is checked
    // first, which saves a request.
    while (s.a.Count(Silver) >= 2 * gift["conditions"][0]["number"].Int() &&
           guild.Try("donationsForGuild", "donations", gift))
      continue;
    guild.TryEach(box["collection_donation_gift"], "receiveGiftDonation", "receive_donate");
  }
  guild.Repeat("donateRice", "donations", {{"id_gift", 1}});
  guild.Try("exchangeEnergy", "exchange", {{"option", 1}});
  guild.TryEach(InTurn(s, guild.Ask("getCollectionExtraSkillGuild")["collectionextraskillguild"]),
                "upLevelExtraSkillGuild", "up_level_extraskillguild");
  guild.TryEach(InTurn(s, guild.Ask("getShopGuild")["usershopguild"]["collection_shopguild"]), "buyItemShopGuild",
                "buying", {{"number", 1}});

  const JsonNode lots = guild.Ask("getStoreGuild")["storeguild"]["collection_items"];
  // Bids one point more than the present bid on the first lot, so 30 becomes 31. Afterwards a
  // purchase is tried for all lots.
  guild.Try("bidItemStoreGuild", "store", lots[0].Clone().Set("price", lots[0]["boss_point_bid"].Int() + 1));
  guild.TryEach(lots, "buyItemStoreGuild", "store");
}

// --- Before leaving ---

void ClaimMissions(Sailor& s) {
  // Sent before the missions are read, so that a mission that counts it is up to date.
  s.Ask("chat.chatHandler.chat", {{"room_type", 1}, {"room_id", 0}, {"message", {{"content", "Chào"}}}});
  const Counter missions{s, "area.pageUserMissionHandler."};
  missions.TryEach(missions.Ask("getUserMission")["usermission"]["gifts_mission"], "receiveGiftsMission", "received");
}

// Nothing is deleted: most players never do.
void EmptyMail(Sailor& s) { s.Ask("area.pageUserMailHandler.receiveAllGiftsMail"); }

}  // namespace

void TakeChallenges(Sailor& s) {
  const Counter challenges{s, "area.activitiesHandler."};
  const JsonNode all = challenges.Ask("getAllActivity")["collection_activity"];
  for (const JsonNode& activity : all.Items()) {
    const int id = activity["activity_id"].Int();
    if (s.a.Level() < activity["level_user"].Int() || IsClosedToday(s.a, id)) continue;
    const auto matches = activity["collection_match"].Items();
    for (const JsonNode& match : matches) {
      // In a short challenge, a match isn't worth its hearts once a higher one has been won, unless it gives pieces of
      // the active beast.
      const bool feedsBeast = match["drop_items"][0]["type"].Int() == static_cast<int>(GodPetPiece) &&
                              match["drop_items"][0]["id"] == s.a.ActiveBeast()["godpet_id"];
      // The last match has no successor, so the comparison with back() must come before the look
      // at the next element. The matches lie side by side in memory, which makes that step valid.
      const bool isOutgrown = !feedsBeast && &match != &matches.back() && (&match)[1]["star"].Int() > 0;
      // With four matches and stars 3, 3, 1, 0, the first two are skipped and the third is fought,
      // as nothing above it has been won. In a challenge of more than five matches, the outgrown
      // ones are fought too.
      if (match["num_play_daily"].Int() == 0 || (isOutgrown && matches.size() <= 5)) continue;
      // No fight and a fight without a star are treated alike: the rest of this challenge is left
      // for another visit.
      if (s.Fight(match).value_or(0) == 0) break;
      if (match.Has("gifts")) challenges.Try("recieveGiftsDisplayActivity", "recieve", match);
    }
  }
}

// It takes a quarter of an hour, in which the waits of ships, robbery, season and boss pass five times.
void MakeRounds(Sailor& s) {
  EmptyMail(s);
  VisitFair(s);
  PlayGames(s);
  VisitGuild(s);
  // The wait is the loop's own step, so it also passes when the round is cut short by continue,
  // and once more after the fifth round.
  for (int round = 0; round < 5; ++round, s.Wait(3 * kMinute)) {
    GuessShip(s);
    if (s.IsOpen("STEALING")) Rob(s);
    if (!s.IsOpen("PK")) continue;
    FightInArena(s);
    FightInSeason(s);
    StrikeBoss(s);
  }
  BetOnLeague(s);
  // Points are spent after the fights that bring them. Events and missions are claimed last, when
  // all deeds of the visit have been done.
  SpendWinnings(s);
  ClaimEvents(s);
  ClaimMissions(s);
}
