#pragma once
// The hero chooser: all heroes in a strip at the bottom edge, 140 units high, which an arrow pulls up into a grid.
// It redraws itself when the heroes change. Put it last in its screen, so that the grid covers everything else.
//   <ListCharacters id="listChars"/>

#include <functional>
#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class GridItem;
class Image;
class Label;
class RecycleList;

class ListCharacters : public Component {
 public:
  // Draws the mark without storing it on the hero, who would otherwise appear selected in every other list too.
  static void MarkIfChosen(GridItem& cell, const BaseCharacter& chosen);

  void Bind(Binder& b) override;
  void SetData(std::shared_ptr<BaseCharacter> hero);  // Marks this hero, and folds the grid into the strip.

  std::function<void(const std::shared_ptr<BaseCharacter>&)> callback;  // The player has picked another hero.

 private:
  void UpdateListCharacter();
  void ScrollToChosen();
  void SelectHero(GridItem& cell);
  void ExpandCallback();
  void Expand(bool expand);

  std::shared_ptr<BaseCharacter> item;
  Bound<Object> slide{"slide"}, overlaySpr{"overlaySpr"};
  Bound<RecycleList> listCharWrap{"listCharWrap"}, listRowWrap{"listRowWrap"};
  Bound<Image> arrowExpand{"arrowExpand"};
  Bound<Label> bagCount{"bagCount"};
};
