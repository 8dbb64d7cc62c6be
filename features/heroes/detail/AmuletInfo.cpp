/*
 * Groups a hero's equipment by amulet and shows one chosen kind in detail. WornAt does the
 * counting, and its result goes to SetData, which builds the cells and chooses the first. Later
 * choices come from clicks on the cells. Cells and kinds are matched by index, so they have to be
 * replaced together.
 */
#include "features/heroes/detail/AmuletInfo.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/PuppetView.h"
#include "model/items/EquipmentHelper.h"
#include "resources/AssetBundleManager.h"
#include "resources/ResourceFiles.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"

REGISTER_LAYOUT(AmuletInfo);

namespace {

std::string GetAmuletEffect(const AmuletItem& amulet, int count) {
  std::vector<std::string> lines;
  // Every bonus is listed, and the count decides which ones are coloured as active. With three
  // pieces, the bonus for two is active and those for four and five are not.
  for (const auto& [pieces, stats] : amulet.SetBonuses())
    lines.push_back(
        SurroundWithColor(Text(fmt::format("ui_{}_o", pieces)) + " " + stats, amulet.color, count >= pieces));
  return fmt::format("{}", fmt::join(lines, "\n"));
}

}  // namespace

std::vector<AmuletInfo::Kind> AmuletInfo::WornAt(int teamPos) {
  std::vector<Kind> found;
  const auto* worn = EquipmentHelper::Instance().GetItemsInTeamSlot(teamPos);
  if (!worn) return found;
  for (const auto& equip : *worn) {
    if (!equip || !equip->amulet) continue;
    // Pieces are matched by amulet id, not by pointer. Ids 7, 9, 7 give two kinds, 7 with a count
    // of 2 and then 9 with 1.
    const auto same = std::ranges::find(found, equip->amulet->amulets_id(),
                                        [](const Kind& kind) { return kind.amulet->amulets_id(); });
    if (same == found.end()) found.push_back({equip->amulet, 1});
    else ++same->count;
  }
  return found;
}

void AmuletInfo::SetData(std::vector<Kind> worn) {
  kinds = std::move(worn);
  amuletGrid->DestroyChildren();
  for (size_t i = 0; i < kinds.size(); ++i) {
    Object& cell = Layout::Create("AmuletGridItem", *amuletGrid);
    ItemFrame& icon = *cell.GetBelow<ItemFrame>();
    TextureManager::Instance().ShowItemImage(icon, kinds[i].amulet.get());
    icon.quality = kinds[i].amulet->amuletColor();
    cell.Child("amuletName")->Get<Label>()->SetText(kinds[i].amulet->name);
    cell.Child("button")->Get<Widget>()->clicked.Add(this, [this, i] { ActiveAmuletInfo(i); });
  }
  // An empty list has no index 0 to choose.
  if (!kinds.empty()) ActiveAmuletInfo(0);
}

void AmuletInfo::ActiveAmuletInfo(size_t index) {
  const auto& [amulet, count] = kinds[index];
  for (size_t i = 0; i < kinds.size(); ++i) amuletGrid->Children()[i]->Child("selected")->SetActive(i == index);
  amuletName->SetText(amulet->name);
  amuletNum->SetText(fmt::format("({}/{})", count, EquipmentHelper::nSlotEquip));
  amuletInfo->SetText(GetAmuletEffect(*amulet, count));

  shownId = amulet->amulets_id();
  // Takes the previous effect away, so that it doesn't play under the new name while the next one
  // loads.
  phulinhObj->Show(nullptr);
  // The view may be gone, or another kind chosen, by the time the model arrives. If 7 is chosen
  // and then 9, shownId is 9 and the late model for 7 is dropped.
  const auto loaded = [self = Ref(this), id = shownId](AssetBundleManager::Model light) {
    if (self && self->shownId == id) self->phulinhObj->Show(std::move(light), "animation");
  };
  AssetBundleManager::Instance().LoadGameObjectByLoader({ResourceFiles::Path(fmt::format("p/{}", shownId)), loaded});
}
