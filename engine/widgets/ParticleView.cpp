/*
 * Holds particles that exist only once a style is set, and hands them the frame time, the painter
 * and the calls to play or stop.
 */
#include "engine/widgets/ParticleView.h"

#include "engine/drawing/Painter.h"

void ParticleView::SetStyle(const ParticleStyle& style) {
  particles.emplace(style);
  if (IsActive() && playsWhenShown) Play();
}

void ParticleView::Play() {
  if (particles) particles->Play();
}

void ParticleView::StopEmitting() {
  if (particles) particles->StopEmitting();
}

void ParticleView::OnEnable() {
  if (!particles || !playsWhenShown) return;
  particles->Clear();
  particles->Play();
}

void ParticleView::OnFrame(float seconds) {
  if (particles) particles->Advance(seconds);
}

void ParticleView::Draw(Painter& painter) {
  if (!particles) return;
  // The widget's alpha holds for this drawing alone; the painter gets its own back.
  const float alpha = std::exchange(painter.alpha, painter.alpha * color.a);
  particles->Draw(painter);
  painter.alpha = alpha;
}
