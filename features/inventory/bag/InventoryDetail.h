#pragma once
// The panel that describes one entry of the bag, with a button for each thing that can be done with it. The virtual
// methods are the points in which BagItemDetail differs.

#include <functional>
#include <string>

#include "engine/scene/Bound.h"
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
  void SetData(const ItemPtr& data);

  std::function<void(const std::shared_ptr<BaseItem>& item, int count)> sellCallback;

 protected:
  using Counted = std::function<void(int count)>;

  // The amulet of a piece of equipment and, on a second line, its gems.
  static std::string DescribeFittings(const EquipItem& equipment);

  virtual std::string Describe(const BaseItem& shown) const;
  virtual ItemTypeOther UseOf(const BaseItem& shown) const;
  virtual void AskCount(bool isSale, Counted counted);      // Asks how many units of a stack to take.
  virtual void Leave(std::function<void()> way) { way(); }  // `way` opens another screen.
  virtual void GoTo(const std::shared_ptr<BaseItem>& used, ItemTypeOther kind);
  virtual void Compose(const std::shared_ptr<CharacterPiece>& piece);
  virtual void OnShown() {}

  ItemPtr item;
  Bound<Object> buttonGrid{"buttonGrid"};

 private:
  Object& AddButton(const char* text, const char* style, std::function<void()> pressed);
  void AddMaking(const char* text, const char* style, std::function<void()> pressed);
  void UpdateItem(const std::shared_ptr<BaseItem>& shown);
  void UpdatePiece(const std::shared_ptr<CharacterPiece>& piece);
  void UpdateAccPiece(const std::shared_ptr<AccessoryItemPiece>& piece);
  void Sell(const std::shared_ptr<BaseItem>& sold);
  void Use(const std::shared_ptr<BaseItem>& used);

  Bound<WrapContentRowItem> gridWidget{"gridWidget"};
  Bound<Label> nameLabel{"nameLabel"}, qualityLabel{"qualityLabel"}, infoLabel{"infoLabel"};
  Bound<Label> priceLabel{"priceLabel"};
  Bound<Object> priceWidget{"priceWidget"};
};
