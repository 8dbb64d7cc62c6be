#pragma once
// Rewards that land one by one, with flash and sound; any press lands the rest. They stand in the middle, in as many
// lines as they need, and get smaller when they are many. What would be too small to read is in a heap at the end.
//   <RewardRow id="gifts" size="520,220"/>   named="true"
// Cells are called "item_1", "item_2", ... and show their details at a press.

#include <vector>

#include "engine/widgets/Widget.h"
#include "model/items/GiftItem.h"

class HeapCell;
struct RowFit;

class RewardRow : public Widget {
 public:
  void Read(const Element& element) override;

  void Land(const std::vector<GiftItem>& list, float delay = 0.15f);
  void Show(const std::vector<GiftItem>& list);  // Shows them at once, without a sound.
  void Skip();
  void Fly() const;  // Lets the money among them fly to its chips. Call it when the player takes them.

  Signal<> landed;  // Sent when the last reward has landed.

  void OnResize() override;

 protected:
  void OnCreate() override;

 private:
  void LandNext();
  RowFit Fit() const;
  Object& Cell(size_t index) const;

  std::vector<GiftItem> gifts;
  size_t shown = 0;
  bool isNamed = false, showsNames = false;  // names that nobody could read are left out
  Ref<HeapCell> heap;
};

// Lets one cell outside of a RewardRow land: it springs into sight in the colour of its quality.
void LandReward(Object& cell, const GiftItem& gift);
