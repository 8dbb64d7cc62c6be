#pragma once
// The amulets on what a place of the team wears: a cell for each kind, and of the chosen one its light and what a set
// of them gives.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class AmuletItem;
class Label;
class PuppetView;

class AmuletInfo : public Component {
 public:
  struct Kind {
    std::shared_ptr<AmuletItem> amulet;
    int count = 0;  // of the items that carry it
  };
  static std::vector<Kind> WornAt(int teamPos);  // in the order of the items

  void Bind(Binder& b) override;
  void SetData(std::vector<Kind> worn);

 private:
  void ActiveAmuletInfo(size_t index);

  std::vector<Kind> kinds;
  int shownId = 0;
  Ref<Object> amuletGrid;
  Ref<Label> amuletName, amuletNum, amuletInfo;
  Ref<PuppetView> phulinhObj;
};
