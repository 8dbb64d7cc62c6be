// The catalogue: every hero and every treasure there is, in groups, with what the player hasn't got in shadow.

#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/heroes/bonds/RelationshipTooltipData.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/ExpCard.h"
#include "model/items/AccessoryItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataFiles.h"
#include "resources/ShortCut.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/growth/Pedestal.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"
#include "ui/widgets/TabBar.h"

namespace {

constexpr size_t kPerRow = 5;

struct Volume {
  int cardType;
  void (CellIBaseItem::*parse)(const JsonNode&);
  CollectionModel BaseUser::*owned;
  const char *title, *where;
};
constexpr Volume kVolumes[] = {
    {1, &CellIBaseItem::ParseData, &BaseUser::characters, "ui_thuyen_vien", "crew_where_heroes"},
    {2, &CellIBaseItem::ParseDataAcces, &BaseUser::accessories, "ui_bao_vat", "crew_where_treasures"},
};

// A heading, then the group's entries in rows.
std::vector<RowData> ReadRows(const Volume& volume) {
  std::vector<RowData> rows;
  const JsonNode groups = JsonNode::Parse(DataFiles::ReadCardListData(volume.cardType));
  for (const JsonNode& group : groups.Items()) {
    const auto entries = group["lists"].Items();
    if (!entries.empty()) rows.push_back({group["title"].Text()});
    for (size_t i = 0; i < entries.size(); ++i) {
      if (i % kPerRow == 0) rows.emplace_back();
      (rows.back().charDatas.emplace_back().*volume.parse)(entries[i]);
    }
  }
  return rows;
}

bool IsOwned(const Volume& volume, const IBaseItem& item) {
  return (BaseUser::Instance().*volume.owned).GetItemWithId<IBaseItem>(item.ItemIDInt()) != nullptr;
}

void ShowShare(ProgressBar& bar, const Volume& volume, std::span<const RowData> rows) {
  int all = 0, owned = 0;
  for (const RowData& row : rows) {
    for (const CellIBaseItem& entry : row.charDatas) {
      all += entry.item != nullptr;
      owned += entry.item && IsOwned(volume, *entry.item);
    }
  }
  bar.Set(static_cast<float>(owned) / static_cast<float>(std::max(all, 1)));
  bar.GetObject().GetBelow<Label>()->SetText(Text("crew_collected", owned, all));
}

}  // namespace

class ThuyenVienScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b("tabs", tabs)("list", list)("model", model)("whereLb", whereLb)("share", share); }

  void OnSet(const ScreenData&) override {
    tabs->Show({Text(kVolumes[0].title), Text(kVolumes[1].title)});
    tabs->changed.Add(this, [this](int tab) { Show(kVolumes[tab]); });
    Show(kVolumes[0]);
    ShowMostWanted();
    Watch(*this, CharacterUtil::Instance().changed, [this] { list->Refresh(); });
  }

 private:
  void Show(const Volume& volume) {
    rows = ReadRows(volume);
    whereLb->SetText(Text(volume.where));
    ShowShare(*share, volume, rows);
    list->Fill(static_cast<int>(rows.size()), [this, &volume](Object& line, int index) {
      const auto row = rows.begin() + index;
      auto& cells = *line.Get<WrapContentRowItem>();
      cells.callback = Pressed;
      cells.SetRowData(*row);
      const auto isHeading = [](const RowData& other) { return other.charDatas.empty(); };
      if (isHeading(*row))
        ShowShare(*line.GetBelow<ProgressBar>(), volume, {row, std::find_if(row + 1, rows.end(), isHeading)});
    });
    list->Reset();
  }

  // The first hero who is missing; the last one for a player who has them all.
  void ShowMostWanted() {
    int wanted = -1;
    for (const RowData& row : rows) {
      for (const CellIBaseItem& entry : row.charDatas) {
        if (!entry.item) continue;
        const bool isOwned = IsOwned(kVolumes[0], *entry.item);
        wanted = entry.item->ItemIDInt();
        model->SetShadowed(!isOwned && entry.type == 0);
        if (!isOwned) return model->ShowHero(wanted);
      }
    }
    model->ShowHero(wanted);
  }

  static void Pressed(GridItem& cell) {
    const auto* heroCell = dynamic_cast<HeroGridItem*>(&cell);
    if (!heroCell) return OpenFeature("AccessoryDetailPopup", std::static_pointer_cast<AccessoryItem>(cell.gridItem()));
    const auto hero = std::static_pointer_cast<BaseCharacter>(cell.gridItem());
    if (ExplainIfExpCard(*hero)) return;
    if (heroCell->isMyChar) return OpenFeature("CharacterDetail", hero);
    if (heroCell->cellIBaseItem.type == 0) return;
    GiftItemDetailTooltip::DefaultTooltip(cell.GetObject()).Show(RelationshipTooltipData{hero}, cell.GetObject());
  }

  std::vector<RowData> rows;
  Ref<TabBar> tabs;
  Ref<RecycleList> list;
  Ref<Pedestal> model;
  Ref<Label> whereLb;
  Ref<ProgressBar> share;
};
REGISTER_LAYOUT(ThuyenVienScene);
