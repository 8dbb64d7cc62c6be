/*
 * Sends the season's requests and hands the results to callbacks. The offers lie in the exchange
 * cache of SuKienDataManager under one key: ReadOffers fills it and sets `freshUntil`, and
 * GetGiftList answers from it until that time. An exchange corrects the points and the count in
 * memory, while a refused one ends the freshness, so the next GetGiftList asks the server.
 */
#include "features/pvp/across/SeasonService.h"

#include "core/Notice.h"
#include "core/ServerTime.h"
#include "engine/text/TextTable.h"
#include "features/events/store/SuKienDataManager.h"
#include "model/player/BaseUser.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "net/ReadEachHour.h"

namespace {

constexpr const char* kCacheKey = "DoiThuongDauTruongLienServer";
constexpr const char* kOffers = "arenaleague.arenaleagueHandler.getExchangeItems";

}  // namespace

SeasonService::SeasonService() {
  const auto read = [this](const JsonNode& reply) {
    ReadOffers(reply);
    offersChanged();
  };
  // The condition is false until some offers have been kept. `offersChanged` is raised for these
  // readings alone, since GetGiftList reports through its callback.
  ReadEachHour(
      this, kOffers, {{"uid", BaseUser::Instance().uid}}, [] { return !GiftData().empty(); }, read);
}

void SeasonService::Register(std::function<void()> registered) {
  // If the outcome stays unknown, the manager's rank decides: above 0 the player counts as
  // registered and goes on, otherwise nothing is called.
  const auto unknown = [registered] {
    if (DauTruongLienServerManager::Instance().myrank > 0) registered();
  };
  Ask(this, "arenaleague.arenaleagueHandler.registerArena", {},
      {.result = "register",
       .refusals = {{0, "msg_ko_the_dang_ky"}},
       .numbered = "league_register_arena_",
       .otherwise = "msg_ko_the_dang_ky_loi",
       .asAlert = true,
       .unknown = unknown},
      [registered](const JsonNode&) { registered(); });
}

void SeasonService::GetTop(int page, std::function<void(const JsonNode&)> done) {
  // `skip` takes the page number, not a number of players: page 1 begins with rank 21.
  Ask(this, "arenaleague.arenaleagueHandler.getTopArenaLeague",
      {{"uid", BaseUser::Instance().uid}, {"limit", kPageSize}, {"skip", page}},
      {.isQuiet = true, .refused = [done](const JsonNode&) { done({}); }}, [done](const JsonNode& reply) {
        // A reply without the list becomes an empty list, which the caller can tell from the empty
        // node of a failure.
        done(reply.Has("collection_users") ? reply["collection_users"] : JsonNode::NewList());
      });
}

std::vector<PointOffer> SeasonService::GiftData() {
  const PointExchange* kept = SuKienDataManager::Instance().Offers(kCacheKey);
  return kept ? kept->lists : std::vector<PointOffer>();
}

// The offers carry the counts of the day, and a new day begins with some full hour. So they are kept until the next
// one.
void SeasonService::ReadOffers(const JsonNode& reply) {
  constexpr int64_t kHourMs = 3'600'000;
  SuKienDataManager::Instance().cachedExchanges[kCacheKey].lists = ParseList<PointOffer>(reply["exchange"]);
  // The division drops the part of the hour that has passed: at 10:25 it gives 10, and one more
  // makes 11:00. At exactly 11:00 the result is 12:00.
  freshUntil = (ServerTime::NowMs() / kHourMs + 1) * kHourMs;
}

void SeasonService::GetGiftList(std::function<void(bool)> done) {
  if (!GiftData().empty() && ServerTime::NowMs() < freshUntil) return done(true);
  Fetch(this, kOffers, {{"uid", BaseUser::Instance().uid}}, std::bind_front(&SeasonService::ReadOffers, this),
        std::move(done));
}

void SeasonService::Exchange(const PointOffer& offer, std::function<void(const std::vector<GiftItem>&)> done) {
  const auto refused = [this, done](const JsonNode&) {
    // This must come before `done`, because the shop calls GetGiftList from there and would
    // otherwise get the old offers back.
    freshUntil = 0;
    done({});
  };
  Ask(this, "arenaleague.arenaleagueHandler.exchangeItems",
      {{"gift_id", offer.id_gift}, {"uid", BaseUser::Instance().uid}},
      {.result = "exchange", .otherwise = "msg_doi_thuong_that_bai", .refused = refused},
      [offer, done](const JsonNode& reply) {
        // The points and the count are changed before `done`, since the shop draws itself from
        // both in that call.
        DauTruongLienServerManager::Instance().arenaPoint = reply["user"]["arena_point"].Int();
        SuKienDataManager::Instance().CountTaken(kCacheKey, offer.id_gift);
        done(offer.gifts);
      });
}
