/*
 * Moves screens in and out with tweens that run in real time. A popup scales and fades its own
 * object, while a full screen changes its alpha at the moment a shared veil has covered
 * everything. Reset puts the object into its first pose, Play starts the tweens and Settle cuts
 * them short at the resting pose.
 */
#include "core/ScreenMotion.h"

#include "engine/drawing/Painter.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Stagger.h"

namespace {

// FadeMotion::Time comes to 0.07 + 0.14 * 0.6 = 0.154 s, against 0.21 s for the whole veil.
constexpr float kPopupTime = 0.2f, kPopupEnd = 0.09f, kVeilDown = 0.07f, kVeilUp = 0.14f;  // seconds

// A tween still running would overwrite the pose on its next step.
void Pose(Object& object, float scale, float alpha) {
  StopTweens(object);
  object.scale = {scale, scale};
  object.alpha = alpha;
}

// NO_ANIM counts as going.
bool IsComing(AnimType type) { return type == AnimType::SHOW || type == AnimType::SHOW_BACK; }

// Skips inactive branches and doesn't search inside a list once it has found one.
void StaggerRows(const Object& object) {
  if (!object.IsActive()) return;
  if (const auto* list = object.Get<RecycleList>()) return Stagger(list->Rows());
  for (const auto& child : object.Children()) StaggerRows(*child);
}

// The one fade of all screens: above them and the menu, below the popups. It catches no touch.
class Veil : public Widget {
 public:
  static Veil& Instance() {
    static Ref<Veil> veil;
    if (!veil) {
      veil = &World::Root().NewChild("Veil").Add<Veil>();
      veil->GetObject().layer = 10;
      veil->GetObject().alpha = 0;
    }
    return *veil;
  }

  // Starts from the veil's present alpha and, once dark, lifts again without waiting.
  void Lower() {
    Halt();
    FadeTo(GetObject(), 1, kVeilDown).InRealTime().Then([this] { Lift({}); });
  }
  void Lift(std::function<bool()> isReady) {
    Halt();
    GetObject().alpha = 1;
    Run(LiftWhen(std::move(isReady)));
  }

  void Draw(Painter& painter) override { painter.Fill(Rect::Around({}, World::Size()), Theme::GetColor("night")); }

 private:
  void Halt() {
    StopRoutines();
    StopTweens(GetObject());
  }
  Routine LiftWhen(std::function<bool()> isReady) {
    // The limit keeps a condition that never holds from leaving the screen dark. An empty
    // function, or one that holds at once, costs no frame.
    constexpr int kMostFrames = 45;
    for (int frame = 0; frame < kMostFrames && isReady && !isReady(); ++frame) co_await NextFrame();
    FadeTo(GetObject(), 0, kVeilUp).InRealTime();
  }
};

}  // namespace

void FadeInScreen(std::function<bool()> isReady) { Veil::Instance().Lift(std::move(isReady)); }

float PopupMotion::Time(AnimType type) { return IsComing(type) ? kPopupTime : kPopupEnd; }
void PopupMotion::Settle() { Pose(GetObject(), 1, 1); }
// Only SHOW starts small; SHOW_BACK begins at full size.
void PopupMotion::Reset(AnimType type) { Pose(GetObject(), type == AnimType::SHOW ? 0.7f : 1, 1); }
void PopupMotion::Play(AnimType type) {
  const bool comes = IsComing(type);
  ScaleTo(GetObject(), comes ? 1 : 0.8f, Time(type)).By(comes ? Ease::OutBack : Ease::InQuad).InRealTime();
  if (comes) StaggerRows(GetObject());
  else FadeTo(GetObject(), 0, kPopupEnd).By(Ease::InCubic).InRealTime();
}

// The new screen takes taps before the veil has gone completely.
float FadeMotion::Time(AnimType) { return kVeilDown + kVeilUp * 0.6f; }
void FadeMotion::Settle() { Pose(GetObject(), 1, 1); }
void FadeMotion::Reset(AnimType type) { Pose(GetObject(), 1, IsComing(type) ? 0 : 1); }
void FadeMotion::Play(AnimType type) {
  Veil::Instance().Lower();
  // Fading to the alpha it already has changes nothing to see; it serves as a timer until the veil
  // is down, when the screen can switch unseen.
  FadeTo(GetObject(), GetObject().alpha, kVeilDown).InRealTime().Then([this, type] {
    GetObject().alpha = IsComing(type) ? 1 : 0;
    if (type == AnimType::SHOW) StaggerRows(GetObject());
  });
}
