/*
 * Draws a centred row of dots from a page count and a present page, which Show stores and Follow
 * refreshes whenever the view's moved signal fires.
 */
#include "ui/scroll/PageDots.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "ui/scroll/MyScrollViewControl.h"

REGISTER_WIDGET(PageDots);

void PageDots::Show(int pages, int present) {
  count = pages;
  index = present;
}

void PageDots::Follow(MyScrollViewControl& pages) {
  const auto show = [this, &pages] { Show(pages.Count(), pages.Index()); };
  pages.moved.Add(this, show, "dots");
  show();
}

void PageDots::Draw(Painter& painter) {
  if (count < 2) return;
  const auto dots = static_cast<float>(count);
  // With size 200,20, five dots stand 28 apart, from -56 to 56; twelve are squeezed to about 16.7
  // apart.
  const float step = std::min(size.y * 1.4f, size.x / dots);
  for (int i = 0; i < count; ++i) {
    const Vec2 at = {step * (static_cast<float>(i) - (dots - 1) / 2), 0};
    painter.Draw(Sprites::Get(i == index ? "icon_show" : "icon_hide"), Rect::Around(at, {size.y, size.y}));
  }
}
