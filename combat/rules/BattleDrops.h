#pragma once
// What falls from struck enemies. For each kind, a counter decides whether something falls, and a rule how much.

#include <array>
#include <optional>
#include <vector>

#include "combat/rules/BlockCounter.h"
#include "combat/rules/records/HitItem.h"

class BattleDrops {
 public:
  static constexpr size_t kKinds = 4;  // silver, food, mana, heart
  using Rules = std::array<std::optional<ConfigDrop>, kKinds>;

  explicit BattleDrops(const Rules& rules);

  // Hands the drops of one attack to its blows.
  void AddTo(std::vector<HitItem>& hits, int attacker, Random& random);

 private:
  Rules rules;
  std::array<BlockCounter, kKinds> dropCounter;
};
