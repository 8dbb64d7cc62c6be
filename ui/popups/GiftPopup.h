#pragma once
// The rewards that the player has just received. "GiftPopup" shows them in one line, "GiftHeapPopup" in two, and
// "GiftHoardPopup" in as many as it takes, of which three are in sight.

#include "core/ScreenController.h"
#include "model/items/GiftItem.h"

class Chest;
class CustomScrollView;
class RecycleList;

// Opens the smallest of these popups that has room for them.
void ShowRewards(const std::vector<GiftItem>& gifts);

class GiftPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnHide() override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnStart() override;
  void OnFrame(float seconds) override;

 private:
  Routine LandGifts();

  std::vector<GiftItem> gifts;
  Ref<Chest> chest;
  Ref<RecycleList> list;
  Ref<CustomScrollView> scroll;
  Ref<Object> empty;
};
