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

// An empty `ground` keeps the last battle's.
Routine LoadBattleAssets(std::vector<std::shared_ptr<TeamItem>> teams, std::string ground);
void LoadBattleGround(std::string_view ground);  // Loads it within this call.
// Loads under the loading overlay and then shows the ground. It is for battles that no waiting popup has prepared.
Routine LoadUnderOverlay(Stage& stage, std::vector<std::shared_ptr<TeamItem>> teams, std::string ground);

// Returns a fighter's model, or null when none was loaded for it.
std::shared_ptr<const PuppetModel> ModelOf(const SlotItem& fighter);
