// The catalogue: every hero and every treasure there is, in groups, with what the player hasn't got in shadow.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/heroes/bonds/RelationshipTooltipData.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/ExpCard.h"
#include "model/items/AccessoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataFiles.h"
#include "resources/ShortCut.h"
#include "resources/TextureManager.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/growth/Pedestal.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"
#include "ui/widgets/TabBar.h"

namespace {

constexpr size_t kPerRow = 5;

// What differs between the two tabs. The parser and the player's collection are pointers to
// members, so the same functions serve heroes and treasures.
struct Volume {
  int cardType;
  void (CellIBaseItem::*parse)(const JsonNode&);
  CollectionModel BaseUser::*owned;
  const char *title, *where;
};
// The order is that of the tabs, because the tab's index picks the volume. OnSet names the titles
// one by one, so a further volume needs its title there too.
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
    // An empty group gets no heading. Show relies on this when it reads the row after a heading.
    if (!entries.empty()) rows.push_back({group["title"].Text()});
    for (size_t i = 0; i < entries.size(); ++i) {
      // A new row starts at every fifth entry: seven entries give a row of five and a row of two.
      if (i % kPerRow == 0) rows.emplace_back();
      (rows.back().charDatas.emplace_back().*volume.parse)(entries[i]);
    }
  }
  return rows;
}

bool IsOwned(const Volume& volume, const IBaseItem& item) {
  return (BaseUser::Instance().*volume.owned).GetItemWithId<IBaseItem>(item.ItemIDInt()) != nullptr;
}

// The first that is missing; the last one for a player who has them all.
const CellIBaseItem* MostWanted(const Volume& volume, std::span<const RowData> rows) {
  // The result points into the rows, so it is valid only until they are replaced. It stays null
  // when no entry has an item.
  const CellIBaseItem* wanted = nullptr;
  for (const RowData& row : rows) {
    for (const CellIBaseItem& entry : row.charDatas) {
      if (!entry.item) continue;
      if (!IsOwned(volume, *entry.item)) return &entry;
      wanted = &entry;
    }
  }
  return wanted;
}

// A group's heading wears the quality of its first entry.
std::string_view RibbonOver(const IBaseItem* first) {
  static constexpr std::string_view ribbons[] = {"ribbon_night",  "ribbon_green",  "ribbon_blue",
                                                 "ribbon_purple", "ribbon_purple", "ribbon_gold"};
  const auto* hero = dynamic_cast<const BaseCharacter*>(first);
  const auto* treasure = dynamic_cast<const AccessoryItem*>(first);
  // The clamp keeps the index inside the table: a colour of 7 gives the gold ribbon, and -1 gives
  // the first. An entry that is neither hero nor treasure counts as 0. Colours 3 and 4 share the
  // purple ribbon.
  return ribbons[std::clamp(hero ? hero->color : treasure ? treasure->color : 0, 0, 5)];
}

// Serves both the whole volume and a single group, depending on the rows it is given. Entries
// without an item count neither as owned nor towards the total.
void ShowShare(ProgressBar& bar, const Volume& volume, std::span<const RowData> rows) {
  int all = 0, owned = 0;
  for (const RowData& row : rows) {
    for (const CellIBaseItem& entry : row.charDatas) {
      all += entry.item != nullptr;
      owned += entry.item && IsOwned(volume, *entry.item);
    }
  }
  // The total is at least 1 here, so an empty volume is shown as 0 of 1 and never as a share of
  // zero. The label still gets the real total.
  bar.SetShare(owned, std::max(all, 1));
  bar.GetObject().GetBelow<Label>()->SetText(Text("crew_collected", owned, all));
}

}  // namespace

class ThuyenVienScene : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    tabs->Show({Text(kVolumes[0].title), Text(kVolumes[1].title)});
    Turn();
    // A change runs Show and not Turn: the rows stay, ownership is looked up again, and the list
    // isn't reset under the player.
    for (Signal<>* changed : {&CharacterUtil::Instance().changed, &AccessoryUtil::Instance().changed})
      Watch(*this, *changed, [this] { Show(); });
  }

 protected:
  void OnCreate() override {
    tabs->changed.Add(this, [this](int) { Turn(); });
  }

 private:
  void Turn() {
    // The rows must be replaced before Show, since the counts, the list and the wanted entry are
    // all taken from them.
    rows = ReadRows(kVolumes[tabs->Index()]);
    Show();
    list->Reset();
  }

  void Show() {
    const Volume& volume = kVolumes[tabs->Index()];
    whereLb->SetText(Text(volume.where));
    ShowShare(*share, volume, rows);
    // The callback reads the rows through this and keeps a reference to the volume, which holds
    // because kVolumes has static storage.
    list->Fill(static_cast<int>(rows.size()), [this, &volume](Object& line, int index) {
      const auto row = rows.begin() + index;
      auto& cells = *line.Get<WrapContentRowItem>();
      cells.callback = Pressed;
      cells.SetRowData(*row);
      const auto isHeading = [](const RowData& other) { return other.charDatas.empty(); };
      if (!isHeading(*row)) return;
      // The group runs from its heading up to the next heading or the end. The heading has no
      // entries, so it adds nothing to the count. With a heading at row 0 and the next at row 3,
      // rows 1 and 2 are counted.
      ShowShare(*line.GetBelow<ProgressBar>(), volume, {row, std::find_if(row + 1, rows.end(), isHeading)});
      line.Find("ribbon")->Get<Image>()->SetSprite(RibbonOver((row + 1)->charDatas.front().item.get()));
    });
    ShowMostWanted(volume);
  }

  void ShowMostWanted(const Volume& volume) {
    const CellIBaseItem* wanted = MostWanted(volume, rows);
    const auto* hero = wanted ? dynamic_cast<const BaseCharacter*>(wanted->item.get()) : nullptr;
    // Only entries of type 0 are kept secret until the player owns them; others show their name
    // even when missing. The item can be read without a check, because MostWanted returns only
    // entries that have one.
    const bool isUnknown = !wanted || (wanted->type == 0 && !IsOwned(volume, *wanted->item));
    wantedLb->SetText(isUnknown ? Text("crew_unknown") : wanted->item->name);
    model->SetShadowed(isUnknown);
    // An unknown hero is still put on the pedestal, but shadowed. A treasure clears the pedestal
    // and uses the picture below.
    if (hero) model->ShowHero(hero->charID);
    else model->Clear();
    treasure->GetObject().SetActive(wanted && !hero);
    treasure->color = isUnknown ? Theme::GetColor("well") : Color();
    if (wanted && !hero) TextureManager::Instance().ShowAccessoryGridAvatar(*treasure, wanted->item->ItemIDInt());
  }

  static void Pressed(GridItem& cell) {
    const auto* heroCell = dynamic_cast<HeroGridItem*>(&cell);
    // The kind of cell tells which cast of the item is right: a cell that isn't a HeroGridItem is
    // taken to hold a treasure.
    if (!heroCell) return OpenFeature("AccessoryDetailPopup", std::static_pointer_cast<AccessoryItem>(cell.gridItem()));
    const auto hero = std::static_pointer_cast<BaseCharacter>(cell.gridItem());
    // The order matters. An experience card is explained and goes no further, an owned hero opens
    // his page, and a missing one of type 0 does nothing, in line with his hidden name. The
    // remaining heroes get the tooltip.
    if (ExplainIfExpCard(*hero)) return;
    if (heroCell->isMyChar) return OpenFeature("CharacterDetail", hero);
    if (heroCell->cellIBaseItem.type == 0) return;
    GiftItemDetailTooltip::DefaultTooltip(cell.GetObject()).Show(RelationshipTooltipData{hero}, cell.GetObject());
  }

  std::vector<RowData> rows;
  Bound<TabBar> tabs{"tabs"};
  Bound<RecycleList> list{"list"};
  Bound<Pedestal> model{"model"};
  Bound<Picture> treasure{"treasure"};
  Bound<Label> whereLb{"whereLb"}, wantedLb{"wantedLb"};
  Bound<ProgressBar> share{"share"};
};
REGISTER_LAYOUT(ThuyenVienScene);
