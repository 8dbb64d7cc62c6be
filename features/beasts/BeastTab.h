#pragma once
// A page of the beast screen. It draws the active beast whenever it comes into sight or the records change, and says so
// when there is none.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/player/GodPet.h"

class BeastTab : public Component {
 public:
  void UpdateData();

 protected:
  void OnEnable() override;

  virtual const GodPet* Subject() const;  // The one to draw: the active beast, unless a page chooses another.
  virtual void ShowData() = 0;

  GodPet beast;  // The one that was drawn last.

 private:
  Bound<Object> noPetLabel{"noPetLabel"}, content{"content"};
};
