/*
 * Fills a recycled list with card cells, giving each its index and a press handler whenever the
 * list initialises it.
 */
#include "entry/settings/NapTheScene.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "entry/settings/NapTheCell.h"

REGISTER_LAYOUT(NapTheScene);

void NapTheScene::OnStart() {
  ScreenController::OnStart();
  wrapper->onInitializeItem = [this](Object& o, int, int realIndex) { onInitializeItem(o, realIndex); };
  wrapper->WrapContent();
}

void NapTheScene::onInitializeItem(Object& o, int realIndex) {
  auto* cell = o.Get<NapTheCell>();
  if (!cell) return;
  // A negative index loses its sign: -3 becomes 3.
  cell->cellIndex = std::abs(realIndex);
  cell->onExchangeCard = [this](NapTheCell& pressed) { OnExchangeCard(pressed); };
}
