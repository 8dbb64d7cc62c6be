/*
 * Makes a new puppet for each model shown, and gives it the widget's colour and time scaled by
 * `speed`.
 */
#include "engine/widgets/PuppetView.h"

void PuppetView::Show(std::shared_ptr<const PuppetModel> model, std::string_view animation, bool loop) {
  puppet = model ? std::make_unique<Puppet>(std::move(model)) : nullptr;
  if (!puppet) return;
  // A size that was set beforehand is kept.
  if (size == Vec2{}) size = {puppet->Model().Bounds().Width(), puppet->Model().Bounds().top};
  puppet->Play(animation, loop);
}

void PuppetView::Draw(Painter& painter) {
  if (!puppet) return;
  puppet->tint = color;
  puppet->Draw(painter);
}

void PuppetView::OnFrame(float seconds) {
  if (puppet) puppet->Advance(seconds * speed);
}
