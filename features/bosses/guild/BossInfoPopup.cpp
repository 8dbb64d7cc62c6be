// The page of a guild's boss. Its data is an ObjectBoss.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/GuildScreen.h"
#include "model/rivals/ObjectBoss.h"
#include "ui/UIBossSlot.h"
#include "ui/cells/GiftCells.h"
#include "ui/scroll/ScrollingText.h"

class BossInfoPopup : public GuildScreen {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  Bound<UIBossSlot> avatar{"avatar"};
  Bound<Label> bossName{"bossName"}, descLb{"descLb"};
  Bound<ScrollingText> gridSkill{"gridSkill"};
  Bound<RecycleList> gridGift{"gridGift"};
};

REGISTER_LAYOUT(BossInfoPopup);

void BossInfoPopup::OnSet(const ScreenData& data) {
  // A copy, so the page shows the boss as it was when opened and doesn't follow later wounds.
  const auto boss = data.ValueOf<ObjectBoss>();
  bossName->SetText(boss.name);
  descLb->SetText(boss.desc);
  // Emptied first, so that a boss without a positive id leaves no earlier figure in the slot.
  avatar->ClearSlot();
  if (boss.boss_id > 0) avatar->ShowBoss(boss.boss_id);
  std::string skills;
  // The line break goes before each skill but the first, so none trails at the end. Skills "A" and
  // "B" become "1. A" and, on the next line, "2. B".
  for (size_t i = 0; i < boss.listSkill.size(); ++i) {
    skills += fmt::format("{}{}. {}", i > 0 ? "\n" : "", i + 1, boss.listSkill[i]);
  }
  gridSkill->SetText(skills);
  gridGift->Fill(boss.listItems, [](GiftItemGrid& cell, const GiftItem& drop) { cell.SetData(drop); });
}
