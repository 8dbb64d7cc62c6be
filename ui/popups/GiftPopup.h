#pragma once
// The rewards that the player has just received:
//   ScreenManager::Instance()->PopUp("GiftPopup", rewards);      // a std::vector<GiftItem>

#include "core/ScreenController.h"
#include "model/items/GiftItem.h"

class Chest;
class CustomScrollView;
class RecycleList;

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
