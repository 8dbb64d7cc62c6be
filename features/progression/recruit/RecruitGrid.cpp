/*
 * Makes one cell for each result and sets them in centred lines of alternating length. SetData
 * creates the cells hidden and has Arrange place them; Arrange also runs when the view moves, but
 * works only if the view's size is new. Cells stay in the order of the results, which lets callers
 * reach them by the same index.
 */
#include "features/progression/recruit/RecruitGrid.h"

#include <algorithm>

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "features/progression/recruit/RecruitedHero.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/cells/HeroGridItem.h"
#include "ui/cells/PieceGridItem.h"
#include "ui/cells/WrapContentRowItem.h"

REGISTER_LAYOUT(RecruitGrid);

namespace {

class RecruitedCell : public Component {
 public:
  void SetData(const ItemPtr& result) {
    cell->ShowAlone(result);
    // The class of the cell that ShowAlone has made tells pieces from whole heroes, so the cast
    // has to follow that call.
    auto* pieces = dynamic_cast<PieceGridItem*>(cell->CellAt(0));
    if (pieces) {
      pieces->EnableChangePiece(true);
      pieces->EnableXNumber(true);
    }
    if (auto* newcomer = dynamic_cast<HeroGridItem*>(cell->CellAt(0))) newcomer->EnableLevel(false);
    newMark->SetActive(!pieces);
    const BaseCharacter* hero = HeroOf(*result);
    rays->GetObject().SetActive(hero && IsRare(*hero));
    nameLb->SetText(result->name);
    if (hero) rays->color = nameLb->color = Mix(hero->bgColor(), Color(), 0.2f);
  }

 private:
  Bound<WrapContentRowItem> cell{"cell"};
  Bound<Image> rays{"rays"};
  Bound<Label> nameLb{"nameLb"};
  Bound<Object> newMark{"newMark"};
};
REGISTER_LAYOUT(RecruitedCell);

constexpr Vec2 kCell{150, 176};

struct Lines {
  size_t odd, even;  // cells in every second line
  float scale;
};

// Below a width of 1240 the lines hold 3 and 4. Wider views take up to ten results in lines of
// five at 1.6 times the size, and more than ten in lines of eight at normal size.
Lines LinesFor(size_t count, float width) {
  constexpr float kWide = 1240;
  if (width < kWide) return {3, 4, 1};
  return count <= 10 ? Lines{5, 5, 1.6f} : Lines{8, 8, 1};
}

}  // namespace

void RecruitGrid::Bind(Binder&) {
  scroll->moved.Add(this, [this] { Arrange(); });  // the window may change its shape
}

void RecruitGrid::SetData(const std::vector<ItemPtr>& results) {
  Object& content = scroll->Content();
  content.DestroyChildren();
  for (const ItemPtr& result : results) {
    Object& cell = Layout::Create("RecruitedCell", content);
    cell.name = fmt::format("result{}", content.Children().size() - 1);
    cell.Get<RecruitedCell>()->SetData(result);
    cell.SetActive(false);
  }
  // Forgetting the size makes Arrange place the new cells even though the view has kept its shape.
  arrangedFor = {};
  Arrange();
  scroll->Reset();
}

void RecruitGrid::Arrange() {
  if (scroll->size == arrangedFor) return;
  arrangedFor = scroll->size;
  const auto& cells = scroll->Content().Children();
  const Lines lines = LinesFor(cells.size(), scroll->size.x);
  const Vec2 step = kCell * lines.scale;
  float height = 0;
  // Ten cells in a narrow view give lines of 3, 4 and 3: taking wanted from the sum of 7 switches
  // between the two lengths, and min cuts the last line short.
  for (size_t first = 0, wanted = lines.odd; first < cells.size(); height += step.y) {
    const size_t count = std::min(wanted, cells.size() - first);
    for (size_t i = 0; i < count; ++i) {
      // Offsets are counted from the middle of the line: -1, 0, 1 for three cells and -1.5 to 1.5
      // for four.
      const float across = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
      cells[first + i]->position = {scroll->size.x / 2 + across * step.x, -height - step.y / 2};
      cells[first + i]->scale = {lines.scale, lines.scale};
    }
    first += count;
    wanted = lines.odd + lines.even - wanted;
  }
  // Content shorter than the view is centred. Three lines of 176 make 528, so in a view 700 high
  // each cell moves down by 86; taller content gets no margin.
  const float margin = std::max(0.0f, (scroll->size.y - height) / 2);
  for (const auto& cell : cells) cell->position.y -= margin;
  scroll->clips = height > scroll->size.y;  // what fits may shine beyond its place
  scroll->SetContentLength(height);
}

// The index must be below the number of results last given to SetData.
Object& RecruitGrid::Cell(size_t index) const { return *scroll->Content().Children()[index]; }
