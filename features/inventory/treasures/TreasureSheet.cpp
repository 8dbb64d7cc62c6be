/*
 * Fills the labels and the list of bonds that the treasure popups share. Show empties the list,
 * then makes a row for each bond with a known hero, through AddPortrait or AddLine; these two have
 * the same parameters, so showsPortraits can choose between them in one expression.
 */
#include "features/inventory/treasures/TreasureSheet.h"

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "features/inventory/treasures/TreasureWords.h"
#include "model/tables/DataManager.h"
#include "ui/cells/AccessGridItem.h"
#include "ui/cells/WrapContentRowItem.h"

// A hero who has a bond with the treasure, and what that gives.
class AccesTooltipItem : public Component {
 public:
  void SetContent(const BaseCharacter& hero, const RelationshipParameter& gives) {
    // The cell must exist before its stars can be turned off, so ShowAlone comes first.
    portrait->ShowAlone(hero.Clone());
    portrait->CellAt(0)->EnableStars(false);
    lName->SetText(hero.name);
    lValue->SetText(BondGain(gives));
  }

 private:
  Bound<WrapContentRowItem> portrait{"portrait"};
  Bound<Label> lName{"lName"}, lValue{"lValue"};
};
REGISTER_LAYOUT(AccesTooltipItem);

namespace {

void AddPortrait(Object& list, const BaseCharacter& hero, const RelationshipParameter& gives) {
  Layout::Create("AccesTooltipItem", list).Get<AccesTooltipItem>()->SetContent(hero, gives);
}

void AddLine(Object& list, const BaseCharacter& hero, const RelationshipParameter& gives) {
  Layout::Create("AccesHeroRelateItemUI", list)
      .Get<AccesHeroRelateItemUI>()
      ->SetContent({hero.charID, gives.parType, static_cast<float>(gives.parValue), gives.parOperator});
}

}  // namespace

void TreasureSheet::Show(const AccessoryItem& treasure) const {
  lName->SetText(treasure.name);
  accessLevel->SetText(TreasureLevel(treasure.level));
  accessInfo->SetText(TreasureStats(treasure));
  noRelationshipItem->SetActive(treasure.relationships.empty());
  // Rows of the treasure shown before would otherwise stay above the new ones.
  charGrid->GetObject().DestroyChildren();
  for (const CharacterRelationship& bond : treasure.relationships) {
    // A bond is judged by its first member and first parameter; front() needs teamList not to be
    // empty.
    const RelationshipTeam& first = bond.teamList.front();
    const BaseCharacter* hero = DataManager::Instance().GetCharacterById(first.teamId);
    if (first.teamType != RelationshipTeam::Hero || !hero || bond.parameterList.empty()) continue;
    (showsPortraits ? AddPortrait : AddLine)(charGrid->GetObject(), *hero, bond.parameterList.front());
  }
  // Waits until all rows are in, so they are laid out once.
  charGrid->Reposition();
}
