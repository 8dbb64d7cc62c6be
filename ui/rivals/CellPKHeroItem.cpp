/*
 * Fills one place of a team from a record, or empties it for null. It keeps a copy of the record,
 * which a later press hands to callback.
 */
#include "ui/rivals/CellPKHeroItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(CellPKHeroItem);

void CellPKHeroItem::Bind(Binder& b) { b.Click("OnHeroClicked", &CellPKHeroItem::OnHeroClicked); }

void CellPKHeroItem::Layout(const PKHeroItem* heroItem, bool isShowIconPlus) {
  hero->SetActive(heroItem != nullptr);
  addMore->SetActive(!heroItem);
  spritePlus->SetActive(isShowIconPlus);
  // Emptied too when nobody stands here, so that a press doesn't report whoever was here before.
  item = heroItem ? std::optional(*heroItem) : std::nullopt;
  if (!item) return;
  if (item->isGodPet) TextureManager::Instance().ShowPetGridAvatar(*texHero, item->char_id);
  else TextureManager::Instance().ShowHeroGridAvatar(*texHero, item->char_id);
  texHero->quality = CharColor(item->color, false);
  // Set each time, since the same cell may show a hero after a beast.
  nature->GetObject().SetActive(!item->isGodPet);
  nature->SetSprite(GetNatureIcon(item->nature));
  starGrid->SetStar(item->star);
}

void CellPKHeroItem::OnHeroClicked() {
  if (item && callback) callback(*item);
}
