/*
 * Keeps what the player knows of the world boss: the full info of a visit, a short outlook that
 * lives on between visits, the ranking and the exchange offers. Answers and pushes can cross, so
 * two counters sort them: `visit` lets GetInfo and the ranking drop answers from before a Clear,
 * and `pushes` shows that blows were heard meanwhile. An attack goes from BeginAttack through
 * EndReplay and EndAttack to ReturnFromAttack, and news given to AfterAttack waits for that last
 * step. Info, outlook and offers each note the hour in which they were read.
 */
#include "model/rivals/BossTGService.h"

#include "core/FullHours.h"
#include "core/Notice.h"
#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/player/Charge.h"
#include "net/Ask.h"
#include "net/ServerPush.h"

namespace {

constexpr const char* kGetInfo = "globalboss.bossHandler.getInfo";

const ServerPush onGlobalBoss("onglobalboss", [](const JsonNode& body) { BossTGService::Instance().OnBossPush(body); });
const ServerPush onBossTop("update_boss_top", [](const JsonNode&) { BossTGService::Instance().GetTopGobalBoss(); });

// A boss rises with a full hour, and daily limits begin anew with one.
int64_t HourNow() { return ServerTime::NowMs() / 3'600'000; }

// With code 200, "exchange_items" is a status number. A status without a case here looks for a
// text of its own, so 7 tries "exchangeGlobalBossItem7" before the general one.
std::string ExchangeRefusal(const JsonNode& reply) {
  if (reply["code"].Int() != 200) return Text("ui_doi_thuong_that_bai") + reply["code"].Text();
  const int status = reply["exchange_items"].Int();
  if (status == 2) return Text("ui_ko_tim_thay_phan_thuong");
  if (status == 3) return Text("ui_ko_du_diem_de_doi");
  if (status == 4) return Text("ui_da_du_luot_doi_trong_ngay");
  const std::string key = fmt::format("exchangeGlobalBossItem{}", status);
  return Text(TextTable::Has(key) ? key : "msg_doi_thuong_that_bai");
}

}  // namespace

void BossOffer::ParseData(const JsonNode& node) {
  id_gift = node["id_gift"].Int();
  gifts = ParseList<GiftItem>(node["gifts"]);
  boss_ticket = node["boss_ticket"].Int();
  number_in_day = node["number_in_day"].Int();
  number_receive_in_day = node["number_receive_in_day"].Int();
}

BossTGService::BossTGService() {
  ReadAnew(this, [this] {
    // GetInfo reads the outlook as well, so GetOutlook is needed only when no visit is loaded.
    // Offers are renewed only if they were read before.
    if (isLoaded) GetInfo();
    else if (outlookHour > 0) GetOutlook();
    if (BossTheGioiDoiDiemData) AskForOffers({});
  });
  AtFullHours(this, [this] {
    if (BossTheGioiDoiDiemData) AskForOffers({});
  });
}

void BossTGService::GetInfo(std::function<void(bool)> done) {
  // Both counters are captured as the request goes out, so the answer can tell what has happened
  // since.
  const auto read = [this, asked = visit, heard = pushes](const JsonNode& reply) {
    // The outlook doesn't belong to a visit, so it is taken even from an answer that comes after
    // Clear.
    ReadOutlook(reply, heard);
    if (asked != visit) return;
    bossInfo.ParseData(reply["global_boss"]);
    // The life in the reply may be older than the pushes; ReadOutlook has just corrected it in the
    // outlook.
    bossInfo.info.boss.curr_hp = outlook.boss.curr_hp;
    isLoaded = true;
    infoHour = HourNow();
    // The name of the last striker stays while the boss lies beaten, until the next one is due.
    if (bossInfo.info.boss.curr_hp > 0 || ServerTime::NowMs() >= nextAfterHitMs) lastHitBy.clear();
    changed();
    GetTopGobalBoss();
  };
  Fetch(this, kGetInfo, JsonNode::NewObject(), read, std::move(done));
}

void BossTGService::GetOutlook() {
  AskInBackground(this, kGetInfo, JsonNode::NewObject(),
                  [this, heard = pushes](const JsonNode& reply) { ReadOutlook(reply, heard); });
}

// Blows are heard all the time, also while the answer is on its way. It may be older, and then they have lowered more.
void BossTGService::ReadOutlook(const JsonNode& reply, int pushesHeard) {
  const int hp = outlook.boss.curr_hp;
  outlook.ParseData(reply["global_boss"]["info"]);
  // If pushes have lowered the life to 400 and the answer says 450, 400 stays; an answer of 380
  // wins. Without a push the answer stands even if it is higher, as for a new boss.
  if (pushesHeard != pushes) outlook.boss.curr_hp = std::min(outlook.boss.curr_hp, hp);
  outlookHour = HourNow();
  outlookChanged();
}

int64_t BossTGService::UpUntilMs() const {
  // An outlook from an earlier hour doesn't count, whatever life it shows.
  const bool isUp = outlookHour == HourNow() && outlook.IsItsTime() && outlook.boss.id >= 1 && outlook.boss.curr_hp > 0;
  return isUp ? outlook.EndMs() : 0;
}

void BossTGService::EncourageTeam(std::function<void()> cheered) {
  // `price` is fixed as the request goes out, from the cheers before this one.
  Ask(this, "globalboss.bossHandler.encourageTeam", JsonNode::NewObject(),
      {.result = "encourage",
       .refusals = {{2, "msg_chua_du_level"},
                    {3, "msg_khich_le_dat_max"},
                    {4, "msg_ko_dung_gio"},
                    {5, "msg_khong_du_vang"},
                    {6, "msg_ko_du_diem_danh_boss"}}},
      [this, cheered, price = bossInfo.info.promote.PriceAfter(bossInfo.user.encourage)](const JsonNode& reply) {
        Charge(reply, GiftItemType::Gold, price);
        // The server tells how many cheers remain: with a maximum of 10 and 7 left, 3 are used. It
        // is at least 1, since this one has succeeded.
        bossInfo.user.encourage = std::max(1, bossInfo.info.promote.maxPromote - reply["remain_encourage"].Count());
        changed();
        cheered();
      });
}

void BossTGService::GetTopGobalBoss() {
  // While a request or its rest runs, the wish is only noted, so five calls in that time lead to
  // one more request.
  isTopWanted = isLoaded;
  if (!isTopResting) AskForTop();
}

// Asks if somebody has wanted the ranking since the last time, and then rests for a second. The old ranking stays in
// sight until the new one is there.
void BossTGService::AskForTop() {
  // Takes the wish and clears it. Without one the resting ends too, and the next call of
  // GetTopGobalBoss asks at once.
  isTopResting = std::exchange(isTopWanted, false);
  if (!isTopResting) return;
  // Must follow a refusal as well as an answer, or isTopResting would stay true and the ranking
  // would never be asked for again.
  const auto rest = [this](const JsonNode&) {
    TimeManager::Instance().InvokeMethod([this] { AskForTop(); }, 1, "NextBossRanking", this);
  };
  Ask(this, "globalboss.bossHandler.getTopGlobalBoss", JsonNode::NewObject(), {.inBackground = true, .refused = rest},
      [this, rest, asked = visit](const JsonNode& reply) {
        // Comes before the check of the visit, since the round has to go on even when this answer
        // is dropped.
        rest(reply);
        if (asked != visit) return;
        topUsers = ParseList<TopUserDamageObject>(reply["top_users"]);
        if (const JsonNode& own = reply["user_rank"]) {
          currentUser.pos = own["rank"].Int();
          currentUser.damage = own["damage"].Int();
        }
        topChanged();
      });
}

void BossTGService::GetOffers() {
  // An empty list counts as read too; only a missing one or a new hour leads to a request.
  if (BossTheGioiDoiDiemData && offersHour == HourNow()) return;
  AskForOffers([](bool isRead) {
    if (!isRead) ShowNoticePopup(Text("bc_message_error"));
  });
}

void BossTGService::AskForOffers(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) {
    BossTheGioiDoiDiemData = ParseList<BossOffer>(reply["exchange_items"]);
    offersHour = HourNow();
    changed();
  };
  Fetch(this, "globalboss.bossHandler.getItemsGlobalBossExchange", JsonNode::NewObject(), read, std::move(done));
}

void BossTGService::Exchange(int id_gift, std::function<void(const std::vector<GiftItem>&)> received) {
  Ask(this, "globalboss.bossHandler.exchangeGlobalBossItem", {{"id_gift", std::to_string(id_gift)}},
      {.result = "exchange_items",
       .isQuiet = true,
       .refused = [](const JsonNode& reply) { ShowAlertPopup({}, ExchangeRefusal(reply)); }},
      [this, id_gift, received](const JsonNode&) {
        // The offers may have been cleared or read anew since the request, so the offer is looked
        // up again by its id.
        if (!BossTheGioiDoiDiemData) return;
        const auto offer = std::ranges::find(*BossTheGioiDoiDiemData, id_gift, &BossOffer::id_gift);
        if (offer == BossTheGioiDoiDiemData->end()) return;
        bossInfo.user.point = AddClamped(bossInfo.user.point, -offer->boss_ticket);
        ++offer->number_receive_in_day;
        changed();
        received(offer->gifts);
      });
}

void BossTGService::Clear() {
  // Makes answers still on their way recognisable as old. The outlook stays, and held news is
  // released last, when the state is already empty.
  ++visit;
  isLoaded = isTopWanted = false;
  bossInfo = {};
  topUsers.clear();
  currentUser = {};
  BossTheGioiDoiDiemData.reset();
  ReturnFromAttack();
}

void BossTGService::OnBossPush(const JsonNode& body) {
  ++pushes;
  // A push without this field leaves the life as it was.
  outlook.boss.curr_hp = body["boss"]["curr_hp"].Int(outlook.boss.curr_hp);
  if (const JsonNode& hit = body["user_last_hit"]) {
    lastHitBy = hit["team_name"].Text();
    nextAfterHitMs = outlook.NextStartMs();
  }
  // The outlook is followed without a visit as well, but its listeners hear only of a beaten boss,
  // not of each blow.
  if (outlook.boss.curr_hp <= 0) outlookChanged();
  if (!isLoaded) return;
  int& hp = bossInfo.info.boss.curr_hp;
  hp = body["boss"]["curr_hp"].Int(hp);
  hpChanged();
}

void BossTGService::BeginAttack() {
  isAttacking = true;
  // A whole new record, so that nothing of the previous attack is left.
  lastAttack = {.rankBefore = currentUser.pos};
}

// Others have struck while the replay ran, so its end may only lower what the pushes have said.
void BossTGService::EndReplay(int hpBefore, int hpAfter) {
  // From 500 to 420 the damage is 80. If pushes have meanwhile said 400, the shown life stays at
  // 400. Without loaded info the pushes haven't touched it, so hpAfter stands.
  lastAttack.damage = std::max(0, AddClamped(hpBefore, -hpAfter));
  lastAttack.hpLeft = hpAfter;
  int& hp = bossInfo.info.boss.curr_hp;
  hp = isLoaded ? std::min(hp, hpAfter) : hpAfter;
}

void BossTGService::EndAttack(const JsonNode& reply, bool wasFelledByOthers) {
  // A total of 150 after 120 gives 30 points. If the reply has no total, the old one stays and the
  // gain is 0.
  const int pointsBefore = std::exchange(bossInfo.user.point, reply["user_boss_point"].Int(bossInfo.user.point));
  lastAttack.points = std::max(0, bossInfo.user.point - pointsBefore);
  // Uses the damage and the life left that EndReplay has noted, so that must have run before.
  lastAttack.hasFelledBoss = lastAttack.damage > 0 && lastAttack.hpLeft == 0 && !wasFelledByOthers;
  ScheduleForNextMatch(bossInfo.info.second_between_turn);
  GetTopGobalBoss();
  attackEnded();
}

void BossTGService::ReturnFromAttack() {
  isAttacking = false;
  // The flag falls and the list is emptied before any news runs, so news that calls AfterAttack
  // again runs at once and doesn't alter the list being walked.
  for (const Action& tell : std::exchange(heldNews, {})) tell();
}

void BossTGService::AfterAttack(Action news) {
  if (isAttacking) heldNews.push_back(std::move(news));
  else news();
}

void BossTGService::ScheduleForNextMatch(int nextTime) {
  bossInfo.SetTimeForNextMatch(nextTime);
  changed();
}

BossTGService::Phase BossTGService::Now() const {
  const BossWorld::Info& info = bossInfo.info;
  // Info from an earlier hour counts as no boss, even if it shows one with life.
  if (info.boss.id < 1 || !info.IsItsTime() || IsOutdated()) return Phase::Away;
  return info.boss.curr_hp > 0 ? Phase::Up : Phase::Beaten;
}

// Info read in hour 10 is outdated in hour 11, but only if a boss is due then; outside its time
// the hour doesn't matter.
bool BossTGService::IsOutdated() const { return bossInfo.info.IsItsTime() && infoHour != HourNow(); }
