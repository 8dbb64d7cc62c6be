#include "features/heroes/team/SupportInfoWidget.h"

#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SupportInfoWidget);

void SupportInfoWidget::Bind(Binder& b) {
  b("hpLb", sums[0])("congLb", sums[1])("thuLb", sums[2])("hoiLb", sums[3])("noteLb", noteLb);
}

void SupportInfoWidget::UpdateData() {
  static constexpr int CharacterProgress::*cultivated[] = {&BaseCharacter::hpUpgrade, &BaseCharacter::attackUpgrade,
                                                           &BaseCharacter::defenseUpgrade,
                                                           &BaseCharacter::hpregUpgrade};
  const BaseUser& user = BaseUser::Instance();
  const ConfigSupportSlot* last = BaseConfig::Instance().SSlotConfigLastObject();
  const int fromLevel = last ? last->level : 0;
  const bool isLent = user.level >= fromLevel;
  noteLb->SetText(isLent ? Text("crew_support_lends") : Text("crew_support_lends_from", fromLevel));
  for (size_t i = 0; i < sums.size(); ++i) {
    float sum = 0;
    for (const auto& hero : user.supportteam.GetItemNotNull())
      sum += static_cast<float>((*hero).*cultivated[i]) * (static_cast<float>(hero->star) * 0.1f);
    CountTo(*sums[i], isLent ? static_cast<int>(RoundHalfEven(sum)) : 0);
  }
}
