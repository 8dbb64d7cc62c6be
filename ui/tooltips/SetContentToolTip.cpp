/*
 * Fills a sheet with the icon, name and use of a gift, and for a hero's pieces also with skill and
 * stats. Both public methods set the texts first, switch the three hero parts on or off, and end
 * in Stack. Stack measures the labels, sums up `height` and places everything from the top down.
 * It has to come last, because it reads the finished texts, the grid's height and whether Info is
 * active.
 */
#include "ui/tooltips/SetContentToolTip.h"

#include "core/DisplayTables.h"
#include "core/NumberText.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataManager.h"
#include "ui/cells/RecruitGiftItem.h"

REGISTER_LAYOUT(SetContentToolTip);

namespace {

struct Texts {
  std::string name, uses;
};

Texts TextsOf(const GiftItem& gift, const IBaseItem* thing) {
  // These three take their texts from the type alone, so they need no entry in the tables.
  switch (gift.type) {
    case GiftItemType::Silver:
      return {Text("ui_bac"), Text("msg_dung_nang_cap_tb")};
    case GiftItemType::Food:
      return {Text("ui_gao"), Text("ui_dung_de_an")};
    case GiftItemType::Gold:
      return {Text("msg_vang"), Text("msg_dung_chieu_mo_tv_mua_the_luc")};
    default:
      break;
  }
  // An unknown thing gets empty texts, and the sheet still shows its icon.
  if (!thing) return {};
  if (const auto* hero = dynamic_cast<const BaseCharacter*>(thing))
    return {Text("ui_manh", hero->name), Text("harbor_register_piece_desc")};
  if (const auto* treasure = dynamic_cast<const AccessoryItem*>(thing)) return {treasure->name, treasure->desc};
  if (const auto* amulet = dynamic_cast<const AmuletItem*>(thing)) {
    return {amulet->name, Text("ui_du_bo") + " " + AmuletItem::GetAmuletCellValuesAsString(amulet->value.cell_open_5)};
  }
  // The name comes from the common base; a description exists only if the thing is a BaseItem.
  const auto* item = dynamic_cast<const BaseItem*>(thing);
  return {thing->name, item ? item->desc : std::string()};
}

}  // namespace

void SetContentToolTip::SetContentGift(const GiftItem& gift) {
  giftImage->SetData(gift);
  const IBaseItem* thing = DataManager::Instance().GetItemByIdAndType(gift.itemId, gift.type);
  const Texts texts = TextsOf(gift, thing);
  Name->SetText(texts.name);
  Uses->SetText(texts.uses);

  // The cast of a null thing gives null, so an unknown gift hides the hero parts as any other
  // non-hero does.
  const auto* hero = dynamic_cast<const BaseCharacter*>(thing);
  Info->GetObject().SetActive(hero);
  Ulti->GetObject().SetActive(hero);
  InfoHeroPiece->GetObject().SetActive(hero);
  if (hero) ShowHeroPiece(*hero);
  Stack();
}

void SetContentToolTip::SetContentToolTipChoDen(const GiftItem& gift) {
  giftImage->SetData(gift);
  Name->SetText(Text("ui_qua_cho_den"));
  Uses->SetText(
      fmt::format("{} {} {}", Text("ui_gom"), Grouped(gift.number), DataManager::Instance().GetNameOfItem(gift)));
  for (Widget* extended : std::initializer_list<Widget*>{Info, Ulti, InfoHeroPiece})
    extended->GetObject().SetActive(false);
  Stack();
}

void SetContentToolTip::ShowHeroPiece(const BaseCharacter& hero) {
  Info->SetText(fmt::format("{} {}  {}", Text("ui_tu_chat"), hero.intelligent, hero.classTypeTitle()));
  Ulti->SetText(hero.skillDesc());

  // What the hero starts with, and what a level adds.
  const CharacterAttribute& stats = hero.attribute;
  const std::tuple<const char*, float, bool> rows[] = {{"ui_hp", stats.hp, true},
                                                       {"ui_cong", stats.attack, true},
                                                       {"ui_thu", stats.defense, true},
                                                       {"ui_hoi", stats.hpRegeneration, true},
                                                       {"ui_mi", stats.haunting, false}};
  Object& holder = InfoHeroPiece->GetObject();
  // The sheet is used again for other heroes, so the rows of the last one must go first.
  holder.DestroyChildren();
  for (const auto& [key, value, grows] : rows) {
    Object& row = Layout::Create("StatLine", holder);
    row.Find("name")->Get<Label>()->SetText(Text(key));
    row.Find("value")->Get<Label>()->SetText(Grouped(static_cast<int>(value)));
    // Growth is a twentieth of the starting value: 200 gives 10 after the plus sign. The row that
    // doesn't grow gets an empty text, not a zero.
    row.Find("growth")->Get<Label>()->SetText(grows ? "+" + NumberText(value * 0.05f) : std::string());
  }
  // Set once the rows exist, since Stack adds this height to the sheet's.
  InfoHeroPiece->size.y = InfoHeroPiece->Height();
  InfoHeroPiece->Reposition();
}

void SetContentToolTip::Stack() {
  constexpr float kGap = 10, kIcon = 72;
  Widget& own = *GetObject().Get<Widget>();
  const auto heightOf = [](const Ref<Label>& label) {
    // Cleared first, so that the height of the previous text has no part in the new measurement.
    label->size.y = 0;
    return label->size.y = label->PrintedSize().y;
  };
  // With a name 24 high and uses 30 high, the texts need 58, so the icon's 72 decides.
  const float head = std::max(kIcon, heightOf(Name) + 4 + heightOf(Uses));
  height = head;
  const bool isHero = Info->GetObject().IsActive();
  // Three gaps, one above each hero part: a head of 72 with parts of 20, 40 and 100 makes 262.
  if (isHero) height += heightOf(Info) + heightOf(Ulti) + InfoHeroPiece->size.y + 3 * kGap;
  own.size.y = height;

  // Positions count from the sheet's middle, upwards. In that example top starts at 131, the parts
  // stand at 39, -1 and -81, and the last one ends at -131, the lower edge.
  float top = height / 2;
  giftImage->GetObject().position.y = top - kIcon / 2;
  Name->GetObject().position.y = top - Name->size.y / 2;
  Uses->GetObject().position.y = top - Name->size.y - 4 - Uses->size.y / 2;
  top -= head + kGap;
  for (Widget* below : std::initializer_list<Widget*>{Info, Ulti, InfoHeroPiece}) {
    if (!isHero) break;
    below->GetObject().position.y = top - below->size.y / 2;
    top -= below->size.y + kGap;
  }
}
