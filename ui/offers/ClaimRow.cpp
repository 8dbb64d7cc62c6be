/*
 * Fills one row of a list of rewards from a ClaimLine. Show keeps the press handler and the title,
 * then ShowGoods lays out costs and gifts, and ShowState picks the look, the bar, and either the
 * button or the stamp. What depends on the line is set both ways on each call, so a row that is
 * filled again keeps nothing of the line before.
 */
#include "ui/offers/ClaimRow.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "ui/DHelper.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/offers/GiftStrip.h"

REGISTER_LAYOUT(ClaimRow);

void ClaimRow::Bind(Binder& b) {
  b.Handle("Claim", [this](Widget&) {
    if (const auto call = action) call();  // a copy, since it may fill this row anew
  });
}

void ClaimRow::Show(const ClaimLine& line, std::function<void()> pressed) {
  action = std::move(pressed);
  titleLb->SetText(line.title);
  ShowGoods(line);
  ShowState(line);
}

void ClaimRow::ShowGoods(const ClaimLine& line) {
  const bool isTrade = !line.costs.empty();
  // An empty title leaves its room to the goods, which move up from -16 to 2.
  const float y = line.title.empty() ? 2 : -16;
  trade->SetActive(isTrade);
  trade->position.y = y;
  costs->Show(line.costs);
  // The width has to be set before gifts->Show, which fits its cells to the strip's size at that
  // moment.
  gifts->size.x = isTrade ? 90 : 390;
  gifts->GetObject().position = {isTrade ? 76.0f : -80.0f, y};
  gifts->Show(line.gifts);
}

void ClaimRow::ShowState(const ClaimLine& line) {
  const bool isClaimed = line.state == ClaimState::Claimed, isOver = isClaimed || line.state == ClaimState::Expired;
  const bool isReady = line.state == ClaimState::Ready, hasBar = line.need > 0 && !isOver;
  const std::string usual = Text(isClaimed ? "ui_da_nhan" : isOver ? "ui_qua_han" : "ui_nhan");
  const std::string& caption = line.caption.empty() ? usual : line.caption;
  ground->SetSprite(isOver ? "row_read" : "row");
  ready->SetActive(isReady);
  gifts->GetObject().alpha = isOver ? 0.6f : 1;

  progress->GetObject().SetActive(hasBar);
  progress->SetShare(line.have, line.need);
  progressLb->SetText(CountText(line.have) + "/" + CountText(line.need));

  stamp->SetActive(isOver);
  tick->SetActive(isClaimed);
  // Stamp and button share the caption, since isOver shows just one of them.
  stampLb->SetText(caption);

  claimBtn->GetObject().SetActive(!isOver);
  claimBtn->GetObject().position.y = hasBar ? -18 : 0;
  claimBtn->SetStyle(line.state == ClaimState::Way ? "gold" : "green");
  claimBtn->SetText(caption);
  claimBtn->SetInteractable(line.state != ClaimState::Waiting);
  SetShining(claimBtn->GetObject(), isReady);
}
