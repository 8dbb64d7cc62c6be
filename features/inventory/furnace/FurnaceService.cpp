/*
 * Sends the requests of the furnace and its exchange, and applies the replies to the player's
 * data. Two tables indexed by DoiDiemType hold the routes, field names and messages, so that one
 * method serves both kinds of points. GetExchangeList fills both exchange lists and the count of
 * free renewals, which Exchange and Refresh then edit in place. Melt and those three fire
 * `changed` after the data is updated, so listeners read the new state.
 */
#include "features/inventory/furnace/FurnaceService.h"

#include "core/Notice.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "features/inventory/furnace/FurnaceRules.h"
#include "model/heroes/CharacterUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "ui/popups/GiftPopup.h"

namespace {

// The server's words for each kind of points.
struct Melting {
  // `wholeList` carries the ids of single things, `pieceList` carries pairs of `pieceId` and a
  // number, and `total` is the reply's field with the new points.
  const char *route, *wholeList, *pieceList, *pieceId, *total;
  GiftItemType piece;
  MissionType mission;
  std::vector<Refusal> refusals;
};
// The rows must stand in the order of DoiDiemType, because MeltingOf uses it as the index. A code
// can differ in meaning between rows: 4 is a data error for heroes, but missing pieces for
// treasures.
const Melting meltings[] = {
    {"area.pageFurnaceHandler.furnaceCharacterToMartialPoint",
     "arr_uchar_id",
     "arr_obj_char_id",
     "char_id",
     "martial_point",
     GiftItemType::HeroPiece,
     MissionType::DUNGLUYENTHUYENVIEN,
     {{2, "msg_thuyen_vien_khong_the_luyen_hoa"},
      {3, "msg_khong_tim_thay_thuyen_vien"},
      {4, "msg_loi_du_lieu"},
      {5, "msg_khong_tim_thay_thuyen_vien"},
      {6, "msg_khong_du_so_manh_de_luyen_hoa"},
      {7, "msg_thuyen_vien_khong_duoc_phep_trung_sinh"}}},
    {"area.pageFurnaceHandler.furnaceAccessoriesToElitePoint",
     "arr_uacces_id",
     "arr_obj_acces_id",
     "acces_id",
     "elite_point",
     GiftItemType::AccessoryPiece,
     MissionType::LUYENHOABAOVAT,
     {{2, "msg_bao_vat_khong_the_luyen_hoa"},
      {3, "msg_khong_tim_thay_bao_vat"},
      {4, "msg_khong_tim_thay_manh_bao_vat"},
      {5, "msg_manh_bao_vat_khong_the_luyen_hoa"},
      {6, "msg_khong_du_so_manh_de_luyen_hoa"},
      {7, "msg_loi_du_lieu"}}},
};

const Melting& MeltingOf(DoiDiemType type) { return meltings[static_cast<size_t>(type)]; }

struct Stall {
  // The first four name fields of the reply with the lists, and the last two are the keys of
  // messages.
  const char *offers, *price, *expiry, *renewalPrice, *buyRoute, *renewRoute, *tooFewPoints, *noRoom;
  MissionType mission;
};
// In the order of DoiDiemType as well, for StallOf.
constexpr Stall stalls[] = {
    {"collection_character_furnace", "martial_require", "time_refresh_character", "coin_require_next_refresh_char",
     "area.pageFurnaceHandler.exchangeMartialPoint", "area.pageFurnaceHandler.refreshCollectionCharacter",
     "msg_ko_du_hon_de_doi", "msg_tui_nv_day", MissionType::MUAMANHTHUYENVIEN},
    {"collection_accessories_furnace", "elite_require", "time_refresh_accessories", "coin_require_next_refresh_access",
     "area.pageFurnaceHandler.exchangeElitePoint", "area.pageFurnaceHandler.refreshCollectionAccessories",
     "msg_ko_du_tinh_hoa_de_doi", "msg_tui_do_day", MissionType::MUAMANHBAOVAT},
};

const Stall& StallOf(DoiDiemType type) { return stalls[static_cast<size_t>(type)]; }

// Returns a reference, so that Melt can write the new total through it.
int& PointsOf(DoiDiemType type) {
  BaseUser& user = BaseUser::Instance();
  return type == DoiDiemType::Elite ? user.elite_point : user.martial_point;
}

// Whatever the reply's totals have not taken away already.
void RemoveMelted(DoiDiemType type, const std::vector<ItemPtr>& things, const JsonNode& reply) {
  BaseUser& user = BaseUser::Instance();
  CollectionModel& owned = type == DoiDiemType::Elite ? user.accessories : user.characterUnUse;
  for (const ItemPtr& thing : things) {
    if (IsPiece(*thing)) SpendPieces(reply, MeltingOf(type).piece, thing->ItemIDInt(), thing->quantity);
    else std::erase_if(owned.items, [&](const ItemPtr& one) { return one->UItemID() == thing->UItemID(); });
  }
  if (type == DoiDiemType::Elite) return DataManager::Instance().UpdateAccessoryUI();
  user.UpdateLisAllCharacter();
  CharacterUtil::Instance().UpdateBadge();
}

std::vector<ExchangeOffer> ReadOffers(const Stall& stall, const JsonNode& holder) {
  std::vector<ExchangeOffer> offers;
  for (const JsonNode& node : holder[stall.offers].Items()) {
    offers.push_back(
        {.number = node["number"].Int(), .price = node[stall.price].Int(), .isTaken = node["exchange"].Bool()});
    // The gift reads the same node as the offer around it.
    offers.back().gift.ParseData(node);
  }
  return offers;
}

// A list whose time is over already is asked for again after a while, and not each second.
double ExpiryIn(double seconds) {
  constexpr double kTryAgain = 60;
  // With 20 seconds left the list expires 20 seconds from now. With 0 or less it counts as good
  // for another 60.
  return Clock::Real() + (seconds > 0 ? seconds : kTryAgain);
}

}  // namespace

int FurnaceService::Points(DoiDiemType type) { return PointsOf(type); }

void FurnaceService::Melt(DoiDiemType type, std::vector<ItemPtr> things, std::function<void(int)> done) {
  const Melting& melting = MeltingOf(type);
  JsonNode whole = JsonNode::NewList(), pieces = JsonNode::NewList();
  for (const ItemPtr& thing : things) {
    // A stack goes by the id of its kind and the number to melt, a whole thing by its own id.
    if (IsPiece(*thing)) pieces.Add({{melting.pieceId, thing->ItemIDInt()}, {"number", thing->quantity}});
    else whole.Add(thing->UItemID());
  }
  // The handler runs later, so it takes over `things` and `done`. `melting` may stay a reference
  // because the table is static. `before` is read now, as the points will have changed by the time
  // the gain is worked out.
  Ask(this, melting.route, {{melting.wholeList, whole}, {melting.pieceList, pieces}},
      {.result = "furnace",
       .refusals = melting.refusals,
       .otherwise = "msg_luyen_hoa_that_bai_hay_thu_lai_sau",
       .asAlert = true},
      [this, type, &melting, things = std::move(things), done = std::move(done),
       before = Points(type)](const JsonNode& reply) {
        PointsOf(type) = reply[melting.total].Int(Points(type));
        RemoveMelted(type, things, reply);
        MissionService::Instance().AddScore(melting.mission);
        changed();
        // With 120 points before and a total of 150 in the reply, `done` gets 30.
        done(Points(type) - before);
      });
}

void FurnaceService::Rebirth(const std::shared_ptr<BaseCharacter>& hero,
                             std::function<void(std::vector<GiftItem>)> done) {
  // The handler holds the hero's pointer, which keeps the object alive until the reply.
  Ask(this, "area.pageFurnaceHandler.extractUserCharacter", {{"uchar_id", hero->uCharID}},
      {.result = "extract",
       .refusals = {{2, "msg_thuyen_vien_dang_trong_doi_hinh"},
                    {3, "msg_khong_tim_thay_thuyen_vien"},
                    {4, "msg_thuyen_vien_khong_dat_yeu_cau_trung_sinh"},
                    {5, "msg_khong_du_vang_de_trung_sinh"},
                    {6, "msg_thuyen_vien_khong_duoc_phep_trung_sinh"}},
       .otherwise = "msg_trung_sinh_that_bai_hay_thu_lai_sau",
       .asAlert = true},
      [hero, done = std::move(done)](const JsonNode& reply) {
        // The hero is reset here by the client's own rules, while the refund is taken from the
        // reply.
        hero->RebornCharacter();
        CharacterUtil::Instance().SetNeedOrder();
        done(ParseList<GiftItem>(reply["collection_receive"]));
      });
}

void FurnaceService::GetExchangeList(Action failed) {
  // `failed` must be tested before the next line moves it away. Callers that pass an empty action
  // get a request in the foreground and ignore its refusal.
  Asking how{.isQuiet = true, .inBackground = !failed};
  if (failed) how.refused = [failed = std::move(failed)](const JsonNode&) { failed(); };
  Ask(this, "area.pageFurnaceHandler.getExchangeFurnace", {}, std::move(how), [this](const JsonNode& reply) {
    const JsonNode& all = reply["exchangefurnace"];
    for (const DoiDiemType type : {DoiDiemType::Martial, DoiDiemType::Elite}) {
      const Stall& stall = StallOf(type);
      // Both lists are replaced whole, so references to single offers don't survive this.
      ListOf(type) = {ReadOffers(stall, all), ExpiryIn(all[stall.expiry].Double()), all[stall.renewalPrice].Int()};
    }
    freeExchange = all["free_exchange"].Count();
    changed();
  });
}

void FurnaceService::Exchange(DoiDiemType type, size_t index) {
  // An index past the end of the current list is ignored.
  if (index >= List(type).offers.size()) return;
  const Stall& stall = StallOf(type);
  const ExchangeOffer& offer = List(type).offers[index];
  // Having exactly the price is enough.
  if (Points(type) < offer.price) return ShowNoticePopup(Text(stall.tooFewPoints));
  Ask(this, stall.buyRoute, {{"id", offer.gift.itemId}, {"number", offer.number}},
      {.result = "exchange",
       .refusals = {{2, "msg_da_het_luot_doi"}, {3, stall.noRoom}, {4, stall.tooFewPoints}},
       .otherwise = "msg_doi_that_bai",
       .refused = [this](const JsonNode&) { GetExchangeList([] {}); }},  // ours may be out of date
      [this, type, index](const JsonNode& reply) {
        // The list may have been replaced while the server was asked. That is why the handler
        // keeps the index and not the offer, and checks it again.
        if (index < List(type).offers.size()) ListOf(type).offers[index].isTaken = true;
        MissionService::Instance().AddScore(StallOf(type).mission);
        changed();
        const auto gifts = ParseList<GiftItem>(reply["gifts"]);
        if (!gifts.empty()) ShowGiftPopup(gifts);
      });
}

void FurnaceService::Refresh(DoiDiemType type) {
  constexpr int kForFree = 1, kForGold = 3;
  // Decided once and kept for the reply, because the handler changes the count it rests on. With 0
  // or 1 free renewals used a martial list is renewed for free, and from 2 on it costs gold. An
  // elite list costs gold each time.
  const bool isFree = IsRenewalFree(type);
  JsonNode body;
  // Only the martial request says how it is paid. The elite one has an empty body.
  if (type == DoiDiemType::Martial) body.Set("type", isFree ? kForFree : kForGold);
  Ask(this, StallOf(type).renewRoute, body,
      {.result = "refresh", .otherwise = "bc_rollup_resetfalse", .unknown = [this] { GetExchangeList([] {}); }},
      [this, type, isFree](const JsonNode& reply) {
        BaseUser& user = BaseUser::Instance();
        user.SetCoin(reply["coin"].Int(user.coin));
        ListOf(type).offers = ReadOffers(StallOf(type), reply);
        // A free renewal leaves the price as it was, and only a paid one reads the next price.
        if (!isFree) ListOf(type).renewalPrice = reply["coin_require_next"].Int();
        if (type == DoiDiemType::Martial) freeExchange = reply["free_exchange"].Count();
        changed();
      });
}
