#pragma once
// Whole pages side by side, which a short swipe turns. Only what is in sight is alive.
//   <ScrollViewControl id="pages" size="640,800" grow="xy"> <FirstPage/> <SecondPage/> </ScrollViewControl>
// MyScrollViewControl is its smaller kin, for pages inside of a panel.

#include "engine/scene/Tween.h"
#include "engine/widgets/Widget.h"

class ScrollViewControl : public Widget {
 public:
  ScrollViewControl() { isTouchable = clips = true; }

  // Where a drag from the page `from` ends when it is released at `at`, counted in pages.
  static int LandingPage(int from, float at, int count);

  int Index() const { return index; }
  int Count() const;
  Object& Page(int page) const;
  // Both ignore a page that doesn't exist.
  void SetIndex(int page);
  void SetPosWithoutAnim(int page);
  void Turn(int way);  // as an arrow does: by one page, and not while the pages move

  Signal<int> OnChangeContentIndex;  // after an arrow or a drag
  Signal<int> OnShowItemOnScreen;    // a page has come to rest

  bool TakesDrag(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
  void OnDragStart(Vec2 world) override;
  void OnDrag(Vec2 world, Vec2 way) override;
  void OnDragEnd(Vec2 speed) override;
  void OnResize() override { Show(at); }

 protected:
  void OnCreate() override { Show(at); }

 private:
  void Show(float place);

  int index = 0;
  float at = 0;  // the page in the middle of the view; between two while they move
  float draggedFrom = 0;
  bool isDragged = false;
  Tween move;
};
