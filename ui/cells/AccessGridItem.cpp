/*
 * Fills the cells for treasures, whole or in pieces, and the line that tells of a treasure's bond
 * with a hero. Grid cells hand their data to Hold and read it back from `shown` through a cast. A
 * piece carries only the id of its treasure, so name, picture and needed count are looked up in
 * DataManager.
 */
#include "ui/cells/AccessGridItem.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"
#include "ui/DHelper.h"
#include "ui/cells/ItemFrame.h"

REGISTER_LAYOUT(AccessGridItem);
REGISTER_LAYOUT(AccPieceGridItem);
REGISTER_LAYOUT(AccessoryPieceUI);
REGISTER_LAYOUT(AccesHeroRelateItemUI);

namespace {

const AccessoryItem* TreasureOf(const AccessoryItemPiece* piece) {
  return piece ? DataManager::Instance().GetAccessoryById(piece->acessID) : nullptr;
}

void ShowTreasure(ItemFrame& frame, const AccessoryItem& treasure, bool isPiece) {
  frame.isPiece = isPiece;
  frame.quality = treasure.accessoryColor();
  TextureManager::Instance().ShowAccessoryGridAvatar(frame, treasure.accesID);
}

}  // namespace

// --- whole ---

AccessoryItem* AccessGridItem::Treasure() const { return dynamic_cast<AccessoryItem*>(shown.get()); }

void AccessGridItem::SetData(const ItemPtr& data) {
  // Other data is turned away before Hold, so the cell keeps what it had and Treasure() is not
  // null below.
  if (!dynamic_cast<AccessoryItem*>(data.get())) return;
  Hold(data);
  ShowTreasure(*avatar, *Treasure(), false);
  SetOrderNumber(Treasure()->accessoryNum);
  levelBox->SetActive(Treasure()->level > 0);
  level->SetText(Text("treasure_level", Treasure()->level));
}

void AccessGridItem::HideLevel() { levelBox->SetActive(false); }

void AccessGridItem::SetOrderNumber(int num) {
  // Written into the treasure and not kept in the cell, so SetData can restore the number when
  // another cell shows the same treasure.
  if (Treasure()) Treasure()->accessoryNum = num;
  orderNumObj->SetActive(num != 0);
  if (num != 0) orderNum->SetText(std::to_string(num));
}

void AccessGridItem::EnableCountNumber(bool enable) { orderNumObj->SetActive(enable); }

// --- pieces ---

AccessoryItemPiece* AccPieceGridItem::Piece() const { return dynamic_cast<AccessoryItemPiece*>(shown.get()); }

void AccPieceGridItem::SetData(const ItemPtr& data) {
  Hold(data);
  if (Piece()) SetAccessoryId(Piece()->acessID);
}

void AccPieceGridItem::SetAccessoryId(int accId) {
  // An id that the tables don't know leaves the old picture in place.
  if (const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(accId))
    ShowTreasure(*avatar, *treasure, true);
}

void AccPieceGridItem::EnableNumber(bool enable) {
  const AccessoryItem* treasure = TreasureOf(Piece());
  // Without a piece of a known treasure the label stays off, even if `enable` is true, and Piece()
  // is not read.
  Switch(number, enable && treasure, treasure ? PiecesText(Piece()->quantity, treasure->requirePieces) : "");
}

// --- the others ---

void AccessoryPieceUI::Bind(Binder& b) { b.Click("OnClick", &AccessoryPieceUI::OnClick); }

void AccessoryPieceUI::SetContent(const ItemPtr& data) {
  piece = std::dynamic_pointer_cast<AccessoryItemPiece>(data);
  const AccessoryItem* treasure = TreasureOf(piece.get());
  if (!treasure) return;
  ShowTreasure(*tTex, *treasure, true);
  lPieceID->SetText(treasure->name);
  lCount->SetText(DHelper::FormatCountString(piece->quantity, treasure->requirePieces));
}

void AccessoryPieceUI::OnClick() {
  if (callback) callback(piece, tTex->GetTexture());
}

void AccesHeroRelateItemUI::SetContent(const AccesItemRelationship& data) {
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(data.charID);
  // The qualified call takes ItemValue's own text, to put the hero's name before it. If the hero
  // is unknown, the text of the relationship itself is shown.
  lInfo->SetText(hero ? fmt::format("{}: {}", hero->name, data.ItemValue::GetValueAsString())
                      : data.GetValueAsString());
}
