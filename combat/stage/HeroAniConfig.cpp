/*
 * Reads a model's way of fighting from its JSON, with the skill index deciding which keys count.
 * Position, running and run time keep the struct's defaults where their keys are missing.
 */
#include "combat/stage/HeroAniConfig.h"

#include "engine/JsonNode.h"

namespace {

constexpr float kLongestRun = 2;

EffectTarget ReadTarget(const JsonNode& node) {
  // Both words and numbers are accepted; whatever is neither All nor Team means One.
  if (node.Text() == "All" || node.Int() == 1) return EffectTarget::All;
  return node.Text() == "Team" || node.Int() == 2 ? EffectTarget::Team : EffectTarget::One;
}

HeroAniConfig ReadEntry(const JsonNode& node, const char* pos, const char* needMove) {
  HeroAniConfig entry{.ETarget = ReadTarget(node["effectTarget"]), .EMyTeam = node["EffectMyTeam"].Bool()};
  if (node.Has(pos)) entry.Pos = {node[pos][0].Float(), node[pos][1].Float()};
  if (node.Has(needMove)) entry.NeedMove = node[needMove].Bool();
  if (node.Has("MoveTime")) entry.MTime = std::clamp(node["MoveTime"].Float(), 0.0f, kLongestRun);
  return entry;
}

}  // namespace

HeroAniConfig HeroAniConfig::Read(const JsonNode& config, int skillIndex) {
  if (skillIndex == kSkill) return ReadEntry(config, "Pos2", "NeedMove2");
  const JsonNode& further = config["skill"];
  // An index beyond the list falls through to the plain attack, as kAttack does: with three
  // further skills, 3 reads "Pos1".
  if (skillIndex >= 0 && skillIndex < static_cast<int>(further.Size())) {
    return ReadEntry(further[static_cast<size_t>(skillIndex)], "Pos", "NeedMove");
  }
  HeroAniConfig attack = ReadEntry(config, "Pos1", "NeedMove1");
  // At this level EffectMyTeam belongs to the main skill, so the plain attack must not take it
  // over.
  attack.EMyTeam = false;
  // A model with further skills sweeps with its plain attack too, unless it says otherwise.
  if (!config.Has("skill") || config.Has("effectTarget1")) attack.ETarget = ReadTarget(config["effectTarget1"]);
  return attack;
}
