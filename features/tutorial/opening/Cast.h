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
  int star = 0;                      // 0 keeps the stars that the tables give.
  int hp = 0;                        // 0 keeps the hit points that the tables give.
  std::optional<SkillAffect> skill;  // Whom its skill strikes. Without it the hero keeps its own skill.
};

// Makes a team of the roles, in their order. A hero that the tables don't know is left out.
std::shared_ptr<TeamItem> CastTeam(std::initializer_list<Role> roles);

struct Blows {
  int total;  // The damage to each fighter who is struck.
  bool isSkill = false;
  bool dropsMana = false;
};
std::shared_ptr<BattleMove> ScriptedMove(Battlefield& field, SlotItem& fighter, SlotItem& target, Blows blows);
