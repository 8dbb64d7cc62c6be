#pragma once
// A page of the furnace: slots to fill, what they would melt into, and the fire. The player's own things stay as they
// are until the server has agreed; a slot with pieces holds a copy of their stack.

#include <array>
#include <span>

#include "engine/scene/Bound.h"
#include "features/inventory/furnace/DonViField.h"
#include "features/inventory/furnace/LuyenHoaItem.h"
#include "features/inventory/furnace/LuyenHoaRewards.h"

class FurnacePanel : public Component {
 public:
  struct Recipe {
    DoiDiemType type;
    // The lists of what can be melted (FurnaceRules.h), and what a choice of them gives.
    std::vector<ItemPtr> (*whole)();
    std::vector<ItemPtr> (*pieces)();
    std::vector<GiftItem> (*yield)(std::span<const ItemPtr> things);
    const char *title, *noWhole, *noPieces, *nothingChosen, *received;  // These are keys of texts.
  };

  explicit FurnacePanel(const Recipe& recipe) : recipe(recipe) {}
  void Bind(Binder& b) override;

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  // The things that no slot holds yet. What `forSlot` holds counts as free, because it is about to be replaced.
  std::vector<ItemPtr> Left(bool arePieces, const LuyenHoaItem* forSlot = nullptr) const;
  std::vector<ItemPtr> Chosen() const;
  void OpenList(LuyenHoaItem& slot);
  void Put(LuyenHoaItem& slot, ItemPtr thing);
  void AutoAdd(bool arePieces);
  void DropWhatIsGone();
  void UpdateRewards();
  void LuyenHoa();
  void Burn(int gained);

  const Recipe& recipe;
  BoundRow<LuyenHoaItem, 6> buttons{"slot{}"};
  Bound<LuyenHoaRewards> rewards{"rewards"};
  Bound<DonViField> materialCount{"materialCount"};
  Bound<Object> furnace{"furnace"}, fire{"fire"}, flare{"flare"}, meltBtn{"meltBtn"};
};
