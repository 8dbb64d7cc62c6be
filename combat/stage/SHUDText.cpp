#include "combat/stage/SHUDText.h"

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/drawing/Painter.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"

REGISTER_WIDGET(SHUDText);

namespace {

constexpr int kGroup = 5;
constexpr Vec2 kStep{24, 25};  // to the left and right by turns, and upwards

const Curve alphaCurve{{0.55f, 1}, {0.9f, 0}};                      // after the stay
const Curve scaleCurve{{0, 0.2f}, {0.08f, 1.45f}, {0.25f, 1}};      // from the start
const Curve offsetCurve{{0, 0, 120, 120}, {0.3f, 18}, {1.1f, 30}};  // upwards

}  // namespace

void SHUDText::Add(int number, Color tint, float stayDuration, float fontSize) {
  Random& random = Random::ForShow();
  if (entries.empty() || offsetIndex == kGroup) {
    offsetIndex = 0;
    fristPos = {random.Range(-20.0f, 20.0f), random.Range(-20.0f, 0.0f)};
  }
  TextStyle style = Theme::GetText("damage");
  if (fontSize > 0) style.size = fontSize;
  const float aside = offsetIndex == 0 ? 0 : offsetIndex % 2 ? -1 : 1;
  const Vec2 place = fristPos + kStep * Vec2{aside, static_cast<float>(offsetIndex++)};
  entries.push_back({LayOutText(std::to_string(number), style, {}, TextFit::Free, TextAlign::Centre, false), place,
                     tint, stayDuration});
}

void SHUDText::OnFrame(float) {
  for (SEntry& entry : entries) entry.age += Clock::RealFrameTime();
  std::erase_if(entries, [](const SEntry& entry) { return entry.age - entry.stay > alphaCurve.Length(); });
}

void SHUDText::Draw(Painter& painter) {
  const Transform outer = painter.transform;
  for (const SEntry& entry : entries) {
    const float scale = scaleCurve.At(entry.age);
    painter.transform =
        Transform::Make(entry.place + Vec2{0, offsetCurve.At(entry.age)}, {scale, scale}, 0).Then(outer);
    painter.Draw(entry.text, entry.text.size * Vec2{-0.5f, 0.5f},
                 entry.tint.WithAlpha(alphaCurve.At(entry.age - entry.stay)));
  }
  painter.transform = outer;
}
