#pragma once
// A stack of hero pieces in a list.

#include "engine/scene/Bound.h"
#include "ui/cells/GridItem.h"

class CharacterPiece;
class Image;

class PieceGridItem : public GridItem {
 public:
  CharacterPiece* Piece() const;
  void SetData(const ItemPtr& data) override;
  bool IsCard() const override { return true; }
  void EnableNumber(bool enable) override;  // owned of required
  void EnableXNumber(bool enable);          // "x5"
  void EnableChangePiece(bool enable);      // a drawn hero that the player already has became these pieces
  void EnableNotify(bool enable);           // lit when they suffice for a hero that the player doesn't have

 protected:
  std::string NameText() const override;
  void Arrange() override;

 private:
  bool CanCompose() const;

  Bound<Label> numLabel{"numLabel"}, xNum{"xNum"};
  Bound<Image> ring{"ring"};
  Bound<Object> pieceLayer{"pieceLayer"}, notifyIcon{"notifyIcon"}, plate{"plate"};
};
