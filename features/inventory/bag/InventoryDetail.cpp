/*
 * Fills the panel for one entry of the bag and wires its buttons. SetData clears what the last
 * entry left, then casts the new one to an item, a hero piece or a treasure piece, and the
 * matching Update method writes the texts and adds the buttons that apply. A press ends in a
 * service, in sellCallback or, through Leave, on another screen. The virtual methods are called
 * along this path, so a subclass can change one step and keep the rest.
 */
#include "features/inventory/bag/InventoryDetail.h"

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "features/inventory/bag/ItemUse.h"
#include "features/inventory/treasures/TreasureService.h"
#include "model/heroes/CharacterPiece.h"
#include "model/tables/DataManager.h"
#include "resources/ShortCut.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/effects/Motion.h"
#include "ui/popups/LuyenHoaSliderScene.h"

REGISTER_LAYOUT(InventoryDetail);

namespace {

std::string AmuletEffect(const AmuletItem& amulet) {
  std::vector<std::string> lines;
  // The number of pieces is built into the text key: a bonus for 3 pieces looks up
  // "ui_phu_linh_3_o".
  for (const auto& [pieces, stats] : amulet.SetBonuses())
    lines.push_back(Text(fmt::format("ui_phu_linh_{}_o", pieces)) + " " + stats);
  return fmt::format("{}", fmt::join(lines, "\n"));
}

bool IsTopTier(const GemItem& gem) { return DataManager::Instance().IsGemMaxCompose(gem.type, gem.pos); }

}  // namespace

std::string InventoryDetail::DescribeFittings(const EquipItem& equipment) {
  std::string gems;
  // The collection can hold null entries, which are skipped. The tags colour each value, and the
  // space after them keeps the gems apart.
  for (const auto& gem : equipment.collection_gems) {
    if (gem) gems += fmt::format("[0ECC0D]{}[-] ", gem->GetValueAsString());
  }
  const std::string amulet = equipment.amulet ? equipment.amulet->Describe(equipment.pos) : "";
  // Gems without an amulet still start with the line break. Describe appends this text directly to
  // the equipment's own info, so the break also parts the gems from that.
  return gems.empty() ? amulet : amulet + "\n" + gems;
}

void InventoryDetail::SetData(const ItemPtr& data) {
  // Null leaves the last entry in place. InventoryScene relies on this: it passes null and then
  // slides the panel out with its contents still on it.
  if (!data) return;
  // Compared before item is replaced, and by pointer: a refresh with the same object doesn't pop
  // again, while a new object for the same thing does.
  if (data != item) PopIn(gridWidget->GetObject());
  item = data;
  gridWidget->ShowAlone(item);
  qualityLabel->SetText(Text("ui_so_luong") + " " + Grouped(item->quantity));
  // Cleared up front because UpdatePiece and UpdateAccPiece return early for an unknown id and
  // don't touch the price. Without this, texts, price or buttons of the last entry would stay.
  nameLabel->SetText({});
  infoLabel->SetText({});
  priceWidget->SetActive(false);
  buttonGrid->DestroyChildren();
  if (const auto thing = std::dynamic_pointer_cast<BaseItem>(item)) UpdateItem(thing);
  if (const auto piece = std::dynamic_pointer_cast<CharacterPiece>(item)) UpdatePiece(piece);
  if (const auto piece = std::dynamic_pointer_cast<AccessoryItemPiece>(item)) UpdateAccPiece(piece);
  // Called last, so that an override finds the buttons already in buttonGrid.
  OnShown();
}

// The text key also becomes the object's name. The button is made inside buttonGrid, so the next
// SetData removes it together with the entry its callback holds.
Object& InventoryDetail::AddButton(const char* text, const char* style, std::function<void()> pressed) {
  Object& made = Layout::Create("InvenDetailBtn", *buttonGrid);
  made.name = text;
  Button& button = *made.GetBelow<Button>();
  button.SetStyle(style);
  button.SetText(Text(text));
  button.clicked.Add(this, std::move(pressed));
  return made;
}

// A button that composes. It is grey while there are too few gems or pieces, and a press then says so.
void InventoryDetail::AddMaking(const char* text, const char* style, std::function<void()> pressed) {
  // Asks about the member item, so SetData has to set it before an Update method runs.
  const bool isReady = IsReadyNow(*item);
  Object& made = AddButton(text, isReady ? style : "grey", std::move(pressed));
  SetShining(made.GetBelow<Button>()->GetObject(), isReady);
}

std::string InventoryDetail::Describe(const BaseItem& shown) const {
  if (const auto* amulet = dynamic_cast<const AmuletItem*>(&shown)) {
    return Text("item_more_powerful", shown.name, AmuletEffect(*amulet));
  }
  if (const auto* gem = dynamic_cast<const GemItem*>(&shown)) {
    return Text(IsTopTier(*gem) ? "bag_top_gem" : "collect_more_gem", shown.name, gem->GetValueAsString());
  }
  const auto* equipment = dynamic_cast<const EquipItem*>(&shown);
  return equipment ? equipment->GetEquipInfo() + DescribeFittings(*equipment) : shown.desc;
}

// Anything but an OtherItem has no kind of its own and gives None. GoToUse sends such entries by
// their type_items instead.
ItemTypeOther InventoryDetail::UseOf(const BaseItem& shown) const {
  const auto* other = dynamic_cast<const OtherItem*>(&shown);
  if (!other) return ItemTypeOther::None;
  constexpr int kFirstKey = 60, kLastKey = 62;  // These are keys, whatever the table says.
  const bool isKey = shown.itemId >= kFirstKey && shown.itemId <= kLastKey;
  return isKey ? ItemTypeOther::CHIAVANG : other->typeOther;
}

void InventoryDetail::UpdateItem(const std::shared_ptr<BaseItem>& shown) {
  const auto* equipment = dynamic_cast<const EquipItem*>(shown.get());
  nameLabel->SetText(equipment && equipment->level > 0 ? fmt::format("{} +{}", shown->name, equipment->level)
                                                       : shown->name);
  infoLabel->SetText(Describe(*shown));

  // The price decides more than its label. Above 0 it adds the sell button, keeps a gem from
  // getting the compose buttons, and takes "use" away from whatever isn't of ItemType::Item.
  const int price = BagService::SellPrice(*shown);
  priceWidget->SetActive(price > 0);
  priceLabel->SetText(Grouped(price));
  if (price > 0) AddButton("ui_ban_ra", "gold", [this, shown] { Sell(shown); });
  if (const auto gem = std::dynamic_pointer_cast<GemItem>(shown); gem && price == 0 && !IsTopTier(*gem)) {
    // Handed to BagService, which may call it after the panel is gone, hence IfAlive. Both compose
    // buttons share it and differ only in the flag they pass to ComposeGems.
    const auto sparkle = IfAlive(this, [this] {
      Burst(gridWidget->GetObject(), Color());
      Audio::Play("upgrade");
    });
    AddMaking("ui_ghep_ngoc", "blue", [gem, sparkle] { BagService::Instance().ComposeGems(gem, false, sparkle); });
    AddMaking("ui_ghep_nhanh", "purple", [gem, sparkle] { BagService::Instance().ComposeGems(gem, true, sparkle); });
  }
  // Things of ItemType::Item need a kind that HasUse accepts; the other types can be used when
  // they have no price.
  const bool isUsed = shown->type_items == ItemType::Item ? HasUse(UseOf(*shown)) : price == 0;
  if (isUsed) AddButton("ui_su_dung", "green", [this, shown] { Use(shown); });
}

void InventoryDetail::UpdatePiece(const std::shared_ptr<CharacterPiece>& piece) {
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(piece->charID);
  // For an unknown hero only the cell and the quantity from SetData remain, without a button.
  if (!hero) return;
  nameLabel->SetText(Text("ui_manh", hero->name));
  infoLabel->SetText(Text("collect_more_piece_character", hero->requirePieces, hero->name));
  // The detail screen gets a clone, not the hero that the tables own.
  AddButton("ui_chi_tiet", "blue", [this, hero] { Leave([hero] { OpenFeature("CharacterDetail", hero->Clone()); }); });
  // If HeroToRaise finds a hero for this id, the pieces go towards its stars and composing isn't
  // offered. IsReadyNow makes the same distinction.
  const auto aboard = BagService::HeroToRaise(hero->charID);
  if (!aboard) return AddMaking("compose_piece_character", "green", [this, piece] { Compose(piece); });
  AddButton("up_star_character", "green", [this, aboard] { Leave([aboard] { OpenFeature("UpStar", aboard); }); });
}

void InventoryDetail::UpdateAccPiece(const std::shared_ptr<AccessoryItemPiece>& piece) {
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(piece->acessID);
  if (!treasure) return;
  nameLabel->SetText(Text("ui_manh", treasure->name));
  infoLabel->SetText(Text("collect_more_museum_piece", treasure->requirePieces, treasure->name));
  AddMaking("ui_ghep_manh", "green", [piece] { TreasureService::Instance().Compose(*piece); });
}

void InventoryDetail::Compose(const std::shared_ptr<CharacterPiece>& piece) {
  BagService::Instance().ComposeHero(piece);
}

// Goes through Leave, so an override of Leave also covers the ways that start here.
void InventoryDetail::GoTo(const std::shared_ptr<BaseItem>& used, ItemTypeOther kind) {
  Leave([used, kind] { GoToUse(*used, kind); });
}

// The choosers report a flag and a count. Calls with finish false are dropped, so the action runs
// only when the flag is set.
void InventoryDetail::AskCount(bool isSale, Counted counted) {
  const auto chosen = [counted = std::move(counted)](bool finish, int count) {
    if (finish) counted(count);
  };
  if (!isSale) return ChooseCount(item, IfAlive(this, chosen));
  // The cast relies on item being a BaseItem. Sell asks with isSale true, and its button is added
  // only by UpdateItem, which SetData calls after that cast has succeeded.
  ChooseCountToSell(item, BagService::SellPrice(static_cast<const BaseItem&>(*item)), IfAlive(this, chosen));
}

// A stack asks for a count, a single unit only for a confirmation, which sells 1. sellCallback is
// tested at the moment of the sale; if it isn't set, nothing happens.
void InventoryDetail::Sell(const std::shared_ptr<BaseItem>& sold) {
  const auto sell = [this, sold](int count) {
    if (sellCallback) sellCallback(sold, count);
  };
  if (sold->quantity > 1) return AskCount(true, sell);
  Confirm(Text("sell_with_more_silver", sold->name, Grouped(BagService::SellPrice(*sold))),
          IfAlive(this, [sell] { sell(1); }));
}

// JSONVALUE is used up right here through BagService, while the other kinds lead to a screen. A
// single unit skips the question of how many.
void InventoryDetail::Use(const std::shared_ptr<BaseItem>& used) {
  const ItemTypeOther kind = UseOf(*used);
  if (kind != ItemTypeOther::JSONVALUE) return GoTo(used, kind);
  const auto open = [this, used](int count) { Leave([used, count] { BagService::Instance().Use(used, count); }); };
  used->quantity > 1 ? AskCount(false, open) : open(1);
}
