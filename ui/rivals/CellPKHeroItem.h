#pragma once
// A place in a player's team: a hero, the beast, or nobody.

#include <functional>
#include <optional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/rivals/PKRankItem.h"

class Image;
class ItemFrame;
class UIStarGrid;

class CellPKHeroItem : public Component {
 public:
  void Bind(Binder& b) override;
  virtual void Layout(const PKHeroItem* heroItem, bool isShowIconPlus = false);

  std::function<void(const PKHeroItem&)> callback;  // of a press on somebody

 private:
  void OnHeroClicked();

  std::optional<PKHeroItem> item;
  Bound<Object> hero{"hero"}, addMore{"addMore"}, spritePlus{"spritePlus"};
  Bound<ItemFrame> texHero{"texHero"};
  Bound<Image> nature{"nature"};
  Bound<UIStarGrid> starGrid{"starGrid"};
};
