#pragma once
// Fighters and blows of the two battles that follow a script: nothing in them is left to stats or chance.

#include <initializer_list>
#include <memory>
#include <optional>

#include "model/heroes/SkillItem.h"

class BattleMove;
class Battlefield;
class SlotItem;
class TeamItem;

enum CastId { kHaiVan = 24, kThietTam = 29, kHacTrieu = 30, kPhiHoa = 35, kNguyetCam = 56, kLoiChan = 59 };

struct Role {
  int heroId;
  int star = 0;                      // 0: as the tables say
  int hp = 0;                        // the same
  std::optional<SkillAffect> skill;  // whom it strikes; none: the hero's own
};

// In the order of their places. A hero that the tables don't know is left out.
std::shared_ptr<TeamItem> CastTeam(std::initializer_list<Role> roles);

struct Blows {
  int total;  // on each who is struck
  bool isSkill = false;
  bool dropsMana = false;
};
std::shared_ptr<BattleMove> ScriptedMove(Battlefield& field, SlotItem& fighter, SlotItem& target, Blows blows);
