/*
 * Lets the player tick beaten floors and sweep them in one request. `items` holds the beaten gates
 * and `listScan` the ticked ones; both share the gate objects with the service. Whatever changes
 * the ticks ends in `ShowTicks`, which redraws the rows, the total cost and the button for all.
 * When the feed changes, ticks on floors without plays are dropped. The result is shown by a free
 * function, so it does not depend on the popup still being there.
 */
#include "features/story/activities/ScanAllActivityPopup.h"

#include "combat/screens/BattleNews.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "features/story/activities/ActivityService.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/popups/GiftPopup.h"
#include "ui/scroll/MyScrollViewControl.h"
#include "ui/scroll/PageDots.h"
#include "ui/widgets/UIStarGrid.h"

// A floor, with a box to tick.
class ClearActivityItem : public Component {
 public:
  void SetData(const std::shared_ptr<GateItem>& gate, int index) {
    item = gate;
    indexGate->SetText(std::to_string(index));
    icon->GetObject().SetActive(!gate->drop_items.empty());
    if (!gate->drop_items.empty()) icon->SetData(gate->drop_items.front());
    stars->SetStar(gate->star);
  }

  // Needs `SetData` first. A floor without plays shows its label in place of the box and can't be
  // tapped. A tick is found by comparing pointers, so the list must hold the same gate objects as
  // the rows.
  void UpdateCheckBox(const GateList& listScan) {
    const bool hasPlays = item->num_play_daily > 0;
    button->SetInteractable(hasPlays);
    box->SetActive(hasPlays);
    scanLb->SetActive(!hasPlays);
    fight->SetActive(std::ranges::count(listScan, item) > 0);
  }

  Bound<Button> button{"button"};

 private:
  std::shared_ptr<GateItem> item;
  Bound<Label> indexGate{"indexGate"};
  Bound<Object> scanLb{"scanLb"}, box{"box"}, fight{"fight"};
  Bound<RecruitGiftItem> icon{"icon"};
  Bound<UIStarGrid> stars{"stars"};
};

REGISTER_LAYOUT(ClearActivityItem);
REGISTER_LAYOUT(ScanAllActivityPopup);

namespace {

constexpr int kPerPage = 10;

void ShowSwept(const JsonNode& reply) {
  // Closes by name, as the popup may already be gone when the answer comes. The gifts open after
  // that, and the rise in level and experience is passed on last.
  ScreenManager::Instance()->CloseScene("ScanAllActivityPopup");
  ShowGiftPopup(ParseList<GiftItem>(reply["gifts"]));
  BattleNews::Instance().RaisePlayer(reply["level"].Count(), reply["current_exp"].Int());
}

}  // namespace

void ScanAllActivityPopup::Bind(Binder& b) {
  b.Click("CheckBoxAll", &ScanAllActivityPopup::CheckBoxAll).Click("OnClearAll", &ScanAllActivityPopup::OnClearAll);
  pages->moved.Add(this, [this] { ShowPage(); });
}

void ScanAllActivityPopup::OnSet(const ScreenData& data) {
  if (const auto* gates = data.As<GateList>()) items = *gates;
  // Works on the popup's own copy, so the caller's list keeps its unbeaten gates.
  std::erase_if(items, [](const auto& gate) { return gate->star == 0; });
  emptyLb->SetActive(items.empty());

  Object* page = nullptr;
  for (int index = 0; index < static_cast<int>(items.size()); ++index) {
    // Starts a page at index 0, 10, 20 and so on: eleven floors make two pages, the second with
    // one row.
    if (index % kPerPage == 0) page = &pages->AddItemPrefab("ClearActivityPage").GetBelow<Grid>()->GetObject();
    // The list has the highest floor first, so it is read from its end. The number shown is the
    // position among beaten gates, which equals the floor as long as no lower floor is unbeaten.
    const std::shared_ptr<GateItem>& gate = items.rbegin()[index];
    Object& row = Layout::Create("ClearActivityItem", *page);
    row.name = fmt::format("floor{}", index + 1);
    rows.emplace_back(row.Get<ClearActivityItem>())->SetData(gate, index + 1);
    rows.back()->button->clicked.Add(this, [this, gate] { AddToList(gate); });
  }
  gridPage->Follow(*pages);
  ShowPage();
  ShowTicks();
  Watch(*this, ActivityService::Instance().feed.changed, [this] { UpdatePlays(); });
}

// A sweep whose answer was lost has used them up, and a new day brings them back.
void ScanAllActivityPopup::UpdatePlays() {
  std::erase_if(listScan, [](const auto& gate) { return gate->num_play_daily < 1; });
  // The switch for all goes off once no tick is left, but stays on while some remain.
  isCheckBoxAll &= !listScan.empty();
  ShowTicks();
}

void ScanAllActivityPopup::AddToList(const std::shared_ptr<GateItem>& gate) {
  // Erasing nothing means that the floor was not ticked, so it is added; otherwise the tap has
  // just unticked it.
  if (std::erase(listScan, gate) == 0) listScan.push_back(gate);
  ShowTicks();
}

void ScanAllActivityPopup::CheckBoxAll() {
  isCheckBoxAll = !isCheckBoxAll;
  listScan = items;
  // Switching off erases the whole list; switching on keeps the floors with plays. Single ticks
  // don't touch the switch, so after unticking one floor the next press still clears the rest.
  std::erase_if(listScan, [this](const auto& gate) { return !isCheckBoxAll || gate->num_play_daily < 1; });
  ShowTicks();
}

void ScanAllActivityPopup::ShowTicks() {
  for (const auto& row : rows) row->UpdateCheckBox(listScan);
  int hearts = 0;
  // The clamped sum can't overflow, however many floors are ticked.
  for (const auto& gate : listScan) hearts = AddClamped(hearts, gate->num_heart);
  forceLb->SetText(std::to_string(hearts));
  checkBox->SetText(Text(isCheckBoxAll ? "ui_bo_chon" : "ui_chon_tat_ca"));
  tickBox->SetActive(isCheckBoxAll);
}

void ScanAllActivityPopup::ShowPage() {
  // Shows the full range of the page: index 1 gives 11-20 even if floor 11 is the last one.
  levelLb->SetText(fmt::format("{}-{}", pages->Index() * kPerPage + 1, (pages->Index() + 1) * kPerPage));
}

void ScanAllActivityPopup::OnClearAll() {
  // Besides telling the player, this keeps an empty list from `ScanActivity`, which reads the
  // first gate.
  if (listScan.empty()) return ShowAlertPopup("", Text("msg_danh_dau_ai_can_quet"));
  ActivityService::Instance().ScanActivity(listScan, ShowSwept);
}
