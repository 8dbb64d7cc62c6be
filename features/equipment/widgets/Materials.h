#pragma once
// What a change of equipment takes and brings, in the terms of the shared widgets.

#include <span>
#include <string>

#include "model/items/GiftItem.h"
#include "ui/growth/StatList.h"

class CostRow;
class EquipItem;
struct RequireObject;

std::vector<GiftItem> AsCosts(std::span<const RequireObject> materials);
void ShowMaterials(CostRow& row, std::span<const RequireObject> materials);  // a press tells where one is won
std::string LevelNeeded(const EquipItem& item, int level);                   // the heading above them
StatChange MainStat(const EquipItem& item, std::optional<double> after = {});
StatChange LegendStat(const EquipItem& item);
// For later: celebrates what the piece has become since this call.
std::function<void()> Celebration(std::shared_ptr<EquipItem> item, const char* title);
