#pragma once
// What the pages of the furnace and the exchange share.

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "model/items/GiftItem.h"
#include "model/items/IBaseItem.h"

class Image;
class Label;
class RecycleList;
class WrapContentRowItem;
enum class DoiDiemType;

// A place for one thing, or for some pieces.
class LuyenHoaItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Set(ItemPtr thing);                          // none empties it
  void ThrowInto(const Object& fire, float delay);  // empties it too
  const ItemPtr& data() const { return held; }

  std::function<void()> pressed, removed;

 private:
  ItemPtr held;
  Ref<WrapContentRowItem> cell;
  Ref<Label> numberLabel;
  Ref<Object> closeBtn;
};

// What the player would get, before the server is asked. Gold is a price, and left out.
class LuyenHoaRewards : public Component {
 public:
  void Bind(Binder& b) override;
  void SetItems(std::vector<GiftItem> items);

 private:
  Ref<RecycleList> grid;
  Ref<Object> hint;
  float widest = 0;
};

// The player's points of one kind.
class DonViField : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(DoiDiemType type);

 private:
  DoiDiemType shown{};
  Ref<Image> donViSprite;
  Ref<Label> donViLabel;
};

// By quality, force and name.
bool IsWeakerHero(const ItemPtr& a, const ItemPtr& b);
