#pragma once
// The rewards that the player has just received:
//   ScreenManager::Instance()->PopUp("GiftPopup", rewards);      // a std::vector<GiftItem>

#include "core/ScreenController.h"
#include "model/items/GiftItem.h"

class CustomScrollView;
class RecycleList;

class GiftPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  Ref<RecycleList> list;
  Ref<CustomScrollView> scroll;
  Ref<Object> empty;
};
