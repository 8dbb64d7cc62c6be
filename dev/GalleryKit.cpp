// The tabs of the gallery that show the shared cells, widgets and popups with sample data.

#include "core/ConfirmPopupSceneData.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/RecycleList.h"
#include "model/heroes/CharacterPiece.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/HeroSlotUI.h"
#include "ui/cells/ShowItems.h"
#include "ui/popups/BoxNotifyPopup.h"
#include "ui/popups/ConfirmDialog.h"
#include "ui/popups/GiftPopup.h"
#include "ui/popups/SelectPopup.h"
#include "ui/tooltips/PopupMenu.h"
#include "ui/tooltips/SetContentToolTip.h"
#include "ui/tooltips/TextTooltip.h"
#include "ui/widgets/AvatarItem.h"
#include "ui/widgets/BlockNotify.h"
#include "ui/widgets/MovingText.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

// The first things of each table.
std::vector<GiftItem> SomeRewards() {
  DataManager& tables = DataManager::Instance();
  // The gallery can be opened before the tables are read, so they are read here on first need.
  if (tables.Characters->empty()) tables.ReadResourceDataDB();
  std::vector<GiftItem> rewards;
  const auto add = [&](GiftItemType type, int id, int number) { rewards.push_back({type, id, number}); };
  // Takes up to `count` things from a table, `step` apart, and stops early at the end of a short
  // one. With step 9 and count 3 these are the entries 0, 9 and 18, in the numbers 1, 8 and 29.
  const auto addSome = [&](GiftItemType type, const auto& table, size_t step, size_t count) {
    for (size_t i = 0; i < count && i * step < table.size(); ++i) {
      add(type, (*std::next(table.begin(), static_cast<ptrdiff_t>(i * step)))->ItemIDInt(),
          static_cast<int>(i * i * 7 + 1));
    }
  };
  add(GiftItemType::Silver, 0, 125'000);
  // Close to the largest int, to show how a cell shortens or fits a huge number.
  add(GiftItemType::Gold, 0, 2'000'000'000);
  add(GiftItemType::Food, 0, 86'100'000);
  add(GiftItemType::Heart, 0, 5);
  // Other code here picks rewards by index, so the order matters. With full tables 0 to 3 are the
  // currencies and the heart, 4 to 6 heroes, and 7 to 9 hero pieces; something added further up
  // would shift them.
  addSome(GiftItemType::Hero, *tables.Characters, 9, 3);
  addSome(GiftItemType::HeroPiece, *tables.Characters, 9, 3);
  addSome(GiftItemType::Equip, *tables.Equips, 11, 3);
  addSome(GiftItemType::Accessory, *tables.Accessories, 5, 1);
  addSome(GiftItemType::AccessoryPiece, *tables.Accessories, 5, 1);
  addSome(GiftItemType::Gem, *tables.Gems, 3, 1);
  addSome(GiftItemType::Amulet, *tables.Amulets, 2, 1);
  addSome(GiftItemType::Item, *tables.Others, 4, 1);
  add(GiftItemType::GodPetPiece, 1, 3);
  // A type given as a bare number with an id to match, for the look of a gift the cells can't
  // name.
  add(static_cast<GiftItemType>(99), 12345, 1);
  return rewards;
}

// Heroes, pieces, treasures, things of the bag.
std::vector<ItemPtr> SomeThings() {
  DataManager& tables = DataManager::Instance();
  if (tables.Characters->empty()) tables.ReadResourceDataDB();
  std::vector<ItemPtr> things;
  const auto add = [&](auto thing, int quantity) {
    thing->quantity = quantity;
    things.push_back(std::move(thing));
  };
  // One counter runs through all four loops, and the step that breaks a loop counts too. With full
  // tables heroes get 1 to 12, equipment 14 to 17, gems 19 and 20, treasures 22 and 23. A table
  // that ends early shifts the numbers of the loops after it.
  int i = 0;
  for (const auto& hero : *tables.Characters) {
    if (++i > 12) break;
    // A copy, so that the star, level and marks below don't change the table's hero.
    const std::shared_ptr<BaseCharacter> own = hero->Clone();
    own->star = i;
    own->level = i * i;
    // The first two heroes stand in the team at places 1 and 2; -1 marks those outside it.
    own->teamPos = i < 3 ? i : -1;
    own->heroNumber = i == 4 ? 1 : 0;
    own->isSelected = i == 4;
    own->uCharID = i;
    CollectionModel& team = BaseUser::Instance().myteam;
    // Really adds to the player's team, but only while it has fewer than two members, so repeated
    // calls don't make it grow.
    if (i < 3 && team.Count() < 2) team.AddItem(own);
    // Whoever already stands at that place lends the sample its id, so the sample counts as that
    // team member even when the team was filled earlier. A member that is no BaseCharacter gives
    // null and is passed over.
    const auto mate = i < 3 ? std::dynamic_pointer_cast<BaseCharacter>(team.GetItemAtIndex(i - 1)) : nullptr;
    if (mate) own->uCharID = mate->uCharID;
    things.push_back(own);
    // Only the first four heroes come with pieces as well: 15, 30, 45 and 60 of them.
    if (i > 4) continue;
    const auto piece = std::make_shared<CharacterPiece>();
    piece->charID = hero->charID;
    add(piece, i * 15);
  }
  for (const auto& equip : *tables.Equips) {
    if (++i > 17) break;
    const auto own = std::make_shared<EquipItem>(*equip);
    // With i from 14 to 17 both the level and the colour run from 1 to 4.
    own->level = i - 13;
    own->color = i - 13;
    things.push_back(own);
  }
  for (const auto& gem : *tables.Gems) {
    if (++i > 20) break;
    // The two gems come in the quantities 2 and 3.
    add(std::make_shared<GemItem>(*gem), i - 17);
  }
  for (const auto& treasure : *tables.Accessories) {
    if (++i > 23) break;
    things.push_back(std::make_shared<AccessoryItem>(*treasure));
    const auto piece = std::make_shared<AccessoryItemPiece>();
    piece->acessID = treasure->accesID;
    piece->name = "Mảnh " + treasure->name;
    add(piece, i);
  }
  // Ends the list with the item that stands for nothing, so the grids have to draw that too.
  things.push_back(std::make_shared<NullItem>());
  return things;
}

}  // namespace

// One of the rewards, for layouts: <GalleryReward of="4" size="80,80"/>
class GalleryReward : public RecruitGiftItem {
 public:
  void Read(const Element& element) override {
    const std::vector<GiftItem> rewards = SomeRewards();
    // The remainder keeps any large number inside the list: of 20 rewards, 24 picks number 4. The
    // list is never empty, as the currencies don't depend on the tables.
    SetData(rewards[static_cast<size_t>(element.Number("of")) % rewards.size()]);
  }
};
REGISTER_WIDGET(GalleryReward);

// Fills the page once, at the start, with cells built from layouts, so the page shows the same
// cells as the screens that use those layouts.
class GalleryCells : public Component {
 protected:
  void OnStart() override {
    const std::vector<GiftItem> gifts = SomeRewards();
    for (const GiftItem& gift : gifts) {
      Object& cell = Layout::Create("SuKienGiftItem", rewards->GetObject());
      // The new cell is already among the children, so in a grid that begins empty the names start
      // at gift1.
      cell.name = fmt::format("gift{}", rewards->GetObject().Children().size());
      cell.Get<SuKienGiftItem>()->SetItem(gift);
    }
    // With full tables these are the three heroes and the first hero piece.
    for (size_t i = 4; i < 8; ++i)
      Layout::Create("GiftItemNamed", named->GetObject()).Get<GiftItemGrid>()->SetData(gifts[i]);
    few->SetData({gifts.begin(), gifts.begin() + 3});
    // An empty list on purpose, beside the one of three gifts.
    none->SetData({});
    for (const int id : {1, 6, 24, 30, 35}) {
      const BaseCharacter* hero = DataManager::Instance().GetCharacterById(id);
      auto* slot = Layout::Create("HeroSlotUI", crew->GetObject()).Get<HeroSlotUI>();
      // An id the table doesn't know gives an empty slot. A known hero is cloned, so the slot
      // doesn't hold the table's own.
      slot->SetContent(hero ? hero->Clone() : nullptr);
      slot->SetSelection(id == 6);
    }
  }

 private:
  Bound<Grid> rewards{"rewards"}, named{"named"}, crew{"crew"};
  Bound<UIListGift> few{"few"}, none{"none"};
};
REGISTER_LAYOUT(GalleryCells);

class GalleryItems : public Component {
 protected:
  void OnStart() override {
    // A tap turns the cell's mark round, starting from the item's own state; the fourth hero
    // begins selected.
    ShowItems(*list, SomeThings(), [](GridItem& cell) { cell.EnableSelected(!cell.gridItem()->isSelected); });
  }

 private:
  Bound<RecycleList> list{"list"};
};
REGISTER_LAYOUT(GalleryItems);

// Each button of the page is tied by name to a method that opens one popup or tooltip with sample
// data. Labels, badges and stars that need no tap are filled in OnStart.
class GalleryKit : public Component {
 public:
  void Bind(Binder& b) override {
    b.Click("Gifts", &GalleryKit::Gifts)
        .Click("FewGifts", &GalleryKit::FewGifts)
        .Click("Box", &GalleryKit::Box)
        .Click("Select", &GalleryKit::Select)
        .Click("SelectTabs", &GalleryKit::SelectTabs)
        .Click("Menu", &GalleryKit::Menu)
        .Click("Tip", &GalleryKit::Tip)
        .Click("TextTip", &GalleryKit::TextTip)
        .Click("Confirm", &GalleryKit::Confirm)
        .Click("Dialog", &GalleryKit::Dialog)
        .Click("Notice", &GalleryKit::Notice)
        .Click("Alert", &GalleryKit::Alert)
        .Click("GoodNews", &GalleryKit::GoodNews)
        .Click("Ok", &GalleryKit::Ok)
        .Click("Rules", &GalleryKit::Rules)
        .Click("OneGift", &GalleryKit::OneGift)
        .Click("RoomChat", &GalleryKit::RoomChat)
        .Click("Growth", &GalleryKit::Growth)
        .Click("Sheet", &GalleryKit::Sheet);
  }

 protected:
  void OnStart() override {
    news->AddNews("Thuyền trưởng Mây Biển vừa chiêu mộ được một đồng đội huyền thoại!");
    news->AddNews("Bão sắp tới vịnh Xương Trắng.");
    plain->SetData({1, 0, 4});
    special->SetData({6, 2, 4});
    small->SetData({24, 0, 12});
    // Three badges with one digit, three digits and a number near the largest int.
    PostBadge(BadgeType::Mail, 3);
    PostBadge(BadgeType::Chat, 128);
    PostBadge(BadgeType::Clan, 2'000'000'000);
    // Counts on both sides of 5 and 10, where the display may change, along with none, a negative
    // one and a huge one.
    for (const int count : {-1, 0, 2, 5, 6, 8, 10, 11, 250, 2'000'000'000}) {
      Layout::Create("GalleryStars", stars->GetObject()).GetBelow<UIStarGrid>()->SetStar(count);
    }
    lock->SetBlock(1, "Mở ở cấp 25: hãy vượt thêm vài cửa ải.");
  }

 private:
  // The data's type differs from popup to popup: a struct, a JSON node, a string or a gift. Name
  // and type have to match by hand, as the compiler can't compare them.
  static void PopUp(const char* name, ScreenData data) { ScreenManager::Instance()->PopUp(name, std::move(data)); }
  void Gifts() {
    std::vector<GiftItem> gifts = SomeRewards();
    // Cuts the sample to 12; if it were ever shorter, this would fill it up with default gifts.
    gifts.resize(12);
    ShowGiftPopup(gifts);
  }
  void FewGifts() {
    std::vector<GiftItem> gifts = SomeRewards();
    // The half-open range from 4 to 7 gives the three heroes.
    ShowGiftPopup({gifts.begin() + 4, gifts.begin() + 7});
  }
  void Box() { PopUp("BoxNotifyPopup", BoxNotifyPopupData{"Rương của mười hai sao", 1, SomeRewards(), {}}); }
  void Select() {
    SelectPopupData data;
    data.title = {"Chọn thuyền viên"};
    data.items = {SomeThings()};
    data.callback = [](const ItemPtr& item, PopSelectType) { ShowNoticePopup(item->name); };
    PopUp("SelectPopup", data);
  }
  void SelectTabs() {
    SelectPopupData data;
    data.title = {"Thuyền viên", "Bảo vật"};
    // Titles and lists go together by position, so the second tab is the empty one.
    data.items = {SomeThings(), {}};
    PopUp("SelectPopup", data);
  }
  void Menu() {
    // Two entries have an action that does nothing, while the third has no action at all. The menu
    // is placed by the widget that was tapped.
    menu->Show({{"Kết giao", [] {}}, {"Nhắn tin riêng", [] {}}, {"Thách đấu", {}}}, Widget::Source()->GetObject());
  }
  void Tip() {
    tip->Show({"Ngọn hải đăng", "Soi đường cho thuyền về bến trong những đêm không trăng, khi sương phủ kín mặt biển.",
               0, nullptr},
              &Widget::Source()->GetObject());
  }
  void TextTip() {
    textTip->SetOwner(&Widget::Source()->GetObject());
    textTip->Show("Sức mạnh của cả đội.");
    // The delay belongs to the tooltip, not to this page, so it ends with the tooltip it hides.
    textTip->After(2, [this] { textTip->Hide(); });
  }
  void Confirm() {
    ConfirmPopupSceneData data;
    data.msg = "Bạn có chắc muốn ra khơi khi trời đang nổi gió?";
    PopUp("ConfirmPopupScene", data);
  }

  void Dialog() {
    PopUp("ConfirmDialog",
          ConfirmDialogData(
              1,
              "Thuyền của bạn đã sẵn sàng. Nhổ neo ngay bây giờ chứ? Nước ngọt còn đủ cho mười hai ngày, và gió "
              "đang thổi về phía đông. Nếu chờ đến sáng mai thì thuỷ triều sẽ rút, và cả đoàn phải ở lại "
              "bến thêm một đêm nữa.",
              [](int, bool) {}));
  }
  void Notice() { ShowNoticePopup("Chưa đủ thể lực: hãy nghỉ một lát hoặc dùng thêm lương thực."); }
  void Alert() {
    std::string text;
    // Twenty numbered lines, more than a short notice holds, and numbered so that a lost one is
    // noticed.
    for (int i = 1; i <= 20; ++i)
      text += fmt::format("{}. Con sóng này cao hơn con sóng trước, và gió vẫn chưa ngừng.\n", i);
    ShowAlertPopup("Một tiêu đề dài hơn cả dải ruy băng của nó", text);
  }
  void GoodNews() { ShowGoodNews("Lập bang thành công! Hãy mời thêm thành viên nhé."); }
  void Ok() {
    // This popup takes its message as the "text" of a JSON object, unlike the rules below, which
    // are passed as a plain string.
    JsonNode texts = JsonNode::NewObject();
    texts.Set("text", "Đã lưu đội hình.");
    PopUp("NoticeConfirmPopup", texts);
  }
  void Rules() {
    std::string text;
    for (int i = 1; i <= 30; ++i)
      text += fmt::format("{}. Mỗi ngày có năm lượt. Thắng được điểm, thua mất một nửa số đó.\n", i);
    PopUp("QuyTacScene", text);
  }
  // The first reward is the silver, which is there whatever the tables hold.
  void OneGift() { PopUp("RewardGiftScene", SomeRewards().front()); }
  void RoomChat() { PopUp("ChatWorldPopup", std::string("1")); }
  // Opened with AddScreen, as it is a screen of its own and not a popup over this one.
  void Growth() { ScreenManager::Instance()->AddScreen("GalleryGrowth"); }
  void Sheet() { PopUp("GallerySheet", {}); }

  Bound<MovingText> news{"news"};
  Bound<AvatarItem> plain{"plain"}, special{"special"}, small{"small"};
  Bound<Grid> stars{"stars"};
  Bound<BlockNotify> lock{"lock"};
  Bound<PopupMenu> menu{"menu"};
  Bound<CustomTextTooltip> tip{"tip"};
  Bound<TextTooltip> textTip{"textTip"};
};
REGISTER_LAYOUT(GalleryKit);

class GallerySheet : public ScreenController {
 public:
  // With full tables number 7 is the first hero piece. The index relies on the order in
  // SomeRewards.
  void OnSet(const ScreenData&) override { sheet->SetContentGift(SomeRewards()[7]); }

 private:
  Bound<SetContentToolTip> sheet{"sheet"};
};
REGISTER_LAYOUT(GallerySheet);
