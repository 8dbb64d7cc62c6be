#pragma once
// The banner of one side in a replay: the name of the team and its force.

#include <string_view>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class PKTeamInfo : public Component {
 public:
  void SetInfo(std::string_view name, std::string_view teamForce);

 private:
  Bound<Label> nameLb{"nameLb"}, chienlucLb{"chienlucLb"};
  Bound<Object> forceIcon{"forceIcon"};
};
