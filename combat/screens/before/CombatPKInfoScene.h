#pragma once
// An opponent's team beside the player's, and the button that begins the fight. Or one team alone, to look at.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/rivals/PKRankItem.h"

class CrewInPerson;
class Label;
class PKTeamPanel;
class UIHeroSlot;

struct CombatPKInfoObject {
  PKRankItem pkRankItemEnemy;
  PKRankItem pkRankItemMyTeam;
  int myrank = 0;
  int fame_point = 0;
  int fame_point_by_hours = 0;
  bool isPk = false;  // False shows the opponent alone, without a way to fight.
  bool isLienServer = false;
};

class CombatPKInfoScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

  // Set by the opener in its onActive: the player may fight this opponent.
  std::function<void(const PKRankItem&)> callback;

 private:
  void OnStartClicked();
  void StartInArena();
  void StartAcrossServers();
  void Fight();

  CombatPKInfoObject info;
  Bound<PKTeamPanel> enemyTeam{"enemyTeam"}, myTeam{"myTeam"};
  Bound<UIHeroSlot> enemyCaptain{"enemyCaptain"}, myCaptain{"myCaptain"};
  Bound<Label> labelTitle{"labelTitle"}, labelNote{"labelNote"};
  Bound<Object> duel{"duel"};
  Bound<CrewInPerson> crew{"crew"};
};
