// Inside a RecycleList of "ItemCell": the places that a short list leaves free show as empty cells.
//   <RecycleList ...><VacantCells/></RecycleList>

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/RecycleList.h"

class VacantCells : public Widget {
 public:
  void Draw(Painter& painter) override {
    constexpr Vec2 kCell{100, 100};
    constexpr float kAboveName = 17;
    const auto* list = GetObject().GetAbove<RecycleList>();
    if (!list || list->Count() < 1) return;  // an empty list has its own picture
    const float width = list->size.x / static_cast<float>(list->perLine);
    const int lines = static_cast<int>((list->size.y + 2 * kAboveName) / list->itemSize);
    for (int index = list->Count(); index < lines * list->perLine; ++index) {
      const Vec2 middle{width * (static_cast<float>(index % list->perLine) + 0.5f),
                        kAboveName - list->itemSize * (static_cast<float>(index / list->perLine) + 0.5f)};
      painter.Draw(Sprites::Get("cell_empty_light"), Rect::Around(middle, kCell), Color().WithAlpha(0.55f));
    }
  }
};
REGISTER_WIDGET(VacantCells);
