#pragma once
// Pages side by side, turned by arrows, a finger or the wheel. Only what is seen is alive.
//   <MyScrollViewControl id="pages" size="560,400" left="btnLeft" right="btnRight">
//     <Object> ... first page ... </Object>  <Object> ... second page ... </Object>
//   </MyScrollViewControl>
// The arrows are buttons, found by their names in the whole screen, and are off where there is no further page. A page
// is as wide as the view.

#include <array>

#include "engine/widgets/ScrollView.h"

class Button;

class MyScrollViewControl : public ScrollView {
 public:
  MyScrollViewControl() { axis = Axis::Horizontal; }
  void Read(const Element& element) override;

  int Index() const { return index; }
  void SetIndex(int page);  // Turns to that page, if it exists.
  int Count() const;
  Object& AddItemPrefab(std::string_view layout);  // Adds a page at the end.
  Object* GetGoInIndex(int page) const;
  void Arrange();  // Call it after pages have come or gone.

  std::function<void(int page)> OnChangePosition;  // Runs when a page has come to rest.
  Signal<> resized;                                // Sent when its size changes, for pages that fill it.
  std::string leftName, rightName;

  void OnDragEnd(Vec2 speed) override;
  bool OnWheel(float way) override;
  void OnResize() override;

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  void TurnTo(int page);
  void ShowNear();
  void ShowArrows();

  int index = 0;
  std::array<Ref<Button>, 2> arrows;  // to the left and to the right
};
