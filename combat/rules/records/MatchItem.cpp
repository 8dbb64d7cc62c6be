/*
 * Builds a fight to be played here from the server's answer: gifts and bonuses, drop rules, time
 * limit, the player's team and one enemy team for each wave. combat_type must be set before
 * reading, since it decides the class of the enemy teams. All teams draw on the same skillIndex,
 * so effect numbers run on from the allies through the waves, and the order of reading fixes them.
 */
#include "combat/rules/records/MatchItem.h"

#include "combat/rules/fighters/BossTeamItem.h"
#include "model/tables/DataManager.h"

static_assert(ICombatItem<MatchItem>);

namespace {
constexpr int kUsualMatchTime = 360;
}  // namespace

void MatchItem::ParseData(const JsonNode& data) {
  ucombat_id = data["ucombat_id"].Text();
  create_at = data["create_at"].Text();

  gifts.clear();
  luckyGifts.clear();
  for (const JsonNode& node : data["gifts"].Items()) {
    GiftItem gift;
    gift.ParseData(node);
    // Silver and food become bonuses and don't appear in either gift list.
    if (gift.type == GiftItemType::Silver) silverBonus = gift.number;
    else if (gift.type == GiftItemType::Food) foodBonus = gift.number;
    else (node.Has("is_lucky") ? luckyGifts : gifts).push_back(std::move(gift));
  }

  // Without this block matchTime keeps its value, which is 0, no limit, in a new match.
  if (const JsonNode& info = data["combat_info"]) {
    LoadDropRate(info["rate_drop_item_combat"]);
    matchTime = info["match_time"].Int(kUsualMatchTime);
  }

  const JsonNode& waves = data["collection_match"];
  myTeam = std::make_shared<TeamItem>();
  // The allies are read from the first wave alone and face every wave.
  myTeam->ParseData(waves[0]["team_ally"], TeamUse::Battle, skillIndex);
  enemys.clear();
  for (const JsonNode& wave : waves.Items()) {
    auto& team = enemys.emplace_back(combat_type == kGuildBoss ? std::make_shared<BossTeamItem>()
                                                               : std::make_shared<TeamItem>());
    team->ParseData(wave["team_enemy"], TeamUse::Battle, skillIndex);
  }
}

void MatchItem::LoadDropRate(const JsonNode& dropRate) {
  if (!dropRate.IsObject()) return;  // an empty set of rules may come as a list
  // Old rules go first, so a type that the new set doesn't name falls back to the game's rule in
  // GetDrop.
  dropItem = {};
  for (const auto& [key, value] : dropRate.Members()) {
    ConfigDrop rule;
    rule.ParserData(value, key.Text());
    if (rule.type != DropItemType::Other) dropItem[static_cast<size_t>(rule.type)] = rule;
  }
}

std::optional<ConfigDrop> MatchItem::GetDrop(DropItemType type) const {
  if (const auto& rule = dropItem[static_cast<size_t>(type)]) return rule;
  const ConfigDrop* rule = DataManager::Instance().GetDropConfig(type);
  return rule ? std::optional(*rule) : std::nullopt;
}

void BossMatchItem::ParseData(const JsonNode& data) {
  MatchItem::ParseData(data);
  bossHp = data["combat_info"]["bossguild"]["hp"].Int();
}
