/*
 * Builds equipment from resource data, the player's entries or `ASItem` records, and answers
 * questions about its stat, gems, upgrade and legend attribute. For a player's item the template
 * is copied first through `CopyResourceData`, and the item's own state is written over it; the
 * reverse order would lose that state. The texts for the screen combine the main stat, which grows
 * with the level, with the legend attribute if there is one.
 */
#include "model/items/EquipItem.h"

#include "core/DisplayTables.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"

namespace {

// The server counts places in the team from 1, and writes 0 or less for none.
int TeamSlot(const JsonNode& place) { return place.Int() > 0 ? place.Int() - 1 : place.Int(); }

std::string Number(float value) { return TextValue(value).Format(); }

std::string OwnStat(const EquipItem& equip) {
  // `GetValue` has already rounded up to a whole number, so the cast drops no fraction.
  return fmt::format("{} +{} ", equip.GetAttributeString(), Grouped(static_cast<int>(equip.GetValue())));
}

}  // namespace

void EquipLegendInfo::ParseData(const JsonNode& list) {
  // Only the first entry of the list counts. If there is none, the present attribute stays.
  const JsonNode& first = list[0];
  if (!first) return;
  type = first["type"].Text();
  value = first["value"].Text();
  ope = first["operator"].Text();
  // The bounds change only when the node has them, so an item whose entry names just type and
  // value keeps the range copied from its template.
  if (first.Has("value_min")) min = first["value_min"].Float();
  if (first.Has("value_max")) max = first["value_max"].Float();
}

void EquipItem::ParseData(const JsonNode& node) {
  BaseItem::ParseData(node);
  uItemId = node["uequip_id"].Int();
  ugroupID = TeamSlot(node["ugroup_id"]);
  itemId = node["equip_id"].Int();
  desc = node["desc"].Text();
  value = node["value"].Int();
  // The data counts places from 1: 3 becomes index 2. A result outside 0 to 4 means `None`, which
  // keeps `pos` usable as an index into the tables of names once `None` is ruled out.
  const int place = node["pos"].Count() - 1;
  pos = place >= 0 && place < 5 ? static_cast<EquipPos>(place) : EquipPos::None;
  requireLevel = node["require_level"].Count();
  silverRequire = node["silver_require"].Int();
  level = node["level"].Count();
  total_silver_for_up_level = node["total_silver_for_up_level"].Int();
  requireObject = ParseList<RequireObject>(node["require_obj"]);
  type_of_equipment = node["type_of_equipment"].Int();
  if (node.Has("update_config")) {
    auto config = std::make_shared<UpdateLegendConfig>();
    config->ParseData(node["update_config"]);
    updateLegendConfig = config;
  }
  if (node.Has("update_star")) {
    auto config = std::make_shared<UpdateStarConfig>();
    config->ParseData(node["update_star"]);
    updateStarConfig = config;
  }
}

void EquipItem::ParseDataFromResource(const JsonNode& node) {
  itemId = node["equip_id"].Int();
  // Comes before the fields below, because the copy also sets `value` and `num_update_attribute`,
  // which the entry then replaces.
  if (const EquipItem* resource = ItemFromResource()) CopyResourceData(*resource);
  uItemId = node["uequip_id"].Int();
  silverRequire = node["silver_require"].Int();
  total_silver_for_up_level = node["total_silver_for_up_level"].Int();
  level = node["level"].Count();
  star = node["star"].Count();
  value = node["value"].Int();
  baseValue = node["base_value"].Int();
  // An entry without the key is in no team place, which is -1.
  ugroupID = node.Has("ugroup_id") ? TeamSlot(node["ugroup_id"]) : -1;
  // Held one higher than in the entry: 0 there becomes 1 here.
  num_update_attribute = node["num_update_attribute"].Count() + 1;
  if (node.Has("attribute")) legendInfo.ParseData(node["attribute"]);
}

std::shared_ptr<BaseItem> EquipItem::Clone() const { return std::make_shared<EquipItem>(*this); }

void EquipItem::ParseDataAS(const ASItem& item) {
  BaseItem::ParseDataAS(item);
  // Each piece of equipment is a thing of its own, so the number in the record is overridden.
  quantity = 1;
  if (const EquipItem* resource = ItemFromResource()) CopyResourceData(*resource);
  // Must follow the copy, so that the base is the template's value.
  baseValue = value;
  if (item.ext.Has("attribute")) legendInfo.ParseData(item.ext["attribute"]);
  if (item.ext.Has("silver_require")) silverRequire = item.ext["silver_require"].Int();
}

// Takes over what is the same for every item of this kind. Own id, level, star, quantity, team
// place, silver amounts, base value and gems aren't copied; the callers set those they have data
// for.
void EquipItem::CopyResourceData(const EquipItem& resource) {
  itemId = resource.itemId;
  name = resource.name;
  desc = resource.desc;
  value = resource.value;
  price = resource.price;
  pos = resource.pos;
  requireLevel = resource.requireLevel;
  requireObject = resource.requireObject;
  color = resource.color;
  upgradeFromItem = resource.upgradeFromItem;
  upgradeItem = resource.upgradeItem;
  type_of_equipment = resource.type_of_equipment;
  num_update_attribute = resource.num_update_attribute;
  legendInfo = resource.legendInfo;
  // The configs are held by pointer, so the item shares them with its template instead of owning
  // copies.
  updateLegendConfig = resource.updateLegendConfig;
  updateStarConfig = resource.updateStarConfig;
}

const EquipItem* EquipItem::ItemFromResource() const { return DataManager::Instance().GetEquipById(itemId); }

Color EquipItem::equipColor() const { return EquipColor(color); }

float EquipItem::GetValue(int atLevel) const {
  // A negative `atLevel` stands for the current level. Each level adds 5% of `value`, and the
  // result is rounded up: 110 at level 1 gives 115.5, so 116.
  const float growth = static_cast<float>(atLevel < 0 ? level : atLevel) * 0.05f;
  return std::ceil((growth + 1) * static_cast<float>(value));
}

std::shared_ptr<GemItem> EquipItem::GetGem(int socket) const {
  // Null means either an empty socket or an invalid number.
  return isGemPosValid(socket) ? collection_gems[socket] : nullptr;
}

bool EquipItem::HasGemOf(ItemValue::Type kind) const {
  return std::ranges::any_of(collection_gems, [kind](const auto& gem) { return gem && gem->type == kind; });
}

bool EquipItem::AddGem(std::shared_ptr<GemItem> gem, int socket) {
  // A taken socket is never overwritten; the old gem has to be removed first, or it would be lost.
  if (!isGemPosValid(socket) || collection_gems[socket]) return false;
  collection_gems[socket] = std::move(gem);
  return true;
}

std::shared_ptr<GemItem> EquipItem::RemoveGem(int socket) {
  // Empties the socket and hands the gem to the caller in one step.
  return isGemPosValid(socket) ? std::exchange(collection_gems[socket], nullptr) : nullptr;
}

std::shared_ptr<GemItem> EquipItem::RemoveGemByUGemId(int ugemId) {
  for (auto& gem : collection_gems) {
    if (gem && gem->uItemId == ugemId) return std::exchange(gem, nullptr);
  }
  return nullptr;
}

int EquipItem::CountGems() const {
  return static_cast<int>(std::ranges::count_if(collection_gems, [](const auto& gem) { return gem != nullptr; }));
}

SharedList<RequireObject> EquipItem::GetUpgradeRequireObject() const {
  // The materials are listed on the item that this one turns into, not on this one.
  return upgradeItem ? upgradeItem->requireObject : SharedList<RequireObject>();
}

bool EquipItem::HasEnoughItemUpgrade() const {
  const auto required = GetUpgradeRequireObject();
  const auto& bag = BaseUser::Instance().bag;
  // `all_of` is true for an empty list, so the first test is needed: an item with no upgrade, or
  // one that lists no materials, counts as not having enough.
  return !required.empty() && std::ranges::all_of(required, [&](const RequireObject& material) {
    const auto held = bag.GetItemById<OtherItem>(material.itemID);
    return held && held->quantity >= material.value;
  });
}

std::string EquipItem::GetPosString() const {
  // In the order of `EquipPos`, whose value is the index; `None` is ruled out first.
  static constexpr std::string_view keys[] = {"ui_mu", "ui_vu_khi", "ui_ao", "ui_dai", "ui_giay"};
  return pos == EquipPos::None ? std::string() : Text(keys[static_cast<int>(pos)]);
}

std::string EquipItem::GetAttributeString() const { return ItemValue::GetNameAt(pos); }

std::string EquipItem::GetEquipInfo() const {
  return IsLegend() ? fmt::format("{}[FF5500][b]{}[/b] ", OwnStat(*this), GetLegendInfo()) : OwnStat(*this);
}

std::string EquipItem::GetEquipInfoNoBold() const {
  // Differs from `GetEquipInfo` in leaving out the bold tags and putting one more space before the
  // colour.
  return IsLegend() ? fmt::format("{} [FF5500]{} ", OwnStat(*this), GetLegendInfo()) : OwnStat(*this);
}

std::string EquipItem::GetLegendInfo() const {
  if (!IsLegend()) return {};
  return fmt::format("{} +{}{}", GetLegendType(), legendInfo.value, GetLegendUnit(legendInfo));
}

std::string EquipItem::GetLegendResetInfo(int updateNumber) const {
  if (!IsLegend()) return {};
  const LegendAttribute* range = nullptr;
  // An `updateNumber` of 0 asks for the item's own range. Any other number looks up the range of
  // that update for the same attribute, and falls back to the own range when there is no config or
  // no match.
  if (updateNumber != 0 && updateLegendConfig) {
    range = updateLegendConfig->getLegendAttribute(updateNumber, legendInfo.type);
  }
  return fmt::format("[{} - {}]{}", range ? range->valueMin : Number(legendInfo.min),
                     range ? range->valueMax : Number(legendInfo.max), GetLegendUnit(legendInfo));
}

std::string EquipItem::GetLegendText(const std::string& type) {
  // Only legends have this attribute, so ItemValue doesn't know it.
  if (type == "min_damage") return Text("ui_sat_thuong_nho_nhat");
  return ItemValue::GetNameByType(ItemValue::GetTypeByName(type));
}

std::string_view EquipItem::GetLegendUnit(const EquipLegendInfo& info) {
  // The percent sign depends on the operator or on the attribute itself. The temporary `ItemValue`
  // exists only to ask about the attribute, so its amount of 0 doesn't matter.
  return info.ope == "percent" || ItemValue(info.type, 0, "number").IsPercent() ? "%" : "";
}
