/*
 * Keeps the fair in step with the server. UpdateData fetches the whole fair and OnParseData
 * spreads it over the booths' models, while the player's actions go through Send and patch those
 * models from the answer. Both ways end in UpdateCountNotify, which posts the badge, sets timers
 * for the running waits and fires `changed`. When an answer doesn't fit the state held here, the
 * action asks for a whole new reading. A separate timer asks for the next day's state.
 */
#include "features/activities/hub/BaseKyNgo.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/TimeManager.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/items/InventoryUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "model/tables/BaseConfig.h"
#include "net/Ask.h"
#include "resources/HomeEntry.h"
#include "resources/Popups.h"

namespace {

using Booth = KyNgoEnterEnum;

constexpr int kNewDay = 5 * 3600 + 2;  // second of the day: the server gets two to turn it
constexpr float kMargin = 0.05f;       // seconds that a timer rings after the end of a wait

// The constant exists for its initialiser, which registers the reading at program start.
[[maybe_unused]] const bool isRead = HomeEntry::AtArrival([] { BaseKyNgo::Instance().UpdateData(); });

// "openCoffer" becomes "area.pageStrangeMettingHandler.openCoffer".
std::string Route(std::string_view name) { return fmt::format("area.pageStrangeMettingHandler.{}", name); }

// Returns true when nothing more fits into the bag, and tells the player so.
bool CheckUserBagFull() {
  const bool isFull = InventoryUtil::Instance().isMaxBag();
  if (isFull) ShowAlertPopup("", Text("bc_bagfull"));
  return isFull;
}

// Adds what was won by hand, unless the reply has brought the new total.
void Credit(const JsonNode& reply, GiftItemType currency, int number) { Charge(reply, currency, -number); }

void Score(MissionType type) { MissionService::Instance().AddScore(type); }

}  // namespace

BaseKyNgo::BaseKyNgo() {
  ReadAnew(this, [this] { UpdateData(); });
  // A higher VIP level allows more swaps.
  NotificationCenter::AddObserver(this, NT::ON_PURCHASE, [this](const Notification&) { UpdateData(); });
  // A new level can open a booth or a level gift without any reply from the fair, so the counts
  // are made again from the state at hand.
  for (const std::string_view news : {NT::ON_USER_LEVELUP, NT::UPDATE_USERINFO})
    NotificationCenter::AddObserver(this, news, [this](const Notification&) { UpdateCountNotify(); });
  // The chest count depends on the bag, so cofferData has to follow the bag before the counts are
  // made.
  InventoryUtil::Instance().changed.Add(this, [this] {
    cofferData.FollowBag();
    UpdateCountNotify();
  });
}

void BaseKyNgo::UpdateData(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) { OnParseData(reply["strangemetting"]); };
  // An agreed reply may still lack the fair's node. OnParseData then returns early, and on a first
  // reading the flag stays false, so `done` hears of a failure.
  const auto tell = [this, done](bool isAgreed) { done(isAgreed && IsParseDataSuccess); };
  // An empty `done` is passed on empty. Wrapped in `tell` it would look like a real callback, and
  // the request would no longer count as one for the background.
  Fetch(this, Route("getStrangeMetting"), {}, read, done ? tell : done);
}

// Reads the chests alone, and leaves the other booths and the day's timer as they are.
void BaseKyNgo::UpdateChests() {
  Ask(this, Route("getCollectionCoffer"), {}, {.asAlert = true}, [this](const JsonNode& reply) {
    cofferData.ParseData(reply["collectioncoffer"]);
    UpdateCountNotify();
  });
}

void BaseKyNgo::OnParseData(const JsonNode& hub) {
  // Without the node the old state stays, and so does the timer that asks again.
  if (!hub) return;
  hobnob.ParseDataFromKyNgo(hub["hobnob"]);
  knifeAndSwordData.ParseData(hub["knifeandsword"]);
  cofferData.ParseData(hub["collectioncoffer"]);
  luckydiceData.ParseData(hub["luckydice"]);
  // From here on a section that the reply leaves out keeps its last values, whereas the four above
  // are parsed in any case.
  if (hub.Has("enroll")) enroll.ParseData(hub["enroll"]["collection_gifts"]);
  if (hub.Has("exchange")) exchange.ParseData(hub["exchange"]);
  if (hub.Has("rollup")) rollup.ParseData(hub["rollup"]);
  if (hub.Has("bestfamourbar")) famourbar.ParseData(hub["bestfamourbar"]);

  // `exchange` sets the flag and returns its old value, so the first reading never counts as a new
  // day. `day` must be asked before the next line replaces it.
  const bool isNewDay = std::exchange(IsParseDataSuccess, true) && day.IsOver();
  day = Cooldown::Until(kNewDay);
  AwaitNewDay(static_cast<float>(day.SecondsLeft()) + kMargin);
  UpdateCountNotify();
  // Fired last, so that listeners find the new state and counts in place.
  if (isNewDay) renewed();
}

// The answer sets the timer anew. Until one comes, the server is asked again and again, or the fair would stay at
// yesterday.
void BaseKyNgo::AwaitNewDay(float seconds) {
  constexpr float kAgain = 300;
  // The next try is set before the request goes out, so a refusal or a lost answer needs no
  // handling of its own.
  const auto ask = [this] {
    AwaitNewDay(kAgain);
    UpdateData();
  };
  // The shared name keeps one day timer pending, however many readings come in a row.
  TimeManager::Instance().InvokeMethod(ask, seconds, "KyNgo day", this);
}

// The level of the fair as a whole isn't part of this; UpdateCountNotify checks it for the badge.
int BaseKyNgo::LevelToOpen(Booth booth) {
  const BaseConfig& config = BaseConfig::Instance();
  if (booth == Booth::Tuulau) return config.LevelFeatureByKey("STRANGE_METTING_BEST_FAMOUS_BAR");
  return booth == Booth::DoThan ? config.LevelFeatureByKey("STRANGE_METTING_LUCKY_DICE") : 0;
}

bool BaseKyNgo::IsOpen(Booth booth) { return BaseUser::Instance().level >= LevelToOpen(booth); }

int BaseKyNgo::Count(Booth booth) const {
  if (!IsParseDataSuccess || !IsOpen(booth)) return 0;
  const bool canRoll = luckydiceData.IsPlayable() && luckydiceData.CanPlayMoreTurn();
  // The order must be that of KyNgoEnterEnum, whose value is the index below. With a limit of 8
  // swaps of each kind and 4 made, the market counts 2 * 8 - 4 = 12.
  const int counts[kBooths] = {rollup.CanAnswer(),
                               enroll.Reached(BaseUser::Instance().level),
                               knifeAndSwordData.HasTurn(),
                               hobnob.CanDrink(),
                               cofferData.NotifyNumber(),
                               2 * exchange.sumExchange - exchange.Total(),
                               famourbar.Size() - famourbar.isChechGift,
                               canRoll ? luckydiceData.free_turn : 0};
  // A difference can fall below zero when a limit shrinks: 2 * 2 - 5 would be -1 and counts as 0.
  return std::max(0, counts[static_cast<int>(booth)]);
}

void BaseKyNgo::UpdateCountNotify() {
  // The market and the tavern ask for gold, so they don't call the player from home.
  int waiting = 0;
  for (const Booth booth :
       {Booth::Baodanh, Booth::Thangcap, Booth::Daokiem, Booth::UongRuou, Booth::MoRuong, Booth::DoThan})
    waiting = AddClamped(waiting, Count(booth));
  const bool isOpen = BaseUser::Instance().level >= BaseConfig::Instance().LevelFeatureByKey("STRANGE_METTING");
  // Below the fair's own level the badge is 0, even if booths would have something to count.
  PostBadge(BadgeType::KyNgo, isOpen ? waiting : 0);
  SetTimers();
  changed();
}

// The states follow the clock by themselves. These timers only have them counted anew.
void BaseKyNgo::SetTimers() {
  // A feast without a coming change gives 0 here, and so no timer.
  const std::pair<const char*, double> waits[] = {{"KyNgo fight", knifeAndSwordData.nextTurn.SecondsLeft()},
                                                  {"KyNgo chest", cofferData.nextFreeBronze.SecondsLeft()},
                                                  {"KyNgo feast", hobnob.SecondsToChange().value_or(0)}};
  for (const auto& [name, seconds] : waits) {
    // A wait that is over must set no timer. It would ring after kMargin, come back here through
    // UpdateCountNotify and ring again without end.
    if (seconds <= 0) continue;
    TimeManager::Instance().InvokeMethod([this] { UpdateCountNotify(); }, static_cast<float>(seconds) + kMargin, name,
                                         this);
  }
}

// `done` runs inside `agreed`, before UpdateCountNotify. A page can thus begin its show first, and
// KyNgoScene can hold the counts back when `changed` comes. A `refused` handler set by the caller
// is replaced, as each refusal leads to a new reading.
void BaseKyNgo::Send(std::string_view route, JsonNode body, Asking how, Answer agreed) {
  how.asAlert = true;
  how.refused = [this](const JsonNode&) { UpdateData(); };
  Ask(this, Route(route), std::move(body), std::move(how), [this, agreed = std::move(agreed)](const JsonNode& reply) {
    agreed(reply);
    UpdateCountNotify();
  });
}

void BaseKyNgo::AnswerRollCall(std::function<void(size_t)> done) {
  if (!rollup.CanAnswer() || CheckUserBagFull()) return;
  // The number of days taken is also the index of the next one: after 7 days it is 7, the eighth.
  // It is fixed before the request, because the state may be read anew while the answer is on its
  // way.
  const auto day = static_cast<size_t>(rollup.Taken());
  Send(
      "rollUpReceiveGifts", {{"uid", BaseUser::Instance().uid}, {"id_gift", rollup.id_gifts[day]}},
      {.result = "receive_gifts", .refusals = {{2, "bc_rollup_fail1"}, {3, "bc_rollup_fail2"}, {4, "bc_rollup_fail3"}}},
      [this, day, done](const JsonNode&) {
        rollup.isCheckGift = true;
        if (day >= rollup.itemsKyNgo.size()) return;
        rollup.itemsKyNgo[day].isCheckUses = true;
        done(day);
      });
}

// `done` waits for the reading that follows the reset, and isn't called if that fails.
void BaseKyNgo::ResetRollCall(Done done) {
  Send("resetCollectionRollup", {{"uid", BaseUser::Instance().uid}},
       {.result = "reset", .refusals = {{0, "bc_rollup_resetfalse"}}}, [this, done](const JsonNode&) {
         for (KyNgoItem& day : rollup.itemsKyNgo) day.isCheckUses = false;
         UpdateData([done](bool isReadAnew) {
           if (isReadAnew) done();
         });
       });
}

void BaseKyNgo::ClaimLevel(int level, Received done) {
  if (CheckUserBagFull()) return;
  Send("enrollUsergame", {{"uid", BaseUser::Instance().uid}, {"level_receive", level}},
       {.result = "enroll", .refusals = {{Refusal::kAnyOther, "bc_enroll_levelfail"}}},
       [this, done](const JsonNode& reply) {
         // In this reply the booth's levels come as collection_level_gifts, and collection_gifts
         // holds what was won. In the reading of the whole fair the latter name stands for the
         // levels.
         enroll.ParseData(reply["collection_level_gifts"]);
         done(ParseList<GiftItem>(reply["collection_gifts"]));
       });
}

void BaseKyNgo::Bet(ShipSide guess, std::function<void(const SeaFight&)> done) {
  // No request is sent without a turn. The notice tells a day whose fights are used up from a wait
  // between two fights.
  if (!knifeAndSwordData.HasTurn())
    return ShowNoticePopup(Text(knifeAndSwordData.HasMaxTurn() ? "bc_ship_talkendday" : "bc_ship_wait"));
  Send("knifeAndSwordFight", {{"type_fight", static_cast<int>(guess)}}, {}, [this, guess, done](const JsonNode& reply) {
    // Even a wrong guess pays something: no gold is this route's way to refuse.
    const int gold = reply["coin"].Int();
    if (gold < 1) {
      ShowAlertPopup("", Text("bc_message_error"));
      return UpdateData();
    }
    knifeAndSwordData = {reply["total_fight_in_day"].Count(), Cooldown::Of(reply["time"].Int())};
    Credit(reply, GiftItemType::Gold, gold);
    Score(MissionType::DAOKIEM);
    // The server tells whether the guess won, not which ship did. A wrong guess of Blade therefore
    // makes Sword the winner.
    const ShipSide other = guess == ShipSide::Blade ? ShipSide::Sword : ShipSide::Blade;
    done({guess, reply["win"].Bool() ? guess : other, gold});
  });
}

void BaseKyNgo::Drink(Done done) {
  Send("hobNobReceive", {}, {.result = "drink", .refusals = {{0, "bc_drink_fail"}}},
       [this, done](const JsonNode& reply) {
         hobnob.DoDrink();
         Credit(reply, GiftItemType::Heart, DrinkData::kHearts);
         done();
       });
}

void BaseKyNgo::OpenFreeChest(Received done) {
  if (CheckUserBagFull()) return;
  Send("openFreeCoffer", {}, {.result = "open", .refusals = {{Refusal::kAnyOther, "bc_coff_hasnocoff"}}},
       [this, done](const JsonNode& reply) {
         // Set before Send makes the counts, so that SetTimers finds the new wait.
         cofferData.nextFreeBronze = Cooldown::Of(reply["time"].Int());
         Score(MissionType::MORUONG);
         done(ParseList<GiftItem>(reply["collection_gifts"]));
       });
}

void BaseKyNgo::OpenChests(Coffer_type type, bool all, Received done) {
  if (CheckUserBagFull()) return;
  Send(all ? "openMaxCoffer" : "openCoffer", {{"type", static_cast<int>(type)}},
       {.result = "open", .refusals = {{Refusal::kAnyOther, "bc_coff_hasnocoff"}}},
       [this, done](const JsonNode& reply) {
         cofferData.ReadRemains(reply);
         Score(MissionType::MORUONG);
         done(ParseList<GiftItem>(reply["collection_gifts"]));
       });
}

// The reply isn't read; a swap below the limit is counted here by one.
void BaseKyNgo::Swap(SwapKind kind, Done done) {
  Send("exchangeOne", {{"type_exchange", static_cast<int>(kind)}},
       {.result = "exchange",
        .refusals = {{2, "bc_exchange_buycoin", OfferRecharge},
                     {3, "bc_exchange_failexchange", OfferRecharge},
                     {4, "bc_exchange_failtypeexchange"}}},
       [this, kind, done](const JsonNode&) {
         // A swap beyond the limit shows that the server is at another day or allows more.
         if (exchange.Swaps(kind) >= exchange.sumExchange) UpdateData();
         else ++(kind == SwapKind::Silver ? exchange.countSilver : exchange.countRice);
         Score(MissionType::CHODEN);
         done();
       });
}

void BaseKyNgo::ClaimMilestone(size_t milestone, Received done) {
  if (CheckUserBagFull()) return;
  // The server numbers milestones from 1, so index 0 is sent as 1. The prize comes from the local
  // table, not from the reply.
  Send("exchangeReceiveGifts", {{"type_receive", milestone + 1}}, {}, [this, milestone, done](const JsonNode&) {
    exchange.isClaimed[milestone] = true;
    done({CheckGiftExchange::Chests()[milestone]});
  });
}

void BaseKyNgo::PickDish(size_t position, Done done) {
  if (CheckUserBagFull()) return;
  Send("bestfamourbarReceiveGifts", {{"uid", BaseUser::Instance().uid}, {"pos", position}},
       {.result = "receive_gifts",
        .refusals = {{2, "bc_exchange_buycoin", OfferRecharge},
                     {3, "bc_famourbar_slotfail"},
                     {4, "bc_famourbar_slotopenfail"}}},
       [this, position, done](const JsonNode& reply) {
         // The price must be read before the count of taken dishes grows, or the player would be
         // charged for the following dish.
         Charge(reply, GiftItemType::Gold, famourbar.Price());
         ++famourbar.isChechGift;
         Score(MissionType::TUULAU);
         if (position >= famourbar.itemsKyNgo.size()) return;
         famourbar.itemsKyNgo[position].isCheckUses = true;
         done();
       });
}

void BaseKyNgo::Roll(std::function<void(const DiceThrow&)> done) {
  if (CheckUserBagFull()) return;
  Send("luckydiceSpinning", {}, {.result = "dice", .refusals = {{4, "bc_dice_error4"}, {5, "bc_dice_error5"}}},
       [this, done](const JsonNode& reply) {
         const JsonNode& after = reply["luckydice"];
         // The throw keeps a copy of the board from before the lines below change it. Going from
         // cell 20 to 24 makes 4 steps.
         const DiceThrow thrown{luckydiceData, after["current_index"].Count() - luckydiceData.current_index};
         luckydiceData.current_index = std::max(0, after["current_index"].Count());
         luckydiceData.free_turn = after["free_turn"].Count();
         luckydiceData.x3_next_dice = after["x3_next_dice"].Bool();
         Score(MissionType::DOTHAN);
         // No walk leads backwards or around the whole board: the server plays on another board than the one we have.
         if (thrown.steps < 1 || thrown.steps >= thrown.board.nCellData) return UpdateData();
         done(thrown);
       });
}

void BaseKyNgo::BuyRoll(Done done) {
  Send("luckydiceNewturn", {}, {.result = "buy"}, [this, done](const JsonNode& reply) {
    // Charged before daily_num_buy is renewed, so that the price is that of the roll just bought.
    Charge(reply, GiftItemType::Gold, luckydiceData.GoldBuyNextTurn());
    luckydiceData.free_turn = reply["luckydice"]["free_turn"].Count();
    luckydiceData.daily_num_buy = reply["luckydice"]["daily_num_buy"].Count();
    done();
  });
}
