/*
 * Writes a piece into two labels, gathering the texts of amulet and gems in a list first.
 */
#include "features/equipment/widgets/EquipInfoUI.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "model/items/EquipItem.h"

REGISTER_LAYOUT(EquipInfoUI);

void EquipInfoUI::SetContent(const EquipItem& equip) {
  lEquipName->SetText(fmt::format("[b]{}[/b]   {}", equip.name, equip.GetEquipInfoNoBold()));
  std::vector<std::string> parts;
  if (equip.amulet) parts.push_back(equip.amulet->Describe(equip.pos));
  for (const auto& gem : equip.collection_gems) {
    // An empty socket is null and is skipped, so it leaves no stray separator.
    if (gem) parts.push_back(gem->GetValueAsString());
  }
  lSetOn->SetText(parts.empty() ? equip.desc : fmt::format("{}", fmt::join(parts, " · ")));
}
