#pragma once
// An opponent in person: the captain on a stand, with the emblem of the rank, name and force. The feet are on the
// element's place; it is 200 wide, and reaches 190 above that and 112 below.
//   <PKRankInfo id="slot" at="0,100"/>      slot->SetData(opponent);  slot->pressed = [this] { ... };

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/rivals/PKRankItem.h"

class Image;
class Label;
class Picture;
class UIHeroSlot;

class PKRankInfo : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const PKRankItem& player);

  PKRankItem item;
  std::function<void()> pressed;  // its button is named "slotBtn"

 private:
  Bound<UIHeroSlot> figure{"figure"};
  Bound<Label> nameLb{"nameLb"}, levelLb{"levelLb"}, rankLb{"rankLb"}, serverLb{"serverLb"}, forceLb{"forceLb"};
  Bound<Image> bottomSprite{"bottomSprite"}, plate{"plate"};
  Bound<Picture> border{"border"};
};
