// Feeds treasures that nobody wears to one treasure. It opens with that one, a std::shared_ptr<AccessoryItem>.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/NumberText.h"
#include "core/ScreenController.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/treasures/TreasureService.h"
#include "features/inventory/treasures/TreasureStand.h"
#include "features/inventory/treasures/TreasureWords.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/BaseConfig.h"
#include "ui/cells/Picks.h"
#include "ui/cells/ShowItems.h"
#include "ui/effects/Motion.h"
#include "ui/growth/ExpBar.h"
#include "ui/growth/StatList.h"

// The picks in mergeAccessories feed everything shown: MergeAccExp sums them, LevelAfterFeeding
// turns the sum into a level, and ShowPreview draws both. A click hands the picks to
// TreasureService, and ShowGain plays once the reply has changed the item.
class UpLevelAccessory : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 protected:
  // Picks writes its numbers into accessoryNum of the shared treasures, so they would stay marked
  // after the screen closes.
  void OnDisable() override { mergeAccessories.Clear(); }

 private:
  void Reload();
  void SelectAccessory(const TreasurePtr& pressed);
  void ShowPreview();
  void ShowStats(int fromLevel, int toLevel);
  int MergeAccExp() const;
  int LevelAfterFeeding() const;
  bool ReachesTop() const;
  void UpLevelClicked();
  void ShowGain(int levelBefore, int exp);

  TreasurePtr item;
  Picks<AccessoryItem, &AccessoryItem::accessoryNum> mergeAccessories;
  Bound<TreasureStand> stand{"stand"};
  Bound<Label> accName{"accName"}, currentLevel{"currentLevel"}, nextLevel{"nextLevel"}, ExpPlusTxt{"ExpPlusTxt"};
  Bound<Label> valueAdd{"valueAdd"};
  Bound<ExpBar> levelProgress{"levelProgress"};
  Bound<StatList> accAttGrid{"accAttGrid"};
  Bound<RecycleList> wrapContent{"wrapContent"};
  Bound<Object> upLevelBtn{"upLevelBtn"}, levelArrow{"levelArrow"};
};
REGISTER_LAYOUT(UpLevelAccessory);

void UpLevelAccessory::Bind(Binder& b) {
  b.Click("UpLevelClicked", &UpLevelAccessory::UpLevelClicked);
  // Reload leaves out the preview while the bar flows, so it has to run again when the bar reports
  // its gain.
  levelProgress->gained.Add(this, [this] { Reload(); });
}

void UpLevelAccessory::OnSet(const ScreenData& data) {
  item = data.ValueOf<TreasurePtr>();
  // Without a treasure nothing is watched either, since Reload reads item without a check.
  if (!item) return;
  Watch(*this, AccessoryUtil::Instance().changed, [this] { Reload(); });
  stand->Show(*item);
  accName->SetText(item->name);
  Reload();
  wrapContent->Reset();
}

void UpLevelAccessory::Reload() {
  auto offered = AccessoryUtil::Instance().GetAccessUnUse().ConvertType<AccessoryItem>();
  // A treasure that nobody wears is itself among the unused ones, and it mustn't be offered as its
  // own food.
  std::erase_if(offered, [this](const TreasurePtr& one) { return one->uAccesID == item->uAccesID; });
  // Drops picks that are no longer on offer, such as food just eaten or a treasure that a hero has
  // put on since.
  mergeAccessories.KeepOnly(offered);
  ShowItems(*wrapContent, offered,
            [this](GridItem& cell) { SelectAccessory(std::static_pointer_cast<AccessoryItem>(cell.gridItem())); });
  if (!levelProgress->IsFlowing()) ShowPreview();
}

void UpLevelAccessory::SelectAccessory(const TreasurePtr& pressed) {
  levelProgress->Skip();
  // Only adding is refused at the top; a treasure already picked can still be dropped. The check
  // looks at the picks before this one, so the last pick may overshoot.
  if (!mergeAccessories.Has(pressed) && ReachesTop())
    return ShowNoticePopup(Text("msg_bao_vat_da_dat_gioi_han_cap_do"));
  mergeAccessories.Toggle(pressed);
  wrapContent->Refresh();
  ShowPreview();
}

int UpLevelAccessory::MergeAccExp() const {
  int exp = 0;
  // The sum stops at the limit of int instead of overflowing.
  for (const TreasurePtr& one : mergeAccessories.All()) exp = AddClamped(exp, one->ExpAsFood());
  return exp;
}

int UpLevelAccessory::LevelAfterFeeding() const {
  // Levels are asked one higher than they are stored, as with LevelToExp in ShowPreview, and the
  // answer is brought back by one. An item at level 4 asks from 5, and an answer of 7 means level
  // 6.
  return AccessoryUtil::ExpToLevel(*item, AddClamped(item->curExpLevel, MergeAccExp()), item->level + 1) - 1;
}

bool UpLevelAccessory::ReachesTop() const { return LevelAfterFeeding() >= BaseConfig::Instance().MaxLevelAccessory(); }

void UpLevelAccessory::ShowPreview() {
  const int exp = MergeAccExp();
  levelProgress->Show(item->level, item->curExpLevel,
                      [this](int level) { return AccessoryUtil::LevelToExp(*item, level + 1); });
  levelProgress->Preview(exp);
  // Without picks, ReachesTop speaks of the treasure itself, so the text says either that it is at
  // its top or that food is to be chosen.
  ExpPlusTxt->SetText(exp > 0 ? Text("treasure_feeds", Grouped(exp))
                              : Text(ReachesTop() ? "msg_bao_vat_da_dat_cap_cao_nhat." : "treasure_choose_food"));
  SetShining(*upLevelBtn, exp > 0);
  ShowStats(item->level, LevelAfterFeeding());
}

// Serves both the preview and the gain. When both levels are equal, the next level and the arrow
// are hidden.
void UpLevelAccessory::ShowStats(int fromLevel, int toLevel) {
  const bool isTop = toLevel >= BaseConfig::Instance().MaxLevelAccessory();
  currentLevel->SetText(TreasureLevel(fromLevel));
  nextLevel->SetText(isTop ? fmt::format("[FF7676FF]{}[-]", TreasureLevel(toLevel)) : TreasureLevel(toLevel));
  nextLevel->GetObject().SetActive(toLevel > fromLevel);
  levelArrow->SetActive(toLevel > fromLevel);

  std::vector<StatChange> stats;
  std::vector<std::string> steps;
  for (const ItemValue& value : item->values) {
    // A stat is its base value plus the gain for the level: a base of 10 with a gain of 6 at level
    // 3 shows 16.
    const auto at = [&](int level) { return value.value + AccessoryUtil::AttributeUpLevelAccessory(level, value); };
    stats.push_back({ItemValue::GetNameByType(value.type), at(fromLevel), at(toLevel), value.IsPercent() ? "%" : ""});
    // The gain per level is measured between levels 0 and 1, whatever level the treasure has. It
    // reads the entry just pushed, so it must stay ahead of the move below.
    steps.push_back(stats.back().name + " " + Text("msg_1_cap", NumberText(at(1) - at(0)), stats.back().unit));
  }
  accAttGrid->Show(std::move(stats));
  valueAdd->SetText(fmt::format("{}", fmt::join(steps, "\n")));
}

void UpLevelAccessory::UpLevelClicked() {
  if (mergeAccessories.IsEmpty()) return ShowNoticePopup(Text("msg_can_chon_bao_vat_nguyen_lieu_truoc"));
  // Level and experience are taken now, because when the reply has been handled the item has its
  // new level and the food is gone from the collection.
  const auto show = [this, level = item->level, exp = MergeAccExp()] { ShowGain(level, exp); };
  TreasureService::Instance().UpLevel(item, mergeAccessories.All(), IfAlive(this, show));
}

void UpLevelAccessory::ShowGain(int levelBefore, int exp) {
  mergeAccessories.Clear();
  levelProgress->Gain(exp);
  // The item already has its new level here, so the old one comes from the caller. The stats must
  // be filled before CountUp can run them.
  ShowStats(levelBefore, item->level);
  accAttGrid->CountUp();
  Burst(stand->Jewel(), item->accessoryColor(), 200);
  Pulse(stand->Jewel(), 1.3f, 0.4f);
  Audio::Play("upgrade");
  ShowNoticePopup(fmt::format("{} {} {}", Text("msg_tang_cap_bao_vat"), item->name, Text("msg_thanh_cong")));
}
