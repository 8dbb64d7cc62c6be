/*
 * Shows the heroes in a list that either opens a hero's page or collects picks for a sale, as
 * `sellChar` says. ReloadData chooses the heroes and hands them to the cells. Changes of the picks
 * end in ShowPicks, which works out the rice and refreshes the cells, so the total and the marks
 * stay in step.
 */
#include "features/heroes/lists/CharacterList.h"

#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/heroes/CrewService.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/ExpCard.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/cells/ShowItems.h"
#include "ui/effects/Motion.h"
#include "ui/growth/HeroRoom.h"

REGISTER_LAYOUT(CharacterList);

void CharacterList::Bind(Binder& b) {
  b.Click("SellCallback", &CharacterList::SellCallback).Handle("CancelCallback", [this](Widget&) { cancelled(); });
}

void CharacterList::ReloadData() {
  std::vector<ItemPtr> cells =
      sellChar ? BaseUser::Instance().characterUnUse.items : CharacterUtil::Instance().GetCharOrdered().items;
  // Comes before the plus cell is added and the list is moved away, so the picks are matched
  // against heroes alone.
  sellCharacters.KeepOnly(cells);
  // The NullItem becomes the plus cell. It is left out during a sale and when there are no heroes.
  if (!sellChar && !cells.empty()) cells.push_back(std::make_shared<NullItem>());
  const auto pressed = [this](GridItem& cell) {
    CharClicked(std::static_pointer_cast<BaseCharacter>(cell.gridItem()));
  };
  ShowItems(*characterWrapList, std::move(cells), pressed, {.plusPressed = [this] { PlusClicked(); }});
  ShowPicks();
}

void CharacterList::PlusClicked() const { OfferHeroRoom(offersGold); }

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
  // Experience cards share the bench with the heroes but can't be picked.
  if (hero->charID == kExpCardId) return ShowNoticePopup(Text("exp_info_sell_scene", hero->name, hero->name));
  sellCharacters.Toggle(hero);
  ShowPicks();
}

void CharacterList::ShowPicks() {
  int totalRice = 0;
  for (const auto& hero : sellCharacters.All()) totalRice = AddClamped(totalRice, RiceForHero(hero->color, hero->star));
  CountTo(*riceReceived, totalRice);
  characterWrapList->Refresh();
}

void CharacterList::RemoveSelectChar() {
  sellCharacters.Clear();
  ShowPicks();
}

void CharacterList::SellCallback() {
  if (sellCharacters.IsEmpty()) return ShowNoticePopup(Text("need_select_character"));
  // The picks are dropped only when the sale calls back, and only if this list still exists.
  CrewService::Instance().Sell(sellCharacters.All(), IfAlive(this, [this] { RemoveSelectChar(); }));
}
