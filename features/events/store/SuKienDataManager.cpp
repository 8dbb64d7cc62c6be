/*
 * Keeps what the server tells of events, and claims their rewards. GetEvents reads the event lists
 * and then the mini games, applies both together and tells the home screen. Details, point offers
 * and rankings are fetched when a screen asks, and cached by key until they are forgotten or the
 * lists are read anew; rankings also expire. `needReload` decides whether GetEvents asks the
 * server at all. After a claim or trade the cached copy is corrected in place, and detailsChanged
 * tells the screens to draw again.
 */
#include "features/events/store/SuKienDataManager.h"

#include "core/FullHours.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/TimeManager.h"
#include "engine/Clock.h"
#include "engine/scene/Component.h"
#include "engine/text/TextTable.h"
#include "features/tutorial/TutoManager.h"
#include "model/items/EquipItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/Lookup.h"
#include "net/Ask.h"
#include "net/ServerPush.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"

namespace {

constexpr const char* kDetailsRoute = "area.pageEventHandler.getEventByKeyEvent";
constexpr const char* kClaimRoute = "area.pageEventHandler.receiveGiftsEvent";
constexpr const char* kOffersRoute = "area.pageExchangeHandler.getExchangeByTypeCondition";
constexpr int kFirstTopUp = 12, kInvestment = 24;  // values of "type_condition"
constexpr float kRetrySeconds = 10;
// That is 15 hours.
constexpr double kRankingLasts = 54'000;  // seconds

// `member` is the game's key in the reply, and `count` the member of its record that holds the
// number for the red dot, which isn't the same for all games.
struct MiniGame {
  const char* member;
  const char* count;
  const char* name;
  const char* scene;
};
constexpr MiniGame kGames[] = {
    {"treasurecard", "free_turn", "ui_rut_the", "RutTheScene"},
    {"chesscard", "free_turn", "ui_ky_cuoc", "KyCuocScene"},
    {"beatalcohol", "free_turn", "ui_dap_ruou", "DapRuouScene"},
    {"paymentgold", "notify", "ui_dau_co", "DauCoScene"},
};

const bool isReadAtHome = HomeEntry::AtArrival([] { SuKienDataManager::Instance().GetEvents(); });

// The server names the request whose answer has become stale, along with its parameters. Just the
// named entries are dropped, and other routes are ignored.
const ServerPush onChangeCache("onchangecache", [](const JsonNode& body) {
  SuKienDataManager& store = SuKienDataManager::Instance();
  const JsonNode& named = body["input_params"];
  if (body["route"].View() == kDetailsRoute) {
    for (const JsonNode& key : named["key_event"].Items()) store.Forget(key.Text());
  } else if (body["route"].View() == kOffersRoute) {
    for (const JsonNode& kind : named["type_condition"].Items()) store.ForgetExchange(kind.Text());
  }
});

// Fills the list, and returns the sum of its counts.
int ReadList(const JsonNode& records, std::vector<SuKienObject>& list) {
  int notify = 0;
  list = ParseList<SuKienObject>(records);
  for (const SuKienObject& event : list) notify += event.notify;
  return notify;
}

// A refusal mostly means that the server knows more than the screen shows.
Asking ClaimOf(const std::string& key, const char* otherwise) {
  return {.result = "exchange",
          .refusals = {{2, "sukien_over_time"},
                       {3, "sukien_gift_not_found"},
                       {4, "sukien_gift_already_received"},
                       {5, "sukien_requirement_not_met"},
                       {6, "sukien_not_found"},
                       {7, "sukien_gift_already_received"}},
          .otherwise = otherwise,
          .asAlert = true,
          .refused = [key](const JsonNode&) {
            SuKienDataManager::Instance().needReload = true;
            SuKienDataManager::Instance().Forget(key);
          }};
}

// Each copy of a legend has a stat of its own, so its reward describes the very one that has come.
std::vector<GiftItem> WithOwnDescription(std::vector<GiftItem> gifts, const JsonNode& added) {
  if (gifts.empty() || gifts[0].type != GiftItemType::Equip) return gifts;
  for (const auto& equip : BaseUser::Instance().bag.GetItemsWithId<EquipItem>(gifts[0].itemId)) {
    if (!equip->IsLegend() || equip->uequipID() != added["u_id"].Int()) continue;
    gifts[0].desc = equip->GetEquipInfo();
    gifts[0].useMyDescription = true;
  }
  return gifts;
}

}  // namespace

void SuKienObject::ParseData(const JsonNode& record) {
  eventName = record["title"].Text();
  sceneName = SuKienDataManager::GetSceneType(record);
  notify = record["notify"].Count();
  key_event = record["key_event"].Text();
  type_condition = record["type_condition"].Int();
}

void PointExchange::ParseData(const JsonNode& node) {
  title = node["title"].Text();
  key_event = node["key_event"].Text();
  lists = ParseList<PointOffer>(node["lists"]);
}

SuKienDataManager::SuKienDataManager() {
  // Just marks the lists as stale. The request waits for the next GetEvents, for instance when the
  // home screen comes into focus, whereas a purchase or a full hour reads at once.
  BaseUser::Instance().eventsOutdated.Add(this, [this] { needReload = true; });
  HomeEntry::focused.Add(this, [this] { GetEvents(); });
  NotificationCenter::AddObserver(this, NT::ON_PURCHASE, [this](const Notification&) { ReadAgain(); });
  AtFullHours(this, [this] { ReadAgain(); });
  ReadAnew(this, [this] { ReadAgain(); });
}

void SuKienDataManager::ReadAgain() {
  needReload = true;
  GetEvents();
}

void SuKienDataManager::GetEvents() {
  // Takes the flag down before asking, so a second call while the answer is under way doesn't send
  // the request again.
  if (!std::exchange(needReload, false)) return TellHome();  // the guide may have finished since
  cachedEvents.clear();
  cachedExchanges.clear();
  cachedRankings.clear();
  // Sent after the caches are empty, so listeners find nothing and can ask anew.
  detailsChanged();
  Ask(this, "area.pageEventHandler.getSimpleEvent", JsonNode::NewObject(),
      {.inBackground = true, .refused = [this](const JsonNode&) { GiveUp(); }},
      [this](const JsonNode& lists) { LoadMiniGames(lists); });
}

// Carries the event lists along until the mini games have arrived. If this second request fails,
// the first answer is dropped too, and no half-filled list is shown.
void SuKienDataManager::LoadMiniGames(const JsonNode& lists) {
  Ask(this, "area.pageMiniGameHandler.getSimpleMiniGame", JsonNode::NewObject(),
      {.inBackground = true, .refused = [this](const JsonNode&) { GiveUp(); }}, [this, lists](const JsonNode& games) {
        // This order matters: GetEventLists replaces `events` and `notifyEvent`, and GetMiniGames
        // then adds to both.
        GetEventLists(lists);
        GetMiniGames(games);
        finished = true;
        hasFailed = false;
        TellHome();
        NotificationCenter::PostNotification(this, kReloadEvent);
        callBack();
      });
}

void SuKienDataManager::GiveUp() {
  events.clear();
  // The flag has to be up again, or the retry in 10 seconds would end in TellHome without asking.
  needReload = hasFailed = true;
  TimeManager::Instance().InvokeMethod([this] { GetEvents(); }, kRetrySeconds, "GetEvents", this);
  // Waiting callers hear of a failure as well, and can tell it by `hasFailed`.
  callBack();
}

void SuKienDataManager::GetEventLists(const JsonNode& reply) {
  notifyEvent = ReadList(reply["event"], events);
  notifyNewUser = ReadList(reply["event_new_gamer"], newUserEvents);
  notifyTop = ReadList(reply["event_top"], topEvents);
  notify7Days = ReadList(reply["event_seven_day"], sevenDayEvents);

  const auto isFirstTopUp = [](const SuKienObject& event) { return event.type_condition == kFirstTopUp; };
  // Emptied first, so an event that the server no longer lists doesn't linger.
  napLanDauEvent.reset();
  for (const SuKienObject& event : events) {
    if (isFirstTopUp(event)) napLanDauEvent = event;
  }
  // The first top-up has an entry of its own on the home screen, so it leaves the common list.
  std::erase_if(events, isFirstTopUp);
}

void SuKienDataManager::GetMiniGames(const JsonNode& reply) {
  for (const MiniGame& game : kGames) {
    const JsonNode& record = reply["games"][game.member];
    // The server leaves out games that aren't running, and these get no entry.
    if (!record) continue;
    events.push_back({.eventName = Text(game.name), .sceneName = game.scene, .notify = record[game.count].Count()});
    notifyEvent += events.back().notify;
  }
}

void SuKienDataManager::TellHome() const {
  HomeEntry::Events offered = {!newUserEvents.empty(), !topEvents.empty(), !sevenDayEvents.empty()};
  if (napLanDauEvent) {
    // Copies the event into the callback, which may be pressed after a new reading has replaced
    // napLanDauEvent.
    offered.openFirstTopUp = [event = *napLanDauEvent] { OpenFeature(event.sceneName, event); };
  }
  HomeEntry::eventsKnown(offered);

  // No red dots draw the eye away while the guide leads the player.
  const bool isGuided = TutoManager::Exists() && TutoManager::Instance().List();
  PostBadge(BadgeType::SuKien, isGuided ? 0 : notifyEvent);
  PostBadge(BadgeType::Top, isGuided ? 0 : notifyTop);
  PostBadge(BadgeType::TanThu, isGuided ? 0 : notifyNewUser);
  PostBadge(BadgeType::SevenDay, isGuided ? 0 : notify7Days);
}

// "scene_type" 1 to 5 picks from the table directly: 1 gives QuaOnlineScene, 5 gives
// NapTichLuyScene. With 0 the condition decides: 4 gives QuaOnlineScene and 24 DauCoScene.
// Whatever is left, such as a scene type of 9, opens DuaCapScene.
std::string SuKienDataManager::GetSceneType(const JsonNode& record) {
  constexpr const char* kScenes[] = {"QuaOnlineScene", "DoiThuongScene", "DuaCapScene", "DauCoScene",
                                     "NapTichLuyScene"};
  constexpr int kWithLines[] = {1, 4, 6, 7, 8, 11, 12, 13, 16, 31};
  const int scene = record["scene_type"].Int(), condition = record["type_condition"].Int();
  if (scene >= 1 && scene <= std::ssize(kScenes)) return kScenes[scene - 1];
  if (scene == 0 && std::ranges::count(kWithLines, condition) > 0) return "QuaOnlineScene";
  return scene == 0 && condition == kInvestment ? "DauCoScene" : "DuaCapScene";
}

const EventDetails* SuKienDataManager::Details(const std::string& key) const { return Find(cachedEvents, key); }

const PointExchange* SuKienDataManager::Offers(const std::string& kind) const { return Find(cachedExchanges, kind); }

void SuKienDataManager::Forget(const std::string& key) {
  // Tells the screens just when something was really dropped, so a push about an event that isn't
  // cached causes no redrawing.
  if (cachedEvents.erase(key) > 0) detailsChanged();
}

void SuKienDataManager::ForgetExchange(const std::string& kind) {
  if (cachedExchanges.erase(kind) > 0) detailsChanged();
}

void SuKienDataManager::LoadDetails(const Component& asker, const std::string& key, std::function<void()> failed) {
  std::function<void(bool)> done;
  // A success needs no call, because detailsChanged has already announced it. `failed` may be
  // empty, and then `done` stays empty too.
  if (failed) done = [failed](bool isRead) { isRead ? void() : failed(); };
  const auto read = [key](const JsonNode& reply) {
    // Creates the entry if there is none. An existing one is overwritten in full, since ParseData
    // clears it first.
    Instance().cachedEvents[key].ParseData(reply["event"]);
    Instance().detailsChanged();
  };
  Fetch(&asker, kDetailsRoute, {{"key_event", key}}, read, done);
}

void SuKienDataManager::LoadOffers(const Component& asker, const std::string& kind, std::function<void(bool)> done) {
  const auto read = [kind](const JsonNode& reply) {
    // The answer is a list, of which the first exchange is kept under this kind.
    Instance().cachedExchanges[kind].ParseData(reply["exchange"][0]);
    Instance().detailsChanged();
  };
  Fetch(&asker, kOffersRoute, {{"type_condition", kind}}, read, std::move(done));
}

void SuKienDataManager::CountTaken(const std::string& kind, int idGift) {
  PointExchange* exchange = Find(cachedExchanges, kind);
  // The offers may have been forgotten since the screen drew them. The next reading brings the
  // right count then.
  if (!exchange) return;
  if (PointOffer* offer = FindBy(exchange->lists, &PointOffer::id_gift, idGift)) offer->CountTaken();
  detailsChanged();
}

// Gives an empty node when nothing is kept or when it is too old. A ranking stored at second 1,000
// is good until just before second 55,000.
JsonNode SuKienDataManager::KeptRanking(const std::string& key) const {
  const Ranking* kept = Find(cachedRankings, key);
  return kept && Clock::Real() - kept->lastTime < kRankingLasts ? kept->top : JsonNode();
}

void SuKienDataManager::LoadRanking(const Component& asker, const std::string& key,
                                    std::function<void(const JsonNode&)> done) {
  // A kept ranking is handed over at once, so `done` can run before this method returns.
  if (const JsonNode kept = KeptRanking(key)) return done(kept);
  Ask(&asker, "area.pageEventHandler.getTopEventByKeyEvent", {{"key_event", key}},
      {.isQuiet = true, .refused = [done](const JsonNode&) { done({}); }}, [key, done](const JsonNode& reply) {
        const JsonNode top = reply["top"].IsList() ? reply["top"] : JsonNode::NewList();
        Instance().cachedRankings[key] = {top, Clock::Real()};
        done(top);
      });
}

// The pointer leads into the cache and is valid until the entry is forgotten or read again, so use
// it at once and don't keep it.
EventLine* SuKienDataManager::Line(const std::string& key, int idGift) {
  EventDetails* event = Find(cachedEvents, key);
  return event ? FindBy(event->lists, &EventLine::id_gift, idGift) : nullptr;
}

void SuKienDataManager::Claim(const std::string& key, int idGift, Received received) {
  Ask(this, kClaimRoute, {{"id_gift", idGift}, {"key_event", key}}, ClaimOf(key, "mail_receive_fail"),
      [=, this](const JsonNode& reply) {
        // Looked up when the answer comes, not before, because the cache may have been cleared in
        // the meantime.
        if (EventLine* line = Line(key, idGift)) line->has_receive = true;
        detailsChanged();
        received(ParseList<GiftItem>(reply["gifts"]));
      });
}

void SuKienDataManager::ClaimGrandReward(const std::string& key, int uid, std::function<void()> received) {
  Asking how = ClaimOf(key, "mail_receive_fail");
  // This route puts its result under another name, and the numbered refusals of the other claims
  // don't apply to it. Clearing them leaves the general text, while the marking for a new reading
  // stays.
  how.result = "receive";
  how.refusals.clear();
  Ask(this, "area.pageEventHandler.receiveExtEvent", {{"id_gift", uid}, {"key_event", key}}, std::move(how),
      [=, this](const JsonNode&) {
        if (EventDetails* event = Find(cachedEvents, key)) event->cumulate_received = true;
        detailsChanged();
        received();
      });
}

void SuKienDataManager::CountExchange(const std::string& key, int idGift) {
  // An empty quota compares as not greater than 0, so trades without a limit are left alone. A
  // quota of 1 becomes 0, and 0 stays 0 instead of turning negative.
  if (EventLine* offer = Line(key, idGift); offer && offer->quota > 0) --*offer->quota;
  detailsChanged();
}

void SuKienDataManager::Exchange(const std::string& key, int idGift, Received received) {
  Ask(this, kClaimRoute, {{"id_gift", idGift}, {"key_event", key}}, ClaimOf(key, "msg_doi_thuong_that_bai"),
      [=, this](const JsonNode& reply) {
        // Counted before `received` runs, so what the caller shows next has the new quota.
        CountExchange(key, idGift);
        // "gifts" tells what to show, and the first entry of "add" identifies the very piece.
        received(WithOwnDescription(ParseList<GiftItem>(reply["gifts"]), reply["add"][0]));
      });
}

// This reply names no gifts. What has come is the first of its changes, which tells a new total and no amount.
void SuKienDataManager::ExchangeLegend(const std::string& key, int idGift, int uequipId, int number,
                                       Received received) {
  Ask(this, "area.pageEventHandler.exchangeSpecialEvent",
      {{"id_gift", idGift}, {"key_event", key}, {"uequip_id", uequipId}, {"number", number}},
      ClaimOf(key, "msg_doi_thuong_that_bai"), [=, this](const JsonNode& reply) {
        GiftItem gift;
        gift.ParseData(reply["add"][0]);
        // Replaces the total with what this trade brought: trading 5 when the reply says 57 shows
        // 5. A piece of equipment counts as 1, whatever was asked for.
        gift.number = gift.type == GiftItemType::Equip ? 1 : number;
        CountExchange(key, idGift);
        received(WithOwnDescription({gift}, reply["add"][0]));
      });
}
