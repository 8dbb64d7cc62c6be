#pragma once
// Two arrows that turn a scroll view by one window; each goes when there is nothing more its way.
//   <CustomScrollView id="gifts">
//     <RecycleList id="list" horizontal="true" .../>
//     <Button name="btnLeft" style="left" .../>  <Button name="btnRight" style="right" .../>
//   </CustomScrollView>

#include "engine/scene/Component.h"

class Button;
class ScrollView;

class CustomScrollView : public Component {
 public:
  void Read(const Element& element) override;

  bool HideButton = true;  // at an end: hide the arrow, or only disable it
  float duration = 0.5f;   // seconds of a whole step
  float ScrollAmount = 0;  // units of a step; 0: a window

  void SetValueImmediate(float value);  // from 0 at the start to 1 at the end
  void UpdateScroll();  // Call it after the content has changed. It goes back to the start, or centres what fits.
  bool IsPlaying() const { return isPlaying; }

 protected:
  void OnCreate() override;

 private:
  void Step(float way);
  void ShowArrows();

  Ref<ScrollView> scroll;
  Ref<Button> btnLeft, btnRight;
  float widest = 0;  // of the scroll view
  bool isPlaying = false;
};
