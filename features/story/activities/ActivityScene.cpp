/*
 * Lists the activities and opens the chosen one. Opening the screen asks the service's feed for
 * the data; a failed load closes the screen, a good one fills the list with one row per activity.
 * Later changes of the feed fill it again through the same `ShowActivities`. A row works out from
 * the player's level and the current day whether it can be entered, and hands its gates on to the
 * gate scene or the sea battle.
 */
#include "features/story/activities/ActivityScene.h"

#include "engine/files/Files.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/story/activities/ActivityService.h"
#include "features/story/gates/GateSceneData.h"
#include "features/tutorial/TutoManager.h"
#include "resources/Popups.h"
#include "resources/ResourceFiles.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/RewardRow.h"
#include "ui/scroll/ScrollingText.h"

namespace {

// Heights of the description: lower when it stands alone, higher when the line about level or days
// needs room beneath it.
constexpr float kDescAlone = -66, kDescAboveDays = -52;

// Gives the reason to show beneath the description. A missing level goes before the days, because
// waiting for the right day would not help. The days are listed even while the activity is open;
// an empty text means that it opens daily and the level is reached.
std::string WhenOpen(const ActivityItem& item) {
  if (item.IsAboveLevel()) return Text("equip_notenoughlevel_activity", item.level_user);
  if (item.IsOpenEveryDay()) return {};
  std::string days;
  for (const int day : item.open_day) {
    // Vietnamese weekday names count Monday as the second day, so day 2, Tuesday, takes
    // `ui_thu_3`. Sunday has no number and needs its own text. The sum is done in 64 bits so that
    // no day value can overflow.
    days += (days.empty() ? "" : ", ") + Text(day == 0 ? "ui_sunday" : fmt::format("ui_thu_{}", int64_t{day} + 1));
  }
  return Text("ui_open_on_days", days);
}

class ActivityGridItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("OnActivityClicked", &ActivityGridItem::OnActivityClicked); }

  // Rows are recycled, so both outcomes of each condition must be set here, or the look of the
  // previous activity would remain.
  void SetData(const ActivityItem& shown) {
    item = shown;
    const std::string banner = ResourceFiles::Path(fmt::format("d/{}.png", item.itemId));
    const bool hasBanner = Files::Exists(banner), isOpen = item.CanOpen();
    if (hasBanner) texture->Show(banner);
    else texture->Clear();
    texture->color = isOpen ? Color{} : Color::FromHex("808080");  // the name in it stays legible
    nameLabel->SetText(hasBanner ? "" : item.name);
    descLb->SetText(item.desc);
    const std::string when = WhenOpen(item);
    dayOpenLb->SetText(when);
    descLb->GetObject().position.y = when.empty() ? kDescAlone : kDescAboveDays;
    lock->SetActive(!isOpen);
    button->SetInteractable(isOpen);

    std::vector<GiftItem> drops;
    // An empty list has no element to index, so it shows an empty prize row.
    if (!item.items.empty()) drops = item.items[static_cast<size_t>(GetLastOpenGate(item.items))]->drop_items;
    prizes->Show(drops);
  }

 private:
  void OnActivityClicked() {
    // Checked again at the tap, since the day may have changed after the row was drawn.
    if (!item.CanOpen()) return;
    OpenFeature(item.itemId == kSeaBattleActivity ? "DaiHaiChienScene" : "GateScene",
                GateSceneData{item.name, item.items});
  }

  ActivityItem item;
  Bound<Picture> texture{"texture"};
  Bound<Label> nameLabel{"NameLabel"}, dayOpenLb{"dayOpenLb"};
  Bound<ScrollingText> descLb{"descLb"};
  Bound<Object> lock{"lock"};
  Bound<RewardRow> prizes{"prizes"};
  Bound<Button> button{"button"};
};

}  // namespace

REGISTER_LAYOUT(ActivityGridItem);
REGISTER_LAYOUT(ActivityScene);

void ActivityScene::OnSet(const ScreenData&) {
  GateFeed& feed = ActivityService::Instance().feed;
  feed.Follow(*this, [this] { ShowActivities(); });
  // The answer may come after the screen was closed, hence `IfAlive`.
  feed.Load(IfAlive(this, [this](bool isLoaded) { UpdateActivityCallback(isLoaded); }));
}

// Level, day or gates may have changed while another screen was in front. Before the first fill
// there is nothing to refresh.
void ActivityScene::OnFocus(bool isFocus) {
  if (isFocus && gridList->Count() > 0) gridList->Refresh();
}

void ActivityScene::UpdateActivityCallback(bool isLoaded) {
  if (!isLoaded) return CloseWithAlert(SceneName(), Text("msg_ko_tai_duoc_hoat_dong_thu_lai"));
  ShowActivities();
  // Rows are staggered after the first load only; updates from the feed redraw them in place.
  Stagger(gridList->Rows());
}

void ActivityScene::ShowActivities() {
  const std::vector<ActivityItem>& activities = ActivityService::Instance().activity;
  // The capture copies the vector. Rows bound later while scrolling thus read a stable list, even
  // after the service has replaced its own; the gates in it are still the shared objects.
  gridList->Fill(static_cast<int>(activities.size()), [activities](Object& row, int index) {
    row.name = fmt::format("Item{}", index);
    row.Get<ActivityGridItem>()->SetData(activities[static_cast<size_t>(index)]);
  });
  TutoManager::Instance().OnUpdateAction(SceneName());
}
