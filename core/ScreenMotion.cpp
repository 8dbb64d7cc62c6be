#include "core/ScreenMotion.h"

#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"

namespace {

void Pose(Object& object, float x, float scale, float alpha) {
  StopTweens(object);
  object.position.x = x;
  object.scale = {scale, scale};
  object.alpha = alpha;
}

bool IsComing(AnimType type) { return type == AnimType::SHOW || type == AnimType::SHOW_BACK; }

constexpr float kPopupTime = 0.18f, kSlideTime = 0.16f, kSlideWay = 48;

}  // namespace

float PopupMotion::Time(AnimType type) { return IsComing(type) ? kPopupTime : kPopupTime * 0.6f; }
void PopupMotion::Settle() { Pose(GetObject(), 0, 1, 1); }
void PopupMotion::Reset(AnimType type) {
  if (type == AnimType::SHOW) Pose(GetObject(), 0, 0.85f, 0);
  else Settle();
}
void PopupMotion::Play(AnimType type) {
  const bool comes = IsComing(type);
  ScaleTo(GetObject(), comes ? 1 : 0.9f, Time(type)).By(comes ? Ease::OutBack : Ease::InQuad).InRealTime();
  FadeTo(GetObject(), comes ? 1 : 0, Time(type) * 0.7f).InRealTime();
}

float SlideMotion::Time(AnimType) { return kSlideTime; }
void SlideMotion::Settle() { Pose(GetObject(), 0, 1, 1); }
void SlideMotion::Reset(AnimType type) {
  if (type == AnimType::SHOW) Pose(GetObject(), kSlideWay, 1, 0);
  else if (type == AnimType::SHOW_BACK) Pose(GetObject(), -kSlideWay, 1, 0);
  else Settle();
}
void SlideMotion::Play(AnimType type) {
  const float to = IsComing(type) ? 0 : type == AnimType::HIDE ? kSlideWay : -kSlideWay;
  MoveXTo(GetObject(), to, kSlideTime).InRealTime();
  FadeTo(GetObject(), IsComing(type) ? 1 : 0, kSlideTime).InRealTime();
}
