/*
 * Fills a portrait slot and dims or brightens it as a whole. Brightness is multiplied into the
 * colours of the pictures themselves, and `blend` remembers the factor they carry now, so each
 * change is relative to the last one.
 */
#include "ui/cells/HeroSlotUI.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(HeroSlotUI);

namespace {

void Blend(Object& object, float factor) {
  for (const auto& component : object.Components()) {
    Widget* widget = component->AsWidget();
    // Other widgets, such as labels, keep their colour, but children below them are still visited.
    if (!dynamic_cast<Image*>(widget) && !dynamic_cast<Picture*>(widget) && !dynamic_cast<StarRow*>(widget)) continue;
    widget->color = {widget->color.r * factor, widget->color.g * factor, widget->color.b * factor, 1};
  }
  for (const auto& child : object.Children()) Blend(*child, factor);
}

}  // namespace

void HeroSlotUI::SetContent(std::shared_ptr<BaseCharacter> _hero) {
  isSelect = true;
  // Must come before the new colours are set: undoing a dim of 0.4 afterwards would multiply them
  // by 2.5.
  BlendNewMask(DEFAULT_BLEND_ON);
  hero = std::move(_hero);
  if (!hero) return;

  if (starGrid) starGrid->SetStar(hero->star, hero->maxStar);
  if (sNature && hero->nature >= 1 && hero->nature <= 5) sNature->SetSprite(GetNatureIcon(hero->nature));
  if (hero->color >= 1 && hero->color <= 4) {
    sBg->color = CharColor(hero->color, true);
    if (sFrame) sFrame->color = CharColor(hero->color, false);
  }
  if (auto* portrait = GetObject().GetBelow<Picture>())
    TextureManager::Instance().ShowHeroGridAvatar(*portrait, hero->charID);
}

void HeroSlotUI::SetSelection(bool select) {
  if (select == isSelect) return;
  isSelect = select;
  if (sHighlight) sHighlight->GetObject().SetActive(select);
  if (sFrame) sFrame->GetObject().SetActive(!select);
  BlendNewMask(select ? DEFAULT_BLEND_ON : DEFAULT_BLEND_OFF);
}

// The exchange yields the old brightness: going dim multiplies by 0.4 / 1, going bright by 1 /
// 0.4. A brightness of 0 could not be undone.
void HeroSlotUI::BlendNewMask(float _blend) { Blend(GetObject(), _blend / std::exchange(blend, _blend)); }
