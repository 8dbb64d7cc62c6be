#pragma once
// The player's pieces of heroes, and what the chosen ones are good for: a new hero, or a star of one who is aboard.

#include <memory>

#include "engine/scene/Component.h"

class BaseCharacter;
class Button;
class CharacterPiece;
class Label;
class Pedestal;
class ProgressBar;
class RecycleList;
class WrapContentRowItem;

class PieceList : public Component {
 public:
  void Bind(Binder& b) override;
  void ReloadData();

  std::string reveal = "RecruitSuccess";  // the popup that shows a new hero
  std::string tooFewKey = "missing_piece";

 protected:
  void OnDisable() override;

 private:
  void Select(const std::shared_ptr<CharacterPiece>& chosen);
  void ShowInfo(const BaseCharacter& hero);
  void mergeClicked();
  void checkClicked();

  std::shared_ptr<CharacterPiece> piece;
  Ref<RecycleList> pieceWrapList;
  Ref<Object> PieceInfo;
  Ref<WrapContentRowItem> infoGridItem;
  Ref<Pedestal> model;
  Ref<ProgressBar> gathered;
  Ref<Label> pieceName, pieceInfo;
  Ref<Button> ghepManhBtn;
};
