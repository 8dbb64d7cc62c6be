/*
 * Plays the opening of boxes as a pile of chests and hands the gifts to the gift popup when it
 * closes. ShowOpening decides whether there is a show at all. OnSet then builds the chests, and
 * Play, started by OnShow, opens them one after another. The end of Play and an early tap both go
 * through OnCloseBtnTapped, which takes the gifts out of the popup.
 */
#include "features/inventory/bag/BoxOpeningPopup.h"

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "ui/effects/Motion.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/Chest.h"

namespace {

constexpr int kMostShown = 10, kPerRow = 3;
constexpr Vec2 kApart{190, 170};
constexpr Vec2 kSizeAlone{280, 245}, kSizeInCompany{160, 140};

// A pile in the middle of the window; the row that isn't full lies on top.
Vec2 PlaceOf(int index, int count) {
  // The row count is rounded up: ten chests give (10 + 2) / 3 = 4 rows.
  const int row = index / kPerRow, rows = (count + kPerRow - 1) / kPerRow;
  // A short last row is centred by its own width. Of ten chests, index 9 lies alone in row 3, so x
  // is 190 * (0 - 1 + 1) / 2 = 0 and y is 170 * (6 - 4 + 1) / 2 = 255.
  const int inRow = std::min(kPerRow, count - row * kPerRow);
  return {kApart.x * static_cast<float>(2 * (index % kPerRow) - inRow + 1) / 2,
          kApart.y * static_cast<float>(2 * row - rows + 1) / 2};
}

const char* ChestOf(int color) { return color >= 4 ? "gold" : color == 3 ? "silver" : "bronze"; }

}  // namespace

class BoxOpeningPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    opening = data.ValueOf<BoxOpening>();
    nameLabel->SetText(opening.number > 1 ? fmt::format("{} x{}", opening.name, opening.number) : opening.name);
    chests->DestroyChildren();
    const int shown = std::min(opening.number, kMostShown);
    for (int i = 0; i < shown; ++i) {
      Object& stand = chests->NewChild();
      stand.position = PlaceOf(i, shown);
      Chest& chest = stand.Add<Chest>();
      chest.kind = ChestOf(opening.color);
      chest.size = opening.number > 1 ? kSizeInCompany : kSizeAlone;
      PopIn(stand, 0.04f * static_cast<float>(i));
    }
  }
  void OnShow() override { Run(Play()); }

  // A tap anywhere comes here too, and skips the rest of the show.
  void OnCloseBtnTapped() override {
    // The exchange empties the popup's list, so a second close finds no gifts and shows nothing.
    // The callback owns the gifts and doesn't touch the popup.
    ScreenManager::Instance()->CloseScene(SceneName(), true, [gifts = std::exchange(opening.gifts, {})] {
      if (!gifts.empty()) ShowGiftPopup(gifts);
    });
  }

 private:
  // With ten chests the waits add up to 0.3 + 10 * 0.1 + 0.9 = 2.2 seconds.
  Routine Play() {
    co_await Seconds(0.3f);
    for (const auto& stand : chests->Children()) {
      stand->Get<Chest>()->Open();
      co_await Seconds(0.1f);
    }
    co_await Seconds(0.9f);
    OnCloseBtnTapped();
  }

  BoxOpening opening;
  Bound<Object> chests{"chests"};
  Bound<Label> nameLabel{"nameLabel"};
};
REGISTER_LAYOUT(BoxOpeningPopup);

void ShowOpening(BoxOpening opening) {
  if (opening.gifts.empty()) return;
  // One gift with another itemId is enough for the chests to appear.
  if (std::ranges::all_of(opening.gifts, [](const GiftItem& gift) { return gift.itemId == 0; })) {
    return ShowGiftPopup(opening.gifts);
  }
  ScreenManager::Instance()->PopUp("BoxOpeningPopup", Color{0.03f, 0.05f, 0.1f, 0.96f}, std::move(opening));
}
