#pragma once
// Gold for scratch cards: the operator has no such exchange yet, and nothing leads here.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class NapTheCell;
class RecycleList;

class NapTheScene : public ScreenController {
 protected:
  void OnStart() override;

 private:
  void onInitializeItem(Object& o, int realIndex);
  void OnExchangeCard(NapTheCell&) {}

  Bound<RecycleList> wrapper{"wrapper"};
};
