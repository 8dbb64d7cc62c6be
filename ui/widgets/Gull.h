#pragma once
// The gull that guides new captains, and brings the post: <Gull post="true"/> hovers with a letter in its beak.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Gull : public Component {
 public:
  void Read(const Element& element) override;

 protected:
  void OnStart() override;

 private:
  Bound<Object> bird{"bird"}, nearWing{"nearWing"}, farWing{"farWing"}, letter{"letter"};
};
