#pragma once
// One entry of the bag, with a button for all that can be done with it.

#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class AccessoryItemPiece;
class BaseItem;
class CharacterPiece;
class EquipItem;
class Label;
class WrapContentRowItem;
enum class ItemTypeOther;

class InventoryDetail : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const ItemPtr& data);

  std::function<void(const std::shared_ptr<BaseItem>& item, int count)> sellCallback;

 protected:
  using Counted = std::function<void(int count)>;

  virtual std::string Describe(const BaseItem& shown) const;
  virtual ItemTypeOther UseOf(const BaseItem& shown) const;
  virtual void AskCount(bool isSale, Counted counted);      // of a stack of several
  virtual void Leave(std::function<void()> way) { way(); }  // to another screen
  virtual void GoTo(const std::shared_ptr<BaseItem>& used, ItemTypeOther kind);
  virtual void Compose(const std::shared_ptr<CharacterPiece>& piece);
  virtual void OnShown() {}

  ItemPtr item;
  Ref<Object> buttonGrid;

 private:
  Object& AddButton(const char* text, const char* style, std::function<void()> pressed);
  void AddMaking(const char* text, const char* style, std::function<void()> pressed);
  void UpdateItem(const std::shared_ptr<BaseItem>& shown);
  void UpdatePiece(const std::shared_ptr<CharacterPiece>& piece);
  void UpdateAccPiece(const std::shared_ptr<AccessoryItemPiece>& piece);
  void Sell(const std::shared_ptr<BaseItem>& sold);
  void Use(const std::shared_ptr<BaseItem>& used);

  Ref<WrapContentRowItem> gridWidget;
  Ref<Label> nameLabel, qualityLabel, infoLabel, priceLabel;
  Ref<Object> priceWidget;
};

// What is set in an equipment: its amulet, and on a second line its gems.
std::string DescribeFittings(const EquipItem& equipment);
