// Enhancing with silver on the left; on the right the next form, or the attribute of a legend.

#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/equipment/tabs/EquipTab.h"
#include "features/equipment/widgets/EquipSlotUI.h"
#include "features/equipment/widgets/Materials.h"
#include "model/items/EquipItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"

// UpdateContent runs for a new piece and again when the shown one changes. It redraws the
// enhancing side each time and picks one of four views for the other side. The click handlers only
// send requests; the hammer moves when a refresh finds a higher level, not at the press.
class EquipCuongHoaUI : public EquipTab {
 public:
  void Bind(Binder& b) override;

 private:
  void UpdateContent(bool isSameItem) override;
  void ShowEnhancing();
  void ShowNextForm(const EquipItem& next);
  void Strike();
  void OnClickCompose() { EquipService::Instance().RequestComposeEquipment(*item); }
  void OnClickMaxCompose() { EquipService::Instance().RequestMaxComposeEquipment(*item); }
  void OnClickUpgrade();

  // The level at the last refresh, whichever piece that was.
  int shownLevel = 0;
  Bound<EquipSlotUI> oldEquip{"oldEquip"}, nextEquip{"nextEquip"};
  Bound<Label> lLevel{"lLevel"}, lComposeRqLevel{"lComposeRqLevel"}, lNextName{"lNextName"}, lRqLevel{"lRqLevel"};
  Bound<StatList> levelStats{"levelStats"}, formStats{"formStats"};
  Bound<PriceButton> BtnCompose{"BtnCompose"};
  Bound<Button> BtnMaxCompose{"BtnMaxCompose"}, BtnUpgrade{"BtnUpgrade"};
  Bound<CostRow> requireGrid{"requireGrid"};
  Bound<Object> hammer{"hammer"}, nextForm{"nextForm"}, lastForm{"lastForm"}, equipLegend{"equipLegend"};
  Bound<Object> rightMsgLabel{"rightMsgLabel"};
};
REGISTER_LAYOUT(EquipCuongHoaUI);

void EquipCuongHoaUI::Bind(Binder& b) {
  b.Click("OnClickCompose", &EquipCuongHoaUI::OnClickCompose);
  b.Click("OnClickMaxCompose", &EquipCuongHoaUI::OnClickMaxCompose);
  b.Click("OnClickUpgrade", &EquipCuongHoaUI::OnClickUpgrade);
}

void EquipCuongHoaUI::UpdateContent(bool isSameItem) {
  // The exchange stands first so that it also runs for another piece; behind isSameItem it would
  // be skipped and leave an old level to compare with. Going from 11 to 12 on the same piece
  // strikes, while choosing a piece of a higher level doesn't.
  if (std::exchange(shownLevel, item->level) < item->level && isSameItem) Strike();
  ShowEnhancing();

  const bool isLegend = item->IsLegend(), canReroll = BaseConfig::Instance().configFeatureGame.updateLegendItem != 0;
  // A legend gets no next form here, even if it has an upgradeItem. So exactly one of the four
  // objects below is active.
  const EquipItem* next = isLegend ? nullptr : item->upgradeItem;
  nextForm->SetActive(next);
  lastForm->SetActive(!isLegend && !next);
  rightMsgLabel->SetActive(isLegend && !canReroll);
  equipLegend->SetActive(isLegend && canReroll);
  if (next) ShowNextForm(*next);
  if (isLegend && canReroll) equipLegend->Get<EquipTab>()->Show(item);
}

void EquipCuongHoaUI::ShowEnhancing() {
  const BaseUser& user = BaseUser::Instance();
  // A piece stays at or below the player's level: at player level 30, a piece of 29 may rise and
  // one of 30 may not.
  const bool isFixed = !CanBeEnhanced(*item), mayRise = !isFixed && item->level < user.level;
  const bool canPay = user.silver >= item->silverRequire, isTop = item->level >= BaseConfig::Instance().MaxLevelUser();
  oldEquip->SetContent(item.get());
  oldEquip->ShowAmuletAnimation(nullptr);
  lLevel->SetText(fmt::format("{} {}", Text("ui_cap"), item->level));
  // Where the piece can't rise, both values are the same and no gain is promised.
  levelStats->Show({MainStat(*item, item->GetValue(item->level + (mayRise ? 1 : 0)))});
  lComposeRqLevel->SetStyle(Theme::GetText(isTop && !isFixed ? "green" : "red"));
  // The first reason that applies is shown, so the order counts: a piece at the top level would
  // otherwise ask for a captain of a level above the top. The text is empty when nothing stands in
  // the way.
  lComposeRqLevel->SetText(isFixed    ? Text("ui_khong_the_tang")
                           : isTop    ? Text("gear_top_level")
                           : !mayRise ? Text("gear_needs_captain", item->level + 1)
                           : !canPay  ? Text("equip_notenoughsilver")
                                      : "");
  BtnCompose->Show({GiftItemType::Silver, 0, item->silverRequire});
  BtnCompose->GetButton().SetInteractable(mayRise && canPay);
  BtnMaxCompose->SetInteractable(mayRise && canPay);
}

// Missing materials leave the button on: its press says so.
void EquipCuongHoaUI::ShowNextForm(const EquipItem& next) {
  // The upgrade is played through on a copy, so the preview leaves the player's piece as it is.
  EquipItem evolved = *item;
  evolved.UpgradeEquip(next);
  nextEquip->SetContent(&evolved);
  nextEquip->ShowAmuletAnimation(nullptr);
  lNextName->SetText(next.name);
  formStats->Show({MainStat(*item, evolved.GetValue())});
  lRqLevel->SetText(LevelNeeded(*item, next.requireLevel));
  ShowMaterials(*requireGrid, next.requireObject);
  BtnUpgrade->SetInteractable(item->level >= next.requireLevel);
  // Must come after ShowMaterials, which fills the row that IsMet judges. The shine needs both
  // level and materials, the button only the level.
  SetShining(BtnUpgrade->GetObject(), BtnUpgrade->IsInteractable() && requireGrid->IsMet());
}

void EquipCuongHoaUI::Strike() {
  constexpr float kAtRest = -12, kOnItem = 52;  // degrees
  // Levels can rise faster than the hammer swings; a swing still running would pull against the
  // new one.
  StopTweens(*hammer);
  // The burst waits for the blow to land. The way back is slower, 0.35 against 0.08.
  RotateTo(*hammer, kOnItem, 0.08f).By(Ease::InQuad).Then([this] {
    Burst(oldEquip->GetObject());
    RotateTo(*hammer, kAtRest, 0.35f).By(Ease::OutBack);
  });
}

void EquipCuongHoaUI::OnClickUpgrade() {
  if (!requireGrid->IsMet()) return ShowAlertPopup("", Text("equip_notenoughmaterial"));
  EquipService::Instance().RequestUpgradeEquipment(*item, IfAlive(this, Celebration(item, "gear_evolved")));
}
