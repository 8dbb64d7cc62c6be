#pragma once
// A treasure in a list, with its wearer and the buttons to raise its level, put it on and take it off.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/inventory/treasures/TreasureService.h"

class Image;
class Label;
class WrapContentRowItem;

class AccessRowItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const TreasurePtr& data);

 protected:
  virtual void ShowDetails() const;
  virtual void ChooseWearer() const;

  TreasurePtr item;
  Bound<WrapContentRowItem> accessGrid{"accessGrid"}, heroGrid{"heroGrid"};

 private:
  void UpLevelCallback();

  Bound<Label> nameLabel{"nameLabel"}, levelLabel{"levelLabel"}, bonusLabel{"bonusLabel"}, bondLabel{"bondLabel"};
  Bound<Object> plusItem{"plusItem"}, Gobtn{"Gobtn"}, upLevelBtn{"upLevelBtn"};
  Bound<Image> linkObj{"linkObj"};
};
