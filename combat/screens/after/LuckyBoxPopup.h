#pragma once
// One lucky gift, out of a chest.

#include "core/ScreenController.h"
#include "model/items/GiftItem.h"

class Chest;
class Label;
class RecruitGiftItem;

struct LuckyBoxPopupData {
  std::string title, desc;
  GiftItem gift;
  std::function<void()> callback;  // when it has closed
};

class LuckyBoxPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;

 private:
  void OnAcceptBtnClicked();

  LuckyBoxPopupData item;
  Ref<Label> titleLb, descLb, countLb;
  Ref<Object> box;
  Ref<RecruitGiftItem> icon;
  Ref<Chest> chest;
};
