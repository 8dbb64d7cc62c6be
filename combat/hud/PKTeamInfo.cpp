/*
 * Fills the banner of one side, and drops the icon and the raised position of the name when there
 * is no force.
 */
#include "combat/hud/PKTeamInfo.h"

#include "core/DisplayTables.h"
#include "engine/JsonNode.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(PKTeamInfo);

void PKTeamInfo::SetInfo(std::string_view name, std::string_view teamForce) {
  nameLb->SetText(name);
  const int force = JsonNode(teamForce).Int();
  // A force that reads as a positive number is shown grouped; other text is shown as it came.
  chienlucLb->SetText(force > 0 ? Grouped(force) : std::string(teamForce));
  forceIcon->SetActive(!teamForce.empty());
  nameLb->GetObject().position.y = teamForce.empty() ? 0 : 13;
}
