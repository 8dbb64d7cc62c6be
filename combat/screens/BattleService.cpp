/*
 * Turns a wish for a battle into a request to the server, and the reply into a match held by
 * RecModel. The Create methods choose a route and a body and give AskForBattle a reader; the
 * reader checks the reply's flag, books what the fight costs, parses the match and returns a text.
 * That text goes to the caller's `done`, and an empty one means success. The Buy methods call Ask
 * directly and update the player's counts before they run `bought`.
 */
#include "combat/screens/BattleService.h"

#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/screens/MakeCombatSceneData.h"
#include "combat/screens/MakeRobCombatSceneData.h"
#include "engine/text/TextTable.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "model/rivals/BossTGService.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "model/rivals/ObjectBoss.h"
#include "model/rivals/PKRankItem.h"
#include "model/story/GateItem.h"
#include "net/Ask.h"

namespace {

constexpr int kCreated = 1, kRobbedTooSoon = 5, kBossAttackedTooSoon = 6;
constexpr int kMapWithoutClock = 4;

// combatType isn't sent with the body. CreateMatch hands it to ReadMatch, which chooses the class
// of the match and the refusal texts by it.
struct Request {
  const char* route;
  JsonNode body;
  int combatType = MatchItem::kStory;
};

// The waiting panel stands in for the overlay. `read` takes the reply and says what is wrong with it.
void AskForBattle(Asker owner, const Request& request, const char* errorKey,
                  std::function<std::string(const JsonNode&)> read, const BattleService::Created& done) {
  // There are three ways out, and all of them reach `done`: a refusal gives the caller's errorKey,
  // an unknown outcome gives battle_answer_lost, and a reply gives whatever `read` returns.
  Ask(owner, request.route, request.body,
      {.inBackground = true,
       .isAwaited = true,
       .refused = [=](const JsonNode&) { done(Text(errorKey)); },
       .unknown = [done] { done(Text("battle_answer_lost")); }},
      [read = std::move(read), done](const JsonNode& reply) { done(read(reply)); });
}

// The routes name their flag differently. The first key present wins, even when it holds 0; with
// none present the result is 0, which isn't kCreated and so counts as a refusal.
int FirstOf(const JsonNode& reply, std::initializer_list<const char*> keys) {
  for (const char* key : keys) {
    if (reply.Has(key)) return reply[key].Int();
  }
  return 0;
}

// The key is the prefix with the flag appended: "make_pk_" and 5 give "make_pk_5". A flag without
// a text of its own falls back to `otherwise`, so the player still reads something.
std::string RefusalText(std::string_view prefix, int flag, const char* otherwise = "make_auto_1") {
  const std::string key = fmt::format("{}{}", prefix, flag);
  return Text(TextTable::Has(key) ? key : otherwise);
}

// The order decides when a wish has several targets: a guild boss goes before a gate, and a gate
// before a stored battle.
Request RequestFor(const MakeCombatSceneData& wish) {
  if (wish.bossObj && wish.bossObj->boss_id > 0) {
    return {"area.pageUserGuildManagerHandler.createCombatByBossGuild",
            {{"boss_id", wish.bossObj->boss_id}},
            MatchItem::kGuildBoss};
  }
  // A StoryGateItem is a GateItem too, so it has to be tried before the plain check below, or a
  // story gate would be sent to the activity route.
  if (const auto* gate = dynamic_cast<const StoryGateItem*>(wish.gateItem.get())) {
    return {"area.mapHandler.createCombatByMap",
            {{"map_id", gate->groupId}, {"point_id", gate->point_id}, {"gate_id", gate->gateId}}};
  }
  if (wish.gateItem) {
    return {"area.activitiesHandler.createCombatByActivity",
            {{"activity_id", wish.gateItem->groupId}, {"match_id", wish.gateItem->gateId}},
            MatchItem::kActivity};
  }
  return {"area.userHandler.getUserCombat", {{"ucombat_id", wish.combatId}}};
}

// bossObj can be read without a check here, since RequestFor returns kGuildBoss only when it is
// set.
std::shared_ptr<MatchItem> NewMatch(const MakeCombatSceneData& wish, int combatType) {
  if (combatType != MatchItem::kGuildBoss) return std::make_shared<MatchItem>();
  auto match = std::make_shared<BossMatchItem>();
  match->min_damage = wish.bossObj->min_damage;
  match->boosItem = wish.bossObj;
  return match;
}

std::string ReadMatch(const MakeCombatSceneData& wish, int combatType, const JsonNode& reply) {
  const int flag = FirstOf(reply, {"create_ok", "create_activity", "create_map"});
  const bool isBoss = combatType == MatchItem::kGuildBoss;
  if (flag != kCreated) return RefusalText(isBoss ? "make_match_boss_" : "make_match_", flag, "make_match_0");
  // Runs on the server's consent, before the match is parsed, so it is called even if the team
  // below turns out to be empty.
  if (wish.agreed) wish.agreed();

  const auto match = NewMatch(wish, combatType);
  match->combat_type = combatType;
  match->ParseData(reply["usercombat"]);
  // Leaves before SetMatch, so a match without fighters never gets into RecModel from here.
  if (match->myTeam->slots.empty()) return Text("msg_doi_hinh_ko_co_thuyen_vien");

  RecModel& record = RecModel::Instance();
  record.SetMatch(match);
  // Guild bosses and stored battles end here; what follows needs a gate.
  if (isBoss || !wish.gateItem) return {};
  const GateItem& gate = *wish.gateItem;
  record.gateItem = wish.gateItem;
  match->min_damage = gate.min_damage;
  // This has to follow ParseData, as it overrides the time of the parsed match. It applies to
  // story gates of group 4 alone, and only if the reply brought no match_time.
  if (gate.IsStory() && gate.groupId == kMapWithoutClock && !reply["usercombat"]["combat_info"].Has("match_time")) {
    match->matchTime = 0;
  }
  Charge(reply, GiftItemType::Heart, gate.num_heart);
  return {};
}

// These fights are watched, not played, so a record without moves or without enemies is useless.
// It is refused before RecModel is touched.
std::string KeepReplay(const std::shared_ptr<PKMatchItem>& match, const JsonNode& record) {
  match->ParseData(record);
  if (match->dataPlay.empty() || match->enemy->slots.empty()) return Text("make_auto_0");
  RecModel::Instance().SetMatch(match);
  return {};
}

std::string ReadPlayerFight(const JsonNode& reply, PKCombatType type, bool isLienServer) {
  const int flag = FirstOf(reply, {"create", "create_ok"});
  if (flag != kCreated || !reply.Has("usercombat")) {
    return RefusalText(isLienServer ? "league_make_combat_" : "make_pk_", flag);
  }
  // Across servers, fights have a count of their own.
  BaseUser& user = BaseUser::Instance();
  // The count drops before the replay is read, so a fight the server has created is counted even
  // if KeepReplay then fails. A count of 0 stays at 0.
  if (type == PKCombatType::Normal && !isLienServer) {
    user.SetArenaCount(std::max(0, user.arena_count - 1));
    MissionService::Instance().AddScore(MissionType::DAUTRUONG);
  }
  const auto match = std::make_shared<PKMatchItem>();
  match->combatType = type;
  match->isLienServer = isLienServer;
  return KeepReplay(match, reply["usercombat"]);
}

std::string ReadRobbery(const JsonNode& reply, bool revenge) {
  const int flag = reply["create_stealing"].Int();
  // Rounds up to whole minutes: 60 seconds give (60 + 59) / 60 = 1, and 61 give 2. Plain division
  // would announce 0 during the last minute.
  if (flag == kRobbedTooSoon)
    return Text("msg_ko_the_cuop_lien_tuc_cho", (reply["remain_time_steal"].Long() + 59) / 60);
  if (flag != kCreated || !reply.Has("usercombat")) return RefusalText("make_stealing_", flag);
  const auto match = std::make_shared<RobMatchItem>();
  match->revenge = revenge;
  return KeepReplay(match, reply["usercombat"]);
}

std::string ReadWorldBossAttack(int price, const JsonNode& reply) {
  const int flag = reply["create"].Int();
  // Only notes when the next attack is possible. The flag isn't kCreated, so the next check still
  // returns the refusal text.
  if (flag == kBossAttackedTooSoon && reply.Has("next_combat_time")) {
    BossTGService::Instance().ScheduleForNextMatch(reply["next_combat_time"].Int());
  }
  if (flag != kCreated || !reply.Has("bossworldcombat")) return RefusalText("make_wb_", flag);
  Charge(reply, GiftItemType::Gold, price);
  return KeepReplay(std::make_shared<BossTGMatchItem>(), reply["bossworldcombat"]);
}

// The two purchases differ in the key of their result and in the text for refusal 2; the other
// texts are shared.
Asking Buying(const char* result, const char* whenOver) {
  return {.result = result,
          .refusals = {{2, whenOver}, {3, "purchase_story_not_coin"}},
          .otherwise = "purchase_story_error"};
}

}  // namespace

void BattleService::CreateMatch(const MakeCombatSceneData& wish, Created done) {
  Request request = RequestFor(wish);
  // uid is -1 unless a hero was lent, and then the body goes out without support_combat.
  if (wish.uid > 0) request.body.Set("support_combat", {{"uid", wish.uid}, {"type", wish.type}});
  // bind_front stores a copy of the wish, so the reader can use it after the caller's own is gone.
  AskForBattle(this, request, "make_match_error", std::bind_front(ReadMatch, wish, request.combatType), done);
}

void BattleService::CreateArenaFight(const PKRankItem& opponent, Created done) {
  const bool isLienServer = opponent.isLienServer;
  Request request{
      isLienServer ? "arenaleague.arenaleagueHandler.createCombat" : "area.pagePKHandler.createAutoPlayCombatPK",
      {{"uid_enemy", opponent.uid}}};
  if (isLienServer) request.body.Set("server_enemy", opponent.server);
  const auto read = [=](const JsonNode& reply) { return ReadPlayerFight(reply, PKCombatType::Normal, isLienServer); };
  AskForBattle(this, request, "make_auto_1", read, done);
}

void BattleService::CreateDuel(int friendId, Created done) {
  // A duel shares the arena's reader, but its type Friend keeps it from using up an arena fight.
  const auto read = [](const JsonNode& reply) { return ReadPlayerFight(reply, PKCombatType::Friend, false); };
  AskForBattle(this, {"area.pagePKHandler.createAutoPlayCombat", {{"uid_enemy", friendId}}}, "make_auto_1", read, done);
}

void BattleService::CreateRobbery(const MakeRobCombatSceneData& wish, Created done) {
  const char* route = wish.revenge ? "area.pageStealingEventHandler.createAutoCombatStealingEnemy"
                                   : "area.pageStealingEventHandler.createAutoCombatStealing";
  const auto read = [revenge = wish.revenge](const JsonNode& reply) { return ReadRobbery(reply, revenge); };
  AskForBattle(this, {route, {{"uid_enemy", wish.uid_enemy}}}, "make_auto_1", read, done);
}

void BattleService::CreateWorldBossAttack(const JsonNode& body, Created done) {
  constexpr int kPaid = 1;
  // The price is fixed when the request is made, and is 0 for an attack that isn't paid for;
  // ReadWorldBossAttack charges it once the battle exists.
  const int price = body["type"].Int() == kPaid ? BossTGService::Instance().bossInfo.info.coin_continue_turn : 0;
  AskForBattle(this, {"globalboss.bossHandler.createCombatGlobalBoss", body}, "make_auto_1",
               std::bind_front(ReadWorldBossAttack, price), done);
}

void BattleService::BuyArenaCount(std::function<void()> bought) {
  Ask(this, "area.pageUserVipHandler.buyArenaCount", JsonNode::NewObject(),
      Buying("buy_arena_count", "purchase_story_limit"), [bought](const JsonNode&) {
        BaseUser& user = BaseUser::Instance();
        // One purchase less, one fight more: 1 and 0 become 0 and 1. Both are set before `bought`,
        // which may start a fight at once.
        --user.buy_arena_count;
        user.SetArenaCount(user.arena_count + 1);
        bought();
      });
}

void BattleService::BuyNewTurn(std::function<void()> bought) {
  Ask(this, "arenaleague.arenaleagueHandler.buyNewTurn", {{"uid", BaseUser::Instance().uid}},
      Buying("buy", "msg_da_het_giai_dau"), [bought](const JsonNode& reply) {
        // Takes the server's number of turns instead of adding one here.
        DauTruongLienServerManager::Instance().freeTurns = reply["free_turn"].Count();
        bought();
      });
}
