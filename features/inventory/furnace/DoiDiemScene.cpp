// Spends the points of the furnace on pieces. It opens with a bool: true shows those of heroes first.

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "features/inventory/furnace/FurnaceWidgets.h"
#include "model/tables/DataManager.h"
#include "ui/cells/GiftCells.h"
#include "ui/growth/Costs.h"
#include "ui/widgets/TabBar.h"

class DoiDiemCell : public Component {
 public:
  void Bind(Binder& b) override {
    b("giftItem", giftItem)("nameLabel", nameLabel)("ownedLabel", ownedLabel)("buyButton", buyButton)("taken", taken);
    b.Handle("Exchange", [this](Widget&) { FurnaceService::Instance().Exchange(type, index); });
  }

  void SetData(DoiDiemType ofList, size_t place, const ExchangeOffer& offer) {
    type = ofList;
    index = place;
    giftItem->SetItem(offer.gift);
    nameLabel->SetText(DataManager::Instance().GetNameOfItem(offer.gift));
    ownedLabel->SetText(Text("bag_owned", Owned(offer.gift)));
    buyButton->Show({.type = FurnaceService::Currency(type), .number = offer.price});
    buyButton->GetButton().SetStyle(FurnaceService::Points(type) >= offer.price ? "small_green" : "small_grey");
    buyButton->GetObject().SetActive(!offer.isTaken);
    taken->SetActive(offer.isTaken);
  }

 private:
  DoiDiemType type = DoiDiemType::Martial;
  size_t index = 0;
  Ref<SuKienGiftItem> giftItem;
  Ref<Label> nameLabel, ownedLabel;
  Ref<PriceButton> buyButton;
  Ref<Object> taken;
};
REGISTER_LAYOUT(DoiDiemCell);

class DoiDiemScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnHide() override { Cancel("UpdateTimeLabel"); }

 private:
  DoiDiemType Mode() const { return tabs->Index() == 0 ? DoiDiemType::Martial : DoiDiemType::Elite; }
  void GetExchangeList();
  void ShowList();
  void UpdateTimeLabel();

  bool isLoaded = false;
  Ref<TabBar> tabs;
  Ref<RecycleList> cells;
  Ref<DonViField> moneyField;
  Ref<Label> refreshTimeLabel;
  Ref<PriceButton> refreshButton;
};
REGISTER_LAYOUT(DoiDiemScene);

void DoiDiemScene::Bind(Binder& b) {
  b("tabs", tabs)("cells", cells)("moneyField", moneyField);
  b("refreshTimeLabel", refreshTimeLabel)("refreshButton", refreshButton);
  b.Handle("Refresh", [this](Widget&) {
    if (CanPay({refreshButton->Price()})) FurnaceService::Instance().Refresh(Mode());
  });
  tabs->changed.Add(this, [this](int) { ShowList(); });
}

void DoiDiemScene::OnSet(const ScreenData& data) {
  const bool* isMartial = data.As<bool>();
  tabs->Show({Text("furnace_hero_pieces"), Text("furnace_treasure_pieces")}, !isMartial || *isMartial ? 0 : 1);
  Watch(*this, FurnaceService::Instance().changed, [this] {
    isLoaded = true;
    ShowList();
  });
  moneyField->Show(Mode());
  GetExchangeList();
}

void DoiDiemScene::GetExchangeList() {
  isLoaded = false;
  Cancel("UpdateTimeLabel");
  FurnaceService::Instance().GetExchangeList(OnMain(this, [this] {
    OnCloseBtnTapped();
    ShowAlert("", Text("msg_co_loi_xay_ra_thu_lai"));
  }));
}

void DoiDiemScene::ShowList() {
  moneyField->Show(Mode());
  if (!isLoaded) return;
  const FurnaceService& store = FurnaceService::Instance();
  const ExchangeList& list = store.List(Mode());
  cells->Fill(static_cast<int>(list.offers.size()), [type = Mode(), offers = list.offers](Object& cell, int index) {
    cell.Get<DoiDiemCell>()->SetData(type, static_cast<size_t>(index), offers[static_cast<size_t>(index)]);
  });
  refreshButton->Show({.type = GiftItemType::Gold, .number = store.IsRenewalFree(Mode()) ? 0 : list.renewalPrice});
  Touch::Rest(refreshButton->GetButton());  // a list is read before it is renewed again
  const auto tick = [this] { UpdateTimeLabel(); };
  Cancel("UpdateTimeLabel");
  Every(0, 1, tick, "UpdateTimeLabel");
}

void DoiDiemScene::UpdateTimeLabel() {
  if (!IsActive()) return;
  const auto left = static_cast<int>(FurnaceService::Instance().List(Mode()).expiry - Clock::Real());
  if (left < 0) return GetExchangeList();
  refreshTimeLabel->SetText(ServerTime::FormatTime(left));
}
