/*
 * Declares the popup and the data that its opener fills in.
 */
#pragma once
// One lucky gift, out of a chest.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/items/GiftItem.h"

class Chest;
class Label;
class RecruitGiftItem;

struct LuckyBoxPopupData {
  // Either may be empty; the layout's own text then stays.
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

  // A copy that lasts as long as the popup; its callback is gone after the first tap on accept.
  LuckyBoxPopupData item;
  Bound<Label> titleLb{"titleLb"}, descLb{"descLb"}, countLb{"countLb"};
  Bound<Object> box{"box"};
  Bound<RecruitGiftItem> icon{"icon"};
  Bound<Chest> chest{"chest"};
};
