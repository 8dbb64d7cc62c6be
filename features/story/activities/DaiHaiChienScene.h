#pragma once
// The great sea battle: one enemy ship after another up the sea, each with a chest. Clouds hide those still to come.

#include <vector>

#include "engine/scene/Bound.h"
#include "features/story/gates/GateHost.h"

class Course;
class DHCGridItem;
class ScrollView;
class Sheet;

class DaiHaiChienScene : public GateHost {
 public:
  void Bind(Binder& b) override;

 private:
  void LoadData() override;
  void AddSlot(const std::shared_ptr<DHCGateItem>& gate);
  void Arrange();
  float FrontierOffset() const;  // The scroll offset that puts the next ship in the middle.
  void OnGateClicked(const std::shared_ptr<DHCGateItem>& gate);

  Bound<Sheet> sheet{"sheet"};
  Bound<ScrollView> sea{"sea"};
  Bound<Course> course{"course"};
  Bound<Object> listObj{"listObj"};
  Bound<Label> progressLb{"progressLb"};
  std::vector<Ref<DHCGridItem>> slots;  // One for each of `items`, the topmost first.
  int frontier = -1;
};
