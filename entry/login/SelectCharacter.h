#pragma once
// The second step of the older way to a first team: one of the heroes that the server offers.

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"

class RecycleList;

class SelectCharacter : public ScreenController {
 protected:
  void OnStart() override;

 private:
  friend class CharacterSelectItem;
  void ShowOffered(const JsonNode& reply);
  void OnCharClick(int charID);

  Bound<RecycleList> gridObj{"gridObj"};
};
