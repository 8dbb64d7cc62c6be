// The page of a guild's boss. Its data is an ObjectBoss.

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
  void Bind(Binder& b) override {
    b("avatar", avatar)("bossName", bossName)("descLb", descLb)("gridSkill", gridSkill)("gridGift", gridGift);
  }
  void OnSet(const ScreenData& data) override;

 private:
  Ref<UIBossSlot> avatar;
  Ref<Label> bossName, descLb;
  Ref<ScrollingText> gridSkill;
  Ref<RecycleList> gridGift;
};

REGISTER_LAYOUT(BossInfoPopup);

void BossInfoPopup::OnSet(const ScreenData& data) {
  const auto boss = data.ValueOf<ObjectBoss>();
  bossName->SetText(boss.name);
  descLb->SetText(boss.desc);
  avatar->ClearSlot();
  if (boss.boss_id > 0) avatar->ShowBoss(boss.boss_id);
  std::string skills;
  for (size_t i = 0; i < boss.listSkill.size(); ++i) {
    skills += fmt::format("{}{}. {}", i > 0 ? "\n" : "", i + 1, boss.listSkill[i]);
  }
  gridSkill->SetText(skills);
  gridGift->Fill(boss.listItems, [](GiftItemGrid& cell, const GiftItem& drop) { cell.SetData(drop); });
}
