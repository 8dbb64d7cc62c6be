#pragma once
// One of the player's amounts, always up to date: <InfoUser type="Silver" style="number" size="100,26"/>
// Types are Silver, Coin, Rice, Heart and Pk (arena fights left).

#include "engine/Signal.h"
#include "engine/scene/Component.h"

class InfoUser : public Component {
 public:
  enum class Type { Silver = 1, Coin, Rice, Pk, Heart };
  Type type = Type::Silver;

  // For a show that must not give away its prize: the amounts below `root` may fall, but wait before they rise. It is
  // early enough in the answer to a request, because an amount follows the model one frame later.
  static void HoldGains(const Object& root, bool holds);

 protected:
  void OnStart() override;
  void OnEnable() override { Refresh(); }

 private:
  void Refresh();

  Signal<> changed;
  int shown = 0;
  bool holdsGains = false;
};
