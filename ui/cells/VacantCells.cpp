// Inside a RecycleList of "ItemCell" or "HeroCell": the places that a short list leaves free show as empty cells.
//   <RecycleList ...><VacantCells/></RecycleList>
//   <RecycleList ... row="HeroCell"><VacantCells cards="true" scale="1.22"/></RecycleList>      heroes are cards

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/RecycleList.h"

class VacantCells : public Widget {
 public:
  void Read(const Element& element) override { areCards = element.Flag("cards"); }

  void Draw(Painter& painter) override {
    const auto* list = GetObject().GetAbove<RecycleList>();
    if (!list || list->Count() < 1) return;  // an empty list has its own picture
    const Vec2 cell = areCards ? Vec2{108, 148} : Vec2{100, 100};
    const float aboveName = areCards ? 0 : 17, scale = GetObject().scale.x;
    const float width = list->size.x / static_cast<float>(list->perLine) / scale, height = list->itemSize / scale;
    const int lines = static_cast<int>((list->size.y / scale + 2 * aboveName) / height);
    for (int index = list->Count(); index < lines * list->perLine; ++index) {
      const Vec2 middle{width * (static_cast<float>(index % list->perLine) + 0.5f),
                        aboveName - height * (static_cast<float>(index / list->perLine) + 0.5f)};
      painter.Draw(Sprites::Get("cell_empty_light"), Rect::Around(middle, cell), Color().WithAlpha(0.55f));
    }
  }

 private:
  bool areCards = false;
};
REGISTER_WIDGET(VacantCells);
