/*
 * Fills the slots of a grid with cells that suit the things put into them. SetData and SetRowData
 * both end in SetDataWithIndex, which gives each item to ShowThing; that finds the kind in a
 * table, gets a cell from Place and wires its button to the row's callback. Slots without an item
 * are hidden, not removed, so a later fill can use their cells again. Because of that reuse, each
 * fill has to set anew what an earlier one may have changed.
 */
#include "ui/cells/WrapContentRowItem.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipItem.h"
#include "resources/TextureManager.h"
#include "ui/cells/AccessGridItem.h"
#include "ui/cells/BagGridItem.h"
#include "ui/cells/ItemFrame.h"
#include "ui/cells/PieceGridItem.h"
#include "ui/cells/PlusItem.h"

REGISTER_LAYOUT(WrapContentRowItem);

namespace {

template <class Thing>
bool Is(const IBaseItem& item) {
  return dynamic_cast<const Thing*>(&item) != nullptr;
}

// The cell for one kind of thing, and what it shows in a list.
struct Kind {
  // The test, the layout and the switches belong together: the class in the layout has to be one
  // that `show` can work with.
  bool (*fits)(const IBaseItem&);
  std::string_view layout;
  void (*show)(GridItem& cell);
};

// The experience card is a hero by class only, so it shows no team, nature, stars or level. The
// switches are set both ways because the cell may have held the other sort before.
void ShowHero(GridItem& cell) {
  auto* hero = dynamic_cast<HeroGridItem*>(&cell);
  if (!hero || !hero->Hero()) return;
  const bool isHero = hero->Hero()->charID != kExpCardId;
  hero->EnableTeamLabel(isHero);
  hero->EnableNature(isHero);
  hero->EnableStars(isHero);
  hero->EnableLevel(isHero);
}

// The first fit wins, so a class has to stand before the one it derives from. BaseItem, the most
// general here, stays last.
const Kind kinds[] = {
    {Is<BaseCharacter>, "HeroGridItem", ShowHero},
    {Is<CharacterPiece>, "PieceGridItem", [](GridItem& cell) { cell.EnableNumber(true); }},
    {Is<AccessoryItem>, "AccessGridItem", [](GridItem&) {}},
    {Is<AccessoryItemPiece>, "AccPieceGridItem", [](GridItem& cell) { cell.EnableNumber(true); }},
    {Is<BaseItem>, "BagGridItem", [](GridItem& cell) { cell.EnableNumber(!Is<EquipItem>(*cell.gridItem())); }},
};
// Null for an empty pointer as well as for a thing that fits no kind.
const Kind* KindOf(const ItemPtr& item) {
  const auto found = std::ranges::find_if(kinds, [&](const Kind& kind) { return item && kind.fits(*item); });
  return found == std::end(kinds) ? nullptr : found;
}

// In a catalogue, what the player has never had is a shadow without a name.
void ShowCatalogued(GridItem& cell, const CellIBaseItem& entry) {
  bool isOwned = true;
  if (auto* hero = dynamic_cast<HeroGridItem*>(&cell)) {
    hero->cellIBaseItem = entry;
    hero->EnableStars(false);
    hero->EnableLevel(false);
    isOwned = CharacterUtil::CharExistInCollection(CharacterUtil::Instance().GetCharOrdered(), *entry.item, false);
    hero->isMyChar = isOwned;
    hero->myCharSprite->SetActive(!isOwned);
    // The shadow is that of the whole figure: a portrait has a background, and would turn into a black square.
    const TextureManager& pictures = TextureManager::Instance();
    if (!isOwned && entry.type == 0)
      pictures.ShowImage(*cell.avatar, pictures.HeroSlotImgPath(entry.item->ItemIDInt()));
  } else if (auto* treasure = dynamic_cast<AccessGridItem*>(&cell)) {
    isOwned = AccessoryUtil::AccExistInCollection(AccessoryUtil::Instance().GetAccessOrdered(), *entry.item, false);
    treasure->myAccesSprite->SetActive(!isOwned);
  } else {
    // Other kinds have no collection to ask, and keep the look that ShowThing gave them.
    return;
  }
  // Only entries of type 0 turn into shadows; others keep picture and name even when the player
  // lacks them.
  const bool isUnknown = !isOwned && entry.type == 0;
  cell.avatar->color = isUnknown ? Color{0, 0, 0, 1} : Color();
  if (isUnknown) cell.SetCaption({});
}

}  // namespace

// Null past the last slot, which is what ends the loops over slots.
Object* WrapContentRowItem::Slot(size_t index) const {
  const auto& slots = gridView->GetObject().Children();
  return index < slots.size() ? slots[index].get() : nullptr;
}

// A hidden slot may still hold the cell of an earlier fill, so it counts as empty.
GridItem* WrapContentRowItem::CellAt(int index) const {
  const Object* slot = index < 0 ? nullptr : Slot(static_cast<size_t>(index));
  return slot && slot->IsActive() ? slot->GetBelow<GridItem>() : nullptr;
}

// Finds the old cell by the name of its layout. Another layout destroys what was there, so
// pointers from CellAt must not be kept across a fill.
Object& WrapContentRowItem::Place(Object& slot, std::string_view layout) {
  slot.SetActive(true);
  if (Object* cell = slot.Child(layout)) return *cell;
  slot.DestroyChildren();
  return Layout::Create(layout, slot);
}

void WrapContentRowItem::HideFrom(size_t index) {
  for (; Object* slot = Slot(index); ++index) slot->SetActive(false);
  gridView->Reposition();
}

// The callback often fills the list anew, which replaces the callback of this row while it runs. So a copy is called.
void WrapContentRowItem::Press(GridItem& cell) {
  if (const auto call = callback) call(cell);
}

// A NullItem becomes a plus cell, or hides its slot when no plus layout is named. An empty pointer
// or an unknown kind hides the slot as well.
void WrapContentRowItem::ShowThing(Object& slot, const ItemPtr& item, std::string_view layout,
                                   std::string_view plusLayout, const std::string& buttonName) {
  if (item && Is<NullItem>(*item)) {
    if (plusLayout.empty()) return slot.SetActive(false);
    auto* plus = Place(slot, plusLayout).Get<PlusItem>();
    if (!plus) return;
    return plus->OnClick(this, [this] {
      if (const auto call = plusCallback) call();
    });
  }
  const Kind* kind = KindOf(item);
  if (!kind) return slot.SetActive(false);
  auto* cell = Place(slot, layout.empty() ? kind->layout : layout).Get<GridItem>();
  if (!cell) return;
  // Takes back the black that a catalogue may have left on this cell.
  cell->avatar->color = Color();
  cell->SetData(item);
  cell->EnableName(true);
  // Comes after SetData, because the switches look at the item that the cell now holds.
  kind->show(*cell);
  cell->button->GetObject().name = buttonName;
  cell->OnClick(this, [this, cell] { Press(*cell); });
}

void WrapContentRowItem::SetData(const std::vector<ItemPtr>& items, std::string_view layout,
                                 std::string_view plusLayout) {
  SetDataWithIndex(-1, items, layout, plusLayout);
}

void WrapContentRowItem::SetDataWithIndex(int cellIndex, const std::vector<ItemPtr>& items, std::string_view layout,
                                          std::string_view plusLayout) {
  if (headerObject) headerObject->SetActive(false);
  size_t i = 0;
  // Stops at the shorter of the two: of 7 items in a row with 5 slots, the last 2 are not shown.
  for (; i < items.size() && Slot(i); ++i) {
    const std::string buttonName = cellIndex < 0 ? fmt::format("Btn{}", i) : fmt::format("Btn{}_{}", cellIndex, i);
    ShowThing(*Slot(i), items[i], layout, plusLayout, buttonName);
  }
  HideFrom(i);
}

void WrapContentRowItem::ShowAlone(const ItemPtr& item) {
  SetData({item});
  GridItem* cell = CellAt(0);
  if (!cell) return;
  cell->ShowBare();
  // The callback has to be set before ShowAlone; without one the picture cannot be pressed.
  cell->button->GetObject().SetActive(callback != nullptr);
  cell->button->size = cell->avatar->size;
  cell->button->GetObject().position = cell->avatar->GetObject().Parent()->position;
  if (auto* piece = dynamic_cast<PieceGridItem*>(cell)) piece->EnableNotify(false);
  if (auto* hero = dynamic_cast<HeroGridItem*>(cell)) {
    hero->EnableTeamLabel(false);
    hero->EnableLevel(hero->Hero()->uCharID != 0);
  }
}

void WrapContentRowItem::SetRowData(const RowData& row, std::string_view layout) {
  std::vector<ItemPtr> items;
  // Entries without an item are kept, so that entry, slot and cell share one index in the loop
  // below.
  for (const CellIBaseItem& entry : row.charDatas) items.push_back(entry.item);
  SetData(items, layout);
  for (size_t i = 0; i < row.charDatas.size(); ++i) {
    GridItem* cell = CellAt(static_cast<int>(i));
    // Runs after the normal fill, since it overrides the stars, level, tint and caption set there.
    if (cell && row.charDatas[i].item) ShowCatalogued(*cell, row.charDatas[i]);
  }
  // A row without entries has all its slots hidden by now, and serves as a heading.
  if (headerObject) headerObject->SetActive(row.charDatas.empty());
  if (labeltitle) labeltitle->SetText(row.title);
}

void WrapContentRowItem::ActiveGridItem(int index) {
  if (GridItem* cell = CellAt(index)) Press(*cell);
}

void WrapContentRowItem::SelectGridItem(int index) {
  if (GridItem* cell = CellAt(index)) cell->EnableSelected(true);
}
