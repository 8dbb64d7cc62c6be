#pragma once
// Whom the popup "PirateHeroDetail" offers to rob.

struct PirateHeroDetailData {
  int uid = 0;
  bool revenge = false;
};
