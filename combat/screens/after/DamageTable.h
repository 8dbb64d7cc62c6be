#pragma once
// Who dealt how much in a replayed fight, and who fell: both sides, by the server's record.

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Grid;
class Label;
struct PKMatchItem;

class DamageTable : public Component {
 public:
  void Show(const PKMatchItem& match);
  static std::vector<int> DamageOf(const PKMatchItem& match, bool isOwnSide);  // indexed by place

 private:
  Bound<Label> labelEnemyName{"labelEnemyName"}, labelTeamName{"labelTeamName"};
  Bound<Grid> enemyHeros{"enemyHeros"}, teamHeros{"teamHeros"};
};
