/*
 * Draws a stack of hero pieces and counts them towards what they can buy. The hero behind them is
 * looked up in the tables by the piece's charID, and the player's own heroes decide which number
 * is the goal. SetData has to come first, as the switches read the held piece.
 */
#include "ui/cells/PieceGridItem.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/Growth.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"

REGISTER_LAYOUT(PieceGridItem);

namespace {
// Null without a piece or for an id that the tables don't know; callers test only the hero.
const BaseCharacter* HeroOf(const CharacterPiece* piece) {
  return piece ? DataManager::Instance().GetCharacterById(piece->charID) : nullptr;
}

// Counts the pieces towards the hero, or towards its next star when the player has the hero already.
std::string ProgressText(int pieces, const BaseCharacter& hero) {
  const auto aboard = BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(hero.charID);
  // Heroes of the plain colour count towards the hero even when the player has it.
  if (!aboard || hero.color == kPlainColor) return PiecesText(pieces, hero.requirePieces);
  const int needed = PiecesFor(*aboard);
  // When no further pieces are needed there is no goal to show, so 7 pieces read "x7".
  return needed > 0 ? PiecesText(pieces, needed) : fmt::format("x{}", pieces);
}
}  // namespace

CharacterPiece* PieceGridItem::Piece() const { return dynamic_cast<CharacterPiece*>(shown.get()); }

void PieceGridItem::SetData(const ItemPtr& data) {
  // Without data the cell keeps its former thing and drawing.
  if (!data) return;
  Hold(data);
  avatar->isPiece = true;
  const BaseCharacter* hero = HeroOf(Piece());
  avatar->quality = hero ? hero->charColor() : Color();
  TextureManager::Instance().ShowHeroGridAvatar(*avatar, data->ItemIDInt());
  notifyIcon->SetActive(CanCompose());
}

std::string PieceGridItem::NameText() const {
  const BaseCharacter* hero = HeroOf(Piece());
  return hero ? Text("ui_manh", hero->name) : std::string();
}

// The mark of a selection runs around the frame, and the plate if there is one.
void PieceGridItem::Arrange() {
  const bool hasName = nameLabel->GetObject().IsActive();
  plate->SetActive(hasName);
  // The top edge stays near 76 while the bottom moves: 152 around 0 reaches down to -76, 112
  // around 21 only to -35.
  ring->size.y = hasName ? 152 : 112;
  ring->GetObject().position.y = hasName ? 0 : 21;
}

bool PieceGridItem::CanCompose() const {
  const BaseCharacter* hero = HeroOf(Piece());
  // A hero found implies a piece, so the quantity can be read here.
  return hero && !BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(hero->charID) &&
         Piece()->quantity >= hero->requirePieces;
}

void PieceGridItem::EnableNumber(bool enable) {
  const BaseCharacter* hero = HeroOf(Piece());
  Switch(numLabel, enable && hero, hero ? ProgressText(Piece()->quantity, *hero) : "");
}

void PieceGridItem::EnableXNumber(bool enable) {
  // Needs only the piece, so it also shows for one whose hero is unknown.
  Switch(xNum, enable && Piece(), Piece() ? fmt::format("x{}", Piece()->quantity) : "");
}
void PieceGridItem::EnableChangePiece(bool enable) { pieceLayer->SetActive(enable); }
// Enabling alone doesn't light it; the pieces must suffice at this moment, and later changes need
// another call.
void PieceGridItem::EnableNotify(bool enable) { notifyIcon->SetActive(enable && CanCompose()); }
