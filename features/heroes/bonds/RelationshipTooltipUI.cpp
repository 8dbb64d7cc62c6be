// The tooltip of a bond's member.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/heroes/bonds/RelationshipTooltipData.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryUtil.h"
#include "model/player/BaseUser.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"
#include "ui/tooltips/TooltipContent.h"

class RelationshipTooltipUI : public TooltipContent {
 public:
  void SetContent(const ScreenData& data) override {
    const IBaseItem* member = data.As<RelationshipTooltipData>()->data.get();
    if (const auto* hero = dynamic_cast<const BaseCharacter*>(member)) {
      // For a hero the id is his own uCharID, so Show asks whether this very copy stands in a
      // team.
      Show(*hero, GiftItemType::Hero, hero->uCharID,
           Text("msg_tv_nhan_tu_chieu_mo_hoac_doi_vo_hon", hero->classTypeTitle(), hero->intelligent,
                hero->skillTypeTitle()));
    } else if (const auto* treasure = dynamic_cast<const AccessoryItem*>(member)) {
      // For a treasure the id is its ucharID, which Show looks up among heroes. The treasure
      // counts as used when the hero with that id is in a team, not merely because the player owns
      // it.
      Show(*treasure, GiftItemType::Accessory, treasure->ucharID,
           AccessoryUtil::GetInfoStringNoBreakLine(*treasure) + Text("msg_nhan_tu_su_kien_chỉ_dinh"));
    }
  }

 private:
  void Show(const IBaseItem& member, GiftItemType type, int uCharID, const std::string& info) {
    const BaseUser& user = BaseUser::Instance();
    // Either team is enough, the main one or the supporting one.
    const bool isUsed =
        user.myteam.GetItemWithUId<BaseCharacter>(uCharID) || user.supportteam.GetItemWithUId<BaseCharacter>(uCharID);
    // The icon goes by the table id, unlike the search above, which goes by the id of a single
    // copy.
    giftItem->SetData({.type = type, .itemId = member.ItemIDInt()});
    nameLabel->SetText(member.name);
    infoLabel->SetText(info);
    bgDat->color = Color::FromHex(isUsed ? "58AC43" : "999999");
    datLabel->SetText(Text(isUsed ? "ui_da_dung" : "ui_chua_dung"));
  }

  Bound<RecruitGiftItem> giftItem{"giftItem"};
  Bound<Label> nameLabel{"nameLabel"}, infoLabel{"infoLabel"}, datLabel{"datLabel"};
  Bound<Image> bgDat{"bgDat"};
};
REGISTER_LAYOUT(RelationshipTooltipUI);

// The comma expression registers the layout while static objects are initialised, then yields true
// for the constant. Nothing reads the constant; it exists so that the call runs without anyone
// having to make it.
[[maybe_unused]] static const bool isKnownToTooltip =
    (GiftItemDetailTooltip::RegisterContent<RelationshipTooltipData>("RelationshipTooltipUI"), true);
