#include "features/activities/games/GameService.h"

#include "core/FullHours.h"
#include "core/Notice.h"
#include "engine/scene/Component.h"
#include "engine/text/TextTable.h"
#include "features/events/store/SuKienDataManager.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"

namespace {

struct Source {
  const char* route;
  const char* member;
};
// In the order of `Game`.
constexpr Source kSources[] = {
    {"area.pageMiniGameHandler.getTreasureCard", "treasurecard"},
    {"area.pageMiniGameHandler.getChessCard", "chesscard"},
    {"area.pageMiniGameHandler.getBeatAlcohol", "beatalcohol"},
    {"area.pageMiniGameHandler.getPaymentGold", "paymentgold"},
};
const Source& SourceOf(Game game) { return kSources[static_cast<size_t>(game)]; }

JsonNode OneOrTen(bool isTen) { return {{"type", isTen ? 2 : 1}}; }

std::vector<GiftItem> PrizesOf(const JsonNode& reply, bool isTen) {
  std::vector<GiftItem> prizes = ParseList<GiftItem>(reply["collection_gifts"]);
  if (!isTen && prizes.size() > 1) prizes.resize(1);
  return prizes;
}

void TakeGold(const JsonNode& total) {
  if (total) BaseUser::Instance().SetCoin(total.Int());
}

}  // namespace

GameService::GameService() {
  AtFullHours(this, [this] { outdated(); });
  ReadAnew(this, [this] { outdated(); });
}

void GameService::Load(const Component& asker, Game game, std::function<void(bool)> done) {
  const auto read = [game](const JsonNode& reply) {
    Instance().Kept(game) = reply[SourceOf(game).member];
    Instance().changed();
  };
  Fetch(&asker, SourceOf(game).route, JsonNode::NewObject(), read, std::move(done));
}

// A refusal mostly means that the screen shows an older game than the server has.
Asking GameService::Guarded(Asking how) {
  how.refused = [this](const JsonNode&) { outdated(); };
  return how;
}

void GameService::TakeOver(Game game, const JsonNode& told, std::initializer_list<const char*> keys) {
  for (const char* key : keys) Kept(game).Set(key, told[key].Int());
  SuKienDataManager::Instance().needReload = true;
  changed();
}

void GameService::DrawCards(bool isTen, Won won) {
  Ask(this, "area.pageMiniGameHandler.treasurecardReceiveGifts", OneOrTen(isTen),
      Guarded({.result = "card", .refusals = {{2, "dapruou_time_gift_invalid"}, {3, "sukien_not_enough_gold"}}}),
      [=, this](const JsonNode& reply) {
        if (!isTen) TakeOver(Game::Cards, reply, {"free_turn"});
        if (isTen || reply["free_turn"].Count() < 1) TakeGold(reply["curr_coin"]);
        won(PrizesOf(reply, isTen));
      });
}

void GameService::Solve(bool isTen, Won won) {
  Ask(this, "area.pageMiniGameHandler.chesscardReceiveGifts", OneOrTen(isTen),
      // Only the reply to a single solve says by a "card" how it went.
      Guarded({.result = isTen ? "" : "card", .otherwise = "msg_pha_giai_that_bai", .asAlert = !isTen}),
      [=, this](const JsonNode& reply) {
        TakeOver(Game::Chess, reply["chesscard"], {"total_point", "free_turn"});
        won(PrizesOf(reply, isTen));
      });
}

void GameService::SetChessPoints(int points) {
  Kept(Game::Chess).Set("total_point", points);
  changed();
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
        for (const GiftItem& found : prizes) {
          JsonNode jar = Record(Game::Jars)["collection_gifts"][pos];
          jar.Set("id", found.itemId).Set("type", static_cast<int>(found.type)).Set("number", found.number);
        }
        TakeOver(Game::Jars, reply["beatalcohol"], {"free_turn", "gold_next_turn"});
        won(prizes);
      });
}

void GameService::BuyAxe(std::function<void()> bought) {
  Ask(this, "area.pageMiniGameHandler.beatalcoholBuyAxe", JsonNode::NewObject(), Guarded({}),
      [=, this](const JsonNode& reply) {
        TakeGold(reply["user_coin"]);
        TakeOver(Game::Jars, reply["beatalcohol"], {"free_turn", "gold_next_turn"});
        bought();
      });
}

void GameService::RefreshJars(std::function<void()> refreshed) {
  Ask(this, "area.pageMiniGameHandler.beatalcoholRefreshCollectionGift", JsonNode::NewObject(), Guarded({}),
      [=, this](const JsonNode& reply) {
        Kept(Game::Jars) = reply["beatalcohol"];
        changed();
        refreshed();
      });
}

void GameService::Invest(std::function<void()> joined) {
  static const std::map<int, const char*> refusals = {{2, "sukien_over_time"},
                                                      {3, "sukien_not_enough_gold"},
                                                      {4, "sukien_not_enough_vip"},
                                                      {7, "msg_qua_cap_do_dau_co"}};
  constexpr int kJoined = 1, kJoinedBefore = 5;
  SuKienDataManager::Instance().needReload = true;
  Ask(this, "area.pageMiniGameHandler.paymentgoldRegister", JsonNode::NewObject(), [=, this](const JsonNode& reply) {
    const int result = reply["payment"].Int();
    if (result != kJoined && result != kJoinedBefore) {
      return ShowAlertPopup("", Text(refusals.contains(result) ? refusals.at(result) : "sukien_unknown_error"));
    }
    Kept(Game::Investment).Set("attendance", 1);
    changed();
    outdated();  // payouts may be due at once
    joined();
  });
}

void GameService::ClaimPayout(int idGift, Won won) {
  Ask(this, "area.pageMiniGameHandler.paymentgoldReceiveGift", {{"id_gift", idGift}},
      Guarded({.result = "payment", .otherwise = "mail_receive_fail"}), [=, this](const JsonNode& reply) {
        for (JsonNode payout : Record(Game::Investment)["lists"].Items()) {
          if (payout["id_gift"].Int() == idGift) payout.Set("has_receive", true);
        }
        changed();
        won(ParseList<GiftItem>(reply["gifts"]));
      });
}
