#pragma once
// A screen with two tabs, the player's heroes and their pieces. Where its layout has a "sellButton", it also sells
// heroes from the bench.

#include <string>

#include "core/ScreenController.h"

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

  Ref<CharacterList> charSceneList;
  Ref<PieceList> pieceSceneList;

 private:
  void SetSelling(bool sells);
  void Refresh();

  Ref<Label> bagCount;
  Ref<TabBar> tabs;
  Ref<Object> sellButton;
};
