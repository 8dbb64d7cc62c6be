#pragma once
// A row of the day's missions: how far it is, what it pays, and the way to it.

#include "engine/scene/Bound.h"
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
  Bound<Button> button{"button"};
  Bound<Image> round{"round"}, icon{"icon"};
  Bound<Label> title{"title"}, numbTurn{"numbTurn"}, score{"score"}, lockLb{"lockLb"};
  Bound<ProgressBar> progress{"progress"};
  Bound<Object> done{"done"}, go{"go"}, lock{"lock"};
};
