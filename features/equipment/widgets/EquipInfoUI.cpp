#include "features/equipment/widgets/EquipInfoUI.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "model/items/EquipItem.h"

REGISTER_LAYOUT(EquipInfoUI);

void EquipInfoUI::Bind(Binder& b) { b("lEquipName", lEquipName)("lSetOn", lSetOn); }

void EquipInfoUI::SetContent(const EquipItem& equip) {
  lEquipName->SetText(fmt::format("[b]{}[/b]   {}", equip.name, equip.GetEquipInfoNoBold()));
  std::vector<std::string> parts;
  if (const auto& amulet = equip.amulet) {
    const std::string words = fmt::format("{} ({})", amulet->name, amulet->GetValueAsString(equip.pos));
    parts.push_back(SurroundWithColor(words, amulet->color));
  }
  for (const auto& gem : equip.collection_gems) {
    if (gem) parts.push_back(gem->GetValueAsString());
  }
  lSetOn->SetText(parts.empty() ? equip.desc : fmt::format("{}", fmt::join(parts, " · ")));
}
