/*
 * Turns a gift or a plain text into one common record, then fills the icon or picture, the name
 * and the description from it. At the end it sets its own height from the description, which
 * GiftItemDetailTooltip reads right after SetContent to size its panel.
 */
#include "ui/tooltips/SimpleGiftTooltipContent.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/tables/DataManager.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"

REGISTER_LAYOUT(SimpleGiftTooltipContent);

void SimpleGiftTooltipContent::SetContent(const ScreenData& data) {
  // Data of another type leaves this empty, so both texts are blank.
  SimpleTextTooltipData shown;
  if (const auto* gift = data.As<GiftItem>()) {
    const DataManager::Info info = DataManager::Instance().GetGiftInfo(*gift);
    shown = {*gift, info.name, info.desc, nullptr};
  } else if (const auto* text = data.As<SimpleTextTooltipData>()) {
    shown = *text;
  }
  if (shown.gift && shown.gift->useMyDescription) shown.desc = shown.gift->desc;

  if (shown.gift) recruitGiftItem->SetData(*shown.gift);
  // The gift's icon and the picture share one place, so exactly one of them is active.
  recruitGiftItem->GetObject().SetActive(shown.gift.has_value());
  uitexture->GetObject().SetActive(!shown.gift);
  uitexture->SetTexture(shown.texture);
  lName->SetText(shown.name);
  lDesc->SetText(shown.desc);

  // The icon at the left; name and description at its right, and as high as they are.
  constexpr float kGap = 4, kIcon = 72, kHighest = 420;
  lDesc->size.y = 0;
  lDesc->size.y = std::min(lDesc->PrintedSize().y, kHighest);
  Widget& own = *GetObject().Get<Widget>();
  const float name = lName->size.y;
  // A name of 24 and a description of 100 make 128: the name stands at 52, the description at -14
  // and the icon at 28, level with the top.
  own.size.y = std::max(kIcon, name + kGap + lDesc->size.y);
  const float top = own.size.y / 2;
  lName->GetObject().position.y = top - name / 2;
  lDesc->GetObject().position.y = top - name - kGap - lDesc->size.y / 2;
  recruitGiftItem->GetObject().position.y = uitexture->GetObject().position.y = top - kIcon / 2;
}
