#pragma once
// The player's team on deck: five places, in the order of the team. The first one that is open and empty shows a plus.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class MyTeamSlide : public Component {
 public:
  void Bind(Binder& b) override;
  void ReloadData();
  bool IsLoaded() const;  // whether the models of all heroes have been loaded

 private:
  void ClickSlot(Widget& slot);
  Bound<Object> grid{"grid"}, vacancyBtn{"vacancyBtn"};
};
