#pragma once
// A screen with two tabs, the player's heroes and their pieces. Where its layout has a "sellButton", it also sells
// heroes from the bench.

#include <string>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class CharacterList;
class Label;
class PieceList;
class TabBar;

class CharacterWrap : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;
  void OnHide() override;

 protected:
  void OnCreate() override;
  virtual std::string PiecesTitle() const;

  Bound<CharacterList> charSceneList{"charSceneList"};
  Bound<PieceList> pieceSceneList{"pieceSceneList"};

 private:
  void SetSelling(bool sells);
  void Refresh();

  Bound<Label> bagCount{"bagCount"};
  Bound<TabBar> tabs{"tabs"};
  Bound<Object> sellButton{"sellButton", kIfThere};
};
