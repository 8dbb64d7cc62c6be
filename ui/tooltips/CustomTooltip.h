#pragma once
// A panel that opens beside a pressed widget, stays inside its area, and goes when the player presses elsewhere or
// scrolls that widget away.
// Base of the details of rewards, of text tooltips and of popup menus.

#include <functional>

#include "engine/scene/Component.h"

class Widget;

enum class TooltipPosition { TopLeft, TopRight, TopCenter, BottomLeft, BottomRight, BottomCenter, Center };

// Where a panel stands, all in the area's own units around its middle.
struct TooltipPlace {
  Vec2 area;       // its size
  Vec2 panel;      // its size
  float gap = 10;  // between owner and panel
  TooltipPosition position = TooltipPosition::BottomRight;

  // Above the owner if it fits there, else on the side with more room: changes `position`, and tells the height of the
  // owner's edge that the panel stands at.
  float ChooseSide(float ownerTop, float ownerBottom);
  Vec2 Centre(Vec2 reference) const;  // of the panel beside that point
};

class CustomTooltip : public Component {
 public:
  Ref<Widget> restrictWidget;      // The area to stay inside. Without one it is the window.
  bool ShowOneTimeOnOwner = true;  // the same owner again changes nothing while the panel shows
  bool NotOverlapObject = true;    // beside the owner, not at the finger
  int gap = 10;
  TooltipPosition position = TooltipPosition::BottomRight;

  Object* Owner() const { return owner; }
  void SetOwner(Object* newOwner);
  bool IsShowing() const { return IsActive(); }
  bool CanShow() const;
  void SetHide();

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame(float seconds) override;  // follows a finger that moves on its owner

  virtual void OnPressOwner() {}
  virtual void OnHookPressOther(Widget* /*pressed*/) {}
  virtual Vec2 CalcSize() const = 0;
  void Reposition();

  Ref<Object> oldOwner, owner;

 private:
  bool HasLostOwner() const;
  float ScrolledBy() const;  // by all lists around the owner, in units

  Vec2 window;         // its size, when the tooltip appeared
  float scrolled = 0;  // ScrolledBy() at that time
  bool isFollowing = false;
};
