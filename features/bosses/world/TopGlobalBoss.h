#pragma once
// The ranking by damage in the hall. The player's own row is pinned below it, unless it is among those that show at
// first.

#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"

class GlobalPos;
class RecycleList;

class TopGlobalBoss : public Widget {
 public:
  void ShowContent();
  void OnResize() override;

 private:
  int ownIndex = -1;  // in the list; -1 for none
  Bound<RecycleList> listGlobalPos{"listGlobalPos"};
  Bound<GlobalPos> currentUser{"currentUser"};
  Bound<Object> nobodyLb{"nobodyLb"};
};
