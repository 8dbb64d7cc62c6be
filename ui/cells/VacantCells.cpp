// Inside a RecycleList of "ItemCell" or "HeroCell": the places that a short list leaves free show as empty cells.
//   <RecycleList ...><VacantCells/></RecycleList>
//   <RecycleList ... row="HeroCell"><VacantCells scale="1.22"/></RecycleList>

#include <cmath>

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/GridItem.h"

class VacantCells : public Widget {
 public:
  void Draw(Painter& painter) override {
    const auto* list = GetObject().GetAbove<RecycleList>();
    const std::vector<Object*> rows = list ? list->Rows() : std::vector<Object*>();
    if (rows.empty()) return;  // an empty list has its own picture
    const auto* first = rows.front()->GetBelow<GridItem>();
    const bool areCards = first && first->IsCard();
    const Vec2 cell = areCards ? Vec2{108, 148} : Vec2{100, 100};
    const float aboveName = areCards ? 0 : 17, scale = GetObject().scale.x;
    const float width = list->size.x / static_cast<float>(list->perLine) / scale, height = list->itemSize / scale;
    const int lines = static_cast<int>(std::ceil(list->size.y / scale / height - 0.1f));  // the last one may be cut
    for (int index = list->Count(); index < lines * list->perLine; ++index) {
      const Vec2 middle{width * (static_cast<float>(index % list->perLine) + 0.5f),
                        aboveName - height * (static_cast<float>(index / list->perLine) + 0.5f)};
      painter.Draw(Sprites::Get("cell_empty_light"), Rect::Around(middle, cell), Color().WithAlpha(0.55f));
    }
  }
};
REGISTER_WIDGET(VacantCells);
