#pragma once
// Who dealt how much in a replayed fight, and who fell: both sides, by the server's record.

#include <vector>

#include "engine/scene/Component.h"

class Grid;
class Label;
struct PKMatchItem;

class DamageTable : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const PKMatchItem& match);
  static std::vector<int> DamageOf(const PKMatchItem& match, bool isOwnSide);  // indexed by place

 private:
  Ref<Label> labelEnemyName, labelTeamName;
  Ref<Grid> enemyHeros, teamHeros;
};
