#pragma once
// The rewards that the player has just received. "GiftPopup" shows up to four in one line, "GiftHeapPopup" any number.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/items/GiftItem.h"

class Chest;
class CustomScrollView;
class RecycleList;

// Opens the one of these popups that suits them.
void ShowGiftPopup(const std::vector<GiftItem>& gifts);
// The same, but a single line of them lies so many units above its usual place.
void ShowGiftPopupAt(float height, const std::vector<GiftItem>& gifts);

class GiftPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnHide() override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnStart() override;
  void OnFrame(float seconds) override;

 private:
  void ShowLines();
  Routine LandGifts();

  std::vector<GiftItem> gifts;
  Bound<Chest> chest{"chest"};
  Bound<RecycleList> list{"list"};
  Bound<CustomScrollView> scroll{"scroll", kIfThere};
  Bound<Object> empty{"empty"};
};
