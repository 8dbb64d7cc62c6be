/*
 * Draws one skill into a cell and hands a press on it to whatever callback the cell's user has
 * set. Each call of Show sets both the locked and the unlocked state, so a cell that held another
 * skill keeps nothing of it.
 */
#include "features/guild/martial/GuildSkill.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/guild/martial/DienVoTruongService.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(GuildSkill);

void GuildSkill::Bind(Binder& b) { b.Click("OnSelectSkill", &GuildSkill::OnSelectSkill); }

void GuildSkill::Show(const SkillObject& skill, bool isSelected) {
  const bool isLocked = skill.IsLocked();
  TextureManager& pictures = TextureManager::Instance();
  pictures.ShowImage(*texIcon, pictures.ClanVoCongIconPath(skill.extraSkillId));
  levelRequire->SetActive(isLocked);
  labelLevelRequire->SetText(Text("guild_level", skill.unlockLevel));
  // The two captions exclude each other: a locked skill shows the guild level it needs, an open
  // one shows something like "3/10".
  labelCurrentSkill->GetObject().SetActive(!isLocked);
  labelCurrentSkill->SetText(fmt::format("{}/{}", skill.currentExtraSkillGuild, skill.levelMax));
  selected->SetActive(isSelected);
}

void GuildSkill::OnSelectSkill() {
  if (const auto call = callback) call();  // a copy, since it may fill this cell anew
}
