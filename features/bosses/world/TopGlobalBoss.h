#pragma once
// The ranking by damage in the hall, with the player's own row below it.

#include "engine/scene/Component.h"

class GlobalPos;
class RecycleList;

class TopGlobalBoss : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowContent();

 private:
  void PinOwn();

  bool isListed = false;  // the player is in the ranking
  Ref<RecycleList> listGlobalPos;
  Ref<GlobalPos> currentUser;
  Ref<Object> nobodyLb;
};
