#pragma once
// A component that has a size, can be seen, and may be touched. Its place is centred on its object.

#include <string>

#include "engine/Signal.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

class Painter;

class Widget : public Component {
 public:
  Vec2 size;
  Vec2 pivot{0.5f, 0.5f};    // the point of its place that lies on the object: 0,0 is the lower left corner
  Color color;               // multiplied with what it shows
  bool isTouchable = false;  // catches touches, and keeps them from what lies below
  bool clips = false;        // shows nothing of what is below it in the tree outside of its place

  Rect Place() const {  // in the object's own units
    return {-pivot.x * size.x, -pivot.y * size.y, (1 - pivot.x) * size.x, (1 - pivot.y) * size.y};
  }
  bool IsAt(Vec2 world) const;

  Signal<> clicked;      // pressed and released on it
  Signal<bool> pressed;  // true at the press, false at its end
  void Click();          // as if the player had

  // The widget whose signal runs now, for handlers that many widgets share.
  static Widget* Source();
  struct SourceScope {  // makes `widget` the source until the end of the block
    explicit SourceScope(Widget& widget);
    ~SourceScope();
    Ref<Widget> before;
  };

  Widget* AsWidget() final { return this; }
  virtual void Draw(Painter&) {}
  virtual void DrawOver(Painter&) {}  // after all that is below it in the tree
  virtual void OnResize() {}          // after the layout has given it another size

  // Touches. `OnPress` begins one; it ends in a click, or is lost to a drag.
  virtual void OnPress(Vec2 /*world*/) {}
  virtual void OnRelease(bool /*clicked*/) {}
  virtual bool TakesClick() const { return true; }              // if not, the touch has no effect
  virtual bool TakesDrag(Vec2 /*way*/) const { return false; }  // else the next one above in the tree is asked
  virtual void OnDragStart(Vec2 /*world*/) {}
  virtual void OnDrag(Vec2 /*world*/, Vec2 /*way*/) {}
  virtual void OnDragEnd(Vec2 /*speed*/) {}  // units a second
  virtual bool OnWheel(float /*way*/) { return false; }
};

void DrawObject(Object& object, Painter& painter);  // with all below it, but for what has a layer of its own
