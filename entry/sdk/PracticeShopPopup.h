#pragma once
// Gold for no money: the practice server's shop, in place of the publisher's payment. Its end is reported like a
// payment.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Label;
class RecycleList;
struct HttpReply;

class PracticeShopPopup : public ScreenController {
 public:
  static void Open();

  void OnSet(const ScreenData& data) override;
  void OnHide() override;

 private:
  friend class PracticeShopCell;
  void ShowPacks(const HttpReply& reply);
  void Buy(int pack);
  void OnBought(const HttpReply& reply);

  Bound<RecycleList> packs{"packs"};
  std::string orderId;
};
