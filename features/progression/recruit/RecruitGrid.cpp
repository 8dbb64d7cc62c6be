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

}  // namespace

void RecruitGrid::SetData(const std::vector<ItemPtr>& results) {
  constexpr Vec2 kCell{150, 176};
  Object& content = scroll->Content();
  content.DestroyChildren();
  float lines = 0;
  for (size_t first = 0, wanted = 3; first < results.size(); first += wanted, wanted = 7 - wanted, ++lines) {
    const size_t count = std::min(wanted, results.size() - first);
    for (size_t i = 0; i < count; ++i) {
      Object& cell = Layout::Create("RecruitedCell", content);
      cell.name = fmt::format("result{}", first + i);
      const float across = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
      cell.position = {scroll->size.x / 2 + across * kCell.x, -(lines + 0.5f) * kCell.y};
      cell.Get<RecruitedCell>()->SetData(results[first + i]);
      cell.SetActive(false);
    }
  }
  const float margin = std::max(0.0f, (scroll->size.y - lines * kCell.y) / 2);
  for (const auto& cell : content.Children()) cell->position.y -= margin;
  scroll->SetContentLength(lines * kCell.y);
  scroll->Reset();
}

Object& RecruitGrid::Cell(size_t index) const { return *scroll->Content().Children()[index]; }
