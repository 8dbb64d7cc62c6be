/*
 * Fills one row from a gate and passes clicks on to whoever owns the row. SetData keeps the gate,
 * because ShowButtons and both click handlers read it later, so it has to run before any of them.
 * The two callbacks may stay unset, and a click then does nothing.
 */
#include "features/story/gates/GateGridItem.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/story/GateItem.h"
#include "resources/TextureManager.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(GateGridItem);

namespace {

bool IsAboveLevel(const GateItem& gate) { return BaseUser::Instance().level < gate.level_user; }

// A level that is too low hides the count. Otherwise a negative num_play_daily means plays without
// limit and gives no text, while 0 and above are shown as plays left.
std::string PlaysText(const GateItem& gate) {
  if (IsAboveLevel(gate)) return Text("msg_can_dat_cap_ff4203", gate.level_user);
  return gate.num_play_daily < 0 ? "" : Text("ui_con_lan", gate.num_play_daily);
}

}  // namespace

void GateGridItem::Bind(Binder& b) {
  b.Click("OnClicked", &GateGridItem::OnClicked).Click("OnClearClicked", &GateGridItem::OnClearClicked);
}

void GateGridItem::SetData(const std::shared_ptr<GateItem>& gate) {
  item = gate;
  nameLb->SetText(gate->name);
  valueLb->SetText(fmt::format("{} {}", Text("ui_the_luc:"), gate->num_heart));
  countLb->SetText(PlaysText(*gate));
  starGrid->SetStar(gate->star);
  for (size_t k = 0; k < gifts.size(); ++k) {
    // With one drop the second cell is hidden; drops beyond the second aren't shown.
    gifts[k]->GetObject().SetActive(k < gate->drop_items.size());
    if (k < gate->drop_items.size()) gifts[k]->SetData(gate->drop_items[k]);
  }

  const TextureManager& textures = TextureManager::Instance();
  // A row can be filled again with another gate, so a gate without a boss must clear the old
  // picture. Its number then stands in for it.
  if (gate->boss_id >= 1) textures.ShowImage(*avatarIcon, textures.GateIconImgPath(gate->boss_id));
  else avatarIcon->Clear();
  numberLb->SetText(gate->boss_id >= 1 ? "" : std::to_string(gate->gateId));
  avaTop->SetSprite(gate->type_team == 1 ? "map_gate_n" : gate->type_team == 2 ? "map_gate_s" : "map_gate_g");
  ShowButtons();
}

void GateGridItem::ShowButtons() {
  const bool isLocked = IsAboveLevel(*item), hasPlays = item->num_play_daily != 0;
  // A story gate needs all its stars before it can be swept, a tower floor just one; gates of
  // other activities never qualify.
  const bool isSweepable =
      item->IsStory() ? item->star == GateItem::kMostStars : item->IsOfActivity(kTowerActivity) && item->star > 0;
  lock->SetActive(isLocked);
  fightBtn->SetActive(hasPlays && !isLocked);
  clearBtn->SetActive(hasPlays && isSweepable);
  buyBtn->SetActive(!hasPlays && item->ArePlaysSold());
  PassBtn->SetActive(!hasPlays);
  SetShining(*fightBtn, item->star == 0);
  // Comes last, since the calls above decide which buttons need a place.
  actions->Get<Grid>()->Reposition();
}

void GateGridItem::SetNumber(int index) {
  GetObject().name = fmt::format("Item{}", index);
  gateBtn->GetObject().name = fmt::format("GateBtn{}", index);
}

// Call it once per row: the gifts move by 110 from where they are, so a second call would move
// them to 220.
void GateGridItem::LayoutSelectSupport() {
  fightSide->SetActive(false);
  portraitBtn->isTouchable = false;
  countLb->GetObject().SetActive(false);
  for (const auto& gift : gifts) gift->GetObject().position.x += 110;  // into the room of the buttons
}

void GateGridItem::OnClicked() {
  if (OnGateGridClicked) OnGateGridClicked(item);
}

void GateGridItem::OnClearClicked() {
  if (OnClearGateGridClicked) OnClearGateGridClicked(item);
}
