/*
 * Sends the games' requests to the server and writes each answer into the records before the
 * caller hears of it. `Load` fetches one whole record, while the play methods change only the
 * parts that their replies carry. Most of them go through `Guarded`, so that a refusal raises
 * `outdated`. After an accepted play the order is record, `changed`, callback, so a callback
 * already finds the new numbers.
 */
#include "features/activities/games/GameService.h"

#include "core/FullHours.h"
#include "core/Notice.h"
#include "engine/scene/Component.h"
#include "engine/text/TextTable.h"
#include "features/events/store/SuKienDataManager.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"

namespace {

// With the member pointer as a template argument, each record gets a plain function that fits
// `Source::read`.
template <auto kRecord>
void Read(GameService& games, const JsonNode& node) {
  (games.*kRecord).ParseData(node);
}

struct Source {
  const char* route;
  // The key under which the reply to `route` holds the record.
  const char* member;
  void (*read)(GameService& games, const JsonNode& node);
};
// In the order of `Game`.
constexpr Source kSources[] = {
    {"area.pageMiniGameHandler.getTreasureCard", "treasurecard", Read<&GameService::cards>},
    {"area.pageMiniGameHandler.getChessCard", "chesscard", Read<&GameService::chess>},
    {"area.pageMiniGameHandler.getBeatAlcohol", "beatalcohol", Read<&GameService::jars>},
    {"area.pageMiniGameHandler.getPaymentGold", "paymentgold", Read<&GameService::investment>},
};

JsonNode OneOrTen(bool isTen) { return {{"type", isTen ? 2 : 1}}; }

// A single play gives at most one prize, even if the reply lists more. The list may be empty, so
// callers check before they take the first.
std::vector<GiftItem> PrizesOf(const JsonNode& reply, bool isTen) {
  std::vector<GiftItem> prizes = ParseList<GiftItem>(reply["collection_gifts"]);
  if (!isTen && prizes.size() > 1) prizes.resize(1);
  return prizes;
}

// A reply without a total leaves the player's gold as it was.
void TakeGold(const JsonNode& total) {
  if (total) BaseUser::Instance().SetCoin(total.Int());
}

}  // namespace

GameService::GameService() {
  AtFullHours(this, [this] { outdated(); });
  ReadAnew(this, [this] { outdated(); });
}

void GameService::Load(const Component& asker, Game game, std::function<void(bool)> done) {
  const Source& source = kSources[static_cast<size_t>(game)];
  // `source` may be held by reference because the table outlives every request. The instance is
  // looked up when the reply comes.
  const auto read = [&source](const JsonNode& reply) {
    source.read(Instance(), reply[source.member]);
    Instance().changed();
  };
  Fetch(&asker, source.route, JsonNode::NewObject(), read, std::move(done));
}

// A refusal mostly means that the screen shows an older game than the server has.
Asking GameService::Guarded(Asking how) {
  // This replaces a `refused` that the caller may have set; the other fields stay.
  how.refused = [this](const JsonNode&) { outdated(); };
  return how;
}

// The events' list shows the free turns, too.
void GameService::TurnsChanged() {
  // The mark is set before the signal, so whoever hears `changed` already finds it.
  SuKienDataManager::Instance().needReload = true;
  changed();
}

void GameService::DrawCards(bool isTen, Won won) {
  Ask(this, "area.pageMiniGameHandler.treasurecardReceiveGifts", OneOrTen(isTen),
      Guarded({.result = "card", .refusals = {{2, "dapruou_time_gift_invalid"}, {3, "sukien_not_enough_gold"}}}),
      [=, this](const JsonNode& reply) {
        if (!isTen) {
          cards.free_turn = reply["free_turn"].Count();
          TurnsChanged();
        }
        // A paid single draw leaves no free turn, so the total is read then. With 5 free turns a
        // draw leaves 4, and the gold isn't touched.
        if (isTen || cards.free_turn < 1) TakeGold(reply["curr_coin"]);
        won(PrizesOf(reply, isTen));
      });
}

void GameService::Solve(bool isTen, Won won) {
  Ask(this, "area.pageMiniGameHandler.chesscardReceiveGifts", OneOrTen(isTen),
      // Only the reply to a single solve says by a "card" how it went.
      Guarded({.result = isTen ? "" : "card", .otherwise = "msg_pha_giai_that_bai", .asAlert = !isTen}),
      [=, this](const JsonNode& reply) {
        chess.total_point = reply["chesscard"]["total_point"].Int();
        chess.free_turn = reply["chesscard"]["free_turn"].Count();
        TurnsChanged();
        won(PrizesOf(reply, isTen));
      });
}

void GameService::SetChessPoints(int points) {
  // Nothing is sent here; only the local record changes.
  chess.total_point = points;
  changed();
}

// Replies to a smash and to a purchase both carry this part of the record.
void GameService::CountAxes(const JsonNode& reply) {
  jars.free_turn = reply["beatalcohol"]["free_turn"].Count();
  jars.gold_next_turn = reply["beatalcohol"]["gold_next_turn"].Int();
  TurnsChanged();
}

void GameService::Smash(int pos, Won won) {
  Ask(this, "area.pageMiniGameHandler.beatalcoholReceiveGifts", {{"pos", pos}},
      Guarded({.result = "alcohol",
               .refusals = {{2, "dapruou_time_gift_invalid"},
                            {3, "sukien_not_enough_gold"},
                            {4, "dapruou_pos_recieve_gift_invalid"},
                            {5, "dapruou_over_free_turn"}}}),
      [=, this](const JsonNode& reply) {
        const std::vector<GiftItem> prizes = PrizesOf(reply, false);
        // The jar must hold its prize before `CountAxes` raises `changed`, or the screens would
        // hear of a record with the old gift. A position past the end of the list changes nothing.
        if (!prizes.empty() && pos < std::ssize(jars.collection_gifts)) {
          jars.collection_gifts[static_cast<size_t>(pos)] = prizes[0];
        }
        CountAxes(reply);
        won(prizes);
      });
}

void GameService::BuyAxe(std::function<void()> bought) {
  Ask(this, "area.pageMiniGameHandler.beatalcoholBuyAxe", JsonNode::NewObject(), Guarded({}),
      [=, this](const JsonNode& reply) {
        TakeGold(reply["user_coin"]);
        CountAxes(reply);
        bought();
      });
}

void GameService::RefreshJars(std::function<void()> refreshed) {
  Ask(this, "area.pageMiniGameHandler.beatalcoholRefreshCollectionGift", JsonNode::NewObject(), Guarded({}),
      [=, this](const JsonNode& reply) {
        // The reply brings a whole new set of jars, so the record is read anew instead of being
        // patched.
        jars.ParseData(reply["beatalcohol"]);
        changed();
        refreshed();
      });
}

void GameService::Invest(std::function<void()> joined) {
  // The table is static because the reply is handled after this method has returned.
  static const std::map<int, const char*> refusals = {{2, "sukien_over_time"},
                                                      {3, "sukien_not_enough_gold"},
                                                      {4, "sukien_not_enough_vip"},
                                                      {7, "msg_qua_cap_do_dau_co"}};
  // Two results count as success, which is why the answer is judged here and not by `Guarded`: a
  // player who had joined before is treated like one who has just joined.
  constexpr int kJoined = 1, kJoinedBefore = 5;
  // Marked before the request, so the events' list is read anew even if the answer is a refusal or
  // never comes.
  SuKienDataManager::Instance().needReload = true;
  Ask(this, "area.pageMiniGameHandler.paymentgoldRegister", JsonNode::NewObject(), [=, this](const JsonNode& reply) {
    const int result = reply["payment"].Int();
    if (result != kJoined && result != kJoinedBefore) {
      return ShowAlertPopup("", Text(refusals.contains(result) ? refusals.at(result) : "sukien_unknown_error"));
    }
    investment.attendance = true;
    changed();
    outdated();  // payouts may be due at once
    joined();
  });
}

void GameService::ClaimPayout(int idGift, Won won) {
  Ask(this, "area.pageMiniGameHandler.paymentgoldReceiveGift", {{"id_gift", idGift}},
      Guarded({.result = "payment", .otherwise = "mail_receive_fail"}), [=, this](const JsonNode& reply) {
        // The payout is marked before `changed`, so that a screen redrawn by the signal shows it
        // as received.
        for (Payout& payout : investment.lists) {
          if (payout.id_gift == idGift) payout.has_receive = true;
        }
        changed();
        won(ParseList<GiftItem>(reply["gifts"]));
      });
}
