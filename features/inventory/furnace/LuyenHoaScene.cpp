// The furnace: a page that melts heroes, one that melts treasures, and rebirth.

#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/inventory/furnace/FurnacePanel.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "ui/widgets/TabBar.h"

namespace {

bool HeroMelts(int charId) {
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(charId);
  return hero && hero->color >= kLowestMeltingColor;
}

bool TreasureMelts(int accesId) {
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(accesId);
  return treasure && treasure->color >= kLowestMeltingColor && !AccessoryUtil::IsExpAccessory(accesId);
}

bool IsPlainerTreasure(const ItemPtr& a, const ItemPtr& b) {
  const auto rank = [](int id) { return std::pair(DataManager::Instance().GetAccessoryById(id)->color, id); };
  return rank(a->ItemIDInt()) < rank(b->ItemIDInt());
}

std::vector<ItemPtr> Melting(std::vector<ItemPtr> things, bool (*melts)(int),
                             bool (*isLess)(const ItemPtr&, const ItemPtr&)) {
  std::erase_if(things, [&](const ItemPtr& thing) { return !melts(thing->ItemIDInt()); });
  std::ranges::stable_sort(things, isLess);
  return things;
}

template <class Piece>
std::vector<ItemPtr> CopiesOf(const CollectionModel& stacks) {
  std::vector<ItemPtr> copies;
  for (const auto& stack : stacks.ConvertType<Piece>()) copies.push_back(std::make_shared<Piece>(*stack));
  return copies;
}

std::vector<ItemPtr> UnraisedBench() {
  std::vector<ItemPtr> heroes;
  for (const auto& hero : BaseUser::Instance().characterUnUse.ConvertType<BaseCharacter>()) {
    if (!hero->CharUpdated()) heroes.push_back(hero);
  }
  return heroes;
}

std::vector<ItemPtr> HeroesToMelt() { return Melting(UnraisedBench(), HeroMelts, IsWeakerHero); }

std::vector<ItemPtr> HeroPiecesToMelt() {
  return Melting(CopiesOf<CharacterPiece>(BaseUser::Instance().character_pieces), HeroMelts, IsWeakerHero);
}

std::vector<ItemPtr> TreasuresToMelt() {
  return Melting(AccessoryUtil::Instance().GetAccessUnUse().items, TreasureMelts, IsPlainerTreasure);
}

std::vector<ItemPtr> TreasurePiecesToMelt() {
  const CollectionModel& stacks = BaseUser::Instance().accessories_pieces;
  return Melting(CopiesOf<AccessoryItemPiece>(stacks), TreasureMelts, IsPlainerTreasure);
}

constexpr FurnacePanel::Recipe kHeroes = {.type = DoiDiemType::Martial,
                                          .whole = HeroesToMelt,
                                          .pieces = HeroPiecesToMelt,
                                          .yield = CharacterUtil::FurnaceCharacterData,
                                          .title = "ui_thuyen_vien",
                                          .noWhole = "msg_khong_co_thuyen_vien_phu_hop",
                                          .noPieces = "msg_khong_co_manh_thuyen_vien_phu_hop",
                                          .nothingChosen = "msg_ban_chua_chon_thuyen_vien!",
                                          .received = "ui_da_nhan_hon"};

constexpr FurnacePanel::Recipe kTreasures = {.type = DoiDiemType::Elite,
                                             .whole = TreasuresToMelt,
                                             .pieces = TreasurePiecesToMelt,
                                             .yield = AccessoryUtil::FurnaceAccessoryData,
                                             .title = "ui_bao_vat",
                                             .noWhole = "msg_khong_co_bao_vat_phu_hop",
                                             .noPieces = "msg_khong_co_manh_bao_vat_phu_hop",
                                             .nothingChosen = "msg_ban_chua_chon_bao_vat!",
                                             .received = "ui_da_nhan_tinh_hoa"};

}  // namespace

struct LuyenHoaVoHon : FurnacePanel {
  LuyenHoaVoHon() : FurnacePanel(kHeroes) {}
};
REGISTER_LAYOUT(LuyenHoaVoHon);

struct LuyenHoaBaoVat : FurnacePanel {
  LuyenHoaBaoVat() : FurnacePanel(kTreasures) {}
};
REGISTER_LAYOUT(LuyenHoaBaoVat);

class LuyenHoaScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b("tabs", tabs)("pages", pages); }
  void OnSet(const ScreenData&) override {
    tabs->ShowPages({Text("ui_thuyen_vien"), Text("ui_bao_vat"), Text("ui_trung_sinh")}, *pages);
  }

 private:
  Ref<TabBar> tabs;
  Ref<Object> pages;
};
REGISTER_LAYOUT(LuyenHoaScene);
