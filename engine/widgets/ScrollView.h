#pragma once
// A window on something larger. Its content is its first child, whose top left corner starts in its own.

#include "engine/widgets/Widget.h"

class ScrollView : public Widget {
 public:
  ScrollView() { isTouchable = clips = true; }

  enum class Axis : uint8_t { Vertical, Horizontal } axis = Axis::Vertical;
  bool canDrag = true;
  bool restsWhileItFits = true;  // no drag while all of the content shows
  bool isEndless = false;        // no ends to spring back from

  // The way scrolled, from 0 at the start to Range(). Beyond either end it springs back.
  float Offset() const { return offset; }
  void SetOffset(float newOffset);  // at once
  void ScrollTo(float newOffset, float strength = 10, std::function<void()> ended = {});
  void Reset() {
    StopMotion();
    SetOffset(0);
  }
  void StopMotion();
  // For a press: stops a list that runs on after a flick, but none that is on its way to a certain place, as back from
  // its end. Tells whether its content was moving too far to be aimed at.
  bool Catch();
  bool IsMoving() const { return isDragged || speed != 0 || isSpringing; }
  float Range() const;  // content beyond the window
  float Part() const { return Range() > 0 ? offset / Range() : 0; }

  void SetContentLength(float length);  // measured from the children unless set
  void LengthenAbove(float length);     // by content before the start; what is seen stays in its place
  float ContentLength() const;
  Object& Content() const;

  Signal<> moved, dragStarted, stopped;

  bool TakesDrag(Vec2 way) const override;
  void OnDragStart(Vec2 world) override;
  void OnDrag(Vec2 world, Vec2 way) override;
  void OnDragEnd(Vec2 speed) override;
  bool OnWheel(float way) override;
  void OnResize() override { SetOffset(Inside(offset)); }
  void DrawOver(Painter& painter) override;

 protected:
  void OnCreate() override;
  void OnDisable() override { StopMotion(); }
  void OnFrame(float seconds) override;
  int WholeNotches(float way);  // that the wheel has turned; a touchpad sends small parts of one

 private:
  float Inside(float wanted) const { return isEndless ? wanted : std::clamp(wanted, 0.0f, Range()); }
  float Reachable(float wanted) const {  // some of the content stays in sight
    return isEndless ? wanted : std::clamp(wanted, -Window() * 0.4f, Range() + Window() * 0.4f);
  }
  float Window() const { return axis == Axis::Vertical ? size.y : size.x; }

  float offset = 0, speed = 0, target = 0, springStrength = 10;
  float setLength = -1;
  float barAlpha = 0;
  float notches = 0;  // the part of one that is still to count
  bool isDragged = false, isSpringing = false;
  std::function<void()> springEnded;
};
