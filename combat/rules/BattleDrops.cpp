/*
 * Gives the blows of one attack their drops: for each kind whose counter says so, a random number
 * of units is drawn and laid out over the blows. All counters get their block before any is asked,
 * and all tick at the end, whether or not something fell.
 */
#include "combat/rules/BattleDrops.h"

#include "engine/Random.h"

namespace {

constexpr float kUsualRates[] = {0.6f, 0.6f, 0.8f, 0.3f};
constexpr int kMostUnits = 100;  // of one attack, whatever a rule says

// One unit goes to each blow in turn and the rest to the last: 5 units on 3 blows fall as 1, 1 and
// 3. Without blows they are lost.
void Spread(std::vector<HitItem>& hits, DropItem drop, int units) {
  const bool singly = drop.type == DropItemType::Mana || drop.type == DropItemType::Heart;  // each unit has its taker
  const int share = hits.size() == 1 ? units : 1;
  HitItem* last = nullptr;
  for (HitItem& hit : hits) {
    if (units <= 0) return;
    drop.count = share;
    if (singly) hit.AddDropItem(drop, share);
    else hit.AddDropItem(drop);
    units -= share;
    last = &hit;
  }
  if (!last || units <= 0) return;
  if (singly) last->AddDropItem(drop, units);
  else last->drops.back().count += units;
}

}  // namespace

BattleDrops::BattleDrops(const Rules& matchRules) : rules(matchRules) {
  for (size_t kind = 0; kind < kKinds; ++kind) {
    dropCounter[kind].SetRate(rules[kind] ? rules[kind]->rate : kUsualRates[kind]);
  }
}

void BattleDrops::AddTo(std::vector<HitItem>& hits, int attacker, Random& random) {
  for (BlockCounter& counter : dropCounter) counter.MakeBlockIfNeed(random);
  for (size_t kind = 0; kind < kKinds; ++kind) {
    if (!dropCounter[kind].ValueByCounter()) continue;
    // The limits stay in order, as std::clamp needs: a rule of 5 to 2 gives exactly 5 units.
    const int least = rules[kind] ? std::clamp(rules[kind]->min, 0, kMostUnits) : 1;
    const int most = rules[kind] ? std::clamp(rules[kind]->max, least, kMostUnits) : 3;
    Spread(hits, {.type = static_cast<DropItemType>(kind), .parentIndex = attacker}, random.Range(least, most + 1));
  }
  for (BlockCounter& counter : dropCounter) counter.Tick();
}
