/*
 * Fills a row of heroes and reports a tap on one of them. The owner calls GetCharList, sets
 * `charIndex` and then calls UpdateListCharacter.
 */
#include "features/heroes/lists/CharacterListScript.h"

#include <algorithm>

#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/ExpCard.h"
#include "ui/cells/ShowItems.h"

REGISTER_LAYOUT(CharacterListScript);

void CharacterListScript::GetCharList() { listCharacters = CharacterUtil::Instance().GetCharOrdered().items; }

void CharacterListScript::UpdateListCharacter() {
  // An index outside the list highlights nobody.
  const bool isListed = charIndex >= 0 && charIndex < std::ssize(listCharacters);
  highlighted = isListed ? listCharacters[static_cast<size_t>(charIndex)] : nullptr;
  const auto mark = [this](GridItem& cell) {
    // `highlighted` is read each time a cell is dressed, so SelectHero can move the mark with a
    // mere refresh.
    cell.EnableSelected(cell.gridItem() == highlighted);
    cell.gridItem()->isSelected = false;  // Otherwise the hero would wear the mark in other lists too.
  };
  ShowItems(*listCharWrap, listCharacters, [this](GridItem& cell) { SelectHero(cell); }, {.dress = mark});
  // Index 7 with cells of 120 gives 840, cut to the end of the row, and -1 gives 0.
  listCharWrap->SetOffset(
      std::clamp(static_cast<float>(charIndex) * listCharWrap->itemSize, 0.0f, listCharWrap->Range()));
}

void CharacterListScript::SelectHero(GridItem& cell) {
  const auto hero = std::static_pointer_cast<BaseCharacter>(cell.gridItem());
  if (ExplainIfExpCard(*hero) || (characterItem && characterItem->uCharID == hero->uCharID)) return;
  highlighted = hero;
  listCharWrap->Refresh();
  if (HeroSelectedCallback) HeroSelectedCallback(hero);
}
