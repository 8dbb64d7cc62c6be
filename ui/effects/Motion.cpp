/*
 * Gives motion to objects that know nothing of it, by adding small components to them or below
 * them. Counter and Spring stay on the object and keep what the next call needs; Flash is a new
 * child for each burst and destroys itself; Shine is a child that is made once and then switched
 * on and off. Counting and springing run in real time.
 */
#include "ui/effects/Motion.h"

#include "core/DisplayTables.h"
#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

namespace {

// Adds the component only at the first call, so that its memory lasts from one call to the next.
template <class T>
T& Beside(Object& object) {
  T* found = object.Get<T>();
  return found ? *found : object.Add<T>();
}

// Remembers the number that a label shows.
class Counter : public Component {
 public:
  void Count(int to, CountFormat format) {
    constexpr float kTime = 0.45f;
    const auto show = [this, format = format ? std::move(format) : Grouped](int number) {
      // Kept up to date at each step, so a count that is interrupted goes on from the number on
      // screen.
      shown = number;
      Get<Label>()->SetText(format(number));
    };
    StopTweens(*this);
    // No motion at the first call, for an unchanged number or on a hidden label.
    if (!shown || *shown == to || !GetObject().IsShown()) return show(to);
    // A copy, because `show` overwrites `shown` while the count runs. From 100 to 200, a quarter
    // of the way shows 125.
    const double from = *shown;
    show(*shown);
    Animate(*this, 0, 1, kTime, [=](float part) {
      show(static_cast<int>(std::round(std::lerp(from, to, part))));
    }).InRealTime();
  }

  std::optional<int> shown;
};

// Remembers an object's own size while it springs, so that a second spring ends there too.
class Spring : public Component {
 public:
  void Start(float delay) {
    // Only an object at rest has its true size. Read during a spring, the scale would be that of a
    // half-grown object, and each call would make it smaller.
    if (!motion.IsRunning()) rest = GetObject().scale;
    StopTweens(*this);
    // Set at once, so that nothing shows during the delay.
    GetObject().scale = {};
    motion = Animate(*this, 0, 1, 0.28f, [this](float part) { GetObject().scale = rest * part; });
    // OutBack goes a little past the full size before it settles.
    motion.By(Ease::OutBack).Wait(delay).InRealTime();
  }

 private:
  Vec2 rest;
  Tween motion;
};

class Flash : public Widget {
 public:
  Flash(Color tint, float reach)
      : sparks({.sprite = "fx_spark_white",
                .burst = static_cast<int>(reach / 9),
                .life = {0.35f, kLife},
                .speed = {reach * 0.6f, reach * 1.6f},
                .gravity = {0, -reach},
                .size = {16, 34},
                .colors = {Color(), tint, tint},
                .spin = {-200, 200}}) {
    color = tint;
    size = {reach * 2, reach * 2};
    sparks.Play();
  }

  void Draw(Painter& painter) override {
    // Glow and ring are done after 0.4 seconds, while the sparks last up to 0.7. Halfway, at 0.2,
    // the glow has 95 percent of its size and half its alpha.
    const float part = std::min(1.0f, age / 0.4f), grown = Eased(Ease::OutCubic, part);
    painter.isGlowing = true;
    painter.Draw(Sprites::Get("glow"), Rect::Around({}, size * Mix(0.6f, 1.0f, grown)), color.WithAlpha(1 - part));
    painter.Draw(Sprites::Get("fx_ring"), Rect::Around({}, size * (0.8f * grown)), color.WithAlpha(1 - part));
    painter.isGlowing = false;
    sparks.Draw(painter);
  }

 protected:
  void OnCreate() override {
    EveryFrame();
    // As long as the longest life of a spark, so none is cut off.
    After(kLife, [this] { GetObject().Destroy(); });
  }
  void OnFrame(float seconds) override {
    age += seconds;
    sparks.Advance(seconds);
  }

 private:
  static constexpr float kLife = 0.7f;
  Particles sparks;
  float age = 0;
};

// Now and then a band of light goes over its parent, and a star twinkles where it leaves.
class Shine : public Widget {
 public:
  void Draw(Painter& painter) override {
    constexpr float kPeriod = 2.6f, kSweep = 0.55f, kTwinkle = 0.5f;
    const Widget* lit = GetObject().Parent()->Get<Widget>();
    const auto* button = dynamic_cast<const Button*>(lit);
    // A button that cannot be pressed does not shine.
    if (!lit || (button && !button->IsInteractable())) return;
    const Rect face = lit->Place().Grown(-7);
    // Taken from the clock and not from a start of its own, so all shining objects move in step:
    // 0.55 seconds of band, 0.5 of star, then a pause of 1.55.
    const auto time = static_cast<float>(std::fmod(Clock::Real(), kPeriod));
    if (time < kSweep) {
      DrawBand(painter, face, time / kSweep);
    } else if (time < kSweep + kTwinkle) {
      // Half a sine wave: the star grows from nothing to 34 and shrinks back.
      const float side = 34 * std::sin((time - kSweep) / kTwinkle * 3.14f);
      painter.Draw(Sprites::Get("fx_spark_white"), Rect::Around({face.right - 4, face.top - 2}, {side, side}));
    }
  }

 private:
  static void DrawBand(Painter& painter, const Rect& face, float part) {
    constexpr float kHalf = 22;
    static constexpr int indices[] = {0, 1, 2, 1, 2, 3, 2, 3, 4, 3, 4, 5};
    // Starts one slant to the left of the face, since the top of the band leans that far to the
    // right.
    const float slant = face.Height() * 0.4f, x = Mix(face.left - slant, face.right, part);
    const Color bright{1, 1, 1, 0.7f * std::sin(part * 3.14f)}, none = bright.WithAlpha(0);
    // Three slanted edges, bright in the middle and clear outside, make two strips of two
    // triangles each.
    const Vertex corners[] = {{{x - kHalf, face.bottom}, none}, {{x - kHalf + slant, face.top}, none},
                              {{x, face.bottom}, bright},       {{x + slant, face.top}, bright},
                              {{x + kHalf, face.bottom}, none}, {{x + kHalf + slant, face.top}, none}};
    // The band is wider than what it has to cover at both ends of its way, so the rest is cut off.
    painter.PushClip(face);
    painter.Triangles(nullptr, corners, indices);
    painter.PopClip();
  }
};

REGISTER_WIDGET(Shine);

}  // namespace

void CountTo(Label& label, int number, CountFormat format) {
  Beside<Counter>(label.GetObject()).Count(number, std::move(format));
}

void CountUp(Label& label, int from, int to, CountFormat format) {
  // Set first, so that CountTo finds it as the number to start from.
  Beside<Counter>(label.GetObject()).shown = from;
  CountTo(label, to, std::move(format));
}

void PopIn(Object& object, float delay) { Beside<Spring>(object).Start(delay); }

void Burst(Object& object, Color color, float size) {
  Object& flash = object.NewChild("Burst");
  flash.depth = 100;
  flash.Add<Flash>(color, size);
}

void SetShining(Object& object, bool isShining) {
  // Also finds a Shine that is switched off or came from the layout, so an object does not get a
  // second one.
  const auto found =
      std::ranges::find_if(object.Children(), [](const auto& child) { return child->template Get<Shine>(); });
  if (found != object.Children().end()) (*found)->SetActive(isShining);
  else if (isShining) object.NewChild("Shine").Add<Shine>();
}
