/*
 * Behaviours that layouts name as elements. Rotate and LightFlicker work at each frame,
 * UIScaleAnimation plays when its object is enabled, LevelUpObject waits for its puppet, and
 * UIHome acts only when called.
 */
#include "ui/effects/Effects.h"

#include "engine/Clock.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/PuppetView.h"
#include "engine/widgets/Widget.h"

REGISTER_WIDGET(Rotate);
REGISTER_WIDGET(LightFlicker);
REGISTER_WIDGET(UIScaleAnimation);
REGISTER_WIDGET(LevelUpObject);
REGISTER_WIDGET(UIHome);

void Rotate::Read(const Element& element) {
  axis = element.Pair("axis");
  rate = element.Number("rate", 1);
}

void Rotate::OnFrame(float seconds) {
  // The remainder keeps the angle small however long it turns: 350 degrees at 40 a second is 10
  // after half a second.
  const auto turned = [&](float angle, float speed) { return std::fmod(angle + speed * seconds * rate, 360.0f); };
  GetObject().turn = turned(GetObject().turn, axis.x);
  GetObject().angle = turned(GetObject().angle, axis.y);
}

float LightFlicker::Intensity(Vec2 place, double time) {
  // Two sines add up to -2 to 2, which the next line maps to 0 to 1 and then to 1.5 to 1.85. The
  // place shifts the phase, so lamps apart from each other flicker out of step.
  const double waves = std::sin(place.x + 15.58213 * time) + std::sin(place.y + 6.4624 * time);
  return static_cast<float>((waves * 0.25 + 0.5) * 0.35 + 1.5);
}

void LightFlicker::OnFrame(float) {
  // Brings the alpha to between 0.81 and 1.
  constexpr float kBrightest = 1.85f;
  GetObject().alpha = Intensity(GetObject().WorldPoint(), Clock::Game()) / kBrightest;
}

void UIScaleAnimation::Read(const Element& element) {
  duration = element.Number("duration", duration);
  startDelay = element.Number("startDelay", startDelay);
}

void UIScaleAnimation::OnCreate() {
  if (Object* close = GetObject().Find("CloseBtn"); close && close->Get<Widget>()) {
    close->Get<Widget>()->clicked.Add(this, [this] { closeAnimation(); });
  }
  // Starts hidden; activating the object later opens it through OnEnable.
  GetObject().SetActive(false);
}

void UIScaleAnimation::open() {
  StopTweens(GetObject());
  GetObject().scale = {0, 0};
  GetObject().SetActive(true);
  ScaleTo(GetObject(), scaleTo, duration).By(animationCurve).Wait(startDelay);
}

void UIScaleAnimation::closeAnimation() {
  StopTweens(GetObject());
  const float slope = 1 / duration;
  // The tween lasts a second, but the curve arrives at `duration`: with 0.2 the slope is 5, the
  // object has shrunk after 0.2 seconds and is switched off at the end of the second.
  ScaleTo(GetObject(), 0, 1).By(Curve{{0, 0, slope, slope}, {duration, 1, slope, 0}, {1, 1, 0, 0}}).Then([this] {
    GetObject().SetActive(false);
  });
}

void LevelUpObject::OnStart() {
  auto* view = GetObject().GetBelow<PuppetView>();
  if (!view || !view->GetPuppet()) return;
  view->GetPuppet()->completed.Add(this, [this](const std::string&) { GetObject().Destroy(); });
}

// Goes from the last child to the first: with heights 50 and 30, the second stands at 0 and the
// first at 29. A child without a Widget takes no room.
void UIHome::OrderAll(bool upwards) {
  constexpr float kOverlap = 1;  // of rows, so that no line shows between them
  float at = 0;
  const auto& children = GetObject().Children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    (*child)->position = upwards ? Vec2{0, at} : Vec2{at, 0};
    const Widget* widget = (*child)->Get<Widget>();
    if (widget) at += upwards ? widget->size.y - kOverlap : widget->size.x;
  }
}
