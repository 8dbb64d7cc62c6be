// The details of a hero's pieces: the whole sheet of the hero.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"
#include "model/items/GiftItem.h"
#include "ui/tooltips/SetContentToolTip.h"
#include "ui/tooltips/TooltipContent.h"

class CharPieceTooltipContent : public TooltipContent {
 public:
  void SetContent(const ScreenData& data) override {
    const auto* gift = data.As<GiftItem>();
    if (!gift) return;
    sheet->SetContentGift(*gift);
    Get<Widget>()->size.y = sheet->height;
  }

 private:
  Bound<SetContentToolTip> sheet{"sheet"};
};
REGISTER_LAYOUT(CharPieceTooltipContent);
