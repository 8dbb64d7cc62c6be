// One kind of the guild's bosses, each in its den. The tab that is named "NormalUI" has the normal ones.

#include "combat/rules/records/RecModel.h"
#include "combat/screens/MakeCombatSceneData.h"
#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/bosses/guild/BossGuildService.h"
#include "model/guild/GuildUtil.h"
#include "ui/UIBossSlot.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"

namespace {

using Boss = std::shared_ptr<ObjectBoss>;

BossGuildService& Service() { return BossGuildService::Instance(); }

// Opens the preparation of a fight with two callbacks. The first, agreed, takes a turn through
// BeginFight. The second, made, looks for a match in RecModel: without one it reads the lists
// again, with one it adds the battle screen, whose own callback reads them again too.
void Fight(const Boss& boss) {
  // Holding the shared pointer keeps the boss alive even if RemoveCache empties the lists
  // meanwhile.
  const auto agreed = InSession([boss] { Service().BeginFight(*boss); });
  const auto made = InSession([](ScreenController&) {
    if (!RecModel::Instance().Match()) return Service().UpdateData();  // a refusal means that the list is out of date
    ScreenManager::Instance()->AddScreen("BossCombatScene", {}, {},
                                         InSession([](ScreenController&) { Service().UpdateData(); }));
  });
  ScreenManager::Instance()->PopUp("MakeCombatScene", MakeCombatSceneData{.bossObj = boss, .agreed = agreed}, {}, made);
}

// One den in the grid. A cell can be given another boss later, so SetData sets all that depends on
// the boss anew, while _data and shownHp remember what was shown before.
class BossGuildItem : public Component {
 public:
  void Bind(Binder& b) override {
    b.Click("OnClickItem", &BossGuildItem::OnClickItem);
    // Passes the boss itself and not the pointer, since the popups read their data with
    // ValueOf<ObjectBoss>.
    b.Handle("OnClickBtnInfo", [this](Widget&) { ScreenManager::Instance()->PopUp("BossInfoPopup", *_data); });
    b.Handle("OnClickBtnTop", [this](Widget&) { ScreenManager::Instance()->PopUp("TopFightBossPopup", *_data); });
  }

  void SetData(const Boss& boss, bool hasTurns) {
    // These two exclude each other: a beaten boss is open, one for sale is closed. A closed normal
    // boss is neither of them.
    const bool isBeaten = boss->open && boss->hp_boss < 1,
               isForSale = !boss->open && boss->type_team == ObjectBoss::kVip;
    ShowDen(boss);
    ground->SetSprite(boss->CanBeFought() ? "row" : "row_read");
    nameBoss->SetText(boss->name);
    // Without a guild the level counts as not reached.
    const bool hasLevel = GuildUtil::Guild() && GuildUtil::Guild()->level >= boss->level_guild;
    const std::string level = fmt::format("{} {}", Text("ui_bang_cap"), boss->level_guild);
    lvGuild->SetText(boss->open ? level : GreenOrRed(hasLevel, level));
    if (isForSale) notify->SetText(Text("msg_mo_can_vang", Service().bossGuild.coin_open_vipboss));
    else notify->SetText(boss->OwnDame() > 0 ? Text("boss_own_damage", Grouped(boss->OwnDame())) : "");
    // hp_boss is a percentage, hence the whole of 100. A closed boss gets an empty bar whatever
    // its hp_boss says.
    hpBar->SetShare(boss->open ? boss->hp_boss : 0, 100);
    if (boss->CanBeFought()) status->SetText(fmt::format("HP BOSS: {}%", boss->hp_boss));
    else status->SetText(Text(isBeaten ? "ui_hoan_thanh" : "ui_chua_mo"));

    const bool isReady = boss->CanBeFought() && hasTurns;
    btnTop->SetInteractable(boss->open);
    done->SetActive(isBeaten);
    btn->GetObject().SetActive(!isBeaten);
    // A boss for sale is purple only if the guild's level suffices: with level_guild 5, a guild of
    // level 4 doesn't get the purple button.
    btn->SetStyle(isForSale && hasLevel ? "purple" : isReady ? "red" : "grey");
    btn->SetText(Text(isForSale ? "boss_summon" : "boss_attack"));
    SetShining(btn->GetObject(), isReady);
  }

 private:
  void ShowDen(const Boss& boss) {
    constexpr Color kInTheDark{0.34f, 0.36f, 0.46f, 1};
    // A wound is played only when the same boss has lost health. If the cell showed 60 and its
    // boss now has 45, it plays "Hurt"; if another boss with 45 moves into the cell, ShowBoss runs
    // instead. Comparing pointers is enough, because a reload keeps the object of a known boss.
    const int hpBefore = std::exchange(shownHp, boss->hp_boss);
    if (std::exchange(_data, boss) != boss) avatar->ShowBoss(boss->boss_id);
    else if (boss->hp_boss < hpBefore) avatar->Play("Hurt");
    avatar->color = boss->CanBeFought() ? Color() : kInTheDark;
    // Speed 0 freezes the figure of a beaten boss.
    avatar->speed = boss->open && boss->hp_boss < 1 ? 0 : 1;
    border->SetSprite(boss->type_team == ObjectBoss::kNormal ? "lair_den" : "lair_den_gold");
    locked->SetActive(!boss->open);
  }

  // The cases go from most to least usable: a boss that can be fought starts a fight, one that is
  // open but can't be fought does nothing, a closed normal boss gives a notice, and what remains
  // is a closed VIP boss, offered for gold.
  void OnClickItem() {
    if (_data->CanBeFought()) return Fight(_data);
    if (_data->open) return;
    if (_data->type_team != ObjectBoss::kVip) return ShowNoticePopup(Text("not_open_boss"));
    // The reply may come after the cell is gone. The thunder is heard all the same, but the
    // effects on the cell need self to be alive.
    const auto opened = [self = Ref(this)] {
      Audio::Play("thunder");
      if (!self) return;
      Burst(self->border->GetObject());
      self->avatar->Play("Attack2");
    };
    // A finger that taps on after its yes begins no fight.
    constexpr float kAboveTheDens = 300;
    // The id is taken now, since the cell may show another boss by the time the player says yes.
    ConfirmPrice(
        &Service(), Text("msg_open_boss", Service().bossGuild.coin_open_vipboss, _data->name),
        [] { return Price{.gold = Service().bossGuild.coin_open_vipboss}; },
        [id = _data->boss_id, opened] { Service().OpenVipBoss(id, opened); }, {}, kAboveTheDens);
  }

  Boss _data;
  // Kept apart from _data because a push changes the boss object in place: by the time the cell is
  // redrawn, _data->hp_boss already holds the new value.
  int shownHp = 0;
  Bound<Image> ground{"ground"}, border{"border"};
  Bound<UIBossSlot> avatar{"avatar"};
  Bound<Object> locked{"locked"}, done{"done"};
  Bound<ProgressBar> hpBar{"hpBar"};
  Bound<Label> nameBoss{"nameBoss"}, lvGuild{"lvGuild"}, notify{"notify"}, status{"status"};
  Bound<Button> btn{"btn"}, btnInfo{"btnInfo"}, btnTop{"btnTop"};
};

class BossGuildTab : public Component {
 protected:
  void OnStart() override {
    Watch(*this, Service().changed, [this] { ReLoadData(); });
    ReLoadData();
  }

 private:
  void ReLoadData() {
    // Before the first reply the lists are empty and the turns are 0, which would look like real
    // data.
    if (!Service().firstUpdateBoss) return;
    const BossGuildModel& model = Service().bossGuild;
    const bool isNormal = GetObject().name == "NormalUI";
    const int turns = isNormal ? model.turn_fight_in_day : model.turn_fight_vip_in_day;
    const BossGuildModel::Bosses& bosses = isNormal ? model.bossNormal : model.bossVip;
    qtyTurn->SetText(std::to_string(turns));
    grid->Fill(bosses, [turns](BossGuildItem& cell, const Boss& boss) { cell.SetData(boss, turns > 0); });

    if (bosses.empty()) return;
    // The big picture shows the first boss in the order of pos that can still be fought. If there
    // is none, it shows the first of the list, darkened.
    const auto living = std::ranges::find_if(bosses, &ObjectBoss::CanBeFought);
    const int id = (living != bosses.end() ? *living : bosses.front())->boss_id;
    // changed fires at every wound, so the figure is loaded again only when the id differs.
    if (std::exchange(nextId, id) != id) nextBoss->ShowBoss(id);
    nextBoss->color = living != bosses.end() ? Color() : Color{0.1f, 0.1f, 0.2f, 1};
  }

  int nextId = 0;
  Bound<Label> qtyTurn{"qtyTurn"};
  Bound<RecycleList> grid{"grid"};
  Bound<UIBossSlot> nextBoss{"nextBoss"};
};

}  // namespace

REGISTER_LAYOUT(BossGuildItem);
REGISTER_LAYOUT(BossGuildTab);
