// The six places of the supporters. A tap on a locked one offers to buy it.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/heroes/team/MyTeamWidget.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"

// Places the support formation on the team widget and sells its locked slots: a tap is checked
// against the slot's level rule and the order of opening, then priced in rice, confirmed and sent
// to CrewService.
class TeamSupportWidget : public MyTeamWidget {
 public:
  TeamPlace PlaceAt(int slotIndex) const override { return {Formation::Support, slotIndex}; }

 protected:
  void OnSlotLockClick(int slotIndex) override;
};
REGISTER_LAYOUT(TeamSupportWidget);

void TeamSupportWidget::OnSlotLockClick(int slotIndex) {
  const BaseUser& user = BaseUser::Instance();
  const ConfigSupportSlot* rule = BaseConfig::Instance().SSlotConfigAtIndex(slotIndex);
  // A slot without a rule, or above the player's level, ignores the tap.
  if (!rule || user.level < rule->level) return;
  // With support_slot_open at 2, index 3 is turned away and index 2 gets the offer.
  if (user.support_slot_open < slotIndex) return ShowAlertPopup("", Text("you_need_open_slot"));
  Confirm(Text("need_more_ham_open_slot", Grouped(rule->rice)), [slotIndex, price = rule->rice] {
    // Read again, as the balance may have changed while the question stood open.
    if (BaseUser::Instance().rice < price) return ShowNoticePopup(Text("not_enough_ham_open_slot"));
    CrewService::Instance().OpenSupportSlot(slotIndex);
  });
}
