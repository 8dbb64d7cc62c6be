// One gift, with its name, its number and what it is for. It opens with a GiftItem; only the gallery shows it.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataManager.h"
#include "ui/cells/RecruitGiftItem.h"

class RewardGiftScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    const auto* gift = data.As<GiftItem>();
    if (!gift) return;
    const auto info = DataManager::Instance().GetGiftInfo(*gift);
    item->SetData(*gift);
    labelName->SetText(info.name);
    labelNumber->SetText(fmt::format("{} {}", Text("shop_count"), Grouped(gift->number)));
    labelUse->SetText(info.desc);
  }

 private:
  Bound<RecruitGiftItem> item{"item"};
  Bound<Label> labelName{"labelName"}, labelNumber{"labelNumber"}, labelUse{"labelUse"};
};

REGISTER_LAYOUT(RewardGiftScene);
