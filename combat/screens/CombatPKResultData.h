#pragma once
// What "CombatPKResultScene" opens with: the fight, and what the server has made of it.

#include <memory>

struct PKMatchItem;

struct CombatPKResultData {
  std::shared_ptr<PKMatchItem> match;
  int fame_point = 0;  // across servers: the arena points after the fight
  int fame_point_by_hours = 0;
  int remain_time = 0;
  int turn_pk = 0;  // fights left
  int rank = 0;
  int add_fame_point = 0;
  bool isLienServer = false;
};
