/*
 * Shows a card for each VIP level and sells their packs. The levels come from the opener or from
 * ShopService, Layout builds the cards once, and ShowLevels redraws them after a payment or a new
 * reading. The cards' callbacks hold the same shared objects as listVip, so a change to a level
 * reaches the card, the question of its price and the purchase alike.
 */
#include "features/events/shop/VipInfoScene.h"

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/FullHours.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/events/shop/ShopService.h"
#include "features/events/shop/VipInfo.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"
#include "resources/ShortCut.h"
#include "ui/scroll/MyScrollViewControl.h"
#include "ui/widgets/VipContain.h"

REGISTER_LAYOUT(VipInfoScene);

void VipInfoScene::Bind(Binder& b) {
  b.Click("OnBtnBagClicked", &VipInfoScene::OnBtnBagClicked);
  ReadAnew(this, [this] { ReadLevelsAnew(); });
  AtFullHours(this, [this] { ReadLevelsAnew(); });  // the prices too
}

void VipInfoScene::OnSet(const ScreenData& data) {
  const auto* given = data.As<VipInfoSceneData>();
  const VipInfoSceneData wish = given ? *given : VipInfoSceneData();
  keyEventVip = wish.keyEvent;
  // A payment may raise the player's level, which unlocks cards without new data from the server.
  NotificationCenter::AddObserver(this, NT::ON_PURCHASE, [this](const Notification&) { ShowLevels(); });
  if (!wish.listVip.empty()) return Layout(wish.listVip);
  // The answer may come after the scene has closed, so it holds a Ref and checks it.
  ShopService::Instance().LoadVipLevels([self = Ref<VipInfoScene>(this)](const auto& levels) {
    if (self) self->Layout(levels);
  });
}

// Overwrites the levels in place, because the cards and the top-up screen share these objects.
void VipInfoScene::ReadLevelsAnew() {
  // Without levels there are no cards to refresh yet.
  if (!IsActive() || listVip.empty()) return;
  const auto answered = [self = Ref<VipInfoScene>(this)](const auto& read) {
    if (!self) return;
    // Stops at the shorter list, since cards exist just for the levels laid out at first.
    for (size_t i = 0; i < std::min(read.size(), self->listVip.size()); ++i) *self->listVip[i] = *read[i];
    self->ShowLevels();
  };
  ShopService::Instance().LoadVipLevels(answered, true);
}

void VipInfoScene::Layout(std::vector<std::shared_ptr<ShopItemObject>> levels) {
  listVip = std::move(levels);
  scrollView->Content().DestroyChildren();
  for (const auto& level : listVip) {
    Object& page = scrollView->AddItemPrefab("VipInfo");
    page.name = fmt::format("vip{}", level->vip);
    VipInfo& card = *page.Get<VipInfo>();
    card.buyGiftCallback = [this, &card, level] { Buy(card, level); };
  }
  ShowLevels();
  // Opens at the card of the player's own level.
  const auto own = std::ranges::find(listVip, BaseUser::Instance().vip, &ShopItemObject::vip);
  scrollView->SetIndex(static_cast<int>(own - listVip.begin()));
}

void VipInfoScene::ShowLevels() {
  vipContain->Layout(listVip);
  int page = 0;
  for (const auto& level : listVip) scrollView->GetGoInIndex(page++)->Get<VipInfo>()->Layout(*level);
}

void VipInfoScene::Buy(VipInfo& pressed, const std::shared_ptr<ShopItemObject>& level) {
  // Holds a Ref to the card, which may be destroyed before the server answers, but shares
  // ownership of the level, which can be marked as sold regardless.
  const auto bought = [card = Ref<VipInfo>(&pressed), level](const std::vector<GiftItem>&) {
    level->exchangeAble = false;  // The top-up screen shares this object, and so knows it too.
    ShowGoodNews(Text("msg_mua_thanh_cong"), [card] {
      if (card) card->Unpack();
    });
    if (card) card->Layout(*level);
  };
  // The price is given as a function as well as in the text. If a full hour overwrites the level
  // while the question is open, the function yields the new price, and the old yes can be turned
  // down.
  ConfirmPrice(
      this, Text("shop_buy_confirm", Grouped(level->Price())), [level] { return Price{.gold = level->Price()}; },
      [key = keyEventVip, level, bought] { ShopService::Instance().Buy(key, *level, 1, bought); });
}

void VipInfoScene::OnBtnBagClicked() { OpenFeature("Bag"); }
