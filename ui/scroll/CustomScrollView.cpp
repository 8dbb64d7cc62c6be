/*
 * Moves a scroll view by steps when one of two arrows is pressed, and shows which way there is
 * more to see. OnCreate finds the scroll view and the arrows below this object, and works without
 * those that are missing. Step animates the offset, and ShowArrows compares it with the range
 * after each move.
 */
#include "ui/scroll/CustomScrollView.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "ui/DHelper.h"

REGISTER_WIDGET(CustomScrollView);

namespace {
constexpr float kNear = 20;  // units from an end that count as the end

float& Window(ScrollView& scroll) {
  return scroll.axis == ScrollView::Axis::Horizontal ? scroll.size.x : scroll.size.y;
}
}  // namespace

void CustomScrollView::Read(const Element& element) {
  HideButton = element.Flag("hide", true);
  ScrollAmount = element.Number("step");
}

void CustomScrollView::OnCreate() {
  const auto arrow = [this](const char* name, float way) {
    Object* object = GetObject().Find(name);
    Button* button = object ? object->Get<Button>() : nullptr;
    if (button) button->clicked.Add(this, [this, way] { Step(way); });
    return button;
  };
  scroll = GetObject().GetBelow<ScrollView>();
  // UpdateScroll shrinks the window to short content. Without the first width kept here, it
  // couldn't grow again for longer content.
  if (scroll) widest = Window(*scroll);
  btnLeft = arrow("btnLeft", -1);
  btnRight = arrow("btnRight", 1);
  if (scroll)
    scroll->moved.Add(this, [this] {
      // During a step the arrows stay as they are; Step sets them once it has ended.
      if (!isPlaying) ShowArrows();
    });
  ShowArrows();
}

void CustomScrollView::SetValueImmediate(float value) {
  if (scroll) scroll->SetOffset(scroll->Range() * std::clamp(value, 0.0f, 1.0f));
}

void CustomScrollView::UpdateScroll() {
  if (!scroll) return;
  // With a widest of 400, content of 250 gets a window of 250, and content of 900 gets 400.
  Window(*scroll) = std::min(widest, scroll->ContentLength());
  scroll->clips = scroll->Range() > 0;  // What fits may shine beyond its place.
  scroll->Reset();
  scroll->OnResize();
  ShowArrows();
}

void CustomScrollView::Step(float way) {
  if (!scroll || isPlaying) return;
  const float step = ScrollAmount > 0 ? ScrollAmount : Window(*scroll);
  const float from = scroll->Offset(), to = std::clamp(from + way * step, 0.0f, scroll->Range());
  // At an end there is no way to go. A step of 0 would also divide by zero below.
  if (from == to || step <= 0) return;
  isPlaying = true;
  scroll->StopMotion();
  // A shorter way takes less time: with 100 left of a step of 400, it is 0.125 s instead of 0.5.
  Animate(*this, from, to, duration * std::min(1.0f, std::abs(to - from) / step), [this](float at) {
    if (scroll) scroll->SetOffset(at);
  }).Then([this] {
    isPlaying = false;
    ShowArrows();
  });
}

void CustomScrollView::ShowArrows() {
  const auto show = [this](const Ref<Button>& button, bool isUsable) {
    if (!button) return;
    if (HideButton) button->GetObject().SetActive(isUsable);
    else DExtensionMethods::SetEnable(*button, isUsable);
  };
  // Without a scroll view both are 0, and neither arrow is usable.
  const float before = scroll ? scroll->Offset() : 0, after = scroll ? scroll->Range() - before : 0;
  show(btnLeft, before > kNear);
  show(btnRight, after > kNear);
}
