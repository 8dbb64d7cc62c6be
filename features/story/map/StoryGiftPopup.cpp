/*
 * Shows for each of a point's two gifts whether it is locked, ready or received, and plays the
 * claim. OnSet fills both boxes and follows the story's feed, whose updates go through ShowState
 * again. A tap asks StoryService for the gift; its answer hides the button and opens the chest,
 * and the celebration starts from there. The button's visibility thus also tells the feed handler
 * which boxes it may redraw.
 */
#include "features/story/map/StoryGiftPopup.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"

REGISTER_LAYOUT(StoryGiftPopup);

namespace {

constexpr float kEmptiedAfter = 1.6f;  // seconds

const std::vector<GiftItem>& GiftsOf(const StoryPointItem& point, PointGift kind) {
  return kind == PointGift::Win ? point.win_game : point.perfect_game;
}

}  // namespace

StoryGiftPopup::Box::Box(PointGift kind, const std::string& name)
    : kind(kind),
      chest(name + "Chest"),
      grid(name + "Grid"),
      button(name + "Btn"),
      received(name + "Recived"),
      progress(name + "Progress") {}

void StoryGiftPopup::Bind(Binder&) {
  for (Box& box : boxes) {
    // The handler keeps a reference to its box, which holds because the boxes live in an array
    // inside the popup and never move within it.
    box.button->clicked.Add(this, [this, &box] { OnReciveGiftClicked(box); });
  }
}

void StoryGiftPopup::OnSet(const ScreenData& data) {
  if (const auto* given = data.As<Ref<StoryPointItem>>()) point = *given;
  if (!point) return;
  titleLb->SetText(point->name);
  for (Box& box : boxes) {
    box.grid->Show(GiftsOf(*point, box.kind));
    ShowState(box);
  }
  StoryService::Instance().feed.Follow(*this, [this] {
    // A box without a button may be just opening, which must not be cut short.
    for (Box& box : boxes) {
      if (point && box.button->GetObject().IsActive()) ShowState(box);
    }
  });
}

void StoryGiftPopup::ShowState(Box& box) {
  const bool isWin = box.kind == PointGift::Win;
  const bool isUnlocked = isWin ? point->IsUnlockWin() : point->IsUnlockPerfect();
  // A received flag counts only together with an unlocked gift, so at most one of button, received
  // mark and progress text is shown.
  const bool isClaimed = isUnlocked && (isWin ? point->state_receive_gifts_win : point->state_receive_gifts_perfect);
  box.button->GetObject().SetActive(isUnlocked && !isClaimed);
  box.received->SetActive(isClaimed);
  box.chest->Set(Chest::StateOf(isClaimed, isUnlocked));

  // A gate counts as won from its first star: stars of 3, 1 and 0 make 2 of 3 gates. The perfect
  // gift counts stars instead.
  const auto won =
      static_cast<int>(std::ranges::count_if(point->items, [](const auto& gate) { return gate->star > 0; }));
  box.progress->GetObject().SetActive(!isUnlocked);
  box.progress->SetText(isWin ? Text("story_gates_won", won, static_cast<int>(point->items.size()))
                              : Text("story_stars_won", point->GetCurrentStar(), point->GetTotalStar()));
}

void StoryGiftPopup::OnReciveGiftClicked(Box& box) {
  if (!point) return;
  const auto celebrate = [this, &box] {
    box.received->SetActive(true);
    PopIn(*box.received);
    // The point is checked again because it may have gone while the chest was opening. The rewards
    // fly in either case.
    if (point) box.grid->Land(GiftsOf(*point, box.kind), 0);
    box.grid->Fly();
    After(kEmptiedAfter, [&box] { box.chest->Set(Chest::State::Empty); });
  };
  StoryService::Instance().ReceiveGiftsPoint(*point, box.kind, IfAlive(this, [&box, celebrate] {
    // Hiding the button first keeps feed updates away from this box while the chest opens.
    box.button->GetObject().SetActive(false);
    box.chest->Open(celebrate);
  }));
}
