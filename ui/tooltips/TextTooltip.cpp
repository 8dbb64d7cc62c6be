/*
 * Sizes two kinds of tooltip to the text they are given. Each Show activates the object, sets the
 * width of its labels, writes the text, measures what was printed and only then sizes the frame.
 * Reposition comes after that, so that CalcSize already returns the new size.
 */
#include "ui/tooltips/TextTooltip.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(TextTooltip);
REGISTER_LAYOUT(CustomTextTooltip);

void TextTooltip::OnCreate() {
  CustomTooltip::OnCreate();
  gap = 20;
}

Vec2 TextTooltip::CalcSize() const { return background->size; }

void TextTooltip::Show(std::string_view text) {
  constexpr float kWidest = 480;
  GetObject().SetActive(true);
  lLabel->size = {kWidest, 0};
  lLabel->SetText(text);
  // The gap counts on both sides: a text printed 200 by 30 with a gap of 20 gives a frame of 240
  // by 70.
  background->size = lLabel->PrintedSize() + Vec2{2.0f, 2.0f} * static_cast<float>(gap);
  Reposition();
}

void CustomTextTooltip::Show(const CustomTextTooltipData& data, Object* newOwner, std::function<void()> quit) {
  SetOwner(newOwner);
  // When this refuses, the texts and OnQuit stay as the last successful call left them.
  if (!CanShow()) return;
  GetObject().SetActive(true);
  OnQuit = std::move(quit);

  constexpr float kMargin = 18, kPicture = 72;
  const float width = data.width > 0 ? static_cast<float>(data.width) : myWidget->size.x;
  const float left = data.texture ? kMargin + kPicture + 12 : kMargin;
  uitexture->SetTexture(data.texture);
  for (const auto& [label, text] : {std::pair(lName, data.name), std::pair(lDesc, data.desc)}) {
    label->size = {width - left - kMargin, 0};
    label->SetText(text);
  }
  const float name = lName->PrintedSize().y, desc = lDesc->PrintedSize().y;
  // The taller of texts and picture decides: a name of 24 and a description of 30 make 60, less
  // than the picture's 72, so the panel is 72 + 36 = 108 high.
  mSize = {width, std::max(name + 6 + desc, data.texture ? kPicture : 0) + 2 * kMargin};
  myWidget->size = mSize;
  // Positions count from the panel's centre. With a picture the text begins 102 from the left edge
  // and ends 18 from the right one, so its middle lies (102 - 18) / 2 = 42 right of the centre.
  const float top = mSize.y / 2 - kMargin, middle = (left - kMargin) / 2;
  uitexture->GetObject().position = {-width / 2 + kMargin + kPicture / 2, top - kPicture / 2};
  lName->GetObject().position = {middle, top - name / 2};
  lDesc->GetObject().position = {middle, top - name - 6 - desc / 2};
  Reposition();
  // A timer left from an earlier Show would otherwise hide this text too soon.
  Cancel("hide");
  if (TimeForHide > 0)
    After(
        TimeForHide, [this] { SetHide(); }, "hide");
}

void CustomTextTooltip::OnHookPressOther(Widget*) {
  SetHide();
  // OnQuit is emptied before it runs, so it runs once at most and may itself call Show with a new
  // one. Hide and the timer go straight to SetHide.
  if (OnQuit) std::exchange(OnQuit, {})();
}
