/*
 * Draws the day that MissionService holds: the score with its bar, the chests along the bar and
 * the rows of missions. The screen keeps no copy of the day as a field. Reload reads the model
 * again at opening, when focus returns and on both mission notifications. Bar and chests are
 * placed by the same PlaceOfChest, so the bar reaches a chest just when the score reaches its
 * value. A tap on a chest opens ReceiveGiftScene with that chest's data.
 */
#include "features/events/missions/MissionScene.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/events/missions/MissionChest.h"
#include "features/events/missions/MissionItem.h"
#include "features/tutorial/TutoManager.h"
#include "model/missions/MissionService.h"
#include "resources/HomeEntry.h"
#include "ui/effects/Motion.h"

namespace {

// Initialised with the program's statics, so the refresh is registered even if this screen is
// never opened.
const bool isRefreshed = HomeEntry::AtArrival([] { MissionService::Instance().UpdateData(); });

const MissionModel& Today() { return MissionService::Instance().Mission; }

// The chests stand equally far apart, the last at the end of the bar, whatever they cost and the missions pay.
float PlaceOfChest(size_t index) {
  // Four chests stand at 0.25, 0.5, 0.75 and 1. Call it only when there are chests, or it divides
  // by zero.
  return static_cast<float>(index + 1) / static_cast<float>(Today().listGifts.size());
}

// Finds the first chest that the score doesn't reach and steps back from it by the share of points
// still missing. With chests at 20, 60 and 100, a score of 40 lacks half of the second stretch:
// 2/3 - 1/2 * 1/3 = 0.5. A chest is passed only if the score has reached it, so for scores from 0
// up the divisor is above zero.
float PartOfBar(float score) {
  const auto& chests = Today().listGifts;
  float from = 0;
  for (size_t i = 0; i < chests.size(); ++i) {
    const auto value = static_cast<float>(chests[i].value);
    if (score < value) return PlaceOfChest(i) - (value - score) / (value - from) * PlaceOfChest(0);
    from = value;
  }
  return chests.empty() ? 0 : 1;
}

// An empty list has two meanings: the day hasn't been read yet, or it has no missions.
const char* WhyEmpty(const MissionModel& day) { return day.isRead ? "missions_none" : "ui_dang_tai"; }

std::string Hint(const MissionModel& day) {
  if (day.listMission.empty()) return Text(WhyEmpty(day));
  if (std::ranges::any_of(day.listGifts, [&](const auto& chest) { return day.CanOpen(chest); }))
    return Text("missions_ready");
  // No chest can be opened at this point, so the first one not yet received is the next goal.
  const auto next = std::ranges::find(day.listGifts, false, &MissionGiftsObject::isReceived);
  return next == day.listGifts.end() ? Text("missions_all_open") : Text("missions_next", Grouped(day.Lacking(*next)));
}

// A chest on the bar.
class GiftBoxItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("OnClickBox", &GiftBoxItem::OnClickBox); }

  void SetData(const MissionGiftsObject& chest, float room) {
    constexpr float kWidth = 110, kRoomForUnit = 90, kFloor = 17;
    data = chest;
    ShowMissionChest(*box, chest);
    // A box narrower than 110 shrinks in both directions: a room of 55 gives a scale of 0.5.
    const float scale = std::min(1.0f, room / kWidth);
    box->GetObject().scale = {scale, scale};
    // Half the scaled height is added to the floor, so that small and large chests stand on the
    // same line.
    box->GetObject().position.y = kFloor + box->size.y / 2 * scale;
    button->size.x = room;
    label->size.x = room - 4;
    label->SetText(room < kRoomForUnit ? Grouped(chest.value)
                                       : fmt::format("{} {}", Grouped(chest.value), Text("ui_diem")));
  }

 private:
  void OnClickBox() { ScreenManager::Instance()->PopUp("ReceiveGiftScene", data); }

  MissionGiftsObject data;
  Bound<Widget> button{"button"};
  Bound<Chest> box{"box"};
  Bound<Label> label{"label"};
};

}  // namespace

REGISTER_LAYOUT(GiftBoxItem);
REGISTER_LAYOUT(MissionScene);

void MissionScene::OnSet(const ScreenData&) {
  // The observers come before UpdateData, so that no notification from that load is missed.
  for (const std::string_view name : {NT::UPDATE_SCORE_MISSION, NT::UPDATE_GRID_MISSION}) {
    NotificationCenter::AddObserver(this, name, [this](const Notification&) { Reload(); });
  }
  if (Today().listMission.empty()) MissionService::Instance().UpdateData();  // the load at login has failed
  Reload();
}

void MissionScene::OnFocus(bool isFocus) {
  if (isFocus) Reload();
}

void MissionScene::Reload() {
  ShowScore();
  ShowChests();
  ShowMissions();
}

void MissionScene::ShowScore() {
  CountTo(*scoreLb, Today().score,
          [](int score) { return fmt::format("{}/{}", Grouped(score), Grouped(Today().MaxScore())); });
  hintLb->SetText(Hint(Today()));
  // A new score may arrive while the bar still moves. Without the stop, two tweens would set the
  // same bar; the new one starts from wherever the bar stands.
  StopTweens(*progressBar);
  Animate(*progressBar, progressBar->Get(), PartOfBar(static_cast<float>(Today().score)), 0.6f,
          [this](float part) { progressBar->Set(part); });
}

void MissionScene::ShowChests() {
  const auto& chests = Today().listGifts;
  // Boxes are reused and filled again. Only when the day has fewer chests than boxes are they all
  // destroyed and made anew.
  if (gridBox->Children().size() > chests.size()) gridBox->DestroyChildren();
  for (size_t i = 0; i < chests.size(); ++i) {
    Object& box = i < gridBox->Children().size() ? *gridBox->Children()[i] : Layout::Create("GiftBoxItem", *gridBox);
    box.name = fmt::format("box_{}", i);
    box.position.x = PlaceOfChest(i) * progressBar->size.x;
    box.Get<GiftBoxItem>()->SetData(chests[i], PlaceOfChest(0) * progressBar->size.x);
  }
}

void MissionScene::ShowMissions() {
  std::vector<MissionObject> missions = Today().listMission;
  // False sorts before true, so open missions come first; the stable sort keeps the model's order
  // within both groups. It works on a copy and leaves the model as it is.
  std::ranges::stable_sort(missions, {}, &MissionObject::IsComplete);
  wrapper->emptyText = WhyEmpty(Today());
  // The lambda owns the sorted list, because rows can be filled after this method has returned.
  wrapper->Fill(static_cast<int>(missions.size()), [missions](Object& row, int index) {
    row.name = fmt::format("item_{}", index);
    row.Get<MissionItem>()->SetData(missions[static_cast<size_t>(index)]);
  });
  TutoManager::Instance().OnUpdateAction(SceneName());
}
