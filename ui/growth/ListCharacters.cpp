/*
 * Shows the same ordered heroes in two lists, a strip and a grid, of which one is active at a
 * time. SetData stores the chosen hero, redraws both lists and folds the grid; a press in either
 * list goes through SelectHero back to SetData, and then to the owner's callback. A change of the
 * heroes redraws the lists but keeps the choice.
 */
#include "ui/growth/ListCharacters.h"

#include <algorithm>

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/ExpCard.h"
#include "model/heroes/Growth.h"
#include "model/player/BaseUser.h"
#include "ui/DHelper.h"
#include "ui/cells/GridItem.h"
#include "ui/cells/ShowItems.h"
#include "ui/growth/HeroRoom.h"

REGISTER_LAYOUT(ListCharacters);

namespace {

constexpr float kGridRise = 560, kSlideTime = 0.35f;

}  // namespace

void ListCharacters::MarkIfChosen(GridItem& cell, const BaseCharacter& chosen) {
  cell.EnableSelected(cell.gridItem()->UItemID() == chosen.uCharID);
  cell.gridItem()->isSelected = false;
}

void ListCharacters::Bind(Binder& b) { b.Click("ExpandCallback", &ListCharacters::ExpandCallback); }

void ListCharacters::SetData(HeroPtr hero) {
  // Null leaves the former choice standing. The hero must be stored before the lists are filled,
  // because their cells compare themselves with `item`.
  if (!hero) return;
  item = std::move(hero);
  Watch(*this, CharacterUtil::Instance().changed, [this] { UpdateListCharacter(); });
  UpdateListCharacter();
  Expand(false);
}

void ListCharacters::UpdateListCharacter() {
  const auto pressed = [this](GridItem& cell) { SelectHero(cell); };
  const auto mark = [this](GridItem& cell) { MarkIfChosen(cell, *item); };
  std::vector<ItemPtr> heroes = CharacterUtil::Instance().GetCharOrdered().items;
  // Counted before the NullItem is added, which would otherwise pass for one more hero.
  bagCount->SetText(RoomText(static_cast<int>(heroes.size()), BaseUser::Instance().max_bag_characters));
  ShowItems(*listCharWrap, heroes, pressed, {.dress = [mark](GridItem& cell) {
    cell.EnableName(false);
    mark(cell);
  }});
  heroes.push_back(std::make_shared<NullItem>());
  ShowItems(*listRowWrap, heroes, pressed, {.dress = mark, .plusPressed = [] { OfferHeroRoom(); }});
}

void ListCharacters::ScrollToChosen() {
  const auto& heroes = CharacterUtil::Instance().GetCharOrdered().items;
  const auto index = std::ranges::find(heroes, item->uCharID, &IBaseItem::UItemID) - heroes.begin();
  // Puts the middle of the hero's cell in the middle of the strip. With cells of 100 and a strip
  // of 600, index 10 gives 1050 - 300 = 750; index 1 gives -150, which becomes 0.
  const float middle = (static_cast<float>(index) + 0.5f) * listCharWrap->itemSize - listCharWrap->size.x / 2;
  listCharWrap->ScrollTo(std::clamp(middle, 0.0f, listCharWrap->Range()));
}

void ListCharacters::SelectHero(GridItem& cell) {
  const HeroPtr hero = std::static_pointer_cast<BaseCharacter>(cell.gridItem());
  // Experience cards can't be chosen, and a press on the present hero changes nothing, so the
  // callback hears of real changes alone.
  if (ExplainIfExpCard(*hero) || hero->uCharID == item->uCharID) return;
  SetData(hero);
  if (callback) callback(hero);
}

void ListCharacters::ExpandCallback() { Expand(!overlaySpr->IsActive()); }

void ListCharacters::Expand(bool expand) {
  if (!item) return;
  // The overlay also serves as the state: ExpandCallback reads from it whether the grid is open.
  overlaySpr->SetActive(expand);
  listRowWrap->GetObject().SetActive(expand);
  listCharWrap->GetObject().SetActive(!expand);
  arrowExpand->SetSprite(expand ? "down_icon" : "up_icon");
  // A second press may come during the slide, and two tweens would then pull at the same object.
  StopTweens(*slide);
  MoveYTo(*slide, expand ? kGridRise : 0, kSlideTime).By(Ease::OutCubic);
  if (!expand) ScrollToChosen();
}
