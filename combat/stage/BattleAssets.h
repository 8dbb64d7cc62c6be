#pragma once
// Loads all that a battle needs, so that nothing is read while it plays: models with their effects, sounds, the ground.

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"

class PuppetModel;
class SlotItem;
class Stage;
class TeamItem;

// Without the name of a ground the last one stays.
Routine LoadBattleAssets(std::vector<std::shared_ptr<TeamItem>> teams, std::string ground);
void LoadBattleGround(std::string_view ground);  // at once
// For a stage that no screen has loaded for: the same under the loading overlay, and shows the ground.
Routine LoadUnderOverlay(Stage& stage, std::vector<std::shared_ptr<TeamItem>> teams, std::string ground);

// Of those that were loaded; none for an unknown fighter.
std::shared_ptr<const PuppetModel> ModelOf(const SlotItem& fighter);
