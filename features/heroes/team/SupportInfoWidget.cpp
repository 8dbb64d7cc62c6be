/*
 * Counts four labels to the lent sums and words the note by the player's level. Without any
 * support slot in the table, the level needed is 0.
 */
#include "features/heroes/team/SupportInfoWidget.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Growth.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SupportInfoWidget);

void SupportInfoWidget::UpdateData() {
  const BaseUser& user = BaseUser::Instance();
  const ConfigSupportSlot* last = BaseConfig::Instance().SSlotConfigLastObject();
  const int fromLevel = last ? last->level : 0;
  const bool isLent = user.level >= fromLevel;
  noteLb->SetText(isLent ? Text("crew_support_lends") : Text("crew_support_lends_from", fromLevel));
  const MainStats lent = LentBySupporters();
  // Labels and stats are paired by position, so both must keep the same order.
  for (size_t i = 0; i < sums.size(); ++i) CountTo(*sums[i], lent[i]);
}
