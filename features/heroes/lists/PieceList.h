#pragma once
// Lists the player's hero pieces. A panel below says what the chosen stack is good for: composing a new hero, or the
// next star of a hero that the player owns.

#include <memory>

#include "engine/scene/Bound.h"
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

  // Says on a bar how far so many pieces have come towards the hero, or towards its next star if the player owns it.
  static void ShowGathered(ProgressBar& bar, int pieces, const BaseCharacter& hero);

  std::string reveal = "RecruitSuccess";    // The popup that shows a composed hero.
  std::string tooFewKey = "missing_piece";  // The notice when there are too few pieces.

 protected:
  void OnDisable() override;

 private:
  void Select(const std::shared_ptr<CharacterPiece>& chosen);
  void ShowInfo(const BaseCharacter& hero);
  void mergeClicked();
  void checkClicked();

  std::shared_ptr<CharacterPiece> piece;
  Bound<RecycleList> pieceWrapList{"pieceWrapList"};
  Bound<Object> PieceInfo{"PieceInfo"};
  Bound<WrapContentRowItem> infoGridItem{"infoGridItem"};
  Bound<Pedestal> model{"model"};
  Bound<ProgressBar> gathered{"gathered"};
  Bound<Label> pieceName{"pieceName"}, pieceInfo{"pieceInfo"};
  Bound<Button> ghepManhBtn{"MergePiece"};
};
