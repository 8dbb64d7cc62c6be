#pragma once
// One of the player's amounts, always up to date: <InfoUser type="Silver" style="number" size="100,26"/>
// Types are Silver, Coin, Rice, Heart and Pk (arena fights left).

#include "engine/scene/Component.h"

class InfoUser : public Component {
 public:
  enum class Type { Silver = 1, Coin, Rice, Pk, Heart };
  Type type = Type::Silver;

 protected:
  void OnStart() override;
  void OnEnable() override { Refresh(); }

 private:
  void Refresh();
};
