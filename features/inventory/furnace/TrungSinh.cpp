// Rebirth: a raised hero of the bench begins anew, and gives back most of what it took.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "features/inventory/furnace/FurnaceRules.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "features/inventory/furnace/LuyenHoaItem.h"
#include "features/inventory/furnace/LuyenHoaRewards.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "ui/growth/Costs.h"
#include "ui/growth/Pedestal.h"
#include "ui/popups/GiftPopup.h"
#include "ui/popups/SelectPopup.h"
#include "ui/rewards/Moment.h"

// What the page shows follows from hero, where null means that none is chosen. Choose is the one
// method that sets it, and it refreshes the slot, preview, price and model together.
class TrungSinh : public Component {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnCreate() override;
  // A choice from an earlier visit is dropped, since that hero may have changed in the meantime.
  void OnEnable() override { Choose(nullptr); }

 private:
  void OpenHeroList();
  void Choose(std::shared_ptr<BaseCharacter> chosen);
  void TrungSinhClicked();

  std::shared_ptr<BaseCharacter> hero;
  Bound<LuyenHoaItem> button{"button"};
  Bound<Pedestal> model{"model"};
  Bound<LuyenHoaRewards> rewardObj{"rewardObj"};
  Bound<PriceButton> rebirthBtn{"rebirthBtn"};
  Bound<Object> idleBtn{"idleBtn"};
};
REGISTER_LAYOUT(TrungSinh);

void TrungSinh::Bind(Binder& b) {
  b.Click("TrungSinhClicked", &TrungSinh::TrungSinhClicked);
  b.Handle("QuyTac", [](Widget&) { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_trung_sinh")); });
  button->pressed = [this] { OpenHeroList(); };
  button->removed = [this] { Choose(nullptr); };
  // A tap on the model opens the list only while no hero is chosen. A press on the slot opens it
  // in both cases, so that is the way to swap heroes.
  model->tapped.Add(this, [this] {
    if (!hero) OpenHeroList();
  });
}

void TrungSinh::OnCreate() {
  Watch(*this, CharacterUtil::Instance().changed, [this] {
    if (hero && !hero->CharUpdated()) Choose(nullptr);  // reborn, though the answer was lost on the line
  });
}

void TrungSinh::OpenHeroList() {
  std::vector<ItemPtr> raised = HeroesForRebirth();
  // The hero already in the slot is not offered again. If it was the only candidate, the alert
  // appears in place of the list.
  std::erase(raised, hero);
  if (raised.empty()) return ShowAlertPopup("", Text("msg_khong_co_thuyen_vien_phu_hop"));
  // The static cast has no check at run time: it relies on HeroesForRebirth returning nothing but
  // heroes.
  const auto picked = [this](ItemPtr one, PopSelectType) { Choose(std::static_pointer_cast<BaseCharacter>(one)); };
  ScreenManager::Instance()->PopUp(
      "SelectPopup",
      SelectPopupData{.title = {Text("ui_nhan_vat")}, .items = {raised}, .callback = IfAlive(this, picked)});
}

void TrungSinh::Choose(std::shared_ptr<BaseCharacter> chosen) {
  hero = std::move(chosen);
  button->Set(hero);
  // Without a hero the yield is empty, so the lines below need no case of their own: the preview
  // empties, gold is 0 and idleBtn shows. With 500 gold in the yield, rebirthBtn shows 500 and
  // idleBtn is hidden.
  const auto yield = hero ? CharacterUtil::ExtractCharacterData(*hero) : std::vector<GiftItem>();
  rewardObj->SetItems(yield);
  const int gold = NumberIn(yield, GiftItemType::Gold);
  if (gold > 0) rebirthBtn->Show({GiftItemType::Gold, 0, gold});
  rebirthBtn->GetObject().SetActive(gold > 0);
  idleBtn->SetActive(gold <= 0);
  // Until one is chosen, the shadow of the plainest sailor stands there.
  constexpr int kAnybody = 1;
  model->ShowHero(hero ? hero->charID : kAnybody, hero ? hero->star : 1);
  model->SetShadowed(!hero);
}

void TrungSinh::TrungSinhClicked() {
  if (!hero) return ShowAlertPopup("", Text("msg_ban_chua_chon_thuyen_vien!"));
  // The id is copied now, because hero is null by the time the celebration needs it:
  // Choose(nullptr) runs first, and the watcher in OnCreate may have cleared it even earlier.
  const auto reborn = [this, id = hero->charID](std::vector<GiftItem> refund) {
    Choose(nullptr);
    // The gifts wait until the celebration has ended. They are captured by value, as the parameter
    // is gone by then.
    const auto refunded = IfAlive(this, [refund] { ShowGiftPopup(refund); });
    Celebrate({.title = Text("ui_trung_sinh"), .heroId = id, .text = Text("furnace_reborn"), .ended = refunded});
  };
  FurnaceService::Instance().Rebirth(hero, IfAlive(this, reborn));
}
