#pragma once
// All heroes in a strip at the bottom edge, which an arrow pulls up into a grid. It follows the crew by itself.
// Last in its screen, so that the grid covers the rest:   <ListCharacters id="listChars"/>      140 units high

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

class BaseCharacter;
class GridItem;
class Image;
class Label;
class RecycleList;

// Only draws the mark: a hero who kept it would wear it in the lists of the screens above.
void MarkIfChosen(GridItem& cell, const BaseCharacter& chosen);

class ListCharacters : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(std::shared_ptr<BaseCharacter> hero);  // marks that one and slides in

  std::function<void(const std::shared_ptr<BaseCharacter>&)> callback;  // another hero was picked

 private:
  void UpdateListCharacter();
  void ScrollToChosen();
  void SelectHero(GridItem& cell);
  void ExpandCallback();
  void Expand(bool expand);

  std::shared_ptr<BaseCharacter> item;
  Ref<Object> slide, overlaySpr;
  Ref<RecycleList> listCharWrap, listRowWrap;
  Ref<Image> arrowExpand;
  Ref<Label> bagCount;
};
