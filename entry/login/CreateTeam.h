#pragma once
// The older way to a first team, in two steps: a name here, then a hero on "SelectCharacter". No screen leads here; it
// runs when it is the first one.

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"

class TextInput;

class CreateTeam : public ScreenController {
 public:
  void Bind(Binder& b) override;

 private:
  void buttonCallback();

  Bound<TextInput> teamInput{"teamInput"};
};
