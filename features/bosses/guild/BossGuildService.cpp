/*
 * Keeps the guild's two lists of bosses in step with the server and tells the screens when they
 * change. UpdateData asks for the whole lists and ParseData merges the reply into the boss objects
 * already held. A push about wounds, an opened boss or a fight begun changes those objects
 * directly, after which CountTurns sets the two badges and fires changed. Refresh does nothing
 * until a first reply has set firstUpdateBoss, so some screen has to call UpdateData first.
 */
#include "features/bosses/guild/BossGuildService.h"

#include "core/FullHours.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"

namespace {

void ReadBosses(BossGuildModel::Bosses& bosses, const JsonNode& list) {
  for (const JsonNode& row : list.Items()) {
    const auto known = std::ranges::find(bosses, row["boss_id"].Int(), &ObjectBoss::boss_id);
    (known != bosses.end() ? *known : bosses.emplace_back(std::make_shared<ObjectBoss>()))->ParseData(row);
  }
  // Sorted once all rows are read, since a row may give a known boss another pos. Bosses with
  // equal pos keep the order they had.
  std::ranges::stable_sort(bosses, {}, &ObjectBoss::pos);
}

}  // namespace

void BossGuildModel::ParseData(const JsonNode& data) {
  vip_open_vipboss = data["vip_open_vipboss"].Count();
  coin_open_vipboss = data["coin_open_vipboss"].Int();
  turn_fight_in_day = data["turn_fight_in_day"].Count();
  turn_fight_vip_in_day = data["turn_fight_vip_in_day"].Count();
  ReadBosses(bossNormal, data["collection_boss_normal"]);
  ReadBosses(bossVip, data["collection_boss_vip"]);
}

// Looks through the normal bosses first, then the VIP ones. The result is null when neither list
// has the id, so callers must check it.
std::shared_ptr<ObjectBoss> BossGuildModel::Find(int boss_id) const {
  for (const Bosses* bosses : {&bossNormal, &bossVip}) {
    if (const auto boss = std::ranges::find(*bosses, boss_id, &ObjectBoss::boss_id); boss != bosses->end())
      return *boss;
  }
  return nullptr;
}

BossGuildService::BossGuildService() {
  ReadAnew(this, [this] { Refresh(); });
  AtFullHours(this, [this] { Refresh(); });
  GuildUtil& guild = GuildUtil::Instance();
  guild.cacheRemoved.Add(this, [this] { RemoveCache(); });
  guild.heard.Add(this, [this](GuildAction action, const JsonNode& push) {
    if (action == GuildAction::Reload) Refresh();
    // Only a BossWounded push is searched for a boss_id; any other action, Reload included, leaves
    // boss null and ends here. So does a wound to a boss that isn't in the lists.
    const auto boss = action == GuildAction::BossWounded ? bossGuild.Find(push["boss_id"].Int()) : nullptr;
    if (!boss) return;
    boss->ReadWounds(push);
    CountTurns();
  });
}

void BossGuildService::UpdateData() {
  if (!GuildUtil::isJoinGuild()) return;
  Ask(this, GuildRoute("getCollectionBossGuild"), {},
      {.otherwise = "boss_guild_error", .inBackground = firstUpdateBoss},
      [this, guild = GuildUtil::Own().uguild_id](const JsonNode& reply) {
        // The player may have changed guilds while the request was under way. The guild id taken
        // at sending is compared with the present one, and a reply for the former guild is
        // dropped.
        if (guild != GuildUtil::Own().uguild_id) return;
        bossGuild.ParseData(reply["collection_boosguild"]);
        // Has to be set before CountTurns fires changed, because BossGuildTab draws nothing while
        // it is false.
        firstUpdateBoss = true;
        CountTurns();
      });
}

void BossGuildService::OpenVipBoss(int boss_id, std::function<void()> opened) {
  Ask(this, GuildRoute("openVipBossGuild"), {{"boss_id", boss_id}},
      {.result = "open",
       .refusals = {{2, "open_boss_2"},
                    {3, "open_boss_3"},
                    {4, "open_boss_4"},
                    {5, "open_boss_5"},
                    {6, "open_boss_6"},
                    {7, "open_boss_7"}},
       .otherwise = "boss_guild_error",
       .refused = [this](const JsonNode&) { Refresh(); }},
      [this, boss_id, opened](const JsonNode& reply) {
        BaseUser& user = BaseUser::Instance();
        user.SetCoin(reply["coin_remain_user"].Int(user.coin));
        if (const auto boss = bossGuild.Find(boss_id)) boss->open = true;
        // Goes before opened(), so that changed has been fired by the time the caller plays its
        // effect.
        CountTurns();
        opened();
      });
}

void BossGuildService::BeginFight(ObjectBoss& boss) {
  boss.BeginFight();
  // A reference, so that the subtraction below lands in the model. A boss of any type but kNormal
  // uses up a VIP turn.
  int& turns = boss.type_team == ObjectBoss::kNormal ? bossGuild.turn_fight_in_day : bossGuild.turn_fight_vip_in_day;
  // 3 turns become 2, and 0 stays 0.
  turns = std::max(0, turns - 1);
  CountTurns();
}

void BossGuildService::Refresh() {
  if (firstUpdateBoss) UpdateData();
}

void BossGuildService::RemoveCache() {
  // Bosses that a battle or popup still holds live on through their shared pointers.
  bossGuild = {};
  firstUpdateBoss = false;
  changed();
}

// A red dot shows fights only while there is a boss for them.
void BossGuildService::CountTurns() {
  // With 3 turns left and no boss that can be fought the badge gets 0; with one such boss it gets
  // 3.
  const auto show = [](BadgeType type, const BossGuildModel::Bosses& bosses, int turns) {
    GuildUtil::Instance().UpdateBadge(type, std::ranges::any_of(bosses, &ObjectBoss::CanBeFought) ? turns : 0);
  };
  show(BadgeType::ClanBossNormal, bossGuild.bossNormal, bossGuild.turn_fight_in_day);
  show(BadgeType::ClanBossVip, bossGuild.bossVip, bossGuild.turn_fight_vip_in_day);
  changed();
}
