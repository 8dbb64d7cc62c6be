// The tabs of the gallery that show the shared cells, widgets and popups with sample data.

#include "core/NotificationCenter.h"
#include "engine/Grid.h"
#include "engine/Layout.h"
#include "model/DataManager.h"
#include "ui/cells/GiftCells.h"
#include "ui/widgets/AvatarItem.h"
#include "ui/widgets/MovingText.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

// The first things of each table.
std::vector<GiftItem> SomeRewards() {
  DataManager& tables = DataManager::Instance();
  if (tables.Characters->empty()) tables.ReadResourceDataDB();
  std::vector<GiftItem> rewards;
  const auto add = [&](GiftItemType type, int id, int number) { rewards.push_back({type, id, number}); };
  const auto addSome = [&](GiftItemType type, const auto& table, size_t step, size_t count) {
    for (size_t i = 0; i < count && i * step < table.size(); ++i) {
      add(type, (*std::next(table.begin(), static_cast<ptrdiff_t>(i * step)))->ItemIDInt(), static_cast<int>(i * i * 7 + 1));
    }
  };
  add(GiftItemType::Silver, 0, 125'000);
  add(GiftItemType::Gold, 0, 2'000'000'000);
  add(GiftItemType::Food, 0, 86'100'000);
  add(GiftItemType::Heart, 0, 5);
  addSome(GiftItemType::Hero, *tables.Characters, 9, 3);
  addSome(GiftItemType::HeroPiece, *tables.Characters, 9, 3);
  addSome(GiftItemType::Equip, *tables.Equips, 11, 3);
  addSome(GiftItemType::Accessory, *tables.Accessories, 5, 1);
  addSome(GiftItemType::AccessoryPiece, *tables.Accessories, 5, 1);
  addSome(GiftItemType::Gem, *tables.Gems, 3, 1);
  addSome(GiftItemType::Amulet, *tables.Amulets, 2, 1);
  addSome(GiftItemType::Item, *tables.Others, 4, 1);
  add(GiftItemType::GodPetPiece, 1, 3);
  add(static_cast<GiftItemType>(99), 12345, 1);
  return rewards;
}

}  // namespace

class GalleryCells : public Component {
 public:
  void Bind(Binder& b) override { b("rewards", rewards)("named", named)("few", few)("none", none); }

 protected:
  void OnStart() override {
    const std::vector<GiftItem> gifts = SomeRewards();
    for (const GiftItem& gift : gifts) {
      Object& cell = Layout::Create("SuKienGiftItem", rewards->GetObject());
      cell.name = fmt::format("gift{}", rewards->GetObject().Children().size());
      cell.Get<SuKienGiftItem>()->SetItem(gift);
    }
    for (size_t i = 3; i < 7; ++i) Layout::Create("GiftItemNamed", named->GetObject()).Get<GiftItemGrid>()->SetData(gifts[i]);
    few->SetData({gifts.begin(), gifts.begin() + 3});
    none->SetData({});
  }

 private:
  Ref<Grid> rewards, named;
  Ref<UIListGift> few, none;
};
REGISTER_LAYOUT(GalleryCells);

class GalleryKit : public Component {
 public:
  void Bind(Binder& b) override { b("news", news)("plain", plain)("special", special)("small", small)("stars", stars); }

 protected:
  void OnStart() override {
    news->AddNews("Thuyền trưởng Mây Biển vừa chiêu mộ được một đồng đội huyền thoại!");
    news->AddNews("Bão sắp tới vịnh Xương Trắng.");
    plain->SetData({1, 0, 4});
    special->SetData({6, 2, 4});
    small->SetData({24, 0, 12});
    PostBadge(BadgeType::Mail, 3);
    PostBadge(BadgeType::Chat, 128);
    PostBadge(BadgeType::Clan, 2'000'000'000);
    for (const int count : {-1, 0, 2, 5, 6, 8, 10, 11, 250, 2'000'000'000}) {
      Layout::Create("GalleryStars", stars->GetObject()).GetBelow<UIStarGrid>()->SetStar(count);
    }
  }

 private:
  Ref<MovingText> news;
  Ref<AvatarItem> plain, special, small;
  Ref<Grid> stars;
};
REGISTER_LAYOUT(GalleryKit);
