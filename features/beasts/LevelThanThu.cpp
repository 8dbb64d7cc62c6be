// Feeds the active beast. Food is first put on plates, which previews the level; it leaves the bag when it is fed.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/beasts/BeastMoments.h"
#include "features/beasts/BeastRules.h"
#include "features/beasts/BeastService.h"
#include "features/beasts/BeastStand.h"
#include "features/beasts/BeastTab.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/ExpBar.h"
#include "ui/growth/Pedestal.h"
#include "ui/popups/LuyenHoaSliderScene.h"
#include "ui/popups/SelectPopup.h"

namespace {

using Food = std::shared_ptr<OtherItem>;  // a copy of a stack of the bag, with a quantity of its own

Food Portion(const OtherItem& stack, int count) {
  const auto portion = std::make_shared<OtherItem>(stack);
  portion->quantity = count;
  return portion;
}

// Clamped, so that a large stack of rich food cannot overflow the int.
int ExpOf(const Food& food) { return TimesClamped(food->expGodPet, food->quantity); }

}  // namespace

// One plate, which holds a portion or null. It only reports taps through its signals; LevelThanThu
// decides what is served and must refresh the preview after each change.
class ThanThuFoodButton : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("OpenItemList", [this](Widget&) { pressed(); }).Handle("DeleteItem", [this](Widget&) { removed(); });
  }

  void SetData(Food item) {
    // Set before the check, so that a cleared plate no longer counts in Meal().
    data = std::move(item);
    itemWidget->SetActive(data != nullptr);
    if (!data) return;
    itemTexture->SetData({GiftItemType::Item, data->itemId, data->quantity});
    numberLabel->SetText("x" + Grouped(data->quantity));
    expLabel->SetText(Text("training_exp", Grouped(ExpOf(data))));
    PopIn(*itemWidget);
  }

  Food data;
  Signal<> pressed, removed;

 private:
  Bound<Object> itemWidget{"itemWidget"};
  Bound<RecruitGiftItem> itemTexture{"itemTexture"};
  Bound<Label> numberLabel{"numberLabel"}, expLabel{"expLabel"};
};
REGISTER_LAYOUT(ThanThuFoodButton);

// The plates are the only place where the meal is kept. Meal, FreeFood and ExpAfterMeal work it
// out from them at each call, so after a change to a plate UpdateExpAndLevel is enough to bring
// level, bar and stats into line.
class LevelThanThu : public BeastTab {
 public:
  void Bind(Binder& b) override;

 private:
  void ShowData() override;
  void UpdateExpAndLevel();
  void ShowStatsAt(int level);
  std::vector<Food> Meal() const;
  std::vector<Food> FreeFood() const;
  int ExpAfterMeal() const;

  void OpenItemList(ThanThuFoodButton& plate);
  void Serve(ThanThuFoodButton& plate, Food food);
  void QuickAddItem();
  void FeedThanThu();
  void CallFeedThanThu();
  // Goes by experience, as the previewed level does, so the two cannot disagree.
  bool IsGrown() const { return BeastLevelAt(beast.curr_exp) >= HighestBeastLevel(); }
  void ShowEaten(const GodPet& before);

  std::vector<Ref<ThanThuFoodButton>> buttons;
  Bound<BeastStand> thanThuSlot{"thanThuSlot"};
  Bound<StatList> stats{"stats"}, growth{"growth"};
  Bound<ExpBar> levelProgress{"levelProgress"};
  Bound<Label> levelLabel{"levelLabel"}, expLabel{"expLabel"};
  Bound<Object> plates{"plates"}, topLb{"topLb"};
  Bound<Button> quickBtn{"quickBtn"}, feedBtn{"feedBtn"};
};
REGISTER_LAYOUT(LevelThanThu);

void LevelThanThu::Bind(Binder& b) {
  b.Click("QuickAddItem", &LevelThanThu::QuickAddItem).Click("FeedThanThu", &LevelThanThu::FeedThanThu);
  // Each child of `plates` has to be a plate. Their order in the layout is the order in which
  // QuickAddItem fills them.
  for (const auto& child : plates->Children()) {
    ThanThuFoodButton* plate = child->Get<ThanThuFoodButton>();
    plate->pressed.Add(this, [this, plate] { OpenItemList(*plate); });
    plate->removed.Add(this, [this, plate] { Serve(*plate, nullptr); });
    buttons.push_back(plate);
  }
}

void LevelThanThu::ShowData() {
  thanThuSlot->Show(beast);
  // Each redraw clears the meal, because the bag may no longer hold what the portions were copied
  // from.
  for (const auto& plate : buttons) plate->SetData(nullptr);
  plates->SetActive(!IsGrown());
  topLb->SetActive(IsGrown());
  quickBtn->SetStyle(IsGrown() ? "grey" : "blue");
  feedBtn->SetStyle(IsGrown() ? "grey" : "green");
  // A bar that is still flowing is left to finish, since showing it anew would cut the movement
  // short.
  if (!levelProgress->IsFlowing()) {
    const int exp = beast.curr_exp, level = BeastLevelAt(exp);
    // The bar counts within a level, so it takes the experience past the level's start and a
    // function that gives the width of any level.
    levelProgress->Show(level, exp - BeastExpAt(level), [](int at) { return BeastExpAt(at + 1) - BeastExpAt(at); });
  }
  UpdateExpAndLevel();
}

void LevelThanThu::UpdateExpAndLevel() {
  const int exp = ExpAfterMeal(), added = exp - beast.curr_exp;
  const int level = BeastLevelAt(exp), next = BeastExpAt(level + 1);
  levelLabel->SetText(Text("ui_cap_ngan", level));
  // `exp - added` is the experience without the meal, so green means that the meal brings at least
  // one level.
  levelLabel->color = Theme::GetColor(level > BeastLevelAt(exp - added) ? "green_light" : "white");
  // Held at `next`, so that the first number cannot exceed the second when the level has stopped
  // rising.
  expLabel->SetText(Grouped(std::min(exp, next)) + "/" + Grouped(next));
  // An empty meal sets the preview back to 0, but not while the bar flows.
  if (added > 0 || !levelProgress->IsFlowing()) levelProgress->Preview(added);
  SetShining(feedBtn->GetObject(), added > 0);
  ShowStatsAt(level);
}

// A meal that brings a level shows what that would raise, which few stats have the room for.
void LevelThanThu::ShowStatsAt(int level) {
  std::vector<StatChange> rising;
  // A meal that stays below the next level leaves `rising` empty, and then the plain stats remain
  // in sight. The two lists are never shown together.
  if (level > beast.level) rising = BeastGrowth(beast.attribute, BeastAttributeAt(beast, level));
  stats->GetObject().SetActive(rising.empty());
  growth->GetObject().SetActive(!rising.empty());
  stats->Show(BeastStats(beast.attribute));
  growth->Show(std::move(rising));
}

std::vector<Food> LevelThanThu::Meal() const {
  std::vector<Food> meal;
  for (const auto& plate : buttons) {
    if (plate->data) meal.push_back(plate->data);
  }
  return meal;
}

// What the bag holds beyond that which lies on the plates.
std::vector<Food> LevelThanThu::FreeFood() const {
  const std::vector<Food> meal = Meal();
  std::vector<Food> free;
  for (const ItemPtr& thing : BaseUser::Instance().bag.items) {
    const auto* stack = dynamic_cast<const OtherItem*>(thing.get());
    if (!stack || stack->expGodPet <= 0) continue;
    // A stack of 12 with 10 on a plate has 2 left, and one that is served in full drops out.
    // Matching by uItemId keeps two stacks of the same item apart.
    int left = stack->quantity;
    for (const Food& served : meal) left -= served->uItemId == stack->uItemId ? served->quantity : 0;
    if (left > 0) free.push_back(Portion(*stack, left));
  }
  return free;
}

int LevelThanThu::ExpAfterMeal() const {
  int exp = beast.curr_exp;
  for (const Food& food : Meal()) exp = AddClamped(exp, ExpOf(food));
  return exp;
}

void LevelThanThu::OpenItemList(ThanThuFoodButton& plate) {
  // A filled plate must be cleared before it can take something else.
  if (plate.data) return;
  const std::vector<Food> free = FreeFood();
  if (free.empty()) return ShowAlertPopup("", Text("msg_ko_co_vat_lieu_phu_hop"));
  // What is picked is a portion made by FreeFood, hence the static cast, and its quantity is what
  // may still be served. IfAlive guards both steps, since `plate` refers to a widget of this page.
  const auto picked = [this, &plate](const ItemPtr& thing, PopSelectType) {
    const Food stack = std::static_pointer_cast<OtherItem>(thing);
    ChooseCount(stack, IfAlive(this, [this, &plate, stack](bool finish, int count) {
                  if (finish) Serve(plate, Portion(*stack, count));
                }));
  };
  ScreenManager::Instance()->PopUp("SelectPopup", SelectPopupData{.title = {Text("ui_vat_lieu")},
                                                                  .items = {{free.begin(), free.end()}},
                                                                  .callback = IfAlive(this, picked)});
}

void LevelThanThu::Serve(ThanThuFoodButton& plate, Food food) {
  plate.SetData(std::move(food));
  UpdateExpAndLevel();
}

void LevelThanThu::QuickAddItem() {
  if (IsGrown()) return ShowNoticePopup(Text("msg_than_thu_da_dat_cap_toi_da"));
  // With food on the plates and none left in the bag, the tap passes without a notice.
  if (Meal().empty() && FreeFood().empty()) return ShowNoticePopup(Text("msg_ko_co_vat_lieu_phu_hop"));
  for (const auto& plate : buttons) {
    // Asked anew for each plate, because serving one uses up food. An empty plate takes the whole
    // of the first free stack: with 2 left over from 12, it gets 2.
    const std::vector<Food> free = FreeFood();
    if (!plate->data && !free.empty()) Serve(*plate, free.front());
  }
}

void LevelThanThu::FeedThanThu() {
  if (IsGrown()) return ShowAlertPopup("", Text("msg_than_thu_da_dat_cap_toi_da"));
  if (Meal().empty()) return ShowAlertPopup("", Text("msg_chua_chon_nguyen_lieu"));
  // The level is compared, not the surplus, so a meal that just reaches the highest level is asked
  // about too.
  if (BeastLevelAt(ExpAfterMeal()) < HighestBeastLevel()) return CallFeedThanThu();
  Confirm(Text("msg_diem_kinh_nghiem_thua_tiep_tuc"), IfAlive(this, [this] { CallFeedThanThu(); }));
}

void LevelThanThu::CallFeedThanThu() {
  // `before` is copied now, because the redraw on `changed` overwrites `beast` before this
  // callback runs.
  BeastService::Instance().Feed(beast.godpet_uid, Meal(), IfAlive(this, [this, before = beast] { ShowEaten(before); }));
}

void LevelThanThu::ShowEaten(const GodPet& before) {
  constexpr float kChewing = 0.9f;
  const GodPet* after = Subject();
  if (!after) return;
  thanThuSlot->Model().Play("Eat");
  levelProgress->Gain(after->curr_exp - before.curr_exp);
  if (after->level == before.level) return;
  // Both beasts are captured as copies: `after` points into records that another answer may
  // replace during the wait.
  After(kChewing,
        [before, after = *after] { CelebrateGrowth(Text("ui_cap_ngan", after.level), "beast_grown", before, after); });
}
