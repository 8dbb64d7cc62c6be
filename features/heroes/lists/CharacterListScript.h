#pragma once
// Shows all heroes in one row, with one of them highlighted. The screen that holds it says which one, and is told of
// each pick. No screen of the game uses it; the gallery shows it.
//   <CharacterListScript id="strip"/>

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class BaseCharacter;
class GridItem;
class RecycleList;

class CharacterListScript : public Component {
 public:
  void GetCharList();          // Reads the player's heroes into `listCharacters`.
  void UpdateListCharacter();  // Draws them, scrolled to the hero at `charIndex`.

  std::vector<ItemPtr> listCharacters;
  int charIndex = 0;
  std::shared_ptr<BaseCharacter> characterItem;  // The screen shows this hero already, so a tap on it does nothing.
  std::function<void(const std::shared_ptr<BaseCharacter>&)> HeroSelectedCallback;

 private:
  void SelectHero(GridItem& cell);

  ItemPtr highlighted;
  Bound<RecycleList> listCharWrap{"listCharWrap"};
};
