#pragma once
// Treasures in lists, whole and in pieces.

#include "engine/scene/Bound.h"
#include "ui/cells/GridItem.h"

class AccessoryItem;
class AccessoryItemPiece;
class Picture;
class Texture;
struct AccesItemRelationship;

class AccessGridItem : public GridItem {
 public:
  AccessoryItem* Treasure() const;
  void SetData(const ItemPtr& data) override;
  void SetOrderNumber(int num);  // in an ordered selection; 0: none; stays with the treasure
  void EnableCountNumber(bool enable);
  void HideLevel();  // where it stands beside the cell; else a raised treasure always shows it

  Bound<Object> myAccesSprite{"myAccesSprite"};  // "not yours", shown by the catalogue

 private:
  Bound<Object> orderNumObj{"orderNumObj"}, levelBox{"levelBox"};
  Bound<Label> orderNum{"orderNum"}, level{"level"};
};

class AccPieceGridItem : public GridItem {
 public:
  AccessoryItemPiece* Piece() const;
  void SetData(const ItemPtr& data) override;
  void SetAccessoryId(int accId);  // the picture alone
  void EnableNumber(bool enable) override;

 private:
  Bound<Label> number{"number"};
};

// A piece with the name of its treasure, and how many there are of those that it takes.
class AccessoryPieceUI : public Component {
 public:
  void Bind(Binder& b) override;
  void SetContent(const ItemPtr& data);

  std::function<void(const std::shared_ptr<AccessoryItemPiece>& piece, const std::shared_ptr<Texture>& texture)>
      callback;

 private:
  void OnClick();

  std::shared_ptr<AccessoryItemPiece> piece;
  Bound<Label> lPieceID{"lPieceID"}, lCount{"lCount"};
  Bound<ItemFrame> tTex{"tTex"};
};

// A line of a treasure's bonds.
class AccesHeroRelateItemUI : public Component {
 public:
  void SetContent(const AccesItemRelationship& data);

 private:
  Bound<Label> lInfo{"lInfo"};
};
