#pragma once
// The great sea battle: one enemy ship after another up the sea, each with a chest. Clouds hide those still to come.

#include <vector>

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

  Ref<Sheet> sheet;
  Ref<ScrollView> sea;
  Ref<Course> course;
  Ref<Object> listObj;
  Ref<Label> progressLb;
  std::vector<Ref<DHCGridItem>> slots;  // One for each of `items`, the topmost first.
  int frontier = -1;
};
