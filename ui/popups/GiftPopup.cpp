/*
 * Presents received gifts: the helpers pick the popup by their number, OnSet fills the list and
 * sets the chest, OnStart lets the gifts land one after another, and OnHide sends them flying to
 * the chips. The stored gifts serve the rows and that flight, so they have to stay until the popup
 * hides.
 */
#include "ui/popups/GiftPopup.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/GiftCells.h"
#include "ui/popups/Sheet.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/Chip.h"
#include "ui/rewards/RewardRow.h"
#include "ui/scroll/CustomScrollView.h"

REGISTER_LAYOUT(GiftPopup);

void ShowGiftPopup(const std::vector<GiftItem>& gifts) { ShowGiftPopupAt(0, gifts); }

void ShowGiftPopupAt(float height, const std::vector<GiftItem>& gifts) {
  constexpr size_t kOneLine = 4;
  if (gifts.size() > kOneLine) return ScreenManager::Instance()->PopUp("GiftHeapPopup", gifts);
  ScreenManager::Instance()->PopUp("GiftPopup", gifts,
                                   [height](ScreenController& popup) { popup.GetRootPanel()->position.y = height; });
}

void GiftPopup::OnSet(const ScreenData& data) {
  gifts = data.ValueOf<std::vector<GiftItem>>();
  empty->SetActive(gifts.empty());
  list->Fill(static_cast<int>(gifts.size()), [this](Object& row, int index) {
    row.name = fmt::format("item_{}", index + 1);
    row.Get<GiftItemGrid>()->SetData(gifts[static_cast<size_t>(index)]);
  });
  // The scroll view is optional, so one class serves both layouts; without it the sheet is sized
  // to its lines.
  if (scroll) scroll->UpdateScroll();
  else ShowLines();
  chest->Set(gifts.empty() ? Chest::State::Empty : Chest::State::Full);
}

void GiftPopup::ShowLines() {
  constexpr float kMost = 3.15f;  // The next line shows a little of itself.
  // At least one line and at most 3.15: with lines of 100, a content of 200 stays 200, and 500
  // becomes 315.
  FitSheet(*list, std::clamp(list->ContentLength(), list->itemSize, kMost * list->itemSize));
  list->clips = list->Range() > 0;  // What fits may shine beyond its place.
}

void GiftPopup::OnStart() {
  ScreenController::OnStart();
  chest->GetObject().MoveTo(*GetRootPanel());
  chest->GetObject().depth = -1;  // with its rays behind the panel and the ribbon
  Run(LandGifts());
}

Routine GiftPopup::LandGifts() {
  const std::vector<Object*> rows = list->Rows();
  const std::vector<Ref<Object>> cells(rows.begin(), rows.end());
  // All are hidden before the first wait, or later ones would show before their turn. The third
  // appears after about 0.36 seconds.
  for (Object* cell : rows) cell->alpha = 0;
  for (const Ref<Object>& cell : cells) {
    co_await RealSeconds(0.12);
    cell->alpha = 1;
    LandReward(*cell, cell->Get<GiftItemGrid>()->Gift());
  }
}

void GiftPopup::OnHide() { FlyToChips(gifts, list->GetObject()); }

void GiftPopup::OnFrame(float) {
  const ScreenManager* manager = ScreenManager::Instance();
  // Only the top scene reacts, so a press meant for a screen above doesn't close this one too.
  if (Touch::WasReturnPressed() && manager && manager->TopScene() == SceneName()) OnCloseBtnTapped();
}
