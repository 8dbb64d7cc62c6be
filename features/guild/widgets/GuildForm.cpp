/*
 * Fills a guild form from a GuildChoices and reads it back as one. What may be chosen lives in the
 * player's guildCondition, shared by all the methods here, and it may still be incomplete when the
 * form opens. Show then asks for it and fills the emblem and the three choosers again when
 * GuildUtil signals a change, starting from what the form holds at that moment. Choices can be
 * read at any time, but CheckOffered tells whether the choice was a real one.
 */
#include "features/guild/widgets/GuildForm.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "features/guild/widgets/GridIconPopupData.h"
#include "model/player/BaseUser.h"
#include "ui/effects/Motion.h"
#include "ui/rivals/PlayerCard.h"

REGISTER_LAYOUT(GuildOption);
REGISTER_LAYOUT(GuildForm);

namespace {

const GuildCondition& Offered() { return *BaseUser::Instance().guildCondition; }

}  // namespace

void GuildOption::Bind(Binder& b) { b.Click("NextBtn", &GuildOption::NextBtn).Click("PrevBtn", &GuildOption::PrevBtn); }

void GuildOption::Show(std::vector<GuildOptionData> offered, int chosen) {
  options = std::move(offered);
  value = chosen;
  const auto found = std::ranges::find(options, chosen, &GuildOptionData::value);
  // A value that isn't offered falls back to index 0, and Turn(0) then replaces it with that
  // option's value. With an empty list Turn returns at once, so the chosen value survives until
  // the options arrive.
  index = found == options.end() ? 0 : static_cast<int>(found - options.begin());
  Turn(0);
}

void GuildOption::Turn(int steps) {
  if (options.empty()) return;
  const int count = static_cast<int>(options.size());
  // Adding count keeps the sum from going negative: with 3 options, one step back from index 0 is
  // (0 - 1 + 3) % 3 = 2.
  index = (index + steps + count) % count;
  const GuildOptionData& option = options[static_cast<size_t>(index)];
  value = option.value;
  valueLb->SetText(option.title);
}

void GuildForm::Bind(Binder& b) { b.Click("ChangeGuildIcon", &GuildForm::ChangeGuildIcon); }

void GuildForm::Show(const GuildChoices& choices) {
  guildName->SetText(choices.name);
  ShowOptions(choices);
  if (Offered().IsComplete()) return;
  // Only the options are shown again, so a name that is being typed isn't overwritten.
  Watch(*this, GuildUtil::Instance().changed, [this] { ShowOptions(Choices()); });
  BaseUser::Instance().GetGuildCondition();
}

void GuildForm::ShowOptions(const GuildChoices& choices) {
  const GuildCondition& offered = Offered();
  // Icon 0 stands for no choice. It stays 0 while no emblems are offered, and a later call then
  // picks the first.
  icon = choices.icon == 0 && !offered.guildIcons.empty() ? offered.guildIcons.front().iconId : choices.icon;
  icon == 0 ? guildIcon->ShowNone() : guildIcon->Show(icon);
  type->Show(offered.guildType, choices.type);
  level->Show(offered.guildLevel, choices.level);
  vip->Show(offered.guildVip, choices.vip);
}

GuildChoices GuildForm::Choices() const {
  // The name goes out in composed form, so that the same accented letters give the same bytes
  // however they were typed.
  return {ToNfc(guildName->GetText()), icon, type->Value(), level->Value(), vip->Value()};
}

bool GuildForm::CheckOffered() const {
  if (Offered().IsComplete()) return true;
  ShowNoticePopup(Text("msg_khong_co_du_lieu_vui_long_thu_lai"));
  BaseUser::Instance().GetGuildCondition();
  return false;
}

void GuildForm::ChangeGuildIcon() {
  if (!CheckOffered()) return;
  // The popup keeps this callback, so it is tied to the life of the form whose members it changes.
  const auto onSelectIcon = IfAlive(this, [this](GuildConditionIcon chosen) {
    icon = chosen.iconId;
    guildIcon->Show(icon);
    Burst(guildIcon->GetObject());
  });
  ScreenManager::Instance()->PopUp("GuildIconPopup", GridIconPopupData{Offered().guildIcons, onSelectIcon, icon});
}
