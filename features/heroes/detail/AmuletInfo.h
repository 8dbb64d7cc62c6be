#pragma once
// The view of a hero's amulets. It has a cell for each kind that the hero's equipment carries. For the chosen kind it
// plays the amulet's effect over the hero and lists the bonuses for two, four and five pieces.

#include <memory>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AmuletItem;
class Label;
class PuppetView;

class AmuletInfo : public Component {
 public:
  struct Kind {
    std::shared_ptr<AmuletItem> amulet;
    int count = 0;  // How many pieces carry this kind.
  };
  static std::vector<Kind> WornAt(int teamPos);  // The kinds come in the order of the pieces.

  void SetData(std::vector<Kind> worn);

 private:
  void ActiveAmuletInfo(size_t index);

  std::vector<Kind> kinds;
  int shownId = 0;
  Bound<Object> amuletGrid{"amuletGrid"};
  Bound<Label> amuletName{"amuletName"}, amuletNum{"amuletNum"}, amuletInfo{"amuletInfo"};
  Bound<PuppetView> phulinhObj{"phulinhObj"};
};
