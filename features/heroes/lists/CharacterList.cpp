#include "features/heroes/lists/CharacterList.h"

#include "core/Confirm.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/heroes/CrewService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/ExpCard.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(CharacterList);

namespace {

// Picks count from 1.
void Mark(BaseCharacter& hero, int number) {
  hero.heroNumber = number;
  hero.isSelected = number > 0;
}

}  // namespace

void CharacterList::Bind(Binder& b) {
  b("characterWrapList", characterWrapList)("sellInfo", sellInfo)("riceReceived", riceReceived);
  b.Click("SellCallback", &CharacterList::SellCallback).Handle("CancelCallback", [this](Widget&) { cancelled(); });
}

void CharacterList::ReloadData() {
  std::vector<ItemPtr> cells =
      sellChar ? BaseUser::Instance().characterUnUse.items : CharacterUtil::Instance().GetCharOrdered().items;
  const auto isGone = [&](const ItemPtr& pick) { return std::ranges::find(cells, pick) == cells.end(); };
  std::erase_if(sellCharacters, isGone);
  if (!sellChar && !cells.empty()) cells.push_back(std::make_shared<NullItem>());
  const auto pressed = [this](GridItem& cell) {
    CharClicked(std::static_pointer_cast<BaseCharacter>(cell.gridItem()));
  };
  ShowItems(*characterWrapList, std::move(cells), pressed, {.plusPressed = [this] { PlusClicked(); }});
  ShowPicks();  // heroes who were read anew have lost their marks
}

void CharacterList::PlusClicked() const {
  const int price = BaseUser::Instance().coin_require_next_bag_character;
  Confirm(Text("add_slot_to_get_more_character", price), [price, offersGold = offersGold] {
    if (offersGold && BaseUser::Instance().coin < price) return NapVangConfirm(price);
    CharacterUtil::BuySlotCharacter();
  });
}

void CharacterList::SetSelling(bool sells) {
  sellChar = sells;
  sellInfo->SetActive(sells);
  if (sells) PopIn(*sellInfo);
  RemoveSelectChar();
  ReloadData();
  characterWrapList->Reset();
}

void CharacterList::CharClicked(const std::shared_ptr<BaseCharacter>& hero) {
  if (!sellChar) {
    if (!ExplainIfExpCard(*hero)) OpenFeature("CharacterDetail", hero);
    return;
  }
  if (hero->charID == kExpCardId) return ShowNotice(Text("exp_info_sell_scene", hero->name, hero->name));
  if (std::erase(sellCharacters, hero) > 0) Mark(*hero, 0);
  else sellCharacters.push_back(hero);
  ShowPicks();
}

void CharacterList::ShowPicks() {
  int number = 0, totalRice = 0;
  for (const auto& hero : sellCharacters) {
    Mark(*hero, ++number);
    totalRice += RiceForHero(hero->color, hero->star);
  }
  CountTo(*riceReceived, totalRice);
  characterWrapList->Refresh();
}

void CharacterList::RemoveSelectChar() {
  for (const auto& hero : std::exchange(sellCharacters, {})) Mark(*hero, 0);
  ShowPicks();
}

void CharacterList::SellCallback() {
  if (sellCharacters.empty()) return ShowNotice(Text("need_select_character"));
  CrewService::Instance().Sell(sellCharacters, OnMain(this, [this] { RemoveSelectChar(); }));
}
