#pragma once
// The ranking by damage in the hall: as many of the best as its panel has room for, and the player's own row.

#include "engine/scene/Component.h"

class GlobalPos;
class RecycleList;

class TopGlobalBoss : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowContent();

 private:
  Ref<RecycleList> listGlobalPos;
  Ref<GlobalPos> currentUser;
  Ref<Object> nobodyLb;
};
