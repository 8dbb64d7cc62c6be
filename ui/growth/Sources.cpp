/*
 * Tells where a thing can be had, as one sentence through WhereToGet or as a popup with a row for
 * each source. Both rely on SourcesOf, which matches the thing's entry in the config with the
 * fixed list kWays: the config says which ways apply and names the places, the list gives order,
 * looks and target screen. Where no way is left, KeyOfKind supplies a general text for the kind of
 * thing.
 */
#include "ui/growth/Sources.h"

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "resources/ShortCut.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/popups/Sheet.h"
#include "ui/widgets/WayLock.h"

namespace {

// Ties a key of the config to a screen and to the title and sprites of its row. `scene` is also
// the name under which the feature is checked for being offered or open.
struct Way {
  const char* key;  // in the tables
  const char* scene;
  const char* title;
  const char* round;
  const char* icon;
  std::optional<bool> isOfHeroes;  // which of its two counters the exchange opens with
};

// In the order in which a player sees them: free ways come first.
constexpr Way kWays[] = {
    {"story", "StoryScene", "home_story", "round_green", "icon_story"},
    {"activity", "ActivityScene", "ui_hoat_dong", "round_blue", "icon_activity"},
    {"missions", "MissionScene", "ui_nhiem_vu", "round_wood", "icon_missions"},
    {"recruit", "RecruitScene", "ui_chieu_mo", "round_gold", "icon_recruit"},
    {"furnace", "LuyenHoaScene", "ui_luyen_hoa", "round_red", "icon_furnace"},
    {"heroExchange", "DoiDiemScene", "furnace_exchange", "round_red", "icon_furnace", true},
    {"treasureExchange", "DoiDiemScene", "furnace_exchange", "round_purple", "icon_furnace", false},
    {"hub", "KyNgoScene", "ui_ben_cang", "round_teal", "icon_tavern"},
    {"robbery", "PirateScene", "home_rob", "round_night", "icon_robbery"},
    {"arena", "PKScene", "ui_dau_truong", "round_red", "icon_arena"},
    {"season", "ListDauTruongScene", "arena_across", "round_purple", "icon_arena"},
    {"guild", "BangHoiHome", "home_guild", "round_blue", "icon_guild"},
    {"box", "InventoryScene", "ui_mo_ruong", "round_wood", "icon_bag"},
    {"shop", "ShopScene", "ui_cua_hang", "round_gold", "icon_shop"},
    {"topUp", "RechargeScene", "ui_nap_vang", "round_purple", "icon_topup"},
};

// Points into kWays, which lives as long as the program, so a Source may be copied and kept
// freely.
struct Source {
  const Way* way;
  std::string place;
};

std::vector<Source> SourcesOf(const GiftItem& thing) {
  // The config names a thing by type and id, so type 3 with id 25 is looked up as "3:25".
  const JsonNode& places =
      BaseConfig::Instance().itemSources[fmt::format("{}:{}", static_cast<int>(thing.type), thing.itemId)];
  std::vector<Source> sources;
  for (const Way& way : kWays) {
    // Ways whose feature isn't offered are left out altogether. One that is offered but not yet
    // open stays in the list, and its row hands the scene to the WayLock.
    if (places.Has(way.key) && IsFeatureOffered(way.scene)) sources.push_back({&way, places[way.key].Text()});
  }
  return sources;
}

std::string_view KeyOfKind(GiftItemType type) {
  using enum GiftItemType;
  static const std::map<GiftItemType, std::string_view> keys = {
      {Silver, "ui_nguon_bac"},        {Food, "ui_nguon_gao"},       {Gold, "ui_nguon_vang"},
      {Heart, "ui_nguon_the_luc"},     {Hero, "ui_nguon_chieu_mo"},  {HeroPiece, "ui_nguon_chieu_mo"},
      {Martial, "ui_nguon_luyen_hoa"}, {Elite, "ui_nguon_luyen_hoa"}};
  const auto found = keys.find(type);
  // Kinds without an entry of their own share one general text.
  return found == keys.end() ? "ui_nguon_ai" : found->second;
}

// One way in the popup's list. Show must come before a press, since Go follows the `way` pointer
// that Show sets.
class SourceRow : public Component {
 public:
  void Bind(Binder& b) override { b.Click("Go", &SourceRow::Go); }

  void Show(const Source& source) {
    way = source.way;
    GetObject().name = way->key;
    round->SetSprite(way->round);
    icon->SetSprite(way->icon);
    title->SetText(Text(way->title));
    // Without a place below it, the title moves down towards the middle of the row.
    title->GetObject().position.y = source.place.empty() ? 2 : 15;
    place->SetText(source.place);
    lock->SetWay(way->scene);
  }

 private:
  void Go() {
    // Refers to the constant table and not to this row, so it can still be read below if closing
    // the popups takes the row away.
    const Way& to = *way;
    // The cost may stand on another popup, which would lie over the new screen.
    if (IsFeatureOpen(to.scene)) ScreenManager::Instance()->CloseAllPopUp();
    // A player without a guild is sent to "JoinGuild" instead of the guild's home. The string_view
    // makes this a comparison of text, not of pointers.
    if (to.key == std::string_view("guild") && !GuildUtil::isJoinGuild()) return OpenFeature("JoinGuild");
    OpenFeature(to.scene, to.isOfHeroes ? ScreenData(*to.isOfHeroes) : ScreenData());
  }

  const Way* way = nullptr;
  Bound<Image> round{"round"}, icon{"icon"};
  Bound<Label> title{"title"}, place{"place"};
  Bound<WayLock> lock{"lock"};
};
REGISTER_LAYOUT(SourceRow);

class SourcesPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    constexpr float kMost = 5.2f;  // ways in sight; the next one peeks out
    const auto* wanted = data.As<SourcesPopupData>();
    // Data of another type leaves the popup as it is.
    if (!wanted) return;
    const GiftItem& cost = wanted->cost;
    const auto info = DataManager::Instance().GetGiftInfo(cost);
    icon->SetData(cost);
    nameLb->SetText(info.name);
    descLb->SetText(info.desc);
    countLb->SetText(Text("ui_dang_co_can", Grouped(wanted->owned), Grouped(cost.number)));
    // Having exactly the number needed counts as enough and reads green.
    countLb->SetStyle(Theme::GetText(wanted->owned < cost.number ? "red" : "green"));
    const std::vector<Source> sources = SourcesOf(cost);
    // The general sentence stands in for the rows when there are none.
    kindLb->SetText(sources.empty() ? WhereToGet(cost) : "");
    ways->Fill(sources, [](SourceRow& row, const Source& source) { row.Show(source); });
    // Measured after Fill, when the list knows its length. With rows of 100 the list gets at least
    // 100, even when empty, and at most 520.
    FitSheet(*ways, std::clamp(ways->ContentLength(), ways->itemSize, kMost * ways->itemSize));
  }

 private:
  Bound<RecruitGiftItem> icon{"icon"};
  Bound<Label> nameLb{"nameLb"}, descLb{"descLb"}, countLb{"countLb"}, kindLb{"kindLb"};
  Bound<RecycleList> ways{"ways"};
};
REGISTER_LAYOUT(SourcesPopup);

}  // namespace

std::string WhereToGet(const GiftItem& thing) {
  constexpr size_t kMostNamed = 3;  // one line of a notice
  std::vector<std::string> titles;
  for (const Source& source : SourcesOf(thing)) {
    std::string title = Text(source.way->title);
    // Compares the translated titles, because two ways can share one: both exchanges are called
    // "furnace_exchange". The limit of three therefore counts different names.
    if (titles.size() < kMostNamed && std::ranges::count(titles, title) == 0) titles.push_back(std::move(title));
  }
  if (titles.empty()) return Text(KeyOfKind(thing.type));
  return Text("ui_nguon_co_o", fmt::format("{}", fmt::join(titles, ", ")));
}
