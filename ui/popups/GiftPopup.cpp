#include "ui/popups/GiftPopup.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/GiftCells.h"
#include "ui/scroll/CustomScrollView.h"

REGISTER_LAYOUT(GiftPopup);

void GiftPopup::Bind(Binder& b) { b("list", list)("scroll", scroll)("empty", empty); }

void GiftPopup::OnSet(const ScreenData& data) {
  const auto* given = data.As<std::vector<GiftItem>>();
  const std::vector<GiftItem> gifts = given ? *given : std::vector<GiftItem>();
  empty->SetActive(gifts.empty());
  list->Fill(static_cast<int>(gifts.size()), [gifts](Object& row, int index) {
    row.name = fmt::format("item_{}", index + 1);
    row.Get<GiftItemGrid>()->SetData(gifts[static_cast<size_t>(index)]);
  });
  scroll->UpdateScroll();
}

void GiftPopup::OnFrame(float) {
  const ScreenManager* manager = ScreenManager::Instance();
  if (Touch::WasReturnPressed() && manager && manager->TopScene() == SceneName()) OnCloseBtnTapped();
}
