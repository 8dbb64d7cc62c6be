#pragma once
// Between two matches of the league: who meets next, and when.

#include <functional>

#include "engine/scene/Component.h"

class Label;
class Pedestal;
struct LeagueCombatObject;
struct UserCombatObject;

class SvSWaitUI : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const LeagueCombatObject& match, double seconds, std::function<void()> finished);

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float) override;

 private:
  struct Side {
    void Show(const UserCombatObject& user);
    Ref<Pedestal> captain;
    Ref<Label> nameLb, forceLb;
  };

  Side left, right;
  Ref<Label> timeLb;
  double targetTime = 0;  // real
  std::function<void()> OnFinishWait;
};
