// Asks how many pieces of an offer to buy, and shows what they cost together.

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "features/events/shop/ShopItem.h"
#include "features/events/shop/ShopSliderData.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/widgets/CountSlider.h"

// Works on its own copy of the data it was opened with. Moving the slider redraws the count and
// the total, and accepting hands the chosen count to the opener's callback.
class ShopSliderScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnSliderChanged();
  void OnBtnMaxClicked() { slider->Set(item.maxValue); }
  void OnBtnAcceptClicked();

  ShopSliderData item;
  Bound<CountSlider> slider{"slider"};
  Bound<RecruitGiftItem> icon{"icon"};
  Bound<Label> nameLabel{"nameLabel"}, numberLabel{"numberLabel"}, priceLabel{"priceLabel"};
};

REGISTER_LAYOUT(ShopSliderScene);

void ShopSliderScene::Bind(Binder& b) {
  b.Click("OnBtnMaxClicked", &ShopSliderScene::OnBtnMaxClicked)
      .Click("OnBtnAcceptClicked", &ShopSliderScene::OnBtnAcceptClicked);
}

void ShopSliderScene::OnSet(const ScreenData& data) {
  const auto* given = data.As<ShopSliderData>();
  if (!given) return;
  item = *given;
  ShowOfferIcon(*icon, item.shopItemObject);
  nameLabel->SetText(OfferName(item.shopItemObject));
  // The listener is in place before the slider is set up. The direct call at the end fills both
  // labels even if Set(1) reports no change.
  slider->changed.Add(this, [this](int) { OnSliderChanged(); });
  slider->Show(item.maxValue);
  slider->Set(1);
  OnSliderChanged();
}

void ShopSliderScene::OnSliderChanged() {
  numberLabel->SetText(std::to_string(slider->Count()));
  // With a price of 30 and a count of 3 the label reads 90.
  priceLabel->SetText(Grouped(TimesClamped(item.shopItemObject.Price(), slider->Count())));
}

void ShopSliderScene::OnBtnAcceptClicked() {
  // Takes the callback out of the item, so a second press while the popup closes finds an empty
  // function and buys nothing. The count is read now, because the slider may be gone when this
  // runs.
  const auto closed = [accepted = std::exchange(item.accepted, {}), quantity = slider->Count()] {
    if (accepted) accepted(quantity);
  };
  ScreenManager::Instance()->CloseScene(SceneName(), false, closed);
}
