// A guild's auction, for boss points. A bid is paid at once and comes back when somebody bids more. What is bought out
// comes at once, and what is won at the close comes by letter. Captains have no purse, but a limit for each lot.

#include "core/DisplayTables.h"
#include "engine/text/TextValue.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/Offers.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// Runs a timed auction for a guild, with lots drawn from the "treasury" sheet. An Auction wraps
// the guild's stored state, and Latest begins a new turn when the stored start differs, then
// catches up on the captains' bids. Offer checks a player's price, takes the points and passes it
// to Auction::Bid, which the captains' bids go through as well. Close settles a turn and has to
// run before Latest meets the next one, because Begin clears the state with its lots and owners.
constexpr int kDone = 1, kNoPoints = 2, kSold = 3, kTooLow = 4, kClosed = 5, kIsOwn = 6;

const JsonNode& Sheet(const PracticeServer& server) { return server.tables.OfServer("treasury")["auction"]; }
// There is no flag for a sale: a lot counts as sold once its bid has reached the buy-out, which is
// why Offer never records more than that price.
bool IsSold(const JsonNode& lot) { return lot["boss_point_bid"].Int() >= lot["boss_point_buy"].Int(); }
JsonNode GiftsOf(const JsonNode& lot) {
  return ListWith({{"type", lot["type"]}, {"id", lot["id"]}, {"number", lot["number"]}});
}

// The lots of one guild in one turn of the calendar's "auction". They are kept apart from the guild, so that a bid is
// honoured even when the guild has been dissolved before the close.
class Auction {
 public:
  Auction(PracticeServer& server, int guild)
      : server(server), guild(guild), state(ObjectIn(server.Part("auctions"), std::to_string(guild))) {}

  // The last one that has begun, with the captains' bids up to now.
  static Auction Latest(Account& a) {
    Auction auction(a.server, Guilds::IdOf(a));
    const Turn turn = TurnOf(a.server, "auction");
    if (!auction.IsOf(turn)) auction.Begin(turn);
    auction.LetCaptainsBid(turn);
    return auction;
  }

  bool IsOf(const Turn& turn) const { return state["start"].Long() == turn.start; }
  JsonNode Lots() const { return state["lots"]; }

  void Bid(JsonNode lot, int uid, int price) {
    // The refund must come before the merge below, which overwrites the old owner and price. Owner
    // 0 and captains have no account, so nothing is paid back for them.
    if (Account* outbid = server.Find(lot["owner_id"].Text())) {
      Increase(outbid->Part("guild"), "boss_point", lot["boss_point_bid"].Int());
    }
    const JsonNode bid = {
        {"boss_point_bid", price}, {"owner_id", uid}, {"owner_name", CardOf(server, uid)["team_name"]}};
    // The lot is a handle on the stored row, so this changes the auction itself, and Offer sees
    // the new price in its own copy of the handle.
    Merge(lot, bid);
    Guilds::Tell(server, guild, GuildAction::Bid, bid.Clone().Set("gitem_id", lot["gitem_id"]));
  }

  void AnswerSoon(const JsonNode& lot) {
    Random dice = DiceFor(server, "answer to a bid", UtcSeconds(), guild);
    // Replaces whatever time was planned, so that a player's bid gets its answer after a roll of
    // "answer" seconds.
    PlanOf(lot).Set("due", UtcSeconds() + Roll(dice, "answer"));
  }

  void LetCaptainsBid(const Turn& turn) {
    // Stops one second short of the close, so that catching up late adds no bids from after the
    // end.
    const int64_t now = std::min(UtcSeconds(), turn.end - 1);
    // A sold lot is not skipped here. Its next price would be above the buy-out, so
    // "limit_percent" must not exceed 100 if captains are to leave it alone.
    for (const JsonNode& lot : state["lots"].Items()) {
      while (PlanOf(lot)["due"].Long() <= now) LetOneBid(lot);
    }
  }

  void Close(const Turn& turn) {
    LetCaptainsBid(turn);
    const JsonNode& letter = Sheet(server)["letter"];
    for (const JsonNode& lot : state["lots"].Items()) {
      Account* winner = server.Find(lot["owner_id"].Text());
      // Lots without a bidder or held by a captain have no account to write to, and the buyer of a
      // sold lot had the goods at once in Offer.
      if (!winner || IsSold(lot)) continue;
      const std::string text = FillText(letter[1].Text(), {TextValue(Grouped(lot["boss_point_bid"].Int()))});
      SendMail(*winner, letter[0].Text(), text, GiftsOf(lot));
    }
  }

 private:
  // What the captains mean to do about a lot: their "limit", and when their next bid is "due".
  JsonNode PlanOf(const JsonNode& lot) { return ObjectIn(ObjectIn(state, "plans"), lot["gitem_id"].Text()); }

  int Roll(Random& dice, std::string_view habit) const {
    const JsonNode& range = Sheet(server)["captains"][habit];
    // Range leaves out its upper end, so the 1 makes the sheet's second number a possible result.
    return dice.Range(range[0].Int(), range[1].Int() + 1);
  }
  int RollShare(Random& dice, std::string_view habit, const JsonNode& lot) const {
    // A percentage of the span between opening price and buy-out, rounded down: from 100 to 500, a
    // roll of 30 gives 400 * 30 / 100 = 120.
    return (lot["boss_point_buy"].Int() - lot["boss_point_begin"].Int()) * Roll(dice, habit) / 100;
  }

  void Begin(const Turn& turn) {
    constexpr int kIdsATurn = 100;
    state.Clear();
    state.Set("start", turn.start);
    std::vector<JsonNode> stock;
    for (const JsonNode& row : Sheet(server)["lots"].Items()) {
      if (row["level"].Int() <= Guilds::Record(server, guild)["level"].Int()) stock.push_back(row);
    }
    // Seeded by turn and guild, so a turn's lots do not depend on the moment when somebody first
    // looks.
    Random dice = DiceFor(server, "auction", turn.number, guild);
    for (int i = 0; i < Sheet(server)["count"].Int() && !stock.empty(); ++i) {
      const auto drawn = stock.begin() + dice.Range(0, static_cast<int>(stock.size()));
      JsonNode lot = drawn->Clone();
      // Drawn rows leave the stock, so no row comes up twice, and the loop ends early when the
      // stock runs out.
      stock.erase(drawn);
      const int first = lot["boss_point_begin"].Int();
      lot.Remove("level");
      // Turn 7 gives 700, 701 and so on. An id from an earlier turn finds no lot, as long as
      // "count" stays within 100.
      lot.Set("gitem_id", turn.number * kIdsATurn + i).Set("boss_point_bid", first);
      ListIn(state, "lots").Add(lot.Set("owner_id", 0).Set("owner_name", ""));
      // Plans are stored beside the lots and not in them, because GetStore sends the lots to the
      // player and would give the limits away.
      PlanOf(lot).Set("limit", first + RollShare(dice, "limit_percent", lot));
      PlanOf(lot).Set("due", turn.start + Roll(dice, "first"));
    }
  }

  void LetOneBid(const JsonNode& lot) {
    JsonNode plan = PlanOf(lot);
    // Seeded by the due time and the lot, so a bid made up for later rolls the same numbers as one
    // made on time.
    Random dice = DiceFor(server, "bid", plan["due"].Long(), lot["gitem_id"].Int());
    // Must move on before any return, or the loop in LetCaptainsBid would never end.
    plan.Set("due", plan["due"].Long() + Roll(dice, "pause"));
    std::vector<int> captains = Guilds::Members(server, guild);
    // Leaves the members without an account, except the one who already holds the lot.
    std::erase_if(captains, [&](int uid) { return uid == lot["owner_id"].Int() || server.Find(std::to_string(uid)); });
    // At least 1 more, even if the share rounds down to 0. With a span of 400 and a step of 5
    // percent, 100 becomes 120; under a limit of 220 the last bid is 220.
    const int price = lot["boss_point_bid"].Int() + std::max(1, RollShare(dice, "step_percent", lot));
    if (captains.empty() || price > plan["limit"].Int()) return;
    Bid(lot, captains[dice.Next() % captains.size()], price);
  }

  PracticeServer& server;
  int guild;
  JsonNode state;
};

JsonNode GetStore(Account& a, const JsonNode&) {
  if (Guilds::IdOf(a) == Guilds::kNone) return BadRequest();
  return {{"storeguild",
           {{"next_time_update", TurnOf(a.server, "auction").end * 1000},
            {"collection_items", Auction::Latest(a).Lots().Clone()}}}};
}

// A price of the buy-out or above buys the lot, also for the one who holds the highest bid.
int Offer(Account& a, int id, int price) {
  if (Guilds::IdOf(a) == Guilds::kNone || !TurnOf(a.server, "auction").IsRunning()) return kClosed;
  Auction auction = Auction::Latest(a);
  const JsonNode lot = RowWith(auction.Lots(), "gitem_id", id);
  if (!lot) return kClosed;
  if (IsSold(lot)) return kSold;
  const int uid = UidOf(a), last = lot["boss_point_buy"].Int();
  if (price <= lot["boss_point_bid"].Int()) return kTooLow;
  if (price < last && lot["owner_id"].Int() == uid) return kIsOwn;
  // Comes last among the checks because it takes the points. The price is capped, so nobody pays
  // more than the buy-out.
  if (!TakePoints(a.Part("guild"), "boss_point", std::min(price, last))) return kNoPoints;

  auction.Bid(lot, uid, std::min(price, last));
  if (IsSold(lot)) a.Give(GiftsOf(lot));
  else auction.AnswerSoon(lot);
  return kDone;
}

JsonNode Bid(Account& a, const JsonNode& body) {
  const int result = Offer(a, body["gitem_id"].Int(), body["price"].Int());
  if (result == kDone) CountMission(a, MissionType::DAUGIABANG);
  return {{"store", result}};
}

JsonNode BuyOut(Account& a, const JsonNode& body) {
  // The largest int passes as any price, and Offer cuts it down to the buy-out. Unlike Bid, this
  // counts for no mission.
  return {{"store", Offer(a, body["gitem_id"].Int(), std::numeric_limits<int>::max())}};
}

void LetCaptainsBid(PracticeServer& server) {
  const Turn turn = TurnOf(server, "auction");
  for (Account* player : server.Accounts()) {
    if (!player->online || Guilds::IdOf(*player) == Guilds::kNone) continue;
    // A tick does not begin an auction. Several players of one guild do no harm, since the first
    // pass leaves nothing due.
    if (Auction auction(server, Guilds::IdOf(*player)); auction.IsOf(turn)) auction.LetCaptainsBid(turn);
  }
}

void Close(PracticeServer& server, const Turn& turn) {
  const JsonNode all = server.Part("auctions");
  // Goes through the stored auctions and not the guilds. One whose state belongs to another turn
  // is passed over.
  for (const auto& [guild, state] : all.Members()) {
    if (Auction auction(server, guild.Int()); auction.IsOf(turn)) auction.Close(turn);
  }
}

const Ticks ticks = {LetCaptainsBid};
const Endings endings = {{"auction", Close}};

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getStoreGuild", GetStore},
    {"area.pageUserGuildManagerHandler.bidItemStoreGuild", Bid},
    {"area.pageUserGuildManagerHandler.buyItemStoreGuild", BuyOut},
};

}  // namespace
