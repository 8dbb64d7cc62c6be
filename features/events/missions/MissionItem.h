#pragma once
// A row of the day's missions: how far it is, what it pays, and the way to it.

#include "engine/scene/Component.h"
#include "model/missions/MissionModel.h"

class Button;
class Image;
class Label;
class ProgressBar;

class MissionItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const MissionObject& mission);

 private:
  void OnClickItem();

  MissionObject data;
  Ref<Button> button;
  Ref<Image> round, icon;
  Ref<Label> title, numbTurn, score, lockLb;
  Ref<ProgressBar> progress;
  Ref<Object> done, go, lock;
};
