// The games among the events: treasure cards, the chess board, wine jars and the investment.

#include "practice/Calendar.h"
#include "practice/Luck.h"
#include "practice/PointExchange.h"
#include "practice/PracticeServer.h"

namespace {

using enum GiftItemType;

constexpr int kDone = 1, kNotRunning = 2, kNoGold = 3;

JsonNode AsGift(const JsonNode& prize) {
  return GiftRecord(static_cast<GiftItemType>(prize["type"].Int()), prize["number"].Int(), prize["id"].Int());
}

// A game as one player meets it now. Its name is that of its table and of its row in the calendar.
struct Round {
  Round(Account& a, const char* name)
      : a(a), name(name), rules(a.tables.OfServer("games")[name]), turn(TurnOf(a.server, name)) {}

  const JsonNode& Pool() const { return rules["pools"][static_cast<size_t>(turn.number) % rules["pools"].Size()]; }
  JsonNode Today() const { return a.Today(name); }
  JsonNode Kept() const { return ObjectIn(a.Part("games"), name); }
  JsonNode OfRound() const {  // begins anew with each round
    if (Kept()["round"]["turn"].Int(-1) != turn.number) Kept().Set("round", {{"turn", turn.number}});
    return Kept()["round"];
  }
  JsonNode Dated(JsonNode record) const { return record.Set("start_date", turn.start).Set("end_date", turn.end); }

  Account& a;
  const char* name;
  const JsonNode& rules;
  Turn turn;
};

// Cards and chess are both draws from a pool, one or ten at a time. `ledger` counts the free ones.
struct Lottery : Round {
  int FreeLeft() const { return rules["free"].Int() - ledger["free"].Int(); }

  JsonNode Record() const {
    return Dated({{"free_turn", FreeLeft()},
                  {"gold_one_turn", rules["gold_one_turn"]},
                  {"gold_10_turn", rules["gold_10_turn"]},
                  {"collection_gifts", JsonNode::ListOf(Pool().Items(), AsGift)}});
  }

  JsonNode Play(const JsonNode& body) const {
    const int type = body["type"].Int(), draws = type == 2 ? 10 : 1;
    if (type != 1 && type != 2) return BadRequest();
    if (!turn.IsRunning()) return {{"card", kNotRunning}};
    if (draws == 1 && FreeLeft() > 0) Increase(ledger, "free");
    else if (!a.Take(Gold, rules[draws == 1 ? "gold_one_turn" : "gold_10_turn"].Int())) return {{"card", kNoGold}};
    Random dice = a.Dice();
    JsonNode prizes = JsonNode::NewList();
    for (int i = 0; i < draws; ++i) prizes.Add(AsGift(DrawByWeight(Pool().Items(), dice)));
    a.Give(prizes);
    return {{"card", kDone}, {"collection_gifts", prizes}};
  }

  JsonNode ledger;
};

Lottery Cards(Account& a) {
  const Round round(a, "cards");
  return {round, round.OfRound()};
}

Lottery Chess(Account& a) {
  const Round round(a, "chess");
  return {round, round.Today()};
}

JsonNode DrawCards(Account& a, const JsonNode& body) {
  const Lottery cards = Cards(a);
  JsonNode reply = cards.Play(body);
  return reply.Set("free_turn", cards.FreeLeft()).Set("curr_coin", a.Count(Gold));
}

JsonNode ChessRecord(const Lottery& chess) {
  return chess.Record().Set("num_free", chess.rules["free"]).Set("total_point", chess.Kept()["points"].Int());
}

JsonNode Solve(Account& a, const JsonNode& body) {
  const Lottery chess = Chess(a);
  JsonNode reply = chess.Play(body);
  const bool isTen = body["type"].Int() == 2;
  if (reply["card"].Int() != kDone) return isTen ? BadRequest() : reply;
  if (isTen) reply.Remove("card");
  Increase(chess.Kept(), "points", chess.rules["points"].Int() * static_cast<int>(reply["collection_gifts"].Size()));
  return reply.Set("chesscard", ChessRecord(chess));
}

const PointExchange chessPoints(
    20, "games", [](Account& a) { return Chess(a).Kept(); }, "points");

// Which prize a jar holds is drawn when it is smashed, among those not yet found.
struct Jars : Round {
  explicit Jars(Account& a) : Round(a, "jars") {
    if (!Today().Has("bought")) {
      Today().Set("bought", 0);
      Kept().Set("axes", std::max(Axes(), rules["free"].Int()));
    }
  }

  int Axes() const { return Kept()["axes"].Int(); }
  int Price() const { return rules["gold"].Int() + rules["gold_step"].Int() * Today()["bought"].Int(); }
  JsonNode Found() const { return ObjectIn(OfRound(), "found"); }  // by jar, the prize's place in the pool
  JsonNode Tools() const { return {{"free_turn", Axes()}, {"gold_next_turn", Price()}}; }

  JsonNode Record() const {
    const JsonNode found = Found();
    JsonNode jars = JsonNode::NewList();
    for (size_t pos = 0; pos < Pool().Size(); ++pos) {
      const int place = found[std::to_string(pos)].Int(-1);
      JsonNode jar = place < 0 ? JsonNode{{"type", 0}, {"id", -1}, {"number", 0}} : AsGift(Pool()[place]);
      jars.Add(jar.Set("percent_drop", Pool()[place]["weight"].Int()).Set("marked", place == 0));
    }
    return Dated(Merge(Tools(), {{"collection_gifts", jars}, {"gift", AsGift(Pool()[0])}, {"desc", rules["desc"]}}));
  }
};

JsonNode Smash(Account& a, const JsonNode& body) {
  constexpr int kNoSuchJar = 4, kNoAxe = 5;
  const Jars jars(a);
  const int pos = body["pos"].Int(-1);
  JsonNode found = jars.Found();
  if (!jars.turn.IsRunning()) return {{"alcohol", kNotRunning}};
  if (!jars.Pool()[pos] || found.Has(std::to_string(pos))) return {{"alcohol", kNoSuchJar}};
  if (jars.Axes() < 1) return {{"alcohol", kNoAxe}};

  std::vector<JsonNode> hidden;
  for (const JsonNode& prize : jars.Pool().Items()) hidden.push_back(prize.Clone().Set("place", hidden.size()));
  for (const auto& [jar, place] : found.Members()) hidden.at(static_cast<size_t>(place.Int())).Set("weight", 0);
  Random dice = a.Dice();
  const JsonNode prize = DrawByWeight(hidden, dice), gifts = ListWith(AsGift(prize));
  found.Set(std::to_string(pos), prize["place"]);
  Increase(jars.Kept(), "axes", -1);
  a.Give(gifts);
  return {{"alcohol", kDone}, {"beatalcohol", jars.Tools()}, {"collection_gifts", gifts}};
}

JsonNode RefreshJars(Account& a, const JsonNode&) {
  const Jars jars(a);
  jars.Found().Clear();
  return {{"beatalcohol", jars.Record()}};
}

JsonNode BuyAxe(Account& a, const JsonNode&) {
  const Jars jars(a);
  if (!jars.turn.IsRunning() || !a.Take(Gold, jars.Price())) return BadRequest();
  Increase(jars.Today(), "bought");
  Increase(jars.Kept(), "axes");
  return {{"beatalcohol", jars.Tools()}, {"user_coin", a.Count(Gold)}};
}

// A player joins once. What is still to be paid out then waits from round to round.
struct Investment : Round {
  explicit Investment(Account& a) : Round(a, "investment") {}

  bool HasJoined() const { return Kept()["joined"].Bool(); }
  bool IsDue(const JsonNode& payout) const { return HasJoined() && a.Level() >= payout["level"].Int(); }
  bool IsPaid(const JsonNode& payout) const { return Kept()["paid"].Has(payout["id_gift"].Text()); }
  bool IsTooLate() const { return a.Level() > rules["highest_level"].Int(); }
  bool IsOffered() const { return HasJoined() ? Kept()["paid"].Size() < rules["lists"].Size() : !IsTooLate(); }
  int64_t Waiting() const {
    return std::ranges::count_if(rules["lists"].Items(),
                                 [&](const JsonNode& one) { return IsDue(one) && !IsPaid(one); });
  }

  JsonNode Record() const {
    const JsonNode payouts = JsonNode::ListOf(rules["lists"].Items(), [&](const JsonNode& payout) {
      return payout.Clone().Set("exchangeable", IsDue(payout)).Set("has_receive", IsPaid(payout));
    });
    return {{"vip", rules["vip"]},
            {"num_gold", rules["num_gold"]},
            {"attendance", HasJoined() ? 1 : 0},
            {"end_date", turn.end},
            {"lists", payouts}};
  }
};

JsonNode Invest(Account& a, const JsonNode&) {
  constexpr int kVipTooLow = 4, kJoinedBefore = 5, kLevelTooHigh = 7;
  const Investment investment(a);
  if (!investment.turn.IsRunning()) return {{"payment", kNotRunning}};
  if (investment.HasJoined()) return {{"payment", kJoinedBefore}};
  if (investment.IsTooLate()) return {{"payment", kLevelTooHigh}};
  if (a.Vip() < investment.rules["vip"].Int()) return {{"payment", kVipTooLow}};
  if (!a.Take(Gold, investment.rules["num_gold"].Int())) return {{"payment", kNoGold}};
  investment.Kept().Set("joined", true);
  return {{"payment", kDone}};
}

JsonNode PayOut(Account& a, const JsonNode& body) {
  const Investment investment(a);
  const JsonNode payout = RowWith(investment.rules["lists"], "id_gift", body["id_gift"].Int());
  if (!payout || !investment.IsDue(payout) || investment.IsPaid(payout)) return {{"payment", 0}};
  ObjectIn(investment.Kept(), "paid").Set(payout["id_gift"].Text(), true);
  a.Give(payout["gifts"]);
  return {{"payment", kDone}, {"gifts", payout["gifts"]}};
}

JsonNode GetSimpleMiniGame(Account& a, const JsonNode&) {
  JsonNode games = JsonNode::NewObject();
  if (const Lottery cards = Cards(a); cards.turn.IsRunning())
    games.Set("treasurecard", {{"free_turn", cards.FreeLeft()}});
  if (const Lottery chess = Chess(a); chess.turn.IsRunning()) games.Set("chesscard", {{"free_turn", chess.FreeLeft()}});
  if (const Jars jars(a); jars.turn.IsRunning()) games.Set("beatalcohol", {{"free_turn", jars.Axes()}});
  if (const Investment investment(a); investment.turn.IsRunning() && investment.IsOffered()) {
    games.Set("paymentgold", {{"notify", investment.Waiting()}});
  }
  return {{"games", games}};
}

JsonNode GetTreasureCard(Account& a, const JsonNode&) { return {{"treasurecard", Cards(a).Record()}}; }
JsonNode GetChessCard(Account& a, const JsonNode&) { return {{"chesscard", ChessRecord(Chess(a))}}; }
JsonNode GetBeatAlcohol(Account& a, const JsonNode&) { return {{"beatalcohol", Jars(a).Record()}}; }
JsonNode GetPaymentGold(Account& a, const JsonNode&) { return {{"paymentgold", Investment(a).Record()}}; }

const Routes routes = {
    {"area.pageMiniGameHandler.getSimpleMiniGame", GetSimpleMiniGame},
    {"area.pageMiniGameHandler.getTreasureCard", GetTreasureCard},
    {"area.pageMiniGameHandler.treasurecardReceiveGifts", DrawCards},
    {"area.pageMiniGameHandler.getChessCard", GetChessCard},
    {"area.pageMiniGameHandler.chesscardReceiveGifts", Solve},
    {"area.pageMiniGameHandler.getBeatAlcohol", GetBeatAlcohol},
    {"area.pageMiniGameHandler.beatalcoholReceiveGifts", Smash},
    {"area.pageMiniGameHandler.beatalcoholRefreshCollectionGift", RefreshJars},
    {"area.pageMiniGameHandler.beatalcoholBuyAxe", BuyAxe},
    {"area.pageMiniGameHandler.getPaymentGold", GetPaymentGold},
    {"area.pageMiniGameHandler.paymentgoldRegister", Invest},
    {"area.pageMiniGameHandler.paymentgoldReceiveGift", PayOut},
};

}  // namespace
