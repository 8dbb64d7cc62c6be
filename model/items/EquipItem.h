#pragma once
// An equipment: a template of an upgrade chain, or the player's own. It is worn in a place of the team, not by a hero.

#include <array>

#include "engine/drawing/Geometry.h"
#include "model/items/AmuletItem.h"
#include "model/items/BaseItem.h"
#include "model/items/EquipPos.h"
#include "model/items/GemItem.h"
#include "model/player/SharedList.h"
#include "model/tables/EquipConfig.h"

// The one special attribute of a legend equipment.
struct EquipLegendInfo {
  void ParseData(const JsonNode& list);
  ItemValue Value() const { return {type, JsonNode(value).Float(), ope}; }

  std::string type;   // "crit"
  std::string value;  // shown as it is
  float min = 0, max = 0;
  std::string ope;  // "percent" or another word
};

class EquipItem : public BaseItem {
 public:
  static constexpr int sockets = 4;

  EquipItem() {
    type_items = ItemType::Equip;
    quantity = 1;
  }

  void ParseData(const JsonNode& node) override;  // a template
  void ParseDataAS(const ASItem& item) override;
  void ParseDataFromResource(const JsonNode& node) override;
  std::shared_ptr<BaseItem> Clone() const override;

  int uequipID() const { return uItemId; }
  int equipID() const { return itemId; }
  void CopyResourceData(const EquipItem& resource);  // the player's own state stays
  void UpgradeEquip(const EquipItem& next) { CopyResourceData(next); }
  const EquipItem* ItemFromResource() const;

  bool IsInSlot() const { return ugroupID >= 0 && ugroupID < 5; }
  bool IsLegend() const { return type_of_equipment == 2; }
  int maxStar() const { return updateStarConfig ? static_cast<int>(updateStarConfig->dicUpStarLegend.size()) : 0; }
  bool isMaxStar() const { return star >= maxStar(); }
  Color equipColor() const;
  float GetValue(int atLevel = -1) const;  // the stat at that enhance level; below 0: at its own

  bool isGemPosValid(int socket) const { return socket >= 0 && socket < sockets; }
  std::shared_ptr<GemItem> GetGem(int socket) const;
  bool HasGem(int socket) const { return GetGem(socket) != nullptr; }
  bool HasGemOf(ItemValue::Type kind) const;              // A piece takes only one gem of a kind.
  bool AddGem(std::shared_ptr<GemItem> gem, int socket);  // false when the socket isn't free
  std::shared_ptr<GemItem> RemoveGem(int socket);
  std::shared_ptr<GemItem> RemoveGemByUGemId(int ugemId);
  void RemoveAllGems() { collection_gems = {}; }
  int CountGems() const;
  bool HasGems() const { return CountGems() > 0; }
  std::shared_ptr<AmuletItem> ReplaceAmulet(std::shared_ptr<AmuletItem> coming) {
    return std::exchange(amulet, coming);
  }
  bool HasAmulet() const { return amulet != nullptr; }

  SharedList<RequireObject> GetUpgradeRequireObject() const;  // of the next form; empty for the last of a chain
  bool HasEnoughItemUpgrade() const;

  std::string GetPosString() const;
  std::string GetAttributeString() const;
  std::string GetEquipInfo() const;  // the stat line
  std::string GetEquipInfoNoBold() const;
  std::string GetLegendInfo() const;
  std::string GetLegendType() const { return GetLegendText(legendInfo.type); }
  std::string GetLegendResetInfo(int updateNumber) const;  // the range that the attribute can take: "[10 - 20]%"
  static std::string GetLegendText(const std::string& type);
  static std::string_view GetLegendUnit(const EquipLegendInfo& info);

  int ugroupID = -1;  // place in the team, from 0; -1 when not worn
  EquipPos pos = EquipPos::None;
  int value = 0;  // of the stat at level 0
  int baseValue = 0;
  int level = 0;
  int star = 0;
  int silverRequire = 0;              // for the next level
  int total_silver_for_up_level = 0;  // spent so far
  int requireLevel = 0;               // of the player
  int type_of_equipment = 0;
  int num_update_attribute = 1;  // the legend upgrade that comes next
  EquipLegendInfo legendInfo;
  std::array<std::shared_ptr<GemItem>, sockets> collection_gems;
  std::shared_ptr<AmuletItem> amulet;

  // Shared with the template.
  SharedList<RequireObject> requireObject;  // what reaching this form took
  std::shared_ptr<const UpdateLegendConfig> updateLegendConfig;
  std::shared_ptr<const UpdateStarConfig> updateStarConfig;

  // Neighbours in the chain: templates.
  const EquipItem* upgradeItem = nullptr;
  const EquipItem* upgradeFromItem = nullptr;
};
