// Views that only show a treasure: two popups, and the tooltip of a reward.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "features/inventory/treasures/TreasureService.h"
#include "features/inventory/treasures/TreasureStand.h"
#include "features/inventory/treasures/TreasureWords.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataManager.h"
#include "ui/cells/AccessGridItem.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/tooltips/TooltipContent.h"

// A hero who has a bond with the treasure, and what that gives.
class AccesTooltipItem : public Component {
 public:
  void Bind(Binder& b) override { b("portrait", portrait)("lName", lName)("lValue", lValue); }

  void SetContent(const BaseCharacter& hero, const RelationshipParameter& gives) {
    // The hero belongs to the tables and is const here, so the cell gets a clone.
    portrait->ShowAlone(hero.Clone());
    portrait->CellAt(0)->EnableStars(false);
    lName->SetText(hero.name);
    // A value of 15 reads "+15%" if the operator is "percent", and "+15" for any other operator.
    lValue->SetText(fmt::format("{} +{}{}",
                                CharacterRelationship::NameOfSkillAttr(SkillItem::GetAttrType(gives.parType)),
                                Grouped(gives.parValue), gives.parOperator == "percent" ? "%" : ""));
  }

 private:
  Ref<WrapContentRowItem> portrait;
  Ref<Label> lName, lValue;
};
REGISTER_LAYOUT(AccesTooltipItem);

namespace {

void AddPortrait(Object& list, const BaseCharacter& hero, const RelationshipParameter& gives) {
  Layout::Create("AccesTooltipItem", list).Get<AccesTooltipItem>()->SetContent(hero, gives);
}

// The signature must stay the same as that of AddPortrait, since Sheet::addBond can point to
// either.
void AddLine(Object& list, const BaseCharacter& hero, const RelationshipParameter& gives) {
  Layout::Create("AccesHeroRelateItemUI", list)
      .Get<AccesHeroRelateItemUI>()
      ->SetContent({hero.charID, gives.parType, static_cast<float>(gives.parValue), gives.parOperator});
}

// What all of these views show.
struct Sheet {
  // Sheet is no component, so its owner has to call this from its own Bind. Until then the
  // references below are not bound, and Show can't be used.
  void Bind(Binder& b) {
    b("lName", lName)("accessLevel", accessLevel)("accessInfo", accessInfo);
    b("charGrid", charGrid)("noRelationshipItem", noRelationshipItem);
  }

  void Show(const AccessoryItem& treasure) const {
    lName->SetText(treasure.name);
    accessLevel->SetText(TreasureLevel(treasure.level));
    accessInfo->SetText(TreasureStats(treasure));
    noRelationshipItem->SetActive(treasure.relationships.empty());
    // The grid is emptied first, or a second Show would add its bonds below the old ones.
    charGrid->GetObject().DestroyChildren();
    for (const CharacterRelationship& bond : treasure.relationships) {
      // A bond is represented by the first entry of its team and its first parameter; further ones
      // are not shown.
      const RelationshipTeam& first = bond.teamList.front();
      const BaseCharacter* hero = DataManager::Instance().GetCharacterById(first.teamId);
      // Gets no cell: a bond whose first entry isn't a hero, whose hero is not in the tables, or
      // that has no parameter.
      if (first.teamType != RelationshipTeam::Hero || !hero || bond.parameterList.empty()) continue;
      addBond(charGrid->GetObject(), *hero, bond.parameterList.front());
    }
    // Runs once all cells are in. The tooltip below reads the grid's height after this.
    charGrid->Reposition();
  }

  // How a bond is drawn is the one thing that differs between the views. It is a plain function
  // pointer, so a view can replace it without deriving from Sheet.
  void (*addBond)(Object& list, const BaseCharacter& hero, const RelationshipParameter& gives) = AddPortrait;
  Ref<Label> lName, accessLevel, accessInfo;
  Ref<Grid> charGrid;
  Ref<Object> noRelationshipItem;
};

}  // namespace

class AccessoryDetailPopup : public ScreenController {
 public:
  // Calling the binder gives it back, so stand and story are bound first and the sheet then adds
  // its names to the same binder.
  void Bind(Binder& b) override { sheet.Bind(b("stand", stand)("story", story)); }

  void OnSet(const ScreenData& data) override {
    const auto treasure = data.ValueOf<TreasurePtr>();
    if (!treasure) return;
    stand->Show(*treasure);
    story->SetText(treasure->desc);
    sheet.Show(*treasure);
  }

 protected:
  Sheet sheet;

 private:
  Ref<TreasureStand> stand;
  Ref<Label> story;
};
REGISTER_LAYOUT(AccessoryDetailPopup);

// The same with a line of text for each bond.
struct AccessoryInfoPopup : AccessoryDetailPopup {
  // The base class and its sheet are complete when this body runs, and no Show has happened yet,
  // so even the first treasure is drawn with lines.
  AccessoryInfoPopup() { sheet.addBond = AddLine; }
};
REGISTER_LAYOUT(AccessoryInfoPopup);

class AccesTooltipContent : public TooltipContent {
 public:
  void Bind(Binder& b) override { sheet.Bind(b("accessoryItem", accessoryItem)("top", top)); }

  void SetContent(const ScreenData& data) override {
    constexpr float kHeadHeight = 112;
    const auto* gift = data.As<GiftItem>();
    // The treasure comes from the tables by the gift's id, so its level and stats are those of the
    // table entry, not of one that the player owns.
    const AccessoryItem* treasure = gift ? DataManager::Instance().GetAccessoryById(gift->itemId) : nullptr;
    if (!treasure) return;
    accessoryItem->SetData(*gift);
    sheet.Show(*treasure);
    // The larger of the grid's height and one cell is added to the head. With cells of 40, a grid
    // of 120 gives 232 and puts top at 116, while an empty grid of 0 gives 152 and 76.
    const float height = kHeadHeight + std::max(sheet.charGrid->Height(), sheet.charGrid->cell.y);
    Get<Widget>()->size.y = height;
    top->position.y = height / 2;
  }

 private:
  Sheet sheet;
  Ref<RecruitGiftItem> accessoryItem;
  Ref<Object> top;
};
REGISTER_LAYOUT(AccesTooltipContent);
