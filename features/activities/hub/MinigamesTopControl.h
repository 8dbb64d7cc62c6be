#pragma once
// The strip of the eight booths, each with its count or its lock.

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"

class MinigamesTopControl : public Widget {
 public:
  void Bind(Binder& b) override;
  void SetIndex(int index);
  void UpdateNotify();

  Signal<int> OnChangeSelectionIndex;  // the player has tapped another booth

  void OnResize() override;

 private:
  float PlaceOf(int index) const;

  Bound<Object> ButtonListParent{"ButtonListParent"}, CharPos{"CharPos"};
  int current_index = 0;
};
