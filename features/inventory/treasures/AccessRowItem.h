#pragma once
// A treasure in a list, with its wearer and the buttons to raise its level, put it on and take it off.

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
  Ref<WrapContentRowItem> accessGrid, heroGrid;

 private:
  void UpLevelCallback();

  Ref<Label> nameLabel, levelLabel, bonusLabel, bondLabel;
  Ref<Object> plusItem, Gobtn, upLevelBtn;
  Ref<Image> linkObj;
};
