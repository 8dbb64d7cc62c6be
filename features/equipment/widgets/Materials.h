#pragma once
// Turns what an improvement of a piece costs and brings into what the shared widgets CostRow and StatList show.

#include <span>
#include <string>

#include "model/items/GiftItem.h"
#include "ui/growth/StatList.h"

class CostRow;
class EquipItem;
struct RequireObject;

// Every piece can be enhanced except shoes that are no legend.
bool CanBeEnhanced(const EquipItem& item);

std::vector<GiftItem> AsCosts(std::span<const RequireObject> materials);
// A press on one of the materials opens the popup that says where it is won.
void ShowMaterials(CostRow& row, std::span<const RequireObject> materials);
// The heading above the materials. It names the level, in red, while the piece is below it.
std::string LevelNeeded(const EquipItem& item, int level);

StatChange MainStat(const EquipItem& item, std::optional<double> after = {});
StatChange LegendStat(const EquipItem& item);
// Remembers the piece's stat now, and returns a callback that celebrates what the piece has become since.
std::function<void()> Celebration(std::shared_ptr<EquipItem> item, const char* title);
