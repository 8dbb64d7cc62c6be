/*
 * Paints a cell in layers from back to front: ground, tint, glow, picture, edge and the mark of a
 * piece.
 */
#include "ui/cells/ItemFrame.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"

REGISTER_WIDGET(ItemFrame);

ItemFrame::ItemFrame() {
  size = {80, 80};
  fit = Fit::Inside;
}

void ItemFrame::Draw(Painter& painter) {
  const Rect place = Place();
  painter.Draw(Sprites::Get(ground), place);
  painter.Draw(Sprites::Get("cell_tint"), place, quality);
  if (glow.a > 0) painter.Draw(Sprites::Get("glow"), place.Grown(-size.x * 0.04f), glow);

  // Picture::Draw works from `size`, so it is lent a smaller one, 65.6 for a frame of 80, and gets
  // the whole back afterwards. The frame's own layers use the place taken before.
  const Vec2 whole = size;
  size = whole * 0.82f;
  corner = size.x * 0.12f;
  Picture::Draw(painter);
  size = whole;

  painter.Draw(Sprites::Get("cell_edge"), place, Mix(quality, Color(), 0.2f));
  if (!isPiece) return;
  const float mark = whole.x * 0.34f;
  painter.Draw(Sprites::Get("piece_mark"),
               Rect::Around({place.left + mark * 0.42f, place.top - mark * 0.42f}, {mark, mark}), quality);
}
