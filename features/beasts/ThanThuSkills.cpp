/*
 * Shows one skill in the state that SetData works out from the beast's star, from whether the
 * beast is owned and from whether the skill is in use. A press then either opens the details or
 * passes the skill's id to the owner.
 */
#include "features/beasts/ThanThuSkills.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/scroll/ScrollingText.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"

REGISTER_LAYOUT(ThanThuSkills);

void ThanThuSkills::Bind(Binder& b) {
  b.Click("OnClick", &ThanThuSkills::OnClick);
  b.Handle("ChooseSkill", [this](Widget&) { choose(item.itemId); });
}

void ThanThuSkills::SetData(const SkillsItemThanThu& data, int star, bool isOwned) {
  item = data;
  // The skill opens at its star, not after it: with num_star 3, a beast of 2 stars is locked out
  // and one of 3 isn't.
  const bool isLocked = star < item.num_star;
  TextureManager::Instance().ShowGodPetSkill(*textureSkill, item.itemId);
  textureSkill->color = isLocked ? Color{0.4f, 0.4f, 0.45f, 1} : Color();
  nameLb->SetText(isLocked ? "" : item.name);
  descLb->SetText(isLocked ? "" : item.desc);
  unLockLb->SetText(fmt::format("{} {}", item.num_star, Text("ui_sao_mo")));
  LockObj->SetActive(isLocked);
  HighLight->SetActive(isOwned && item.used);
  useLb->SetActive(isOwned && item.used);
  chooseBtn->SetActive(isOwned && !item.used && !isLocked);
}

void ThanThuSkills::OnClick() {
  // A locked card hides name and description, so the tooltip mustn't give them away.
  if (LockObj->IsActive()) return;
  const SimpleTextTooltipData details{.name = item.name, .desc = item.desc, .texture = textureSkill->GetTexture()};
  GiftItemDetailTooltip::DefaultTooltip(GetObject()).Show(details, GetObject());
}
