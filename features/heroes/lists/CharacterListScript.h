#pragma once
// All heroes in one row, one of them highlighted. Its host says who that is, and hears of each pick.
//   <CharacterListScript id="strip"/>

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class BaseCharacter;
class GridItem;
class RecycleList;

class CharacterListScript : public Component {
 public:
  void Bind(Binder& b) override;
  void GetCharList();          // reads the crew anew
  void UpdateListCharacter();  // draws it, beginning with the hero at `charIndex`

  std::vector<ItemPtr> listCharacters;
  int charIndex = 0;
  std::shared_ptr<BaseCharacter> characterItem;  // the host's hero, on whom a tap does nothing
  std::function<void(const std::shared_ptr<BaseCharacter>&)> HeroSelectedCallback;

 private:
  void SelectHero(GridItem& cell);

  ItemPtr highlighted;
  Ref<RecycleList> listCharWrap;
};
