/*
 * Shows one treasure as a row and passes presses on to TreasureService or to another screen.
 * SetData stores the treasure in item and redraws each part from it, so a row can be filled again
 * with another one. The handlers read item at the time of the press and so act on what the row
 * shows then. ShowDetails and ChooseWearer are virtual, which lets a derived row open something
 * else without new handlers.
 */
#include "features/inventory/treasures/AccessRowItem.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Touch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/inventory/treasures/TreasureWords.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryUtil.h"
#include "resources/ShortCut.h"
#include "ui/cells/AccessGridItem.h"
#include "ui/cells/WrapContentRowItem.h"

REGISTER_LAYOUT(AccessRowItem);

// The row of the screen with tabs: its wearer can be changed in one step.
class AccessoryItemUI : public AccessRowItem {
 public:
  void Bind(Binder& b) override {
    AccessRowItem::Bind(b);
    // The base row gives heroGrid no callback, so a press on the wearer's portrait opens the
    // choice only in this kind of row.
    heroGrid->callback = [this](GridItem&) { ChooseWearer(); };
  }

 protected:
  void ShowDetails() const override { OpenFeature("AccessoryInfoPopup", item); }
  void ChooseWearer() const override { TreasureService::Instance().ChooseAnyWearer(item); }
};
REGISTER_LAYOUT(AccessoryItemUI);

void AccessRowItem::Bind(Binder& b) {
  b.Click("UpLevelCallback", &AccessRowItem::UpLevelCallback);
  b.Handle("PlusCallback", [this](Widget&) { ChooseWearer(); });
  b.Handle("GoCallback", [this](Widget& button) {
    Touch::Rest(button);  // the next worn treasure moves up into this row
    TreasureService::Instance().TakeOff(item);
  });
  accessGrid->callback = [this](GridItem&) { ShowDetails(); };
}

void AccessRowItem::SetData(const TreasurePtr& data) {
  item = data;
  accessGrid->ShowAlone(item);
  // The row has its own label for the level, so the cell hides its copy. The cast gives null for a
  // cell of another kind, which is then left alone.
  if (auto* cell = dynamic_cast<AccessGridItem*>(accessGrid->CellAt(0))) cell->HideLevel();
  nameLabel->SetText(item->name);
  levelLabel->SetText(TreasureLevel(item->level));
  bonusLabel->SetText(TreasureStats(*item));

  const auto wearer = TreasureService::WearerOf(*item);
  heroGrid->ShowAlone(wearer);
  // Of these two buttons one shows at a time: plus without a wearer, Gobtn with one.
  plusItem->SetActive(!wearer);
  Gobtn->SetActive(wearer != nullptr);
  const bool isBond = wearer && wearer->HaveRelationshipWithAccessory(*item);
  // The link turns to -45 and gold only if the wearer has a bond with this treasure. Without a
  // wearer it is grey at 45, and a treasure that has no bonds at all hides it.
  linkObj->GetObject().angle = isBond ? -45 : 45;
  linkObj->color = Theme::GetColor(isBond ? "gold" : "grey");
  linkObj->GetObject().SetActive(!item->relationships.empty());
  bondLabel->SetText(TreasureBonds(*item, wearer.get()));
  // For an experience treasure the buttons are faint, and a press says why.
  const float alpha = AccessoryUtil::IsExpAccessory(item->accesID) ? 0.35f : 1;
  plusItem->alpha = upLevelBtn->alpha = alpha;
}

void AccessRowItem::ChooseWearer() const { TreasureService::Instance().ChooseWearer(item); }

void AccessRowItem::ShowDetails() const { OpenFeature("AccessoryDetailPopup", item); }

void AccessRowItem::UpLevelCallback() {
  if (AccessoryUtil::IsExpAccessory(item->accesID)) return ShowNoticePopup(Text("msg_ko_the_tang_cap_EXP"));
  OpenFeature("UpLevelAccessory", item);
}
